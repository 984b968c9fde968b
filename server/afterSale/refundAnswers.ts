/*
 * Answers for after-sale requests, each about one line of an order: lists, details, history,
 * parcels and the forms for asking. What concerns an existing request starts from `mine`, so users
 * reach only their own. The steps themselves, such as asking, sending back and receiving, are left
 * to `refunds`. `record` joins a request with its order, line and article, and the list, the
 * details, the history and the parcels all build on it.
 */
import * as api from '@/api/afterSale'
import { AFTER_SALE, REQUEST } from '@/api/afterSale'
import { STOCK } from '@/api/goods'
import { MALL_ORDER } from '@/api/orders'
import { answer, refuse } from '../answer'
import { brand } from '../brands/brands'
import { worthFor } from '../foundationCard/cards'
import { goodById, skuByCode } from '../goods/goods'
import { available } from '../goods/prices'
import { lineRecord } from '../order/answers'
import { allOrders, ownOrder } from '../order/orders'
import { paged } from '../paged'
import { HOUR, MINUTE, timeText, yuan } from '../units'
import type { World } from '../world'
import {
  allAfterSales,
  ask,
  barred,
  carrierName,
  carriers,
  exchangeable,
  lineOf,
  receive,
  SEND_BACK_WITHIN,
  sendBack,
  withdraw,
  type AfterSale,
} from './refunds'

/**
 * Shared by the record and the page of a parcel, so both name the same place to send goods to.
 */
const SHOP = {
  businessLinkman: '售后仓',
  businessPhone: '0571-00000000',
  businessAddress: '浙江省杭州市余杭区仓前街道 1 号仓',
}

const mine = (world: World) => allAfterSales(world).filter(({ userId }) => userId === world.user.id)
/**
 * Another user's request is refused as one that doesn't exist. The ids are text, so a number is
 * converted before comparing.
 */
const find = (world: World, id: string | number) =>
  mine(world).find((sale) => sale.id === String(id)) ?? refuse('售后单不存在')

/**
 * Counts on the order and its line still being there: a request whose order was gone would make
 * the whole list fail, not just its own entry.
 */
function record(world: World, sale: AfterSale): api.AfterSaleRecord {
  const order = allOrders(world).find(({ id }) => id === sale.orderId)!
  const line = order.lines.find(({ id }) => id === sale.lineId)!
  const good = goodById(world, line.goodId)
  // With a discount the price is that of all pieces together.
  const off = sale.type === AFTER_SALE.exchange ? 0 : line.price * sale.pieces - sale.refund
  // Two pieces at 100 yuan with a refund of 180 have 20 off, so `price` is 180 and `discountMoney`
  // 20. Without a discount `price` is 100, that of one piece. `useScores` is per piece as well,
  // and a date to send back by exists only while the request is approved.
  return {
    id: sale.id,
    type: sale.type,
    status: sale.status,
    childStatus: sale.childStatus,
    orderId: order.id,
    orderGoodsId: line.id,
    brandsName: brand(good.brandId).name,
    goodsName: good.name,
    oldSkuPic: good.picture,
    oldSkuName: JSON.stringify(skuByCode(world, line.skuCode)!.sku.values),
    newSkuName: sale.newSkuCode ? JSON.stringify(skuByCode(world, sale.newSkuCode)!.sku.values) : '',
    amount: sale.pieces,
    price: yuan(off ? sale.refund : line.price),
    expressFee: yuan(sale.freight),
    tax: '0.00',
    discountMoney: yuan(off),
    useScores: sale.points / sale.pieces,
    sendBackTime: sale.status === REQUEST.approved ? timeText(sale.changedAt + SEND_BACK_WITHIN) : null,
    receiverLogisticsCompany: sale.back.company,
    receiverWaybill: sale.back.waybill,
    receiverRemark: sale.back.remark,
    sendWaybill: sale.sendWaybill,
    ...SHOP,
  }
}

answer(api.getRefundList, ({ page, limit, searchStr, brandId, filterStatus, goodsType }, world) => {
  // Several statuses come as one text with commas between them. An empty text gives an empty list,
  // which filters nothing.
  const wanted = filterStatus?.split(',').filter(Boolean)
  const found = mine(world).filter((sale) => {
    const { points, lines } = allOrders(world).find(({ id }) => id === sale.orderId)!
    const good = goodById(world, lines.find(({ id }) => id === sale.lineId)!.goodId)
    // Each condition falls away when its field isn't given. A `goodsType` of 1 keeps the orders
    // that took points, another value those that took none. The search runs over name, order id
    // and request id at once.
    return (
      `${good.name} ${sale.orderId} ${sale.id}`.includes(searchStr ?? '') &&
      (!wanted?.length || wanted.includes(String(sale.status))) &&
      (!goodsType || (goodsType === '1') === points > 0) &&
      (!brandId || good.brandId === Number(brandId))
    )
  })
  return paged(
    found.map((sale) => record(world, sale)),
    page,
    limit,
  )
})
answer(api.queryInfo, ({ id }, world) => record(world, find(world, id)))
answer(api.cancel, ({ afterSaleId }, world) => withdraw(world, find(world, afterSaleId)))
answer(api.confirm, ({ afterSaleId }, world) => receive(world, find(world, afterSaleId)))
// Looks the request up among the user's own first, then hands the three fields on under the names
// that `sendBack` takes.
answer(api.updateInfo, ({ id, receiverLogisticsCompany, receiverWaybill, receiverRemark }, world) =>
  sendBack(world, find(world, id), {
    company: receiverLogisticsCompany,
    waybill: receiverWaybill,
    remark: receiverRemark,
  }),
)
answer(api.express_company, () => carriers)
answer(api.history, ({ afterSaleId }, world) => {
  const sale = find(world, afterSaleId)
  const { price, expressFee, tax, discountMoney, amount, useScores, type } = record(world, sale)
  // Waybills and pictures stand only at the step they belong to. The amounts stand at the step in
  // review, and for an exchange nowhere.
  return sale.steps.map(({ status, at, remark }) => ({
    afterSaleId: sale.id,
    afterSaleStatus: status,
    createTime: timeText(at),
    remark,
    receiverWaybill: status === REQUEST.sentBack ? sale.back.waybill : '',
    sendWaybill: status === REQUEST.exchangeSent ? sale.sendWaybill : '',
    resourcePic: status === REQUEST.inReview ? sale.pictures : '',
    ...(status === REQUEST.inReview &&
      type !== AFTER_SALE.exchange && { price, expressFee, tax, discountMoney, amount, useScores }),
  }))
})

/** How far a parcel is, the latest first. For the first minutes its carrier knows nothing of it. */
function track(world: World, from: number, way: [city: string, to: string], arrived?: number) {
  // Times after sending, in rising order; the reversal at the end relies on that to put the latest
  // first.
  const steps: [number, string][] = [
    [10 * MINUTE, `【${way[0]}】快件已揽收`],
    [4 * HOUR, `【${way[0]}】快件已离开分拨中心`],
    [26 * HOUR, `【${way[1]}】快件已到达，正在派送`],
  ]
  const done = arrived === undefined ? [] : [{ at: arrived, context: `【${way[1]}】快件已签收，感谢使用` }]
  // Steps later than the arrival are cut: a parcel received after 5 hours shows the first two
  // steps and its receipt, not the one due at 26 hours. Without an arrival the present time is the
  // limit.
  return [
    ...steps
      .map(([after, context]) => ({ at: from + after, context }))
      .filter(({ at }) => at <= (arrived ?? world.now())),
    ...done,
  ]
    .map(({ at, context }) => ({ context, ftime: timeText(at) }))
    .reverse()
}
answer(api.queryLogistics, ({ afterSaleId, waybillNum }, world) => {
  const sale = find(world, afterSaleId)
  const { goodsName, amount, oldSkuPic } = record(world, sale)
  const { name, mobile, province, city, area, address } = sale.receiver
  // When a status was first reached, or undefined if it wasn't. For goods going back, the arrival
  // is taken from the next step that is known when there is none for their receipt.
  const when = (status: number) => sale.steps.find((step) => step.status === status)?.at
  // The waybill decides the direction: the one for the new goods runs from the warehouse's city to
  // the buyer's, the one sent back runs the other way. A number that is neither gets an empty
  // track.
  const toBuyer = waybillNum === sale.sendWaybill
  return {
    afterSaleVO: {
      goodsName,
      amount,
      oldSkuPic,
      ...SHOP,
      customerLinkman: name,
      customerPhone: mobile,
      customerProvince: province,
      customerCity: city,
      customerArea: area,
      customerAddress: address,
      receiverLogisticsCompanyName: toBuyer ? carriers[0]!.companyName : carrierName(sale.back.company),
    },
    data: toBuyer
      ? track(world, when(REQUEST.exchangeSent)!, ['杭州市', city], when(REQUEST.finished))
      : waybillNum === sale.back.waybill
        ? track(
            world,
            when(REQUEST.sentBack)!,
            [city, '杭州市'],
            when(REQUEST.received) ?? when(REQUEST.exchangeSent) ?? when(REQUEST.finished),
          )
        : [],
  }
})
// Relies on the order of the REQUEST numbers: a request at finished or above isn't counted.
answer(api.afterSaleNum, (_, world) => mine(world).filter(({ status }) => status < REQUEST.finished).length)

// The discount shown leaves out the part that `worthFor` finds for this line.
answer(api.orderGoodsInfo, ({ orderGoodsId }, world) => {
  const { order, line } = lineOf(world, orderGoodsId)
  return {
    ...lineRecord(world, order, line),
    orderId: order.id,
    discountMoney: yuan(line.discount - worthFor(order, line)),
    ifAfterSale: '1,1,1',
    isLettering: goodById(world, line.goodId).lettering.length ? 1 : 0,
    deliveryMsg: '',
    ifNotDeliver: order.status === MALL_ORDER.paid,
    promotionId: order.promotionId,
    setMealId: order.setMeal?.id ?? null,
  }
})
answer(api.afterSelectReasons, ({ type }) =>
  Number(type) === AFTER_SALE.exchange
    ? ['规格选错了', '商品有破损', '收到的商品不符']
    : ['不想要了', '拍错了', '商品质量问题', '未按约定时间发货', '其他'],
)
answer(api.getChangeGoods, ({ orderGoodsId }, world) => {
  const { line } = lineOf(world, orderGoodsId)
  const good = goodById(world, line.goodId)
  // SKUs with nothing available are left out, so an empty list means that there is nothing to
  // change to.
  return exchangeable(world, line)
    .filter((sku) => available(good, sku) > 0)
    .map((sku) => ({
      skuCode: sku.code,
      properties: JSON.stringify(sku.values),
      pic: good.picture,
      stocks: sku.stocks,
      prepareStocks: sku.prepareStocks,
      goodsName: good.name,
      price: yuan(sku.price),
      integralAmount: good.exchange?.points ?? 0,
      letterJson: good.lettering.length ? JSON.stringify({ letterImg: good.picture, language: good.lettering }) : '',
      status: good.status,
      goodsStatus: STOCK.there,
      saleType: good.saleType,
    }))
})

answer(api.submitAfterSaleForRefund, ({ afterSaleGoodsDTO: { orderGoodsId, num, skuCode }, afterSale }, world) => {
  const {
    type,
    reason,
    resourcePic,
    customerLinkman = '',
    customerPhone = '',
    customerProvince = '',
    customerCity = '',
    customerArea = '',
    customerAddress = '',
    customerPostcode = '',
    letteringMsg = '',
  } = afterSale
  // Contact fields that weren't sent are empty texts by now, so the receiver has each of its
  // fields set.
  const receiver = {
    name: customerLinkman,
    mobile: customerPhone,
    province: customerProvince,
    city: customerCity,
    area: customerArea,
    address: customerAddress,
    postcode: customerPostcode,
  }
  // The new SKU, the lettering and the receiver go along for an exchange only. With another type
  // the condition is false, and spreading false adds no fields.
  ask(world, reason, {
    lineId: Number(orderGoodsId),
    pieces: Number(num),
    type: Number(type),
    pictures: resourcePic,
    ...(Number(type) === AFTER_SALE.exchange && { newSkuCode: skuCode, lettering: letteringMsg, receiver }),
  })
})
// A whole order that hasn't been sent: a request for each line, or none at all.
answer(api.afterSubmitBatchRefund, ({ orderId, afterSale: { reason, resourcePic } }, world) => {
  const order = ownOrder(world, orderId)
  if (order.status !== MALL_ORDER.paid) refuse('商品已发货，请逐件申请售后')
  // Each line is tried before the first request is made. Checking while asking would leave the
  // earlier lines with requests when a later one is barred.
  const why = order.lines.map((line) => barred(world, order, line)).find(Boolean)
  if (why) refuse(why)
  // Pieces already dealt with aren't asked for again: of 3 with 1 done, 2 are left.
  for (const line of order.lines)
    ask(world, reason, {
      lineId: line.id,
      pieces: line.count - line.afterSale.done,
      type: AFTER_SALE.refund,
      pictures: resourcePic,
    })
})
