// The broker whose link has brought the user to the partner clinic.
import { getInfoHomeName } from '@/api/brokers'
import { pageUrl } from '@/common/pageUrl'
import { nav, onTitleButton, usePage } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/smallStorage'
import { isRefereeId } from '@/session/user'

export const DIAGNOSE = '/pages/vesperSea/onlineDiagnose'
export const WORK_ORDER = '/pages/ecologyCircle/helpFeedback/submitFrom'

/** The broker that the page's address names, and else the one that an earlier page's did. */
export function useBrokerId() {
  const { refereeId } = usePage().query
  if (isRefereeId(refereeId)) setStorage('vesperSeaRefereeId', refereeId)
  return String(getStorage('vesperSeaRefereeId'))
}

/** The same for a page whose title button shares the broker's page. */
export function useSharedBrokerId() {
  const refereeId = useBrokerId()
  onTitleButton(() => nav.push(pageUrl('vesperSea/vesperSeaExtend', { refereeId })))
  return refereeId
}

/** A broker who runs a store goes by the store. */
export async function brokerHeader(userId: string) {
  const data = userId ? (await getInfoHomeName({ userId })).data : null
  return data?.storeName
    ? { name: data.storeName, avatar: data.storeAvatar }
    : { name: data?.userName ?? '', avatar: data?.userAvatar ?? '' }
}
