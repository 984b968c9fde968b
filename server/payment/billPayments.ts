// Bills are paid at once, or in parts where the app says so.
import { refuse } from '../refusal'
import { allBills, makeBills, type Bill } from './bills'
import type { World } from '../world'
import { payable } from './payments'

export const billOf = (world: World, id: string | number): Bill =>
  allBills(world).find((bill) => bill.id === String(id)) ?? refuse('订单不存在')
/**
 * Nothing stores the remainder: a total of 1000 with parts of 300 and 200 leaves 500.
 */
export const leftOf = ({ total, parts }: Bill) => total - parts.reduce((sum, { amount }) => sum + amount, 0)

// Several bills may share a kind; the Set registers it once.
for (const kind of new Set(makeBills().map((bill) => bill.kind))) {
  payable(kind, {
    due(world, orderId, offered, inParts) {
      const left = leftOf(billOf(world, orderId))
      if (!left) refuse('订单已支付，请勿重复支付')
      // With 500 left, an offer of 200 stands, while 0 or 600 becomes 500.
      return inParts && offered > 0 && offered < left ? offered : left
    },
    // The added part is what lowers leftOf for the next payment.
    settle: (world, { orderId, way, amount }) =>
      void billOf(world, orderId).parts.push({ way, amount, at: world.now() }),
  })
}
