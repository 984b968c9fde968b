// What booking needs to know of stores and clinics.
import { isSlotService, SERVICE } from '@/api/services'
import { SCOPE } from '@/api/stores'
import type { User } from '../account/users'
import { clinics, hasScope, placeById, staffStoreOf, stores, WITHOUT_SLOTS } from '../stores/stores'
import type { World } from '../world'

export const storeRecords = () => stores
export const placeRecord = placeById
export const cityOf = (id: number) => placeRecord(id).cityId
export const sellsCards = (id: string | number) => hasScope(id, SCOPE.cards)
/** A slot service's type is its code in a store's scope; wherever oxygen is offered, the others are sold too. */
export const listsService = (id: number, type: number) => hasScope(id, isSlotService(type) ? type : SCOPE.oxygen)
export const offers = (id: number, type: number) =>
  type === SERVICE.clinic ? clinics.some((one) => one.id === id) : listsService(id, type)
export const hoursOf = (id: number, type: number) =>
  id !== WITHOUT_SLOTS && offers(id, type) && isSlotService(type) ? [9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20] : []
export const homeServer = (type: number, storeId = 3001) => (type === SERVICE.clinic ? clinics[0]!.id : storeId)
export const workplaceOf = (world: World, user: User) => staffStoreOf(world, user)?.id
