/*
 * Answers lookups about stores: the list with its filters, one store's details, its distance, the
 * cities and the clinics. List requests run through a single search helper, which filters a table
 * and, once a position is given, adds distances and sorts by them. The rest read the tables of the
 * stores module directly; the world is needed just to learn where the logged-in user works.
 */
import * as api from '@/api/stores'
import { answer } from '../answer'
import { paged } from '../paged'
import { cities, clinics, defaultBuyerId, distance, findPlace, staffStoreOf, stores, type Place } from './stores'

/** Nearest first, once the user's position is known. */
function near(
  {
    storeId,
    cityId,
    content,
    province,
    city,
    area,
    userPosition,
  }: Partial<Record<keyof api.StoreQuery, string | number>>,
  among = stores,
): (Place & { distance?: number })[] {
  // The fields are joined without separators, so a search may span two of them, such as a city
  // followed by its area. An empty text matches every store.
  const has = (store: Place) =>
    `${store.name}${store.province}${store.city}${store.area}${store.address}`.includes(String(content ?? '').trim())
  const found = among.filter(
    (store) =>
      has(store) &&
      (!storeId || store.id === Number(storeId)) &&
      (!cityId || store.cityId === Number(cityId)) &&
      (!province || store.province === province) &&
      (!city || store.city === city) &&
      (!area || store.area === area),
  )
  if (!userPosition) return found
  return found
    .map((store) => ({ ...store, distance: distance(String(userPosition), store) }))
    .sort((a, b) => a.distance - b.distance)
}

// One address for the whole list and for its pages.
answer(api.getStoreList, (query) => {
  const { page, limit } = query as { page?: string; limit?: string }
  // Without a page the caller gets the plain array, with one the result of paged().
  return (page ? paged(near(query), page, limit) : near(query)) as api.Store[]
})
answer(api.getDefaultStore, () => stores[0]!)
answer(api.getStoreInfoById, ({ storeId }) => findPlace(storeId) ?? null)
answer(api.getStorePositionInfo, ({ storeId, userPosition }) => {
  const place = findPlace(storeId)
  return place ? { ...place, distance: distance(userPosition, place) } : null
})
answer(api.getDefaultBuyUserId, (_, world) => {
  const store = staffStoreOf(world, world.user)
  return store ? defaultBuyerId(store.id) : null
})
// Drops the last character: 杭州市 becomes 杭州.
answer(api.getStoreCities, () => cities.map(({ id, name }) => ({ id, shortName: name.slice(0, -1) })))
// Keyed by letter in alphabetical order; C holds both 长沙市 and 成都市.
answer(api.getAllCity, () =>
  Object.fromEntries(
    [...new Set(cities.map(({ letter }) => letter))]
      .sort()
      .map((letter) => [
        letter,
        cities.filter((city) => city.letter === letter).map(({ id, name }) => ({ id, area: name })),
      ]),
  ),
)
answer(api.haldenDepartment, (query) => near(query, clinics))
