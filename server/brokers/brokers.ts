// Who may promote the partner clinic, and stand-ins for the clinic's own web pages.
import * as api from '@/api/brokers'
import { Hono } from 'hono'
import { renderSVG } from 'uqr'
import { answer, refuse } from '../answer'
import { staffStoreOf } from '../stores/stores'
import type { World } from '../world'

/** By role. `staff` stands for store 3001, which has left no WeChat code. */
const BROKERS: Record<string, { weChat: boolean }> = { agent: { weChat: true }, staff: { weChat: false } }
function brokerById(world: World, id: string | number) {
  const user = world.userById(id)
  return user && BROKERS[user.role] && { user, store: staffStoreOf(world, user), ...BROKERS[user.role]! }
}
const code = (text: string) => `data:image/svg+xml,${encodeURIComponent(renderSVG(text, { border: 1 }))}`

answer(api.getInfoByUserId, ({ userId }, world) => {
  const broker = brokerById(world, userId)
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

const page = (
  title: string,
  blocks: string[][],
) => `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>
<style>body{margin:12px;background:#f5f6f8;font:15px/1.7 sans-serif;color:#1f2329}section{margin-bottom:10px;padding:16px;border-radius:8px;background:#fff}
b{display:block;font-size:20px;color:#1b9e91}p{color:#979da6;font-size:12px;text-align:center}</style>
${blocks.map(([head, text]) => `<section><b>${head}</b>${text}</section>`).join('')}<p>本地示例，正式环境中这里是合作诊所的网页</p></html>`

export const routes = new Hono()
  .get('/dev/partner/promotion', (c) =>
    c.html(
      page('推广明细', [
        ['128', '访问过推广页的人数'],
        ['17', '预约诊疗的人数'],
        ['9', '已完成诊疗的人数'],
      ]),
    ),
  )
  .get('/dev/partner/therapy', (c) =>
    c.html(
      page('三因疗法', [
        ['因人', '同样的症状，体质、年龄和心境不同，调理的方法也不同。'],
        ['因时', '顺应四季与昼夜，安排饮食、起居和用药。'],
        ['因地', '南方多湿，北方多燥，居住的地方也是处方的一部分。'],
      ]),
    ),
  )
