// The scheme for a lean constitution: its questionnaire, its stages, and what can be bought for them.
import { endpoint, fileEndpoint, type Decimal, type Id, type Page } from '@/common/endpoint'
import type { CardType, ChildCard } from './cardTypes'
import type { Sku } from './goods'

export const SEX = { female: 0, male: 1 } as const
/** `checkFlag` and `trFlag`. */
export const FLAG = { yes: '0', no: '1' } as const
export const NO_SPECIAL_GROUP = -1
/** `status` of a verdict on a body. */
export const NO_SCHEME = 1
export const BAG = { cards: 0, goods: 1 } as const

export interface SchemeAnswers {
  sex: number
  /** The first of a month. */
  birthday: string
  specialId: Id
  /** In cm; all weights are in kg. */
  height: number
  weight: number
  checkFlag: string
  imeiCode?: string
  report?: string
  trFlag: string
  trDate: string
  name: string
  /** Empty for none. */
  storeId: Id
}

/** Its owner alone learns `sex`, `age` and all that is said of his weight. */
export interface Scheme {
  id: Id
  name: string
  createTime: string
  /** 0: of no store. */
  storeId?: Id
  /** HTML, as is each stage's `info`. */
  schemeIntroduction: string
  constitutionStages: { stageId: Id; info: string }[]
  sex?: number
  age?: number
  bmi?: number
  /** What he should weigh: from this to `endWeight`. */
  startWeight?: number
  endWeight?: number
}

export interface TestRecord {
  imeiCode: string
  /** When the kit was activated, by `nickName`. */
  createTime: string
  nickName: string
}

export interface BagCard extends Pick<
  CardType,
  'id' | 'name' | 'cardCover' | 'cardOriginalMoney' | 'quota' | 'putawayStatus'
> {
  haveChildCard: number
  childHaldenCard: (Pick<ChildCard, 'name' | 'cardCover' | 'price'> & { bagCardAmount: number; quota: number }) | null
}
export interface BagGoods {
  id: Id
  name?: string
  goodsName?: string
  thumPic: string
  /** 2 and 3: sold out. */
  goodsStatus: number
  /** Pieces in one portion of the bag. */
  bagGoodsAmount: number
  goodsDetailPriceVO: { price: Decimal }
  goodsSkuStockList: Pick<Sku, 'id' | 'stocks' | 'prepareStocks' | 'properties'>[]
  skuCode?: string
  purchaseLimitType: number
  purchaseLimitRules: string
  alreadyBuyNum?: number | null
  isLettering?: number
  letteringMsg?: string
  addTime?: string
  deliverWeight?: Decimal
  deliverVolume?: Decimal
  packageBoxWeight?: Decimal
  weight?: Decimal
  buyType?: number
  buyCostPrice?: number
  orderType?: number
  scoreAmount?: number
  exchangePrice?: Decimal
}
export interface Bag {
  type: number
  name: string
  remark: string
  haldenCardVOList: BagCard[] | null
  goodsVOList: BagGoods[] | null
}
export interface Pack {
  stageName: string
  /** `appUserId` is the store's own account. */
  haldenStore?: { id: Id; appUserId: Id } | null
  productBagList: Bag[]
}

export const REPORT_BYTES = 52428800
/** Takes a PDF. */
export const uploadReport = fileEndpoint<void, string>('POST /mall/halden/halden-constitution-user-scheme/upload', {
  guests: true,
})

/**
 * Answers the scheme's id.
 *
 * It opens for whoever has that id, without a login: so it's one that nobody can guess.
 */
export const submitScheme = endpoint<SchemeAnswers, Id>('POST /mall/halden/halden-constitution-user-scheme/save')
export const haldenConstitutionUserScheme = endpoint<{ id: Id }, Scheme>(
  'GET /mall/halden/halden-constitution-user-scheme/:id',
)
/**
 * Makes a scheme that a guest has drawn up the user's own.
 *
 * Only from the phone (`x-flow-id`) that has drawn it up: whoever was sent its link only sees it.
 */
export const relevanceUser = endpoint<{ id: Id }, void>(
  'PUT /mall/halden/halden-constitution-user-scheme/relevanceUser/:id',
  { aside: true },
)
export const queryPage = endpoint<{ current: number; size: number; userId: Id }, Page<Scheme>>(
  'GET /mall/halden/halden-constitution-user-scheme/queryPage',
)
/** Only kits whose report is there. */
export const getReportListToBacterium = endpoint<{ page: number; limit: number }, Page<TestRecord>>(
  'GET /mall/halden/halden-constitution-user-scheme/getTrRecordsPage',
)
export const getReportInfo = endpoint<
  { imeiCode: string },
  | (Omit<TestRecord, 'imeiCode'> & {
      /** The whole number: it comes back as `imeiCode`. */
      imeiCodeStr: string
    })
  | null
>('GET /mall/halden/halden-constitution-user-scheme/getHaldenTrRecords')
export const fastBuyGoodsDetail = endpoint<{ stageId: Id; userSchemeId: Id }, Pack>(
  'GET /mall/halden/halden-constitution-scheme/fastBuyGoodsDetail',
)
/** Makes the user a member below that store's account. */
export const activateMemberByUserId = endpoint<{ userId: Id }, void>(
  'POST /mall/user/userBrandSuperior/activateMemberByUserId/:userId',
  { aside: true },
)
