// What the server's codes are called. A code that comes as text counts as unknown.

const names = (known: [codes: number[], name: string][], other: string) => {
  // A group is spread into one entry per code, so 1, 8, 9, 11 and 12 all lead to 微信. A code listed
  // twice would take the later name.
  const table = new Map(known.flatMap(([codes, name]) => codes.map((code) => [code, name] as const)))
  return (code: unknown) => table.get(code as number) ?? other
}

/**
 * Keys are numbers and must stay so, because a Map doesn't convert what it is asked for. 4 has no
 * entry and so reads as closed.
 */
const ORDER_STATES = new Map([
  [0, ['count-down-w', '待付款']],
  [1, ['shipments-w', '待发货']],
  [2, ['ok-w', '待收货']],
  [3, ['done-w', '已成功']],
  [5, ['done-w', '已取消']],
  [6, ['refund', '已退款']],
  [7, ['ok-w', '部分发货']],
])
/** How far an order waiting to be sent has come. */
const SENDING: Record<string, string | undefined> = { 11: '部分发货', 20: '待提货', 30: '排单中', 31: '部分排单' }

function orderStatus(status: unknown, subStatus?: string | number | null) {
  const [icon, orderName] = (ORDER_STATES.get(status as number) ?? ['close-w', '已关闭']) as [string, string]
  // The second code may be text or number, since it is made a string first. One without a name,
  // such as 99, leaves the state's own name, and the icon stays that of the state in either case.
  return { icon, orderName: (status === 1 && SENDING[String(subStatus)]) || orderName }
}

export const orlCommon = {
  useName: names(
    [
      [[1], '总代'],
      [[2], 'VIP客户'],
      [[3], '普通会员'],
    ],
    '游客',
  ),
  orderStatus,
  paymentStatus: names(
    [
      [[0], '储值'],
      [[1, 8, 9, 11, 12], '微信'],
      [[2, 13], '支付宝'],
      [[3], '筑基卡兑换'],
      [[5], 'PayPal支付'],
      [[6], '快捷支付'],
    ],
    '其它',
  ),
  payType: names(
    [
      [[1], '点数支付'],
      [[2], '微信支付'],
      [[3], '支付宝支付'],
    ],
    '其它支付',
  ),
  exchangeStatus: names(
    [
      [[0], '换货'],
      [[1], '换货中'],
      [[2], '已换货'],
      [[3], '已拒绝'],
    ],
    '',
  ),
}
