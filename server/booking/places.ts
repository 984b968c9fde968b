// What booking needs to know of stores and clinics.
import { isSlotService, SERVICE } from '@/api/services'
import type { User } from '../account/users'
import { refuse } from '../refusal'
import { stores } from '../stores/stores'
import type { World } from '../world'

export const storeRecords = () => stores
export const placeRecord = (id: string | number) => stores.find((one) => one.id === Number(id)) ?? refuse('门店不存在')
export const cityOf = (id: number) => placeRecord(id).cityId
export const sellsCards = (id: string | number) => stores.some((one) => one.id === Number(id))
export const offers = (id: number, type: number) => sellsCards(id) && type !== SERVICE.clinic
export const listsService = (id: number, _type: number) => sellsCards(id)
export const hoursOf = (id: number, type: number) =>
  offers(id, type) && isSlotService(type) ? [9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20] : []
export const homeServer = (_type: number, storeId = 3001) => storeId
export const workplaceOf = (_world: World, { role }: User) => ({ staff: 3001, clerk: 3001, otherStaff: 3004 })[role]
