import * as api from '@/api/proxyOrder'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { sendCode, useUpCode } from '../account/codes'
import { priceFor, standing } from '../goods/prices'
import { goodsDetail, goodsRecord } from '../goods/present'
import { brand, gradeName } from '../brands/brands'
import { refereeIdOf } from '../brands/standings'
import { goodById, groups } from '../goods/goods'
import { yuan } from '../units'
import type { User } from '../account/users'
import type { World } from '../world'
import { viewFor } from './rights'
import { shelf } from '../goods/answers'

/** Those whose referrer the caller is: in that brand, or without one in any. */
export const customers = (world: World, brandId?: number) =>
  world.users.filter(
    (user) =>
      !user.locked &&
      user.standings.some(
        (one) => (!brandId || one.brandId === brandId) && refereeIdOf(user, one.brandId) === world.user.id,
      ),
  )

function customerRecord(user: User): api.Customer {
  const { id, nickName, avatar, phone } = user
  const { grade, vipGrade, master } = standing(user, 10001) ?? { grade: 3, vipGrade: 0, master: 0 }
  return {
    id,
    nickName,
    avatar,
    phone,
    gradeName: gradeName(grade, vipGrade),
    userGrade: grade,
    master,
    vipGrade,
    userType: grade,
  }
}
const found = (
  world: World,
  { page, limit, content }: { page: number | string; limit: number | string; content?: string },
) =>
  paged(
    customers(world)
      .filter(({ nickName, phone, id }) => `${nickName} ${phone} ${id}`.includes(content?.trim() ?? ''))
      .map(customerRecord),
    page,
    limit,
  )

answer(api.proxyOrderBrands, (_, { user }) =>
  user.standings
    .filter(({ grade }) => grade < 3)
    .map(({ brandId }) => {
      const { id, name, logo } = brand(brandId)
      return { id, brandsName: name, brandsLogo: logo }
    }),
)
answer(api.brandsGoods, ({ brandsId, userId }, world) => {
  const view = viewFor(world, userId)
  return groups
    .map(({ id, name }) => ({
      id,
      groupName: name,
      data: shelf(world)
        .filter((good) => good.groups.includes(id) && good.brandId === Number(brandsId))
        .map((good) => goodsRecord(view, good)),
    }))
    .filter(({ data }) => data.length)
})
answer(api.getGoodsDetails, ({ id, subUserId }, world) => goodsDetail(viewFor(world, subUserId), goodById(world, id)))
answer(api.goodsDetailPrice, ({ userId, goodsId, skuCode }, world) => {
  const good = goodById(world, goodsId)
  const sku = good.skus.find(({ code }) => code === String(skuCode)) ?? refuse('规格不存在')
  const price = priceFor(viewFor(world, userId).visitor, good, sku)
  return { price: yuan(price), costPrice: price < sku.price ? yuan(sku.price) : '', remark: '' }
})

answer(api.haldenStoreCustomer, (query, world) => found(world, query))
answer(api.haldenStoreTeamCustomer, (query, world) => found(world, query))
answer(api.haldenStoreOtherCustomer, ({ keyWord }, world) => {
  const user = world.userById(keyWord) ?? world.userByPhone(keyWord)
  return user ? customerRecord(user) : null
})

const TYPE = 'PROXY_ORDER'
answer(api.getProxyOrderCode, (phone, world) => void sendCode(world, { ...phone, type: TYPE }))
answer(api.proxyOrderVerify, (phone, world) => useUpCode(world, { ...phone, type: TYPE }))
