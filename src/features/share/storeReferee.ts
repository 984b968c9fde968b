import { storeInfo } from '@/api/storeManage'
import { hasLogin } from '@/session/user'
import { refereeId } from './links'

/** Whom a link credits: the store of whoever runs one, else the sharer. */
export async function storeReferee() {
  const store = hasLogin.value ? (await storeInfo().catch(() => undefined))?.data?.storeInfo : undefined
  return store ? `refereeId=${store.appUserId}&shareType=1` : `refereeId=${refereeId()}`
}
