// What the lists of records are filtered by.
import { APPOINTMENT as AT } from '@/api/appointments'
import type { Id } from '@/common/endpoint'
import { keptStaffStore } from '@/features/stores/staffStore'
import { statusName } from './appointment'

export const ALL = '-1'
export const askedStatus = (status: Id) => (String(status) === ALL ? '' : status)
export const statusTabs = (...tabs: [statusId: Id, name: string][]) => [
  { statusId: ALL, name: '全部' },
  ...tabs.map(([statusId, name]) => ({ statusId, name })),
]
const ofVisits = (...states: number[]) =>
  statusTabs(...states.map((status): [Id, string] => [status, statusName(status)]))

export const VISIT_TABS = {
  slot: ofVisits(AT.toArrive, AT.arrived, AT.done),
  /** The same visits, among orders of other kinds. */
  order: ofVisits(AT.unpaid, AT.toArrive, AT.arrived, AT.done),
  clinic: ofVisits(AT.unpaid, AT.toConfirm, AT.toShip, AT.toComplete, AT.done),
  flora: ofVisits(AT.unpaid, AT.toConfirm, AT.toShip, AT.shipped, AT.toComplete),
}

/** Staff ask for the store that they run. */
export const proxyFilter = (proxyType = '') => ({
  proxyType,
  storeId: (proxyType && keptStaffStore()?.id) || '',
})
