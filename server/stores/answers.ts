import * as api from '@/api/stores'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { cities, distance, stores } from './stores'

/** Nearest first, once the user's position is known. */
function near({
  storeId,
  cityId,
  content,
  province,
  city,
  area,
  userPosition,
}: Partial<Record<keyof api.StoreQuery, string | number>>): api.Store[] {
  const has = (store: api.Store) =>
    `${store.name}${store.province}${store.city}${store.area}${store.address}`.includes(String(content ?? '').trim())
  const found = stores.filter(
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
const find = (id: string | number) => stores.find((store) => store.id === Number(id)) ?? refuse('门店不存在')

// One address for the whole list and for its pages.
answer(api.getStoreList, (query) => {
  const { page, limit } = query as { page?: string; limit?: string }
  return (page ? paged(near(query), page, limit) : near(query)) as api.Store[]
})
answer(api.haldenStorePage, ({ page }) => paged<api.Store>(stores, page, 10))
answer(api.getDefaultStore, () => stores[0]!)
answer(api.getStoreInfoById, ({ storeId }) => find(storeId))
answer(api.getStorePositionInfo, ({ storeId, userPosition }) => ({
  ...find(storeId),
  distance: distance(userPosition, find(storeId)),
}))
answer(api.getStoreCities, () => cities.map(({ id, name }) => ({ id, shortName: name.slice(0, 2) })))
answer(api.getAllCity, () => ({ H: [{ id: 1, area: '杭州市' }], W: [{ id: 2, area: '武汉市' }] }))
answer(api.stemCellsConfig, () => ({
  notice: '请携带本人证件到店使用。',
  homeBanner: '/static/images/shop/banner/06.png',
}))
answer(api.haldenDepartment, (query) => near(query))
answer(api.haldenDepartmentPage, ({ page, limit }) => paged<api.Store>(stores, page, limit))
