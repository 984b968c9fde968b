import { pageUrl } from '@/common/pageUrl'
import { nav } from '@/platform/pages'

/** The store's shop in the hub, on its cards or its services. */
export const toStoreShop = (serviceTabTwo: 'card' | 'appointment', more: Parameters<typeof pageUrl>[1] = {}) =>
  nav.relaunch(pageUrl('stemCells/serviceEntry', { serviceTab: 2, serviceTabOne: 'purchase', serviceTabTwo, ...more }))

export const MY_CARDS = '/pages/stemCellsCloud/cardManagement'
