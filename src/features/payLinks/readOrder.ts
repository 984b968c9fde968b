// Each kind of order is read by its own call, and then looks like the others.
import { CARD_ORDER, ORDER_OF } from '@/api/cardOrders'
import {
  getCardOrderDetail,
  getStoreOrderDetail,
  haldenGetStoreOrderDetail,
  storeOrderDetail,
  type CardToPay,
  type GoodsToPay,
  type VisitToPay,
} from '@/api/payLinks'
import { PAY_FOR } from '@/api/payment'
import { timeStamp } from '@/common/dates'
import { mul } from '@/common/money'
import { cardOrderDeadline } from '@/features/cards/orders/cardOrder'
import { isPresale } from '@/features/goods/delivery'
import { skuText } from '@/features/goods/sku'
import { isCard, type LinkedOrder } from './linkedOrder'

type Named = Pick<LinkedOrder, 'orderId' | 'payBusinessType'>
type Read = Omit<LinkedOrder, keyof Named>

const moment = (time?: string | null) => (time ? timeStamp(time) : undefined)

const ofGoods = ({ storeName, storePic, ordersDetails: order }: GoodsToPay): Read => ({
  status: order.newStatus,
  totalMoney: order.totalMoney,
  createTime: order.createTime,
  deadline: moment(order.deadlineTime),
  storeId: order.storeId,
  storeName,
  storePic,
  goodsPayCompany: order.goodsPayCompany,
  orderList: order.orderGoodsBrandsVO
    .flatMap(({ orderGoods }) => orderGoods)
    .map((line) => ({
      picture: line.thumPic,
      name: line.name,
      about: skuText(line.skuProperties),
      sum: mul(line.price, line.count),
      count: line.count,
      presale: isPresale(line),
    })),
})

function ofVisit(visit: VisitToPay): Read {
  const store = visit.reStoreVO ?? visit.storeVO
  const [sku]: { properties: string }[] = JSON.parse(visit.serviceSkuJson || '[]')
  return {
    status: visit.appointStatus,
    totalMoney: visit.payMoney,
    createTime: visit.createTime,
    deadline: moment(visit.deadlineTime),
    storeId: visit.storeId,
    storeName: store?.name ?? '',
    storePic: store?.storePic ?? '',
    orderList: [
      {
        picture: visit.servicePic,
        name: visit.serviceName,
        about: skuText(sku?.properties ?? '[]'),
        sum: Number(visit.payMoney),
        count: 1,
      },
    ],
  }
}

function ofCard(order: CardToPay): Read {
  const { status, haldenStore: store } = order
  const count = order.orderType === ORDER_OF.package ? order.extendAmount : order.openAmount
  return {
    status,
    totalMoney: status === CARD_ORDER.unpaid && order.multipartPayment === 1 ? order.amount : order.totalMoney,
    createTime: order.createTime,
    deadline: moment(order.deadlineTime) ?? cardOrderDeadline(order),
    storeId: store?.id ?? '',
    storeName: store?.name ?? '',
    storePic: store?.storePic ?? '',
    orderList: [{ picture: order.cardCover, name: order.cardName, about: '', sum: Number(order.totalMoney), count }],
  }
}

async function read({ orderId, payBusinessType: kind }: Named) {
  if (isCard(kind)) return ofCard((await getCardOrderDetail({ orderId })).data)
  if (kind === PAY_FOR.storeVisit) return ofVisit((await storeOrderDetail({ id: orderId })).data)
  return ofGoods(
    (await (kind === PAY_FOR.storeGoods ? haldenGetStoreOrderDetail : getStoreOrderDetail)({ orderId })).data,
  )
}

export const readOrder = async (named: Named): Promise<LinkedOrder> => ({ ...named, ...(await read(named)) })
