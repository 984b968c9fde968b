import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { Goods } from './goods'

/**
 * `status` of an order, and its `newStatus`. What nobody pays in time is `cancelled`. Once a part has left, `newStatus` is 7, which
 * leads to its parcel, `status` stays 1, and `subStatus` is 11.
 */
export const MALL_ORDER = {
  unpaid: 0,
  paid: 1,
  shipped: 2,
  completed: 3,
  closed: 4,
  cancelled: 5,
  refunded: 6,
  partlyShipped: 7,
} as const
/**
 * `subStatus` of a paid order. `takeDeliveryOfGoods` leads from 20 to 10, or to 30 while the goods are still to come, and
 * `cancelLineupOrder` back to 20.
 */
export const SENDING = { toShip: 10, partlyShipped: 11, held: 20, queued: 30, partlyQueued: 31 } as const
/** `type` of an order, a store's among them. */
export const ORDER_TYPE = { mall: 0, farm: 1, points: 2, counter: 3, meal: 5, product: 6 } as const
/** `buyType` of an order; `cash` is money alone in the points mall. */
export const PAID_IN = { money: 1, points: 2, both: 3, cash: 4 } as const
/** `deliveryWay`: at once, or held in the warehouse until the buyer asks for it. */
export const DELIVERY = { atOnce: 0, onDemand: 1 } as const
/** `upgradeType`: what an order has brought its buyer. */
export const GAIN = { rise: 0, renewal: 1 } as const
/**
 * `exchangeStatus` of an order: 1 from the application until the new goods have come. Only while it's 1 the buyer's list leads to the
 * exchange, where he tells his parcel and confirms the receipt.
 */
export const EXCHANGED = { no: 0, underWay: 1, done: 2, refused: 3 } as const

/** A line of an order, in every list and on its own page. */
export interface OrderGoods {
  id: Id
  goodsId: Id
  skuCode: string
  name: string
  thumPic: string
  /** JSON text [{`value`}]. */
  skuProperties: string
  /** Of one piece, before discounts and what a foundation card pays; 0 where it took points alone. */
  price: string
  count: number
  /** What one piece has cost in points; 0 where it took money alone. */
  scoreAmount: number | null
  /** 1: sold ahead of its arrival. */
  presellOn: number
  /** As in `GoodsDetail` of `goods`. */
  prepareDeliveryTime: string
  /**
   * When it's sent. "015:00,1": what is ordered until 15:00 leaves today; 1 when weekends and holidays put it off. After any other
   * first character stands the text itself.
   */
  spotDeliveryTypeMsg?: string
  isLettering: number
  letteringMsg: string
  isDelete: number
  isOneBuyGoods: boolean
  status: number
  /** 1: a refund or exchange can be asked for. */
  canAfterSale: number
  /** 1: one is under way, for `saleAmount` pieces. */
  ifAfter: number
  saleAmount: number
  /** 1: one has succeeded, for `saleSuccessCount` pieces. */
  ifAfterSuccess: number
  saleSuccessCount: number
}
export interface OrderGoodsOfBrand {
  brandsName: string
  brandsLogo: string
  expressFee: string
  orderGoods: (OrderGoods & {
    /** 1: no friend can pay for it. */
    type: number
    /** `SOLD` of `goods`. */
    saleType: number
    stocks: number
    prepareStocks: number
    /** 1: this line is sent later than the others. */
    goodDeliveryWay: number
  })[]
}

/** What lists and details of an order have in common. */
export interface OrderHead {
  id: Id
  /** `MALL_ORDER` */
  status: number
  newStatus: number
  /** `SENDING` */
  subStatus: number
  /** `EXCHANGED` */
  exchangeStatus: number
  /** `ORDER_TYPE` */
  type: number
  /** `PAID_IN` */
  buyType?: number
  brandsId: Id
  storeId: Id | null
  buyerId: Id
  expressFee: string
  /** Not in `totalMoney`. Counts for the farm's orders, and those paid by PayPal. */
  tax: string
  totalMoney: string
  /** `PAY_TYPE` of `payment`. */
  payType: number | null
  createTime: string
  /** `DELIVERY` */
  deliveryWay: number
  /** 1: it has raised its buyer's grade. For a refund the app sends him to your customer service: refuse one that comes all the same. */
  upgradeOrder: number
  oneBuyPromotionId: Id | null
  /** JSON text {`usedGoods` {`goodsId`, `usedAmount`}}, or empty. */
  useFCardGoodsListJson: string
  setMealName: string
  /** Into how many orders the purchase was split. */
  setMealOrderCount: number
  parentId: Id | null
}
export interface Order extends OrderHead {
  orderGoods: OrderGoods[]
}
/** An order as its own page has it, whoever looks. */
export interface SubOrderDetail extends OrderHead {
  /** Who placed it for the buyer. */
  proxyUserId?: Id | null
  orderGoodsBrandsVO: OrderGoodsOfBrand[]
  /** Without what a foundation card has paid for. */
  goodsMoney: string
  /** Of a shipped order: when it was sent. From then on `ordersAutoFinishTime` counts. */
  updateTime: string
  /** Where it's there, a shipped order is completed at this time instead. */
  receivingStartTime: string | null
  payForAnother: number
  paymentInfoVO: {
    /** `PAID_BY` of `payment`. */
    paymentType: number
  } | null
}
/** As its buyer sees it. */
export interface OrderDetail extends SubOrderDetail {
  proxyUserId: Id | null
  goodsPayCompany: number
  discountMoney: string
  receiverName: string
  receiverMobile: string
  /** Empty within China: the address begins with it. */
  receiverCountry: string
  receiverProvince: string
  receiverCity: string
  receiverArea: string
  receiverAddress: string
  receiverPostcode: string
}
/** One of the orders into which a set meal was split. */
export interface SetMealOrder {
  id: Id
  /** 1: sold ahead of delivery. */
  presellOn: number
  orderGoodsBrandsVO: { orderGoods: Pick<OrderGoods, 'thumPic' | 'count' | 'price'>[] }[]
}

export interface OrderQuery {
  /** 0 the mall's orders, 1 the farm's. */
  orderType: 0 | 1
  page: number
  limit: number
  /** -1: all. */
  status: Id
  /** 1: the mall's orders, those of a newcomers' promotion too, though they are sent with 2. 2: all of the points mall's. */
  buyType?: Id
  /** Search text. */
  q: string
  brandId?: Id
  /** `SENDING`: of the paid orders only these; 10 finds 11, too, and 30 finds 31. */
  subStatus?: Id
}

/** What buying brought: fertiliser, points, and how far the next strip of land is. */
export interface OrderRewards {
  plantFood: number
  scores: number | null
  nextLandNum: number
  nextLandNeedPlantFood: number
}
/** A grade that the order brought. */
export interface GradeGain {
  /** `GAIN` */
  upgradeType: number
  /** The brands that it concerns. */
  brandsIdStr: Id[]
  brandsName: string
  /** Any but "VIP" promises a commission, too. */
  gradeName: string
  expireTime: string
}

export interface SharedOrder {
  id: Id
  createTime: string
  status: number
  newStatus: number | null
  subStatus: number
  type: number
  buyType: number
  brandsName: string
  setMealId: Id | null
  setMealName: string
  setMealOrderCount: number
  parentId: Id | null
  oneBuyPromotionId: Id | null
  orderBuyerInfo: OrderPerson
  agentOrderBuyerInfo: OrderPerson | null
  orderGoodsList: SharedOrderGoods[]
}
/** Not every server tells all of this. */
export interface OrderPerson {
  id?: Id
  avatar?: string
  nickName?: string
}
export interface SharedOrderGoods {
  goodsId: Id
  name: string
  thumPic: string
  price: string
  count: number
  isDelete: number
  goodsSkuStock: { price: string; properties: string; integralAmount: number; exchangePrice: string } | null
}

export interface Parcel {
  id: Id
  waybillNum: string
  /** The carrier's code, such as "SF". */
  express: string
  senderMobile: string
}
export interface ParcelTrack {
  shipperName: string
  phone: string
  logisticCode: string
  /** Empty: `data` isn't shown. */
  state: string
  /** The latest first. */
  data: { time: string; context: string }[]
  deliveryBillGoods: { thumPic: string; name: string; count: number }[]
}

/** How many of the user's orders wait for payment, wait for dispatch, are on their way. */
export interface OrderCount {
  zeroCount: number
  oneCount: number
  twoCount: number
}

/** `saleChannel` of an order in the warehouse; any other is an ordinary one. */
export const OF_POINTS = 1
/** Orders of one state of warehouse goods, as far as they tell which they are. */
export interface WarehouseOrder {
  orderId?: Id
  /** Pieces of these goods. */
  amount?: number
  saleChannel?: number
  createTime?: string
}
export interface WarehouseGoods {
  goodsId?: Id
  goodsName?: string
  thumPic?: string
  brandsName?: string
  /** To be picked up, queued, to be shipped, to be received. */
  oneGoodsAmountVOList: WarehouseOrder[]
  twoGoodsAmountVOList: WarehouseOrder[]
  thrGoodsAmountVOList: WarehouseOrder[]
  forGoodsAmountVOList: WarehouseOrder[]
}

type OrderId = { orderId: Id }

/** @own */
export const getOrderList = endpoint<OrderQuery, Page<Order>>('GET /mall/order/newPage')
/**
 * An order of the user's own, or that he, or the store where he works, has placed for another (`proxyUserId`).
 *
 * The points mall's, too, with the `id` of each line. One that is split when it's paid is still found by its first number.
 * @own
 */
export const orderDetails = endpoint<OrderId, OrderDetail>('GET /mall/order/new/:orderId')
/** An order of `userId`, who is in the user's team, a customer of the store where he works, or for whom either has placed it. @own */
export const subOrderDetails = endpoint<{ id: Id; userId: Id }, SubOrderDetail>('GET /mall/order/sub/:id/:userId')
/**
 * An order as its link shows it, without a login, such as to the friend who is asked to pay.
 *
 * `userId` has sent the link: the buyer, or who has placed the order for him.
 * @own
 */
export const getShareOrderInfo = endpoint<OrderId & { userId: Id }, SharedOrder>(
  'GET /mall/order/share/:orderId/:userId',
)
/** @own */
export const mealOrderList = endpoint<{ parentId: Id }, SetMealOrder[]>('GET /mall/order/set-meal/:parentId')
export const getUserOrderCount = endpoint<void, OrderCount>('GET /order/status/amount', { quiet: true })

/** The buyer has received it. The points mall's orders come here, too. */
export const orderSure = endpoint<OrderId, void>('POST /order/completed/:orderId')
/** Asks for goods that you hold for the buyer, from the points mall, too. Nothing is paid here: freight that `address_getFreight` has left out never comes. @own */
export const takeDeliveryOfGoods = endpoint<OrderId & { scheduleRemark: string }, void>(
  'POST /mall/order/take-delivery',
)
/** @own */
export const cancelLineupOrder = endpoint<OrderId, void>('POST /mall/order/cancel-lineup/:orderId')
/** Whoever has placed the order for another may, too, and the store that has. */
export const orderCancelV2 = endpoint<{ id: Id; cancelReason: string }, void>('POST /order/v2/iterat/cancel')
/** `operation` 2 deletes the order from the user's lists. Whoever has placed it for another deletes it from his own, or his store's, and not from the buyer's. @own */
export const deleteOrder = endpoint<OrderId & { operation: 2 }, void>('PUT /mall/order/:orderId/operation/:operation', {
  removes: true,
})
/** `isBuy` with `status` 1: can't be bought again. @own */
export const getIsBuyOrderGoods = endpoint<OrderId, { orderGoodsId: Id; isBuy: boolean; status: number }[]>(
  'GET /mall/order/buy-again/:orderId',
)

// What comes with an order: a page shows it or leaves it out.
/** @own */
export const zqMoney = endpoint<OrderId, string>('GET /mall/order/donation/:orderId', { quiet: true })
/** @own */
export const plantFoodAndScores = endpoint<OrderId, OrderRewards>('GET /mall/order/rewards/:orderId', { quiet: true })
/** Asked by whoever has ordered: the buyer, his agent, or staff, for an order at their counter, too. @own */
export const upgradePopUp = endpoint<OrderId, GradeGain[]>('GET /mall/order/upgradePopUp/:orderId', { quiet: true })
/** `displayPic`: pictures joined by "|" or ",". */
type HotGoods = Omit<Goods, 'mainPicture' | 'skuPrice' | 'saleChannel' | 'saleType' | 'saleTimeStr'> &
  Partial<Pick<Goods, 'saleChannel'>> & { displayPic: string }
/** `kind` 1: points goods. @own */
export const geIntegralHotGoods = endpoint<{ count: number; kind: 0 | 1 }, HotGoods[]>(
  'GET /mall/goods/hot/:count/:kind',
  { quiet: true },
)

/** `type` 0 the order's own parcels, 1 those of an exchange. The points mall's orders, too. */
export const getPackage = endpoint<OrderId & { type: Id }, Parcel[]>('GET /order/package')
export const getExpressDetails = endpoint<
  { singleNumber: string; id?: Id } & Pick<Parcel, 'express' | 'senderMobile'>,
  ParcelTrack | null
>('GET /order/logistics_details/:singleNumber/:express/:senderMobile')

/** `saleChannel` 0 any, 1 ordinary, 2 points goods; `status` 1 to 4 in the order of the lists. */
export const storeGoodsList = endpoint<
  { page: number; limit: number; goodsName: string; saleChannel: Id; brandsId: Id; status: Id },
  Page<WarehouseGoods>
>('GET /mall/order/queryUserWarehouse')
export const goodsCount = endpoint<void, { oneCount: number; twoCount: number; thrCount: number; fourCount: number }>(
  'GET /mall/order/queryUserWarehouseGoodsCount',
  { aside: true },
)
