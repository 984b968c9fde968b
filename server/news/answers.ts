/*
 * Serves the shop's notices, articles and account messages from the records in content.ts. Notices
 * and articles are the same for everyone, while account messages are first narrowed to the current
 * user. Reading and deleting change the stored records directly.
 */
import * as api from '@/api/notices'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import type { World } from '../world'
import { accountMessages, articles, notices } from './content'

/**
 * The full content doubles as the introduction.
 */
const noticeList = (world: World) =>
  notices(world).map(({ id, title, content, publishTime }) => ({ id, title, introduction: content, publishTime }))

answer(api.newsOfHome, (_, world) => articles(world).slice(0, 4))
answer(api.getHotInfo, ({ page, limit }, world) => paged(articles(world), page, limit))
answer(api.getHotInfoDetail, ({ id }, world) => {
  const article = articles(world).find((one) => one.id === Number(id)) ?? refuse('文章不存在')
  // Repeats the time and picture under the names that the detail answer uses.
  return { ...article, createTime: article.publishTime, img: article.coverPic }
})
answer(api.platformPage, ({ page, limit }, world) => paged(noticeList(world), page, limit))
answer(api.platformPageList, () => [
  { id: 1, name: '平台公告' },
  { id: 2, name: '活动通知' },
])
answer(api.platformPageClassify, ({ page, limit, classId }, world) =>
  paged(
    noticeList(world).filter(({ id }) => (id === 2 ? 1 : 2) === Number(classId)),
    page,
    limit,
  ),
)
answer(api.platformPageDatails, ({ id }, world) => {
  const notice = notices(world).find((one) => one.id === Number(id))
  // A members' notice without a visitor gets null, just like an unknown id.
  return notice && (world.visitor || !notice.forMembers) ? { ...notice, introduction: '', img: '' } : null
})

const messagesOf = (world: World) => accountMessages(world).filter(({ userId }) => userId === world.user.id)
const message = (world: World, id: string | number) =>
  messagesOf(world).find((one) => one.id === Number(id)) ?? refuse('消息不存在')
answer(api.getMessageList, ({ page, limit }, world) => paged(messagesOf(world), page, limit))
answer(api.getMessageDetails, ({ id }, world) => message(world, id))
answer(api.modifyMessageState, ({ id }, world) => {
  // The filter keeps the stored objects, so this change lasts.
  message(world, id).haveRead = 1
})
// An unknown or foreign id is refused while the arguments are worked out, so splice never receives
// an index of -1.
answer(
  api.deleteMessage,
  ({ id }, world) => void accountMessages(world).splice(accountMessages(world).indexOf(message(world, id)), 1),
)
answer(api.getEquityDescribe, () => ({
  value: [
    ['VIP客户', '购买指定商品即可升级，享受七折会员价；可以为客户代注册、代下单，并获得销售收益。'],
    ['预备总代', '完成签约后获得授权证书和代理区域，可查看区域营业额。'],
    ['总代', '享有以上全部权益，可以建立自己的代理团队，并参加品牌培训。'],
  ]
    .map(([grade, rights]) => `<h3>${grade}</h3><p>${rights}</p>`)
    .join(''),
}))
