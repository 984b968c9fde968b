// `person923` holds a discount card in every state.
import { COVERS } from '@/api/coupon'
import { allUsers, person, personId } from '../account/users'
import { cents, DAY } from '../units'
import { allVoucherRules, allVouchers } from './vouchers'

allUsers.alsoSeed('discountCards', (users) => users.push(person(923)))
allVoucherRules.alsoSeed('discountCards', (rules) => {
  // Both new rules copy 8201, so it must already be there. What they don't override comes from it:
  // 8212 keeps its cap of `cents(40)`.
  const like = rules.find(({ id }) => id === '8201')!
  rules.push(
    {
      ...like,
      id: '8211',
      name: '护肤满减卡',
      category: 0,
      rebate: 0,
      maxDiscount: 0,
      price: cents(30),
      from: cents(199),
      goodsType: COVERS.listed,
      goodsIds: [501, 502, 503],
      remark: '仅限所列商品使用，不与优惠券同享，不找零、不折现',
    },
    { ...like, id: '8212', name: '开业八五折卡', rebate: 8.5, withdrawn: true },
  )
})
// 8321 can be used, 8322 has an order, 8323 belongs to the withdrawn rule 8212, and 8324 ended
// three days ago because its `days` is negative. The state follows from these fields alone.
allVouchers.alsoSeed('discountCards', (vouchers, world) => {
  const held = (id: string, ruleId: string, days: number, orderId: string | null = null) => ({
    id,
    ruleId,
    userId: personId(923),
    gotAt: world.now() - 40 * DAY,
    until: world.now() + days * DAY,
    orderId,
  })
  vouchers.push(
    held('8321', '8211', 60),
    held('8322', '8201', 60, '10000923'),
    held('8323', '8212', 60),
    held('8324', '8201', -3),
  )
})
