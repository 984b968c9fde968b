// The ways between the desk's pages. What is done with is closed, so that no step can be taken twice.
import { customerInfo, type CustomerInfo } from '@/api/storeCustomers'
import { CODE, type ResolvedCode } from '@/api/writeOff'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { pageUrl, type PageIn, type Values } from '@/common/pageUrl'
import { staffStore } from '@/features/stores/staffStore'
import { HUB, TAB } from '@/features/stores/tabCloud'
import { currentPages, nav } from '@/platform/pages'
import { isMe } from '@/session/user'

export const deskUrl = (page: PageIn<'stemCellsCloud/verification'>, query?: Values) =>
  pageUrl(`stemCellsCloud/verification/${page}`, query)
export const pickUpUrl = (page: PageIn<'stemCellsCloud/scancodeVerification'>, query?: Values) =>
  pageUrl(`stemCellsCloud/scancodeVerification/${page}`, query)
const SCAN = deskUrl('scanCodeVerification')

/**
 * Picks the page for a scanned code; `back` is only handed on in the query.
 */
export function targetOf(
  { type, appointOrderId, userCardId: cardId, userId, orderId }: ResolvedCode,
  storeId: Id,
  back: number,
) {
  if (Number(type) === CODE.arrival) return deskUrl('confirmArrivedStore', { appointOrderId, back })
  if (Number(type) === CODE.card) return deskUrl('cardVerification', { storeId, cardId, userId, back })
  if (Number(type) === CODE.member) return deskUrl('codeVerification', { storeId, userId, back })
  // Whatever is not an arrival, card or member code ends up here, and all but meals go to the
  // delivery page.
  return pickUpUrl(Number(type) === CODE.meal ? 'takeFood' : 'confirmDelivery', { storeId, orderId, back })
}

/**
 * Counts the pages on top of the last one that stays and replaces that many. With hub, scan page
 * and two desk pages open, `overScanPage` finds the scan page at index 1: 4 - 1 - 1 = 2. If none
 * stays, the index is -1 and the whole stack counts; if the top page itself stays by the rule, the
 * minimum of 1 still replaces it.
 */
function inPlaceOf(closes: (url: string) => boolean, url: string) {
  // Routes come without the leading slash, which the comparison with SCAN and the pattern below
  // need.
  const routes = currentPages().map(({ route }) => `/${route}`)
  return nav.replace(url, { pages: Math.max(1, routes.length - 1 - routes.findLastIndex((route) => !closes(route))) })
}
/**
 * Goes by the folder, so both groups of pages match, and the scan page itself too; that is why
 * `overScanPage` has to exempt it.
 */
const isOfDesk = (url: string) => /\/(scancodeV|v)erification\//.test(url)
/** In place of all the desk's pages that lie on the scan page. */
export const overScanPage = (url: string) => inPlaceOf((open) => isOfDesk(open) && open !== SCAN, url)
/**
 * Closes an open scan page along with the rest, so a new one takes its place instead of lying on
 * the old.
 */
export const toScanPage = () => inPlaceOf(isOfDesk, SCAN)

export const toHub = (serviceTab: number = TAB.mine) => nav.relaunch(pageUrl(HUB, { serviceTab }))

type Profile = Pick<CustomerInfo, 'avatar' | 'nickName' | 'gradeName' | 'phone'> & { gradeId: Id; vipGrade?: number }
/** Books the customer's next visit; `read` asks who they are. */
export async function bookFor(id: Id, read: () => Promise<{ data: Profile }>, open: typeof nav.push = nav.push) {
  // Checked before `read`, so no profile is asked for when staff pick themselves.
  if (isMe(id)) return msg.notice('无法代自己预约')
  const { avatar, nickName, gradeName, phone, vipGrade, gradeId } = (await read()).data
  // The URL carries just the id; the profile travels beside it, with `gradeId` renamed to
  // `userGrade`. A caller can pass its own `open` to reach the page another way.
  await open(pageUrl('stemCellsCloud/valetAppointment/appointmentServiceValet', { customerId: id }), {
    hand: { id, avatar, nickName, gradeName, phone, vipGrade, userGrade: gradeId },
  })
}

/**
 * The staff's store has to be known first, as the customer is asked for within it.
 */
export const asCustomer = async (userId: Id) => customerInfo({ userId, type: 1, storeId: (await staffStore()).id })
