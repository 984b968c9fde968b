/*
 * Fills the list with sample orders in different states for two buyers. Each row gives just
 * number, status, age and SKUs; newStoreOrder works out lines and prices, and the loop adds the
 * payment and log that fit the status.
 */
import { ENDED_BY, STORE_ORDER } from '@/api/storeOrders'
import { DAY, MINUTE } from '../units'
import { LOG, newStoreOrder, storeOrders, type StoreOrder } from './orders'

const WECHAT = 1
/**
 * ago is the age of the order, counted back from the world's present time.
 */
type Row = [id: number, status: number, ago: number, skuCodes: number[], ended?: StoreOrder['ended']]

/**
 * Unpaid rows must be younger than PAY_WITHIN, or they would time out at once.
 */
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

const ofAnother: Row[] = [
  [48000021, STORE_ORDER.done, 2 * DAY, [30010031, 30010082]],
  [48000022, STORE_ORDER.done, 5 * DAY, [30011041]],
  [48000023, STORE_ORDER.cancelled, 7 * DAY, [30011071], { by: ENDED_BY.store, reason: '客户改买其他商品' }],
]

storeOrders.alsoSeed('customers', (orders, world) => {
  // Sorted by age, youngest first, because storeOrders keeps the newest at the front and push adds
  // at the end.
  for (const row of [...rows, ...ofAnother].sort((a, b) => a[2] - b[2])) {
    const [id, status, ago, skuCodes, ended = null] = row
    // includes compares by identity, which works because spreading and sorting keep the same row
    // arrays.
    const buyer = world.users.find(({ role }) => role === (rows.includes(row) ? 'member' : 'person1401'))!
    const at = world.now() - ago
    // A refused order counts as paid.
    const isPaid = status === STORE_ORDER.toPickUp || status === STORE_ORDER.done || status === STORE_ORDER.refused
    // Steps that do not apply are false or null and get filtered out. A completed order keeps
    // placed, paid and handed over, logged at 0, 1 and 2 minutes after placing.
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
        buyer,
        skuCodes.map((code) => ({ skuCode: String(code), count: 1 })),
      ),
      status,
      ended,
      createdAt: at,
      paid: isPaid ? { way: WECHAT, payerId: buyer.id, at: at + MINUTE } : null,
      logs: steps.map((type, i) => ({
        type,
        at: at + i * MINUTE,
        data: type === LOG.handedOver ? { takeType: 1 } : {},
      })),
    })
  }
})
