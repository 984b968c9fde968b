import type { CacheTable } from './cache'

/** What the rules of this folder need to know of the stores above them; the stores hand it over when they load. */
export const fromStores = {
  cacheItem: (): CacheTable => ({}),
}
