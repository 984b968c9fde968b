/*
 * Tells staff about the store they work at, and which grade a customer holds with a brand.
 * Somebody whose role has no post gets an empty list or null, not a refusal.
 */
import { getCustomerBrandInfo } from '@/api/customers'
import * as api from '@/api/storeManage'
import { answer } from '../answer'
import { standing } from '../goods/prices'
import { mayOrderAt, viewFor } from '../valet/rights'
import { accountIdOf, staffStoreOf } from './stores'

answer(api.storeDetails, (_, world) => {
  const store = staffStoreOf(world, world.user)
  return store ? [store] : []
})

answer(api.storeInfo, (_, world) => {
  const store = staffStoreOf(world, world.user)
  if (!store) return null
  return {
    storeInfo: { id: store.id, appUserId: accountIdOf(world, store.id), name: store.name, storePic: store.storePic },
  }
})

answer(getCustomerBrandInfo, ({ brandId, userId }, world) => {
  // The brand is handed to viewFor only when mayOrderAt says no.
  const customer = viewFor(world, userId, mayOrderAt(world) ? {} : { brandId }).user
  // A customer without a standing counts as grade 3, vipGrade 0.
  const { grade = 3, vipGrade = 0 } = standing(customer, brandId) ?? {}
  return { userId: customer.id, grade, vipGrade }
})
