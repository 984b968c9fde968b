import { endpoint, type Id, type Page } from '@/common/endpoint'

/** The codes of a store's `businessScope`. */
export const SCOPE = { oxygen: 1, beauty: 2, cards: 3, meals: 4, goods: 5, graphene: 6 } as const

/** A store of the chain or one of its clinics, as other records name it. */
export interface StorePlace {
  id: Id
  name: string
  /** Pictures joined by ",". */
  storePic: string
  province: string
  city: string
  area: string
  address: string
}
/** A place to book at. */
export interface BookingPlace extends StorePlace {
  departmentPic: string
}
export interface Store extends StorePlace {
  phone: string
  /** The area code; may be empty. */
  phoneCode: string
  openingHours: string
  /** Longitude, ",", latitude, by GCJ-02, as the map that it opens reckons. */
  latitudeLongitude: string
  /** Pictures on top of its page, joined by ",". */
  storePicture: string
  /** Codes of `SCOPE`, joined by ",". */
  businessScope: string
}
/** As its own page shows it; what it sells isn't told there. */
export interface StoreDetail extends Omit<Store, 'businessScope'> {
  storeVideo: string
  storeVideoCover: string
  /** HTML. */
  introduce: string
  /** The pictures under 门店图片, with their captions. */
  aptitudeName: { url: string; name: string }[]
}
/** `distance`: in metres, from the position that was sent along. */
export type NearStore = Store & { distance?: number }

export interface StoreQuery {
  storeId?: Id
  cityId?: Id
  /** Search text. */
  content?: string
  /**
   * Where the phone is, with `city` and `area`; 湖北省武汉市江岸区 if it doesn't tell, or the app has no `VITE_MAP_KEY`. Newcomers
   * begin with the first store of the answer: an empty one leaves them without.
   */
  province?: string
  city?: string
  area?: string
  /** Longitude, ",", latitude, by WGS-84. With 114.305215,30.592935 nobody knows where the phone is: leave `distance` out. */
  userPosition?: string
}

/** The store chain's own settings. */
export interface StoreChainConfig {
  /** HTML: what a card's buyer has to agree to (开卡须知). */
  notice: string
  /** The wide picture in 我的 that leads to the stores (门店服务): without it nothing there does. */
  homeBanner: string
  [field: string]: unknown
}

/** Nearest first. */
export const getStoreList = endpoint<StoreQuery, NearStore[]>('GET /mall/halden/store/getStoreList')
export const haldenStore = endpoint<Pick<StoreQuery, 'cityId' | 'content'>, BookingPlace[]>(
  'GET /mall/halden/store/getStoreList',
)
export const getHalDenStoreList = endpoint<StoreQuery & { page: number; limit: number }, Page<NearStore>>(
  'GET /mall/halden/store/getStoreList',
)
export const haldenStorePage = endpoint<{ page: number }, unknown>('GET /mall/halden/store/page?limit=10')
/** The store that the user sees first, or nothing. */
export const getDefaultStore = endpoint<{ userId: Id; type: 0 }, { id: Id } | null>(
  'GET /mall/halden/store/indexGetStore',
  { quiet: true },
)
/** Nothing, once the store is gone; the same holds for `getStorePositionInfo`. */
export const getStoreInfoById = endpoint<{ storeId: Id }, StoreDetail | null>('GET /mall/halden/store/getStoreById')
export const homeDetail = getStoreInfoById
export const getStorePositionInfo = endpoint<
  { storeId: Id } & Required<Pick<StoreQuery, 'userPosition'>>,
  NearStore | null
>('GET /mall/halden/store/getStoreInfo')
/** Where a card can be used. */
export const getCardStoreList = endpoint<{ cardId: Id }, Store[]>('GET /mall/halden/store/getCardStore')
export const getCardStore = getCardStoreList
export const getStoreCities = endpoint<void, { id: Id; shortName: string }[]>('GET /mall/halden/store/getCardStoreCity')
/** Cities with stores, by their first letter; `area` is the city's name. */
export const getAllCity = endpoint<void, Record<string, { id: Id; area: string }[]>>(
  'GET /mall/halden/store/getAllCity',
)
/**
 * For whom a store orders when no customer is chosen.
 *
 * An account that stands for all who don't say who they are: no purchase limit holds for it, and its counter orders have an empty
 * `buyerId`.
 */
export const getDefaultBuyUserId = endpoint<void, Id | null>('GET /mall/halden/store/getDefaultBuyUserId')
export const checkOpenStoreScore = endpoint<void, unknown>('GET /mall/halden/store/checkOpenStoreScore')
export const stemCellsConfig = endpoint<void, StoreChainConfig>('GET /mall/stem-cells/stem-cells-config')
/**
 * Texts and pictures of the stores.
 *
 * Each `name` begins with `velmora.`; what isn't there doesn't show. HTML are:
 * - `stem-cells.config.notice`: beside a card on sale; `….bindingNotice`: before a person is bound to an experience card
 * - `stem-cells.appoint.rule.halden.description`: the rules of appointments
 * - `halden.rt.flora.check.configuration`: how a sampling kit is activated
 * - `halden.rt.microflora.share.config.content`: above the goods of a flora transplant
 * - `halden.constitution.questionnaire.description`: before the questions for a scheme
 *
 * Links that are shared show `stem-cells.config.shareTitle`, `….shareDescribe` and `….shareMap` of a store's shop,
 * `halden.rt.microflora.share.config.title`, `….describe` and `….shareImage` of a transplant, and mostly `stem-cells.config.logo`.
 *
 * `stem-cells.config.vsh.switch` 0 offers the doctor, `….tongue.switch` 0 the AI detection, `….tr.switch` 0 the flora tests, with
 * the banners `….vsh.logo`, `….tongue.logo` and `….tr.logo`: as wide as the page (39:10), with their words in them.
 */
export const stemCellsGetListConfig = endpoint<void, { name: string; value: string }[]>(
  'GET /mall/stem-cells/stem-cells-config/getConfigList',
  { quiet: true },
)

export const haldenDepartment = endpoint<Pick<StoreQuery, 'cityId' | 'content'>, BookingPlace[]>(
  'GET /mall/halden/department/getDeptList',
)
export const haldenDepartmentPage = endpoint<Record<string, unknown>, unknown>('GET /mall/halden/department/page')
