import * as api from '@/api/proxyOrder'
import { answer, refuse } from '../answer'
import { sendCode, useUpCode } from '../account/codes'
import { priceFor } from '../goods/prices'
import { goodsDetail, goodsRecord } from '../goods/present'
import { brand } from '../brands/brands'
import { refereeIdOf } from '../brands/standings'
import { goodById, groups } from '../goods/goods'
import { yuan } from '../units'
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

const TYPE = 'PROXY_ORDER'
answer(api.getProxyOrderCode, (phone, world) => void sendCode(world, { ...phone, type: TYPE }))
answer(api.proxyOrderVerify, (phone, world) => useUpCode(world, { ...phone, type: TYPE }))
