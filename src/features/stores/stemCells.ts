// The store-service area: the store that the customer deals with.
import { getHalDenStoreList, getStoreInfoById, getStorePositionInfo, type Store } from '@/api/stores'
import type { Id } from '@/common/endpoint'
import { defaultPlace, mapLocateInformation, type Place } from '@/common/place'
import { bear, inBackground } from '@/common/request'
import { asOwnWork, pageValue } from '@/platform/pages'
import { bearRefusal } from '@/platform/refusal'
import { chosenHere, link, ofWindow } from '@/session/saved'
import { serviceTabTwo } from './tabCloud'

/** `isInvitation`: it came from a link that somebody shared. */
export const storeInfo = chosenHere<Partial<Store & { isInvitation: boolean }>>('storeInfo', {})

/** The store that a page has chosen for itself, whatever another one deals with meanwhile. */
export const pageStore = pageValue<Id>('store', '')

/** How the store of this run of the app was found, reloads included. A weaker way never replaces a stronger one. */
const FOUND = { kept: 0, near: 1, chosen: 2 }
const found = ofWindow('storeFound', FOUND.kept)
function foundBy(way: number) {
  found.value = way
  if (way === FOUND.chosen) link.value = { ...link.value, storeId: '' }
}
let choices = 0

/** The user's own choice. Another store opens on its first category; one that a link brings keeps the link's. */
export function setStoreInfo(store: Partial<Store>) {
  if (String(store.id) !== String(storeInfo.value.id)) serviceTabTwo.value = 0
  foundBy(FOUND.chosen)
  choices++
  // The remembered one is a choice, too.
  storeInfo.value = { ...store }
}

/** Somebody buys or books in the current store: the nearest one, found late, doesn't take its place any more. */
export function settleStore() {
  if (storeInfo.value.id) foundBy(FOUND.chosen)
}
/** The store that a page's link names, unless it's gone. */
export const linkedStore = async (storeId: Id = '') =>
  /^\d+$/.test(String(storeId)) ? (await getStoreInfoById({ storeId }).catch(bearRefusal))?.data : undefined
/**
 * Makes a store the current one that a card, goods or a scheme names. They know only a part of its record. What is bought
 * next is bought there, even if the rest doesn't come.
 */
export function takeStore(store: Partial<Store> & { id: Id }) {
  setStoreInfo(store.id === storeInfo.value.id ? { ...store, ...storeInfo.value } : store)
  return wholeStore().catch(bear)
}
let asked: { id: Id; reply: ReturnType<typeof getStorePositionInfo> } | undefined
/** Reads what isn't known of the current store, such as what it sells: without that its shop stands empty. `anew`: also what may have changed. */
export async function wholeStore(anew = false) {
  const { id, name, businessScope } = storeInfo.value
  if (!id || (!anew && name && businessScope)) return
  // Two pages may wait for it, and the first be left.
  if (asked?.id !== id) asked = { id, reply: inBackground(() => getStorePositionInfo(at(id, defaultPlace))) }
  const chosen = choices
  const { data } = await asOwnWork(asked.reply.finally(() => (asked = undefined)))
  // Another store may be on its way by now.
  if (id === storeInfo.value.id && chosen === choices) storeInfo.value = { ...storeInfo.value, ...data }
}

/** The service whose cards the store's list shows first; it serves one load. */
export const storeServiceId = chosenHere<Id>('storeServiceId', '')

export const coordinates = ({ longitude, latitude }: Place) => `${longitude},${latitude}`
/** Asks for the stores of a place's district, nearest first. */
export const around = (place: Place) => ({
  storeId: '',
  cityId: '',
  content: '',
  province: place.province,
  city: place.city,
  area: place.district,
  userPosition: coordinates(place),
})

const at = (storeId: Id, place: Place) => ({ storeId, userPosition: coordinates(place) })
const nearest = async (place: Place) =>
  (await getHalDenStoreList({ ...around(place), page: 1, limit: 10 })).data.records[0]

async function takeNamed(storeId: string, isInvitation: boolean) {
  found.value = FOUND.chosen
  const own = ++choices
  const place = await asOwnWork(mapLocateInformation())
  const reply = await getStorePositionInfo(at(storeId, place)).catch(bearRefusal)
  if (own !== choices) return
  foundBy(FOUND.chosen)
  if (reply?.data) storeInfo.value = { ...reply.data, isInvitation }
}
async function takeNearest() {
  const store = await nearest(await mapLocateInformation())
  if (found.value === FOUND.chosen) return
  foundBy(FOUND.near)
  if (store) storeInfo.value = store
}
async function takeUsual() {
  const store = await nearest(defaultPlace)
  if (store && !storeInfo.value.id) storeInfo.value = store
}

/**
 * The store that a link names, else the nearest when that is asked for (once in a run, and never over a choice), else
 * the one kept from before; the home page takes one near the usual place when there is none. Where that fails, the
 * store stays as it was, and a page that needs the link's says so.
 */
export async function getAndSetDefaultStore({
  storeId = '',
  shared = true,
  getNearStore,
  homePage,
}: {
  storeId?: string
  shared?: boolean
  getNearStore?: boolean
  homePage?: boolean
}) {
  const named = /^\d+$/.test(storeId)
  // The page that the link has opened asks by itself, or somebody has chosen since.
  if (named && homePage && choices) return
  try {
    if (named) await takeNamed(storeId, shared)
    else if (getNearStore && (found.value === FOUND.kept || !storeInfo.value.id))
      await (found.value === FOUND.kept ? takeNearest() : takeUsual())
    else if (homePage && !storeInfo.value.id) await takeUsual()
  } catch (failure) {
    // At the app's start any page may be open, with content of its own.
    if (named && !homePage) throw failure
  }
}
