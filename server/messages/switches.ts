// Which classes a user wants to be notified of, and where a tap on the notification leads.
import * as api from '@/api/messages'
import { answer } from '../answer'
import { records } from '../subject'
import type { World } from '../world'
import { push, type Pushed } from './push'
import { ASSETS, INTERACTION, LOGISTICS, PRIVATE, STORE_SERVICE, SYSTEM, TEAM, told, type CentreMessage } from './tell'

const SWITCHED = [LOGISTICS, ASSETS, STORE_SERVICE, TEAM, INTERACTION, PRIVATE, SYSTEM]
const ORDER_DETAIL = 6

/** As "user class". */
const silenced = records('silencedClasses', () => new Set<string>())
const reminded = records('remindedOfNotifications', () => new Set<string>())

export function notifyOf(world: World, user: { id: string }, rootClass: number, what: Pushed) {
  if (!silenced(world).has(`${user.id} ${rootClass}`)) push(world, user, what)
}

function payloadOf({ rootClass, about }: CentreMessage): object {
  const { orderId, orderJsonVO, jsonContent }: Partial<api.ClassMessage> = about
  if (rootClass === LOGISTICS && orderId && Number(orderJsonVO?.origin) !== 2)
    return { redirectType: ORDER_DETAIL, id: orderId }
  return rootClass === STORE_SERVICE && jsonContent ? JSON.parse(jsonContent) : {}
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
