// Gut flora: goods for the test and the transplant, and the sampling kits.
import { endpoint, type Id, type Decimal } from '@/common/endpoint'
import type { ListedPromotion } from './goods'

/** `status` of a kit; any other reads 报告生成, too. */
export const KIT = {
  /** From the activation on, before any courier. */
  onItsWay: 1001,
  received: 1002,
  unfit: 1003,
  tested: 1004,
  reported: 1005,
} as const
export interface SamplingKit {
  id: Id
  imeiCode: string
  status: number
  /** The name that was typed at the activation. */
  userName: string
  /** When it was activated. */
  createTime: string
  updateTime: string
  /** The report's address, once there is one. */
  report: string
  /** Empty or 0 until a courier is booked. */
  expressNum: Id
  /** The sender's, whole: `orders_getExpressDetails` brings it back. */
  phone: string
}

export const haldenTRList = endpoint<{ status: Id }, SamplingKit[]>('GET /mall/halden/TR/list')
export interface TransplantGoods {
  id: Id
  name: string
  mainPicture: string
  displayPic: string
  discountPrice: Decimal
}
/** Goods, or a card: it belongs to no brand, or has a card's picture or price. Not every server says how they look. */
export interface FloraOffer extends Partial<Pick<TransplantGoods, 'name' | 'mainPicture' | 'discountPrice'>> {
  id: Id
  brandId?: Id
  oneBuyPromotionVO: Omit<ListedPromotion, 'price'> | null
  cardCover?: string
  cardOriginalMoney?: Decimal
  /** `PACKAGE`: a card that only extends others. */
  type?: number
}
export const PACKAGE = 1

export const rtBrandsGoods = endpoint<void, FloraOffer[]>('GET /mall/goods/goods-group/rt/brandsGoods')
export const rtGetRtColonyConfig = endpoint<void, FloraOffer[]>('GET /mall/goods/goods-group/rt/getRtColonyConfig')

/** The answers of a kit's activation, by the laboratory's keys. All are labels or typed texts, but for `xb`. */
export interface Activation {
  imeiCode: string
  name: string
  /** 2 male, 1 female. */
  xb: number | ''
  /** The birthday: "19940312". */
  chusheng: string
  /** The identity card's last four. */
  '1578': string
  /** Height in cm. */
  '1025': string
  /** Weight in kg. */
  '1026': string
  /** Health. */
  jk: string
  /** An earlier flora transplant: 是 or 否. */
  '1027': string
  /** Stool. */
  '515': string
  /** Complaints, joined by ",". */
  '518': string
  /** Chronic illnesses, joined by ",". */
  '1034': string
  /** Antibiotics: 是 or 否. */
  '1581': string
  /** Probiotics: 是 or 否. */
  '520'?: string
}
export interface PickUp {
  imeiCode: string
  name: string
  areaNum: string
  phone: string
  province: string
  city: string
  area: string
  address: string
}

/** `value` is HTML: how a kit is used. */
export const haldenTRStep = endpoint<void, { value: string } | null>('GET /mall/halden/TR/step')
export const tessimActive = endpoint<{ imeiCode: string; msgData: Activation }, void>(
  'POST /mall/halden/TR/active/:imeiCode',
)
/** Books the courier. The waybill's number is in the list of kits. */
export const haldenTRexpress = endpoint<PickUp, void>('PUT /mall/halden/TR/:imeiCode/express')
export const getGoodsListByIds = endpoint<void, { data: TransplantGoods[] }[]>(
  'GET /mall/goods/goods-group/rt/getGoodsListByIds',
)
