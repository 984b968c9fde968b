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
  NEW_BOOKING,
  PRIVATE,
  STORE_SERVICE,
  TREATMENT_NEWS,
  SYSTEM,
  TEAM,
  told,
  type CentreMessage,
} from './tell'

const SWITCHED = [LOGISTICS, ASSETS, STORE_SERVICE, TEAM, INTERACTION, PRIVATE, SYSTEM]
/** `redirectType` of a push. */
const TO = {
  treatment: 12,
  clinic: 0,
  visit: 1,
  flora: 5,
  order: 6,
  ownApplication: 10,
  application: 11,
  cardOrder: 13,
  card: 14,
  bookingManagement: 18,
  storeOrder: 25,
  customerVisit: 99,
}
/** By `secondClass`. */
const OWN_APPLICATION = [3005, 3006, 3008, 3009, 3010, 3016]
const TO_STAFF = [10033, 10034, 10036, 10041]
const STORE_ORDER = 10045

/** As "user class". */
const silenced = records('silencedClasses', () => new Set<string>())
const reminded = records('remindedOfNotifications', () => new Set<string>())

export function notifyOf(world: World, user: { id: string }, rootClass: number, what: Pushed) {
  if (!silenced(world).has(`${user.id} ${rootClass}`)) push(world, user, what)
}

/** Which page a tap opens; for a record that has no `redirectType` the centre. */
function payloadOf({ rootClass, secondClass, about }: CentreMessage): object {
  const {
    orderId,
    orderJsonVO,
    jsonContent = '{}',
    teamNewsVO,
    cardOpenAppointmentVO: visit,
  }: Partial<api.ClassMessage> = about
  if (rootClass === LOGISTICS && orderId && Number(orderJsonVO?.origin) !== 2)
    return { redirectType: TO.order, id: orderId }
  if (rootClass === TEAM && teamNewsVO?.id)
    return {
      redirectType: OWN_APPLICATION.includes(secondClass) ? TO.ownApplication : TO.application,
      id: teamNewsVO.id,
    }
  if (rootClass !== STORE_SERVICE) return {}
  if (secondClass === TREATMENT_NEWS) return { redirectType: TO.treatment, id: visit?.id }
  if (secondClass === NEW_BOOKING) return { redirectType: TO.bookingManagement }
  if (visit?.id) {
    const type = Number(visit.redirectType)
    const inStore = TO_STAFF.includes(secondClass) ? TO.customerVisit : TO.visit
    return { redirectType: type === TO.clinic || type === TO.flora ? type : inStore, id: visit.id }
  }
  const record = JSON.parse(jsonContent)
  if (secondClass === STORE_ORDER) return { redirectType: TO.storeOrder, ...record }
  if (record.cardOrderId) return { redirectType: TO.cardOrder, orderId: record.cardOrderId }
  return record.cardId ? { ...record, redirectType: TO.card } : record
}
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
  silenced(world)[Number(on) ? 'delete' : 'add'](`${world.user.id} ${rootClass}`)
})
answer(api.setMessageSwitchInfo, (_, world) => {
  const isShow = !reminded(world).has(world.user.id)
  reminded(world).add(world.user.id)
  return { isShow }
})
answer(api.userFollowWeixinOfficial, (_, { user }) => ({ isFollowed: Object.keys(user.openIds).length > 0 }))
