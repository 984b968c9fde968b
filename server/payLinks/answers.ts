// What somebody who was sent a link, or has scanned a code, learns of an order: nothing about its buyer.
import * as api from '@/api/payLinks'
import { answer, refuse } from '../answer'
import { appointments, PAY_WITHIN as VISIT_WITHIN } from '../booking/appointments'
import { madeOnce } from '../booking/repeats'
import { serviceById, skuOf, skuRecord } from '../booking/services'
import { brands } from '../brands/brands'
import { cardTypeById, packageOf } from '../cards/cardTypes'
import { anyOrder, cardOrders, leftOf } from '../cards/orders'
import { counterOrderById, counterSku, PAY_WITHIN as COUNTER_WITHIN, payByStoreCode } from '../counter/orders'
import { allOrders } from '../order/orders'
import { PAY_WITHIN as MALL_WITHIN } from '../order/time'
import { storeSku } from '../storeShop/goods'
import { PAY_WITHIN as GOODS_WITHIN, storeOrders } from '../storeShop/orders'
import { placeById } from '../stores/stores'
import { cents, DAY, MINUTE, timeText, yuan } from '../units'
import type { World } from '../world'

interface Found {
  status: number
  total: number
  until: number
  storeId: number
  company?: number
  lines: api.LinkedLine[]
}
const CHAIN = 2
const MOST = cents(999999.99)
const missing = () => refuse('订单不存在')

type Line = { skuCode: string; price: number; count: number }
const goodsLines = (world: World, lines: Line[], lookUp: typeof counterSku | typeof storeSku) =>
  lines.map(({ skuCode, price, count }) => {
    const { good, sku } = lookUp(world, skuCode)
    return {
      thumPic: good.picture,
      name: good.name,
      skuProperties: JSON.stringify(sku.values),
      price: yuan(price),
      count,
    }
  })

function visit(world: World, id: string): Found {
  const one = appointments(world).find((each) => each.id === id && !each.deleted) ?? missing()
  const service = serviceById(one.serviceId)
  const { properties } = skuRecord(service, skuOf(service, one.items[0]!.skuId))
  return {
    status: one.status,
    total: one.total,
    until: one.createdAt + VISIT_WITHIN,
    storeId: one.placeId,
    company: CHAIN,
    lines: [
      { thumPic: service.picture, name: service.name, skuProperties: properties, price: yuan(one.total), count: 1 },
    ],
  }
}

function card(world: World, id: string): Found {
  const order = anyOrder(world, id)
  const type = cardTypeById(order.typeId)
  const line = ({ cover, name }: typeof type, price: number, count: number) => ({
    thumPic: cover,
    name,
    skuProperties: '[]',
    price: yuan(price),
    count,
  })
  return {
    status: order.status,
    total: leftOf(order) || order.total,
    until: order.createdAt + (order.parts.length ? 2 : 1) * DAY,
    storeId: order.storeId,
    lines: [
      ...(order.cards ? [line(type, order.cardPrice, order.cards)] : []),
      ...(order.units ? [line(packageOf(type)!, order.unitPrice, order.units)] : []),
    ],
  }
}

const KINDS: Record<string, (world: World, id: string) => Found> = {
  1(world, id) {
    const { status, total, createdAt, storeId, brandId, lines } =
      allOrders(world).find((one) => one.id === id) ?? missing()
    const company = brands.find((one) => one.id === brandId)?.payCompany
    return {
      status,
      total,
      company,
      storeId: storeId ?? missing(),
      until: createdAt + MALL_WITHIN,
      lines: goodsLines(world, lines, counterSku),
    }
  },
  10: card,
  12: card,
  16: visit,
  20(world, id) {
    const { status, total, createdAt, storeId, lines } = counterOrderById(world, id)
    return { status, total, storeId, until: createdAt + COUNTER_WITHIN, lines: goodsLines(world, lines, counterSku) }
  },
  25(world, id) {
    const { status, total, createdAt, storeId, lines } = storeOrders(world).find((one) => one.id === id) ?? missing()
    return { status, total, storeId, until: createdAt + GOODS_WITHIN, lines: goodsLines(world, lines, storeSku) }
  },
}

answer(api.haldenGetStoreOrderDetail, ({ payBusinessType, orderId }, world) => {
  const { status, total, until, storeId, company, lines } =
    KINDS[Number(payBusinessType)]?.(world, String(orderId)) ?? missing()
  const { name, storePic } = placeById(storeId)
  return {
    orderId,
    payBusinessType: Number(payBusinessType),
    status,
    totalMoney: yuan(total),
    deadlineTime: timeText(until),
    storeId,
    storeName: name,
    storePic,
    goodsPayCompany: company ?? null,
    orderList: lines,
  }
})

answer(api.submit, ({ orders }, world) => {
  const total = cents(orders.totalMoney)
  if (total > MOST) refuse('最大限制999999.99')
  return madeOnce(world, orders, () => payByStoreCode(world, orders.storeId, total, orders.remark.slice(0, 50)))
})

const RENEWAL = 1
const VIP_LEVEL = 20
answer(api.checkUserRenewal, (_, world) => {
  const gain = cardOrders(world)
    .filter(({ ownerId, paidAt }) => ownerId === world.user.id && paidAt && world.now() - paidAt < 5 * MINUTE)
    .flatMap(({ gains }) => gains)
    .find(({ upgradeType }) => upgradeType === RENEWAL)
  return gain ? { brands: [{ brandName: gain.brandsName, userLevel: VIP_LEVEL }], expireDateNew: gain.expireTime } : {}
})
