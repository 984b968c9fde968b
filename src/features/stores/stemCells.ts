// The store-service area: the store that the customer deals with.
import { getHalDenStoreList, getStorePositionInfo, type Store } from '@/api/stores'
import { msg } from '@/common/msg'
import { defaultPlace, mapLocateInformation, type Place } from '@/common/place'
import { saved } from '@/session/saved'

/** `isInvitation`: it came from a link that somebody shared. */
export const storeInfo = saved<Partial<Store & { isInvitation: boolean }>>('storeInfo', {})
export const setStoreInfo = (store: Partial<Store>) => {
  storeInfo.value = store
}

const coordinates = ({ longitude, latitude }: Place) => `${longitude},${latitude}`

async function nearest(place: Place) {
  const { province, city, district: area } = place
  const { data } = await getHalDenStoreList({
    storeId: '',
    cityId: '',
    content: '',
    province,
    city,
    area,
    userPosition: coordinates(place),
    page: 1,
    limit: 10,
  })
  if (data.records[0]) storeInfo.value = data.records[0]
}

/**
 * The store that a link names, else the nearest when that is asked for, else the one kept from before; the home page
 * takes one near the usual place when there is none. Where that fails, the store stays as it was.
 */
export async function getAndSetDefaultStore({
  storeId,
  getNearStore,
  homePage,
}: {
  storeId?: string
  getNearStore?: boolean
  homePage?: boolean
}) {
  const named = storeId && storeId !== 'undefined'
  const waiting = named || getNearStore
  if (waiting) msg.dataLoading()
  try {
    if (named) {
      const userPosition = coordinates(await mapLocateInformation())
      const { data } = await getStorePositionInfo({ storeId, userPosition })
      storeInfo.value = { ...data, isInvitation: true }
    } else if (getNearStore) await nearest(await mapLocateInformation())
    else if (homePage && !storeInfo.value.id) await nearest(defaultPlace)
  } catch {
    /* told by the request layer */
  } finally {
    if (waiting) msg.hideLoading()
  }
}
