/*
 * Plays the reports of both pickers in turn: at first the larger discount counts and the other
 * kind shows 0.00, then the kind picked by hand stays in use.
 */
import { expect, test } from 'vitest'
import { useVouchers } from './useVouchers'
import type { VoucherChoice } from './VoucherPicker.vue'

const choice = (discount: string, isInit?: boolean) =>
  ({ isInit, selectedList: [{ discount: Number(discount) }], usableCount: 1, discount }) as VoucherChoice

test('a coupon or a discount card: the better one, until the buyer has chosen', () => {
  const { chosen, report } = useVouchers(() => [])
  const used = () => [chosen.coupon.discount, chosen.card.discount]
  report('card', choice('20.00', true))
  report('coupon', choice('30.00', true))
  expect(used()).toEqual(['30.00', '0.00'])
  report('card', choice('20.00'))
  expect(used()).toEqual(['0.00', '20.00'])
  // The order is prepared anew: both pickers report what they hold.
  report('coupon', choice('30.00', true))
  report('card', choice('20.00', false))
  // Reported last and worth more, the coupon still mustn't displace the card that the buyer
  // picked.
  report('coupon', choice('30.00', false))
  expect(used()).toEqual(['0.00', '20.00'])
})
