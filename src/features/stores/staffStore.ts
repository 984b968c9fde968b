// The store that the logged-in user works in. Every page for staff waits for it.
import { shallowRef } from 'vue'
import type { StoreFront } from '@/api/enrolment'
import { storeDetails } from '@/api/storeManage'
import { toQuery } from '@/common/pageUrl'
import { bear, inBackground } from '@/common/request'
import { nav, onLoad, onReturn, usePage } from '@/platform/pages'
import { getStorage, removeStorage, setStorage } from '@/platform/smallStorage'
import { personal } from '@/session/saved'
import { userInfo } from '@/session/user'

const KEY = 'storeList'

/** As it was last heard of; it goes with the login. */
export function keptStaffStore() {
  const kept = getStorage<StoreFront | null>(KEY)
  return kept && kept.id ? kept : undefined
}

/** An app that is never closed asks again in the morning. */
const GOOD_FOR = 3_600_000
const heardAt = personal(() => 0)
const isOld = () => Date.now() - heardAt.value > GOOD_FOR

/** Asks anew. Nothing for whoever works in no store. */
async function askStaffStore() {
  const store = (await storeDetails({ userId: userInfo.value.id ?? 0 })).data?.[0]
  if (!store) return removeStorage(KEY)
  heardAt.value = Date.now()
  setStorage(KEY, store)
  return store
}
/** The same, but that it rejects then, in words that the frame shows. */
export const loadStaffStore = async (): Promise<StoreFront> =>
  (await askStaffStore()) ?? Promise.reject({ code: 1, msg: '抱歉，您非门店人员', status: 200, told: false })

/** Where it can't be asked, what is known holds. Nothing for whoever works in no store any more. */
const storeNow = async (known: StoreFront) =>
  isOld() ? inBackground(askStaffStore).catch((failure) => (bear(failure), known)) : (keptStaffStore() ?? known)
export async function staffStore() {
  const kept = keptStaffStore()
  return (kept && (await storeNow(kept))) ?? loadStaffStore()
}

/**
 * The store that a page is opened in. Whoever has been moved to another one since then sees the page of that one, and whoever
 * works in none any more what it says to him.
 */
export function followStaffStore() {
  const page = usePage()
  const store = shallowRef(keptStaffStore())
  async function follow() {
    const shown = store.value
    if (!shown) return
    const now = await storeNow(shown)
    if (String(now?.id) === String(shown.id)) return
    const { storeId } = page.query
    await nav.replace(`/${page.route}?${toQuery({ ...page.query, storeId: storeId && now?.id })}`)
  }
  void follow()
  onReturn(follow)
  return store
}

/** For a page: draw it under `v-if="store"`. `then` is the page's own first load. */
export function useStaffStore(then?: (store: StoreFront) => unknown) {
  const store = followStaffStore()
  onLoad(async () => {
    store.value ??= await loadStaffStore()
    await then?.(store.value)
  })
  return store
}
