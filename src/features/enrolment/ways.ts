/*
 * Leads to a store's home or to the store centre by a relaunch, but steps back instead where depth
 * isn't 0.
 */
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { HUB, serviceTabOne, TAB } from '@/features/stores/tabCloud'
import { depth, nav } from '@/platform/pages'

export const toStoreHome = (storeId?: Id, serviceTab?: number) =>
  nav.relaunch(pageUrl('stemCells/serviceEntry', { serviceTab, storeId }))

export const backOrStoreHome = (storeId?: Id) => (depth.value ? nav.back() : toStoreHome(storeId))

export async function toStoreCentre() {
  await nav.relaunch(pageUrl(HUB, { serviceTab: TAB.centre }))
  // Set after the relaunch, so one that throws leaves the tab alone.
  serviceTabOne.value = 3
}
