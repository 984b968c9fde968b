/*
 * Shows a user the brands in which they rank above a plain member, where a lower grade number is
 * the higher rank, and handles the code for ordering on a customer's behalf. `customers` finds the
 * people whom the user referred, without locked accounts.
 */
import * as api from '@/api/proxyOrder'
import { GRADE } from '@/api/user'
import { sendCode, useUpCode } from '../account/codes'
import { answer } from '../answer'
import { brand } from '../brands/brands'
import { refereeIdOf } from '../brands/standings'
import type { World } from '../world'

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
    .filter(({ grade }) => grade < GRADE.member)
    .map(({ brandId }) => {
      const { id, name, logo } = brand(brandId)
      return { id, brandsName: name, brandsLogo: logo }
    }),
)

/**
 * A code must be used up under the same type that it was sent with, so both answers share this.
 */
const TYPE = 'PROXY_ORDER'
answer(api.getProxyOrderCode, (phone, world) => void sendCode(world, { ...phone, type: TYPE }))
answer(api.proxyOrderVerify, (phone, world) => useUpCode(world, { ...phone, type: TYPE }))
