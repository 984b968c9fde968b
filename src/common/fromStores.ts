import type { CacheTable } from './cache'
import type { Id } from './endpoint'

interface Person {
  id?: Id
  privacyType?: string | number
}

/** What the rules of this folder need to know of the stores above them; the stores hand it over when they load. */
export const fromStores = {
  userInfo: (): Person => ({}),
  cacheItem: (): CacheTable => ({}),
}
