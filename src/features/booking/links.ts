import { nav } from '@/platform/pages'

type Values = Record<string, string | number | boolean | null | undefined>

/** A page of the app with a query; what has no value is left out. */
export function pageUrl(route: string, values: Values = {}) {
  const query = new URLSearchParams(
    Object.entries(values).flatMap(([key, value]) => ((value ?? '') === '' ? [] : [[key, String(value)]])),
  )
  // Pages read a "+" as it stands.
  return `/pages/${route}${query.size ? `?${query}`.replaceAll('+', '%20') : ''}`
}

/** The store's shop in the hub, on its cards or its services. */
export const toStoreShop = (serviceTabTwo: 'card' | 'appointment', more: Values = {}) =>
  nav.relaunch(pageUrl('stemCells/serviceEntry', { serviceTab: 2, serviceTabOne: 'purchase', serviceTabTwo, ...more }))

export const MY_CARDS = '/pages/stemCellsCloud/cardManagement'
