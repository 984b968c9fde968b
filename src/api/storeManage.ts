// What people who work in a store ask about it.
import { endpoint, type Id } from '@/common/endpoint'

/** Empty for whoever runs no store. */
export const storeInfo = endpoint<
  void,
  { storeInfo?: { id: Id; /** The store's own account. */ appUserId: Id; name: string; storePic: string } } | null
>('GET /mall/halden/store/storeInfo', { quiet: true })
