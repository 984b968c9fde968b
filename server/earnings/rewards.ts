// What a customer pays a store for a service, a meal or goods earns the superior a tenth. It is booked when all is
// served, so nothing waits; of these orders only the counter's can be refunded afterwards.
import { EARNINGS } from '@/api/earnings'
import { brandsIdCloud } from '@/common/project'
import { appointmentCompleted } from '../booking/appointments'
import { standing, superiorOf } from '../brands/standings'
import { counterOrderCompleted, counterOrderRefunded } from '../counter/orders'
import { ASSETS, NEWS, tell } from '../messages/tell'
import { storeOrderCompleted } from '../storeShop/orders'
import { yuan } from '../units'
import { allEntries, book } from '../wallet/ledger'
import type { World } from '../world'
import { tenth } from './shares'

function reward(world: World, buyerId: string, { id, total }: { id: string; total: number }, type: number) {
  const buyer = world.userById(buyerId)
  const superior = buyer && superiorOf(world, buyer, brandsIdCloud)
  const own = standing(superior, brandsIdCloud)
  const amount = tenth(total)
  if (!superior || own?.noCommission || own?.lapsed || !amount) return
  book(world, superior, 'earnings', amount, type, id)
  tell(world, superior, ASSETS, NEWS.storeEarnings, {
    title: '收益到账通知',
    content: `订单${id}已完成，收益¥${yuan(amount)}已到账`,
  })
}

appointmentCompleted.on('rewards', (world, one) => void (one.paid && reward(world, one.userId, one, EARNINGS.service)))
storeOrderCompleted.on('rewards', (world, order) => reward(world, order.buyerId, order, EARNINGS.reward))
counterOrderCompleted.on('rewards', (world, order) => reward(world, order.buyerId, order, EARNINGS.reward))

// From whoever got it: the buyer may have another superior by now.
counterOrderRefunded.on('rewards', (world, { id }) => {
  const given = allEntries(world).find(
    (one) => one.account === 'earnings' && one.type === EARNINGS.reward && one.orderId === id,
  )
  const user = given && world.userById(given.userId)
  if (user) book(world, user, 'earnings', -given.amount, EARNINGS.rewardRefunded, id)
})
