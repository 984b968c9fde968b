import { storeInfo } from '@/api/storeManage'
import { bearRefusal } from '@/platform/refusal'
import { hasLogin } from '@/session/user'
import { sharer, type Sender } from './links'

/** Whom a link credits: the store of whoever runs one, else the sharer. Nothing is shared while that isn't known. */
export async function storeReferee(): Promise<Sender> {
  const store = hasLogin.value ? (await storeInfo().catch(bearRefusal))?.data?.storeInfo : undefined
  return store ? { refereeId: store.appUserId, shareType: 1 } : sharer()
}
