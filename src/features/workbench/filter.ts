/*
 * Holds the choices by which staff filter bookings and the rules of that filter. `askedFilter`
 * builds one from a page's address, `filterProblem` tells why one can't be applied, and
 * `chosenFilter` shares the chosen one through a page value. An empty text in a field means that
 * it isn't filtered by.
 */
import { SERVICE } from '@/api/services'
import type { BookingFilter } from '@/api/workbench'
import { pageValue, type Query } from '@/platform/pages'

export interface Choice {
  name: string
  type: number
}
/**
 * An address counts these from 1, so `filterDate` 2 is 明天. Their order is therefore part of the
 * address.
 */
export const appTimes: Choice[] = [
  { name: '今天', type: 1 },
  { name: '明天', type: 2 },
  { name: '近7天', type: 3 },
]
export const MANAGED_TYPES: Choice[] = [
  { name: '微压氧和石墨烯', type: SERVICE.oxygen },
  { name: '菌群', type: SERVICE.flora },
]
/**
 * When this list is handed to `askedFilter`, `serviceTypesId` is a position counted from 0, so
 * reordering it changes what existing addresses ask for.
 */
export const SLOT_TYPES: Choice[] = [
  { name: '微压氧', type: SERVICE.oxygen },
  { name: '石墨烯', type: SERVICE.graphene },
  { name: '美业服务', type: SERVICE.beauty },
]

/**
 * Makes a new object on each call, so changing one filter can't alter another.
 */
export const noFilter = (): BookingFilter => ({
  appointStartTime: '',
  appointEndTime: '',
  dateType: '',
  serviceType: '',
})
/** It stays while the page shows the store's other orders. */
export const chosenFilter = pageValue<BookingFilter | undefined>('bookingFilter', undefined)
export const isInForce = (filter: BookingFilter) => Object.values(filter).some(Boolean)

/** What an address asks for; `serviceTypesId` counts among `types`. */
export const askedFilter = ({ filterDate, serviceTypesId }: Query, types: Choice[]): BookingFilter => ({
  ...noFilter(),
  dateType: appTimes[Number(filterDate) - 1]?.type ?? '',
  serviceType: (serviceTypesId && types[Number(serviceTypesId)]?.type) || '',
})

/**
 * Dates are compared as texts, which works while both are written year first and padded alike. An
 * end without a start passes, as does an end equal to the start. A wrong range is reported before
 * an empty filter.
 */
export function filterProblem(filter: BookingFilter) {
  if (filter.appointEndTime && filter.appointEndTime < filter.appointStartTime) return '开始时间要小于结束时间'
  return isInForce(filter) ? '' : '至少选择一个筛选条件'
}
