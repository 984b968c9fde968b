// Which classes a user wants to be notified of, and where a tap on the notification leads.
import * as api from '@/api/messages'
import { answer } from '../answer'
import { records } from '../subject'
import type { World } from '../world'
import { push, type Pushed } from './push'
import {
  ASSETS,
  INTERACTION,
  LOGISTICS,
  NEWS,
  NEWS_OF,
  PRIVATE,
  PUSH_TO,
  STORE_SERVICE,
  SYSTEM,
  TEAM,
  told,
  type CentreMessage,
} from './tell'

/**
 * getMessageSwitch answers in this order. notifyOf does not consult the list, only the silenced
 * set.
 */
const SWITCHED = [LOGISTICS, ASSETS, STORE_SERVICE, TEAM, INTERACTION, PRIVATE, SYSTEM]

/** As "user class". */
const silenced = records('silencedClasses', () => new Set<string>())
/**
 * Holds the users who have already had the one-time hint.
 */
const reminded = records('remindedOfNotifications', () => new Set<string>())

/**
 * Silencing stops only the push; the record itself is kept by the caller. A class with no entry
 * counts as switched on.
 */
export function notifyOf(world: World, user: { id: string }, rootClass: number, what: Pushed) {
  if (!silenced(world).has(`${user.id} ${rootClass}`)) push(world, user, what)
}

/** Which page a tap opens; for a record that has no `redirectType` the centre. */
function payloadOf({ rootClass, secondClass, about }: CentreMessage): object {
  // An absent jsonContent becomes an empty object, so the parsing below still works.
  const {
    orderId,
    orderJsonVO,
    jsonContent = '{}',
    teamNewsVO,
    cardOpenAppointmentVO: visit,
  }: Partial<api.ClassMessage> = about
  // Orders of origin 2 fall through to the empty payload.
  if (rootClass === LOGISTICS && orderId && Number(orderJsonVO?.origin) !== 2)
    return { redirectType: PUSH_TO.order, id: orderId }
  if (rootClass === TEAM && teamNewsVO?.id)
    return {
      redirectType: NEWS_OF.ownReferrerChange.includes(secondClass)
        ? PUSH_TO.ownReferrerChange
        : PUSH_TO.membersReferrerChange,
      id: teamNewsVO.id,
    }
  // Everything below concerns store service alone.
  if (rootClass !== STORE_SERVICE) return {}
  if (secondClass === NEWS.treatment) return { redirectType: PUSH_TO.treatment, id: visit?.id }
  if (secondClass === NEWS.newBooking) return { redirectType: PUSH_TO.bookingManagement }
  // A visit keeps its own redirectType only if that is the clinic or flora page. Anything else,
  // even a missing one, is decided by the second class.
  if (visit?.id) {
    const type = Number(visit.redirectType)
    const inStore = NEWS_OF.customersVisit.includes(secondClass) ? PUSH_TO.customersVisit : PUSH_TO.storeVisit
    return { redirectType: type === PUSH_TO.clinicVisit || type === PUSH_TO.floraVisit ? type : inStore, id: visit.id }
  }
  // Reached only without a visit id, so visits never depend on this text being valid JSON.
  const record = JSON.parse(jsonContent)
  if (secondClass === NEWS.storeOrder) return { redirectType: PUSH_TO.storeOrder, ...record }
  // Asked before cardId, so a record with both opens the card order.
  if (record.cardOrderId) return { redirectType: PUSH_TO.cardOrder, orderId: record.cardOrderId }
  return record.cardId ? { ...record, redirectType: PUSH_TO.card } : record
}
// Runs only for messages told without a time, which leaves seeds out. Private letters call
// notifyOf themselves.
told.on('push', (world, message) =>
  notifyOf(world, { id: message.userId }, message.rootClass, {
    title: message.title,
    content: message.content,
    payload: payloadOf(message),
  }),
)

answer(api.getMessageSwitch, (_, world) =>
  SWITCHED.map((rootClass) => ({ rootClass, switch: !silenced(world).has(`${world.user.id} ${rootClass}`) })),
)
answer(api.changeMessageSwitch, ({ rootClass, on }, world) => {
  // Turning a class on removes its entry and 0 adds it; repeating either changes nothing.
  silenced(world)[Number(on) ? 'delete' : 'add'](`${world.user.id} ${rootClass}`)
})
answer(api.setMessageSwitchInfo, (_, world) => {
  // Must be read before the user is added, or the hint would never show. The first call gives
  // true, later ones false.
  const isShow = !reminded(world).has(world.user.id)
  reminded(world).add(world.user.id)
  return { isShow }
})
answer(api.userFollowWeixinOfficial, (_, { user }) => ({ isFollowed: Object.keys(user.openIds).length > 0 }))
