// From a shared link to a customer: visit, join, first paid order.
import * as api from '@/api/brand'
import { selectUser, userBrands } from '@/api/referrer'
import { saveOrUpdatePotential } from '@/api/team'
import { fallbackRefereeId } from '@/common/project'
import { answer, refuse } from '../answer'
import { goodById } from '../goods/goods'
import { orderPaid } from '../order/orders'
import { noteVisit, visitOf } from '../team/people'
import { brand, brands, gradeName, remarkOf, signPopups } from './brands'
import { personCard, tellTeam } from './cards'
import { isActive, joinBrand, refereeIdOf, refereeOf, standing } from './standings'

const NEW_CUSTOMER = 3001

answer(api.checkBrandsGrade, ({ brandsId, refereeId }, world) => {
  const { visitor } = world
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
  const user = world.user && (world.userById(userId) ?? world.userByPhone(String(userId)))
  if (!user || !standing(user, brandsId)) refuse('未找到该品牌的会员，请核对ID号或手机号')
  return { ...personCard(user, brandsId), ...brandCard(brandsId) }
})
answer(userBrands, ({ kind }, { user }) =>
  brands.flatMap(({ id }) => {
    const own = standing(user, id)
    if (!own === (Number(kind) === 1)) return []
    return {
      brandId: id,
      ...brandCard(id),
      remark: remarkOf(id),
      ...(own && { grade: own.grade, gradeName: gradeName(own.grade, own.vipGrade) }),
    }
  }),
)

answer(saveOrUpdatePotential, ({ brandsId, rebrandId }, world) => {
  const referee = world.userById(rebrandId)
  // Who has joined has a referrer, and another's link doesn't change that.
  if (referee && referee !== world.user && !standing(world.user, brandsId))
    noteVisit(world, world.user, brandsId, referee.id)
})
answer(api.authorizeBrandid, ({ brandsId, refereeId }, world) => {
  if (standing(world.user, brandsId)) return '您已是该品牌会员'
  const named = String(refereeId) === fallbackRefereeId ? '' : String(refereeId)
  if (named && !isActive(world.userById(named), brandsId)) return '推荐人暂无推荐权限，请修改'
  joinBrand(world, world.user, brandsId, named)
  noteVisit(world, world.user, brandsId, named)
  return 1
})

orderPaid.on('standings', (world, { buyerId, lines }) => {
  const buyer = world.userById(buyerId)
  if (!buyer) return
  for (const brandId of new Set(lines.map(({ goodId }) => goodById(world, goodId).brandId))) {
    const sharer = [visitOf(world, buyer, brandId)?.refereeId, buyer.refereeId].find(
      (id) => id && isActive(world.userById(id), brandId),
    )
    const own = joinBrand(world, buyer, brandId, sharer ?? '')
    // Any order renews a grade.
    Object.assign(own, { expireWarn: 0, lapsed: false })
    if (own.activeAt !== null) continue
    own.activeAt = world.now()
    tellTeam(world, refereeOf(world, buyer, brandId), NEW_CUSTOMER, brandId, {
      title: '新客户加入',
      content: `${buyer.nickName}已完成首单，成为您的${brand(brandId).name}客户。`,
    })
  }
})

answer(api.getshowSignpopup, ({ brandId }, world) => {
  const key = `${world.user.id} ${brand(brandId).id}`
  const signType = signPopups(world).get(key) ?? ''
  return { popup: signPopups(world).delete(key), signType }
})
