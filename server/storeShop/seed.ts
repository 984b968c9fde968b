import { ENDED_BY, STORE_ORDER } from '@/api/storeOrders'
import { DAY, MINUTE } from '../units'
import { LOG, newStoreOrder, storeOrders, type StoreOrder } from './orders'

const WECHAT = 1
type Row = [id: number, status: number, ago: number, skuCodes: number[], ended?: StoreOrder['ended']]

const rows: Row[] = [
  [925, STORE_ORDER.unpaid, 2 * MINUTE, [30011061]],
  [48000001, STORE_ORDER.unpaid, 5 * MINUTE, [30010021, 30010061]],
  [48000002, STORE_ORDER.toPickUp, 20 * MINUTE, [30010012, 30010061, 30010081]],
  [48000003, STORE_ORDER.toPickUp, DAY, [30011011]],
  [48000004, STORE_ORDER.done, 3 * DAY, [30050031]],
  [48000005, STORE_ORDER.done, 9 * DAY, [30051041, 30051071]],
  [48000006, STORE_ORDER.cancelled, 12 * DAY, [30050041], { by: ENDED_BY.user, reason: '' }],
  [48000007, STORE_ORDER.timedOut, 15 * DAY, [30051041], { by: ENDED_BY.platform, reason: '' }],
  [48000008, STORE_ORDER.refused, 20 * DAY, [30010041], { by: ENDED_BY.store, reason: '今日已售完' }],
]

storeOrders.alsoSeed('member', (orders, world) => {
  const member = world.users.find(({ role }) => role === 'member')!
  for (const [id, status, ago, skuCodes, ended = null] of rows) {
    const at = world.now() - ago
    const isPaid = status === STORE_ORDER.toPickUp || status === STORE_ORDER.done || status === STORE_ORDER.refused
    const steps = [
      LOG.placed,
      isPaid && LOG.paid,
      status === STORE_ORDER.done && LOG.handedOver,
      ended && LOG.ended,
    ].filter((type) => typeof type === 'number')
    orders.push({
      ...newStoreOrder(
        world,
        String(id),
        member,
        skuCodes.map((code) => ({ skuCode: String(code), count: 1 })),
      ),
      status,
      ended,
      createdAt: at,
      paid: isPaid ? { way: WECHAT, payerId: member.id, at: at + MINUTE } : null,
      logs: steps.map((type, i) => ({
        type,
        at: at + i * MINUTE,
        data: type === LOG.handedOver ? { takeType: 1 } : {},
      })),
    })
  }
})
