/*
 * Answers the app's after-sale calls: listing and showing requests, withdrawing, sending back and
 * confirming them, and filing new ones for a single line or a whole order. Calls that name a
 * request find it among the current user's own and leave the change itself to the shop module. A
 * request is joined with its order and line in record, which serves the list, the detail and the
 * logistics answer alike.
 */
import * as api from '@/api/afterSale'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { ask, lineDiscount, lineOf, receive, SEND_BACK_WITHIN, sendBack, withdraw, type AfterSale } from '../shop/afterSale'
import { available } from '../shop/prices'
import { skuRecord } from '../shop/present'
import { brand } from '../world/brands'
import { timeText, yuan } from '../world/units'
import type { World } from '../world/world'
import { lineRecord } from './orders'

const SHOP = { businessLinkman: '售后仓', businessPhone: '0571-00000000', businessAddress: '浙江省杭州市余杭区仓前街道 1 号仓' }

const mine = (world: World) => world.afterSales.filter(({ userId }) => userId === world.user.id)
const find = (world: World, id: string | number) => mine(world).find(sale => sale.id === String(id)) ?? refuse('售后单不存在')

/**
 * Expects the order, the line and their SKUs still to exist, since the lookups are asserted. A
 * request with a refund of 0 shows the goods' value instead: 2 pieces at 5000 give 10000 before
 * formatting. The send-back deadline is filled in at status 20 only, counted from changedAt, and
 * is null otherwise.
 */
function record(world: World, sale: AfterSale): api.AfterSaleRecord {
  const order = world.orders.find(({ id }) => id === sale.orderId)!
  const line = order.lines.find(({ id }) => id === sale.lineId)!
  const good = world.good(line.goodId)
  return {
    id: sale.id, type: sale.type, status: sale.status, childStatus: sale.childStatus, orderId: order.id, orderGoodsId: line.id,
    brandsName: brand(good.brandId).name, goodsName: good.name, oldSkuPic: good.picture,
    oldSkuName: JSON.stringify(world.sku(line.skuCode)!.sku.values), newSkuName: sale.newSkuCode ? JSON.stringify(world.sku(sale.newSkuCode)!.sku.values) : '',
    amount: sale.pieces, price: yuan(sale.refund || line.price * sale.pieces), expressFee: '0.00', tax: '0.00', discountMoney: yuan(lineDiscount(order, line)), useScores: 0,
    sendBackTime: sale.status === 20 ? timeText(sale.changedAt + SEND_BACK_WITHIN) : null,
    receiverLogisticsCompany: sale.back.company, receiverWaybill: sale.back.waybill, receiverRemark: sale.back.remark, sendWaybill: sale.sendWaybill,
    ...SHOP, reason: sale.reason, description: sale.description, createTime: timeText(sale.createdAt),
  }
}

answer(api.getRefundList, ({ page, limit, searchStr, brandId, filterStatus, goodsType }, world) => {
  // "20,30" becomes two texts, matched against the status written as text; a missing or empty
  // filter lets every status through.
  const wanted = filterStatus?.split(',').filter(Boolean)
  // Requests become records before filtering because the goods' name is searched too, and a sale
  // holds only ids. A record carries the brand's name but not its id, so brandId is translated to
  // a name for the comparison.
  const found = goodsType === '1' ? [] : mine(world).map(sale => record(world, sale))
    .filter(({ goodsName, orderId, id, status }) => `${goodsName} ${orderId} ${id}`.includes(searchStr ?? '') && (!wanted?.length || wanted.includes(String(status))))
    .filter(({ brandsName }) => !brandId || brandsName === brand(brandId).name)
  return paged(found, page, limit)
})
answer(api.queryInfo, ({ id }, world) => record(world, find(world, id)))
answer(api.cancel, ({ afterSaleId }, world) => withdraw(world, find(world, afterSaleId)))
answer(api.confirm, ({ afterSaleId }, world) => receive(world, find(world, afterSaleId)))
answer(api.updateInfo, ({ id, receiverLogisticsCompany, receiverWaybill, receiverRemark }, world) =>
  sendBack(world, find(world, id), { company: receiverLogisticsCompany, waybill: receiverWaybill, remark: receiverRemark }))
answer(api.express_company, () => [{ companyName: '云达快递', companyAbbreviation: 'YD' }, { companyName: '飞马速运', companyAbbreviation: 'FM' }])
// Step ids are just positions counted from 1, so they follow the order of steps. The waybills are
// the request's present ones, repeated on each entry, not what was known at that step.
answer(api.history, ({ afterSaleId }, world) => {
  const { steps, id, back, sendWaybill } = find(world, afterSaleId)
  return steps.map(({ status, title, content, at }, i) => ({
    id: i + 1, afterSaleId: id, afterSaleStatus: status, receiverWaybill: back.waybill, sendWaybill, title, content, createTime: timeText(at),
  }))
})
// The tracking data is a single composed entry that repeats the waybill number given and takes its
// time from the request's last change. The customer is the receiver on the order.
answer(api.queryLogistics, ({ afterSaleId, waybillNum }, world) => {
  const sale = find(world, afterSaleId)
  const { goodsName, amount, oldSkuPic } = record(world, sale)
  const { name, mobile, province, city, area, address } = world.orders.find(({ id }) => id === sale.orderId)!.receiver
  return {
    afterSaleVO: {
      goodsName, amount, oldSkuPic, ...SHOP, customerLinkman: name, customerPhone: mobile, customerProvince: province, customerCity: city,
      customerArea: area, customerAddress: address, receiverLogisticsCompanyName: '云达快递',
    },
    data: [{ context: `单号 ${waybillNum} 已揽收，正在运输`, ftime: timeText(sale.changedAt) }],
  }
})
// Status 50 itself is no longer counted: requests at 20, 40 and 50 give 2.
answer(api.afterSaleNum, (_, world) => mine(world).filter(({ status }) => status < 50).length)

answer(api.orderGoodsInfo, ({ orderGoodsId }, world) => {
  const { order, line } = lineOf(world, orderGoodsId)
  // lineRecord is spread first, so the fields written after it win where names coincide.
  return {
    ...lineRecord(world, order, line), orderId: order.id, discountMoney: yuan(lineDiscount(order, line)), ifAfterSale: '1,1,1',
    ifNotDeliver: order.status === 1, promotionId: order.promotionId, setMealId: order.setMeal?.id ?? null,
  }
})
// The type may arrive as text, hence Number; anything but 2, a missing type included, gets the
// general reasons.
answer(api.afterSelectReasons, ({ type }) => (Number(type) === 2
  ? ['规格选错了', '商品有破损', '收到的商品不符'] : ['不想要了', '拍错了', '商品质量问题', '未按约定时间发货', '其他']))
answer(api.getChangeGoods, ({ orderGoodsId }, world) => {
  const { line } = lineOf(world, orderGoodsId)
  const good = world.good(line.goodId)
  // Goods without available stock are left out, so the list is empty when nothing can be supplied.
  return good.skus.filter(sku => available(good, sku) > 0).map(sku => ({
    ...skuRecord(good, sku), skuCode: sku.code, goodsName: good.name, price: yuan(sku.price), integralAmount: 0, isLettering: 0, letterJson: '',
    status: good.status, goodsStatus: 1, saleType: good.saleType,
  }))
})

answer(api.submitAfterSaleForRefund, ({ afterSaleGoodsDTO: { orderGoodsId, num, skuCode = '' }, afterSale: { type, reason, description } }, world) => {
  ask(world, { lineId: Number(orderGoodsId), pieces: Number(num), newSkuCode: skuCode, type, reason, description })
})
answer(api.afterSubmitBatchRefund, ({ orderId, afterSale: { reason, description } }, world) => {
  for (const { id, count, afterSale } of world.order(orderId).lines) {
    // Leaves out pieces already refunded or under request: of 3 with 1 done and 1 asked, 1 is
    // left. A line with none left is skipped, so ask isn't called for 0 pieces.
    const pieces = count - afterSale.done - afterSale.asked
    if (pieces) ask(world, { lineId: id, pieces, newSkuCode: '', type: 0, reason, description })
  }
})
