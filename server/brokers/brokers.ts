// Who may promote the partner clinic, and stand-ins for the clinic's own web pages.
import { renderSVG } from 'uqr'
import * as api from '@/api/brokers'
import { answer, refuse } from '../answer'
import { staffStoreOf } from '../stores/stores'
import type { World } from '../world'

/** By role. `staff` stands for store 3001, which has left no WeChat code. */
const BROKERS: Record<string, { weChat: boolean }> = { agent: { weChat: true }, staff: { weChat: false } }
/**
 * Undefined for an unknown id and for a role that `BROKERS` doesn't list, so the callers need just
 * one check. The store may be missing even for a broker.
 */
function brokerById(world: World, id: string | number) {
  const user = world.userById(id)
  return user && BROKERS[user.role] && { user, store: staffStoreOf(world, user), ...BROKERS[user.role]! }
}
const code = (text: string) => `data:image/svg+xml,${encodeURIComponent(renderSVG(text, { border: 1 }))}`

answer(api.getInfoByUserId, ({ userId }, world) => {
  const broker = brokerById(world, userId)
  // Colleagues count as the broker: both must belong to the same store object. Without the
  // `!!broker?.store` test, two people with no store would match, undefined being equal to
  // undefined.
  const own = String(userId) === world.user.id || (!!broker?.store && broker.store === staffStoreOf(world, world.user))
  if (broker && !own) refuse('无权查看该推广信息')
  return { data: broker && { h5Url: '/dev/partner/promotion' } }
})
answer(api.getInfoHomeName, ({ userId }, world) => {
  const broker = brokerById(world, userId)
  return broker
    ? {
        storeName: broker.store?.name ?? '',
        storeAvatar: broker.store?.storePic ?? '',
        userName: broker.user.nickName,
        userAvatar: broker.user.avatar,
      }
    : null
})
// The codes are drawn here as data URIs. An agent gets both; for staff `weChat` is false, so
// `wxCode` is an empty string while `sceneUrl` is still filled.
answer(api.channelInformationGetAgent, ({ id }, world) => {
  const broker = brokerById(world, id)
  if (!broker) return null
  const { avatar, realName, nickName } = broker.user
  return {
    sceneUrl: code(`本地示例：预约诊疗 ${id}`),
    wxCode: broker.weChat ? code(`本地示例：添加经纪人 ${id}`) : '',
    wxAvatar: avatar,
    wxNickName: nickName,
    userInfo: { avatar, realName, nickName },
  }
})
