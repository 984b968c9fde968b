/*
 * Adds sample till orders for store 3001 to `counterOrders`. Each row gives an age, a buyer's role
 * and goods codes, which become a time before now, a user and lines priced by the same
 * `counterLines` that real orders use. `newCounterOrder` then fills in the rest. The orders are
 * written straight into their final status, so no stock is taken and no occasion is raised.
 */
import { COUNTER_ORDER } from '@/api/storeOrders'
import { cents, DAY, HOUR, MINUTE } from '../units'
import { counterLines, counterOrders, newCounterOrder, worthOf, type CounterOrder } from './orders'

const WECHAT = 1
const { unpaid, done, timedOut, cancelled, refunded, toMakeUp } = COUNTER_ORDER
/** With a `total` it was paid by the store's code. */
type Row = [id: number, status: number, ago: number, buyer: string, skuCodes: number[], more?: Partial<CounterOrder>]

/**
 * Rows are pushed as they stand and the list is kept newest first, so their ages must rise from
 * top to bottom.
 */
const rows: Row[] = [
  [920, unpaid, 10 * MINUTE, 'member', [60201, 60301]],
  [52000001, toMakeUp, 40 * MINUTE, '', [], { total: cents(128) }],
  [52000002, toMakeUp, 2 * HOUR, '', [60301], { storeRemark: '穿蓝色外套的女士，下次到店时登记' }],
  [52000003, unpaid, 5 * HOUR, 'person2', [60201]],
  [52000004, done, DAY, 'member', [60301], { storeRemark: '已赠试饮装两包' }],
  [52000005, done, 3 * DAY, 'member', [60201, 60301], { total: cents(130) }],
  [52000006, done, 4 * DAY, 'person4', [60201, 60301, 51601]],
  [52000007, timedOut, 6 * DAY, 'person1', [60301]],
  [52000008, cancelled, 8 * DAY, 'member', [60201]],
  [52000009, refunded, 12 * DAY, 'member', [60201], { refundReason: '包装破损' }],
]

counterOrders.alsoSeed('store 3001', (orders, world) => {
  const who = (role: string) => world.users.find((user) => user.role === role)
  const staffId = who('staff')!.id
  for (const [id, status, ago, role, skuCodes, more = {}] of rows) {
    const [at, buyer] = [world.now() - ago, who(role)]
    const lines = counterLines(
      world,
      buyer,
      skuCodes.map((code) => ({ skuCode: String(code), count: 1 })),
    )
    const isPaid = status === done || status === toMakeUp || status === refunded
    // `more` is spread last so that its `total` replaces the worth of the lines. Row 52000001 has
    // no goods, which gives 0, and ends up with `cents(128)`. Row 52000005 has both goods and a
    // `total`: nobody rang it up, but staff made it up.
    orders.push(
      newCounterOrder(at, {
        id: String(id),
        storeId: 3001,
        status,
        lines,
        buyerId: buyer?.id ?? '',
        proxyUserId: more.total ? null : staffId,
        madeUpBy: more.total && status === done ? staffId : null,
        total: worthOf(lines),
        paid: isPaid ? { way: WECHAT, payerId: buyer?.id ?? '', at: at + MINUTE } : null,
        ...more,
      }),
    )
  }
})
