// From a shared link to a customer: visit, join, first paid order.
import * as api from '@/api/brand'
import { selectUser, userBrands } from '@/api/referrer'
import { saveOrUpdatePotential } from '@/api/team'
import { brandsIdCloud, fallbackRefereeId } from '@/common/project'
import { answer } from '../answer'
import { appointmentPaid } from '../booking/appointments'
import { cardOrderPaid } from '../cards/orders'
import { counterOrderCompleted } from '../counter/orders'
import { goodById } from '../goods/goods'
import { NEWS } from '../messages/tell'
import { orderPaid } from '../order/orders'
import { storeOrderPaid } from '../storeShop/orders'
import type { World } from '../world'
import { brand, brands, signPopups } from './brands'
import { personCard, tellTeam } from './cards'
import { isActive, joinBrand, refereeIdOf, refereeOf, standing } from './standings'
import { mayRefer, noteSharer, noteVisit, sharerOf } from './visits'

answer(api.checkBrandsGrade, ({ brandsId, refereeId }, world) => {
  const { visitor } = world
  // A member gets the referee on record, whatever the link says. For others the link's referee
  // counts if that user exists, then the one the visitor already has.
  if (visitor && standing(visitor, brandsId)) return { memberFlag: 1, refereeId: refereeIdOf(visitor, brandsId) }
  return { memberFlag: 0, refereeId: world.userById(refereeId)?.id ?? visitor?.refereeId }
})
answer(api.checkBrandsMemberStatus, ({ brandsId }, { user }) => ({ memberStatus: Number(isActive(user, brandsId)) }))
answer(api.checkMemberStatus, ({ brandsId, userId }, world) => ({
  memberFlag: standing(world.userById(userId), brandsId) ? 1 : 0,
}))

const brandCard = (id: number | string) => ({ brandsName: brand(id).name, brandsLogo: brand(id).logo })
answer(api.brandGradeBrandid, ({ brandsId }) => brandCard(brandsId))
answer(selectUser, ({ brandsId, userId }, world) => {
  // The text may be a user's id or a phone number; the id is tried first. Without a login the
  // answer is null.
  const user = world.user && (world.userById(userId) ?? world.userByPhone(String(userId)))
  return user && standing(user, brandsId) ? personCard(user, brandsId) : null
})
// Kind 1 asks for the brands the user has joined, other kinds for those not joined yet.
answer(userBrands, ({ kind }, { user }) =>
  brands
    .filter(({ id }) => !!standing(user, id) === (Number(kind) === 1))
    .map(({ id }) => ({ brandId: id, ...brandCard(id) })),
)

answer(saveOrUpdatePotential, ({ brandsId, rebrandId }, world) => noteSharer(world, world.user, brandsId, rebrandId))
// The reply is 1 on success and otherwise a text with the reason; neither refusal is thrown.
answer(api.authorizeBrandid, ({ brandsId, refereeId }, world) => {
  if (standing(world.user, brandsId)) return '您已是该品牌会员'
  // The fallback referee stands for nobody, so it is turned into '' and skips the check of who may
  // refer.
  const named = String(refereeId) === fallbackRefereeId ? '' : String(refereeId)
  if (named && !mayRefer(world, world.user, named, brandsId)) return '推荐人暂无推荐权限，请修改'
  joinBrand(world, world.user, brandsId, named)
  noteVisit(world, world.user, brandsId, named)
  return 1
})

/** A first payment takes the buyer into the brand, under the one who shared, and activates; any other renews the grade. */
function paid(world: World, buyerId: string, brandId: number, sharerId?: string) {
  const buyer = world.userById(buyerId)
  // A store's default buyer stands for many people.
  if (!buyer || buyer.locked) return
  // The record that comes back is changed in place below, so it must be the stored standing and
  // not a copy.
  const own = joinBrand(world, buyer, brandId, sharerOf(world, buyer, brandId, sharerId))
  // Comes before the check of activeAt, so that later payments renew the grade as well.
  Object.assign(own, { expireWarn: 0, lapsed: false })
  // activeAt is null until the first payment. Returning here keeps later ones from moving the date
  // or telling the referee again.
  if (own.activeAt !== null) return
  own.activeAt = world.now()
  tellTeam(world, refereeOf(world, buyer, brandId), NEWS.newCustomer, brandId, {
    title: '新客户加入',
    content: `${buyer.nickName}已完成首单，成为您的${brand(brandId).name}客户。`,
  })
}
orderPaid.on('standings', (world, { buyerId, lines }) => {
  // The Set makes one call per brand: three lines of goods from two brands count as two payments.
  for (const brandId of new Set(lines.map(({ goodId }) => goodById(world, goodId).brandId)))
    paid(world, buyerId, brandId)
})
storeOrderPaid.on('standings', (world, { buyerId }) => paid(world, buyerId, brandsIdCloud))
counterOrderCompleted.on('standings', (world, { buyerId }) => paid(world, buyerId, brandsIdCloud))
// The referee is passed on when users book for themselves; for a booking made on their behalf none
// is named.
appointmentPaid.on('standings', (world, { userId, bookerId, refereeId }) =>
  paid(world, userId, brandsIdCloud, userId === bookerId ? refereeId : undefined),
)
// A card that was bought for somebody else activates them when it is activated itself.
cardOrderPaid.on('standings', (world, { ownerId, buyerId, shareId }) => {
  // A card bought for another person activates neither the buyer nor the owner at this point.
  if (ownerId === buyerId) paid(world, ownerId, brandsIdCloud, shareId)
})

answer(api.getshowSignpopup, ({ brandId }, world) => {
  // The key uses the found brand's id, so '10001' and 10001 lead to the same entry.
  const key = `${world.user.id} ${brand(brandId).id}`
  // Must be read before the delete below, which returns whether there was an entry. A second
  // request therefore gets popup false and an empty signType.
  const signType = signPopups(world).get(key) ?? ''
  return { popup: signPopups(world).delete(key), signType }
})
