// The payment providers' side: their page, and what the phone hands them.
import { Hono, type Context } from 'hono'
import { decipher, fields } from '../cipher'
import { refuse, Refusal } from '../refusal'
import { control } from '../subject'
import { yuan } from '../units'
import { worldNamed } from '../worlds'
import { openPayments, pay, settle } from './payments'

export type Outcome = 'paid' | 'cancelled' | 'failed'

/** A ticket says itself which world it is from: a provider's page has no cookie. */
const payment = (ticket: string) => {
  const world = worldNamed(ticket.slice(0, ticket.lastIndexOf('~')))
  return { world, payment: openPayments(world).get(ticket) }
}

/** An order text, a record with one in it, or the path of the mini program, which starts the payment itself. */
function ticketOf(order: unknown, worldName: string): string {
  if (typeof order === 'object') return /[^"]+~[\w-]+/.exec(JSON.stringify(order))?.[0] ?? ''
  const sign = /[?&]sign=([^&]+)/.exec(String(order))?.[1]
  if (!sign) return String(order)
  const {
    payBusinessType,
    payWay,
    payMoney = '',
    token = '',
    orderId = '',
    mix,
  } = fields(decipher(decodeURIComponent(sign)))
  return (
    pay(worldNamed(worldName).visit(token.replace('Bearer ', '')), {
      kind: Number(payBusinessType),
      way: Number(payWay) || 1,
      amount: payMoney,
      orderId,
      payPwd: '',
      inParts: mix === '1',
    }) ?? ''
  )
}

/** Ends a payment that was begun; answers what went wrong, if anything did. */
export function conclude(order: unknown, result: Outcome, worldName: string) {
  try {
    const ticket = ticketOf(order, worldName)
    const found = payment(ticket)
    if (!found.payment) return '没有这笔支付'
    openPayments(found.world).delete(ticket)
    if (result === 'paid') settle(found.world, found.payment)
  } catch (thrown) {
    if (thrown instanceof Refusal) return thrown.msg
    throw thrown
  }
}

const page = (c: Context, body: string) =>
  c.html(`<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>本地支付页</title><style>body{font:16px/1.6 sans-serif;text-align:center;padding:48px 24px;color:#333}b{display:block;font-size:36px;margin:12px 0 32px}
button{display:block;width:100%;padding:12px;margin:12px 0;border:1px solid #33C2B4;border-radius:24px;background:#fff;color:#33C2B4;font:inherit}
button:first-of-type{background:#33C2B4;color:#fff}small{color:#999}</style>${body}</html>`)

export const checkout = new Hono()
checkout.get('/:ticket', (c) => {
  const { payment: found } = payment(c.req.param('ticket'))
  return page(
    c,
    found
      ? `付款金额<b>¥${yuan(found.amount)}</b><form method="post"><button name="result" value="paid">确认支付</button><button name="result" value="failed">支付失败</button></form><small>本地环境，不会真的扣款</small>`
      : '<p>这笔支付已经结束，请返回商城</p>',
  )
})
checkout.post('/:ticket', async (c) => {
  const { result } = await c.req.parseBody()
  const problem = conclude(c.req.param('ticket'), result as Outcome, '')
  return page(c, `<p>${problem ?? (result === 'paid' ? '支付成功' : '支付未完成')}，请返回商城</p>`)
})

control('pay', ({ order, result = 'paid' }: { order: unknown; result?: Outcome }, world) => {
  const error = conclude(order, result, world.name)
  return error ? refuse(error) : { result }
})
