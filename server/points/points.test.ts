/*
 * Checks that the points mall and the ordinary shop refuse each other's goods, and that an
 * exchange for too few points fails. Each row sends one order as the collector and expects code 1
 * with the given message.
 */
import { expect, test } from 'vitest'
import { shop } from '../testShop'

const EXCHANGE = 'POST /api/order/integralOrder/v2/scoresExchange'
/**
 * Sku codes follow the seed: the good's id and then 01.
 */
const draft = (goodsIds: number[], useScores: number) => ({
  orders: { receiverName: '林', receiverMobile: '86-13700000801', receiverAddress: '古墩路', totalMoney: 0, useScores },
  orderGoods: goodsIds.map((goodsId) => ({ goodsId, skuCode: `${goodsId}01`, count: 1 })),
})

test.each([
  ['cash goods beside points goods, for nothing', EXCHANGE, draft([803, 809], 600), '该商品不支持积分兑换'],
  ['points goods for cash', EXCHANGE, draft([803], 0), '该商品仅支持积分兑换'],
  ['points goods in an order of the mall', 'POST /api/order/V2021/v3/submit', draft([803], 0), '该商品仅支持积分兑换'],
  ['points goods for too few', EXCHANGE, draft([803], 1), '商品积分有变化，请重新确认订单'],
])('nobody gets %s', async (_, call, body, msg) => {
  const ask = await (await shop())('collector')
  expect(await ask(call, body)).toMatchObject({ code: 1, msg })
})
