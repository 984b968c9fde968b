// Where bookings and a store's cards are found.
import { SERVICE } from '@/api/services'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { nav } from '@/platform/pages'

/** The store's shop in the hub, on its cards or its services. */
export const toStoreShop = (serviceTabTwo: 'card' | 'appointment', more: Parameters<typeof pageUrl>[1] = {}) =>
  nav.relaunch(pageUrl('stemCells/serviceEntry', { serviceTab: 2, serviceTabOne: 'purchase', serviceTabTwo, ...more }))

const MODULES: Record<number, string> = { [SERVICE.flora]: 'flora', [SERVICE.clinic]: 'clinicAppointment' }
/** Where a booking of that kind is listed: among the user's own, or among those of the customer whom it's for. */
export const bookingsUrl = (serviceType: number, userId?: Id) =>
  pageUrl('stemCellsCloud/collectiveOrderList/index', {
    module: MODULES[serviceType] ?? 'storeAppointment',
    userId,
  })

export const MY_CARDS = '/pages/stemCellsCloud/cardManagement'
