// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { sendCartChange } from '@/api/cart'
import { getGoodsDetails } from '@/api/goods'
import { phoneRegister, refreshToken } from '@/api/login'
import { getOrderList } from '@/api/orders'
import {
  orderPromotionV2,
  orderSubmitV222,
  submitOrderCheck,
  type OrderDraft,
  type OrderToCheck,
} from '@/api/orderSubmit'
import { financePayForAnotherApi, financePaymentApi } from '@/api/payment'
import { getPartnerOrderList } from '@/api/teamOrders'
import { getRightToSell, removeBandcard } from '@/api/user'
import type { Declaration } from '@/common/endpoint'

const answers: Record<string, unknown> = {}
const sent: string[] = []
beforeEach(() => {
  sent.length = 0
  vi.stubGlobal('fetch', async (url: string, { method, body = '' }: { method: string; body?: string }) => {
    const path = url.replace(/^.*?\/api/, '')
    sent.push(`${method} ${path} ${body}`.trim())
    return new Response(
      JSON.stringify({ code: 0, msg: '', data: answers[path] ?? answers[path.split('?')[0]!] ?? null }),
    )
  })
})

const payment = { payBusinessType: 1, payWay: 3, payMoney: '128.00', payType: 'app', orderId: '7' } as const
const draft = { orders: { origin: 9 }, orderGoods: [] } as unknown as OrderDraft & OrderToCheck

test.each<[name: string, call: () => Promise<unknown>, request: string | RegExp]>([
  [
    'a whole payment names every key, and has no body',
    () => financePaymentApi({ ...payment, payPwd: '123456' }),
    'POST /finance/v2/payment/1/3/128.00?payType=app&orderId=7&payPwd=123456&payCompany=&mix=&openid=',
  ],
  ['a part payment', () => financePaymentApi({ ...payment, mix: 1 }), /&mix=1&/],
  [
    'a store is paid through company 1 unless told otherwise',
    () => financePayForAnotherApi(payment),
    'POST /finance/v2/payment/payForAnother/1/3/128.00?payType=app&orderId=7&payPwd=&payCompany=1&openid=&isNotPayForAnother=0',
  ],
  [
    'goods without a promotion',
    () => getGoodsDetails({ goodsId: 5, promotionId: '' }),
    'GET /goods/V2021/v2/details/5/1/0',
  ],
  [
    'goods of a newcomer promotion',
    () => getGoodsDetails({ goodsId: 5, promotionId: 8, oneyuanBuy: true }),
    'GET /goods/V2021/v2/details/5/1/8?vesion=v2',
  ],
  [
    'a line for the store cart, its tag as text',
    () => sendCartChange({ addType: 1, shoppingCarList: [], tag: '1' }),
    /^POST \/mall\/halden-store\/goods\/car /,
  ],
  ['a line for the own cart', () => sendCartChange({ addType: 1, shoppingCarList: [] }), /^POST \/goods\/car /],
  [
    'the app says itself where an order comes from',
    () => orderSubmitV222(draft),
    'POST /order/V2021/v3/submit {"orders":{"origin":1},"orderGoods":[]}',
  ],
  [
    'a points order is checked elsewhere',
    () => submitOrderCheck({ type: 'score', data: draft }),
    /^POST \/order\/integralOrder\/v2\/scoresExchange\/submitOrderCheck \{"orders"/,
  ],
  [
    'only the number 1 means the older confirmation',
    () => orderPromotionV2({ userId: 1, userType: 3, orderConfirmGoodsList: [] }, '1'),
    /^POST \/order\/v3\/order-confirm /,
  ],
  [
    'the fixed origin of a token refresh',
    () => refreshToken({ refresh_token: 'r' }),
    /^POST \/auth\/oauth\/token\?grant_type=refresh_token&origin=123456&openId=123456&sign=[^&=]+%3D grant_type=refresh_token&refresh_token=r&scope=server$/,
  ],
  [
    'values in a path are encoded once',
    () => phoneRegister({ accountPhone: '852-6/../1' }),
    'GET /user/v2/isRegister/852-6%2F..%2F1',
  ],
  [
    'a bank card goes with its password',
    () => removeBandcard({ id: 4, pwd: '123456' }),
    'DELETE /user/bank-card/4/123456 {"id":4,"pwd":"123456"}',
  ],
  [
    'a query as one JSON text',
    () => getPartnerOrderList({ page: 1, limit: 5, brandId: 10001 }),
    `GET /order/v2/my-partner/page/10001?jsonStrParam=${encodeURIComponent('{"page":1,"limit":5,"brandId":10001}')}`,
  ],
])('%s', async (_, call, request) => {
  await call()
  if (typeof request === 'string') expect(sent).toEqual([request])
  else expect(sent[0]).toMatch(request)
})

test.each([
  ['a VIP customer never earned by selling, so nothing was taken back', 10001, 2, 1, 0],
  ['the store chain tells its VIP customers too', 10046, 2, 1, 1],
  ['a general agent', 10001, 1, 0, 1],
])('the right to sell: %s', async (_, brandsId, userGrade, vipGrade, expected) => {
  answers[`/user/brand-grade/getRightToSell?brandsId=${brandsId}`] = 1
  answers[`/user/brand-grade/selectUserGradeInterests/${brandsId}`] = { userGrade, vipGrade }
  expect((await getRightToSell({ brandsId })).data).toBe(expected)
})

test("a list that the answer's type promises is there, though the server leaves it out", async () => {
  answers['/mall/order/newPage'] = { records: [{ id: 7, orderGoods: null }], total: 1 }
  const { data } = await getOrderList({ page: 1, limit: 10, status: '', orderType: 0, buyType: 1, q: '' })
  expect(data.records[0]!.orderGoods).toEqual([])
})

test('a call whose method says the contrary declares whether it `changes` something: what follows a check is over once its page is left', () => {
  const areas = import.meta.glob<Record<string, { declaration?: Declaration }>>('/src/api/*.ts', { eager: true })
  const untold = (name: string, { method, changes, removes }: Declaration) =>
    (changes ?? removes) === undefined &&
    (method === 'GET'
      ? /^(add|cancel|clear|confirm|del|delete|edit|exit|join|modify|out|save|update)(?=[A-Z])(?!.*(Check|Info|List|Page)$)|(Cancel|SetTop)$/.test(
          name,
        )
      : /check/i.test(name))
  expect(
    Object.entries(areas).flatMap(([file, area]) =>
      Object.entries(area).flatMap(([name, { declaration }]) =>
        declaration && untold(name, declaration) ? [`${file} ${name}`] : [],
      ),
    ),
  ).toEqual([])
})

test("an address of the app's own can't be mistaken for another call's", () => {
  const texts = import.meta.glob<string>('/src/api/*.ts', { eager: true, query: '?raw', import: 'default' })
  const areas = import.meta.glob<Record<string, { declaration?: Declaration }>>('/src/api/*.ts', { eager: true })
  const calls = Object.entries(areas).flatMap(([file, area]) => {
    const own = new Set([...texts[file]!.matchAll(/@own\s+\*\/\s+export const (\w+)/g)].map(([, name]) => name!))
    return Object.entries(area).flatMap(([name, { declaration }]) => {
      if (!declaration) return []
      const path = declaration.path.split('?')[0]!
      return [
        { own: own.has(name), at: `${declaration.method} ${path}`, parts: [declaration.method, ...path.split('/')] },
      ]
    })
  })
  const fits = (one: string[], other: string[]) =>
    one.length === other.length &&
    one.every((part, i) => part === other[i] || part.startsWith(':') || other[i]!.startsWith(':'))
  const owned = calls.filter(({ own }) => own)
  expect(owned.length).toBeGreaterThan(100)
  expect(
    owned.flatMap(({ at, parts }) =>
      calls.flatMap((other) => (other.at !== at && fits(parts, other.parts) ? [`${at} reads as ${other.at}`] : [])),
    ),
  ).toEqual([])
})
