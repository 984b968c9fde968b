// Each kind of order is read by its own call, and then looks like the others.
import { storeOrderDetail, type StoreAppointmentDetail } from '@/api/appointments'
import { CARD_ORDER, getCardOrderDetail, ORDER_OF, type CardOrderDetail } from '@/api/cardOrders'
import { getStoreOrderDetail, haldenGetStoreOrderDetail, type GoodsToPay } from '@/api/payLinks'
import { PAY_FOR } from '@/api/payment'
import { timeStamp } from '@/common/dates'
import { mul } from '@/common/money'
import { cardOrderDeadline } from '@/features/cards/orders/cardOrder'
import { isPresale } from '@/features/goods/delivery'
import { skuText } from '@/features/goods/sku'
import { isCard, type LinkedOrder, type LinkNames } from './linkedOrder'

/**
 * What a reader must find in its answer; the rest may be missing, and readOrder then falls back on
 * the link or on ''.
 */
type Read = Pick<LinkedOrder, 'status' | 'createTime' | 'orderList'> & Partial<LinkedOrder>

const deadlineOf = ({ deadlineTime }: { deadlineTime?: string | null }) =>
  deadlineTime ? timeStamp(deadlineTime) : undefined

/**
 * The goods come grouped by brand and are shown as one list. An empty storeId becomes undefined,
 * so that the link's own stays.
 */
function ofGoods({ ordersDetails: order, storeId, storeName, storePic }: GoodsToPay): Read {
  const lines = order.orderGoodsBrandsVO.flatMap(({ orderGoods }) => orderGoods)
  return {
    storeId: storeId || undefined,
    storeName,
    storePic,
    status: order.newStatus,
    totalMoney: order.totalMoney,
    createTime: order.createTime,
    deadline: deadlineOf(order),
    goodsPayCompany: order.goodsPayCompany,
    orderList: lines.map((line) => ({
      picture: line.thumPic,
      name: line.name,
      about: skuText(line.skuProperties),
      sum: mul(line.price, line.count),
      count: line.count,
      presale: isPresale(line),
    })),
  }
}

/**
 * Sets isVisit, by which linkedOrderState reads the status in the codes of visits, whatever kind
 * the link names.
 */
function ofVisit(visit: StoreAppointmentDetail): Read {
  const { storeVO, reStoreVO: moved, payMoney } = visit
  // One SKU is shown, the first. Empty text is read as an empty list, which leaves `sku` undefined
  // and its description made from '[]'.
  const [sku]: { properties: string }[] = JSON.parse(visit.serviceSkuJson || '[]')
  return {
    isVisit: true,
    status: visit.appointStatus,
    totalMoney: payMoney,
    createTime: visit.createTime,
    deadline: deadlineOf(visit),
    storeId: visit.storeId || undefined,
    storeName: moved?.name || storeVO?.name,
    storePic: moved?.storePic,
    orderList: [
      {
        picture: visit.servicePic,
        name: visit.serviceName,
        about: skuText(sku?.properties ?? '[]'),
        sum: Number(payMoney),
        count: 1,
      },
    ],
  }
}

function ofCard(order: CardOrderDetail): Read {
  const { status, haldenStore: store } = order
  const count = order.orderType === ORDER_OF.package ? order.extendAmount : order.openAmount
  // An unpaid order in several payments is due by its part, while its line shows the whole: with
  // an amount of 300 and a total of 900, totalMoney is 300 and the line's sum 900.
  return {
    status,
    totalMoney: status === CARD_ORDER.unpaid && order.multipartPayment === 1 ? order.amount : order.totalMoney,
    createTime: order.createTime,
    deadline: cardOrderDeadline(order),
    storeName: store?.name,
    storePic: store?.storePic,
    orderList: [{ picture: order.cardCover, name: order.cardName, about: '', sum: Number(order.totalMoney), count }],
  }
}

/**
 * Goods are asked for first unless the kind is a visit. The {} has no ordersDetails and so leads
 * on to the visit's call, as does an answer without them.
 */
async function read({ orderId, payBusinessType: kind }: LinkNames) {
  if (isCard(kind)) return ofCard((await getCardOrderDetail({ orderId })).data)
  if (kind === PAY_FOR.storeGoods) return ofGoods((await haldenGetStoreOrderDetail({ orderId })).data)
  const { ordersDetails, ...store } = kind === PAY_FOR.storeVisit ? {} : (await getStoreOrderDetail({ orderId })).data
  // Some links name a visit as if it were goods.
  return ordersDetails ? ofGoods({ ordersDetails, ...store }) : ofVisit((await storeOrderDetail({ id: orderId })).data)
}
/** Whose sale it is, the order alone says: it stands on the receipt. */
export async function readOrder(named: LinkNames): Promise<LinkedOrder> {
  // Later entries win: the link's values, then the defaults, then what the order really says. The
  // link's totalMoney thus holds when the order has none.
  return { ...named, totalMoney: named.totalMoney ?? '', storeName: '', storePic: '', ...known(await read(named)) }
}
/**
 * Drops null, undefined and '', which would otherwise overwrite the link's values in the spread. 0
 * and false stay, so a status of 0 isn't lost.
 */
const known = (order: Read) =>
  Object.fromEntries(Object.entries(order).filter(([, value]) => (value ?? '') !== '')) as Read
