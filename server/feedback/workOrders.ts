// What users ask of customer service, and what it answers. The older helpdesk's tickets are the same records.
import { bareText } from '@/common/bareText'
import { USER } from '../account/users'
import { centreMessages, messagesOf, NEWS, tell, WORK_ORDER, type Told } from '../messages/tell'
import { refuse } from '../refusal'
import { control, records } from '../subject'
import { DAY, HOUR, MINUTE, picture } from '../units'
import type { World } from '../world'

export const [NEW, ANSWERED, SOLVED] = [0, 1, 2]
/**
 * Neither may be 0: reply and rate take any truthy satisfaction to mean that the order has been
 * rated.
 */
export const [SATISFIED, DISSATISFIED] = [1, 2]
/**
 * The app gets these numbered by position, so a new type put in the middle would shift the ids
 * after it.
 */
export const TYPES = ['订单物流', '退换售后', '商品咨询', '门店预约', '账号与安全', '功能建议', '其他']

export interface Reply {
  fromUser: boolean
  /** The user's text, or customer service's HTML. */
  content: string
  pictures: string[]
  at: number
}
export interface WorkOrder {
  id: number
  userId: string
  /**
   * Older orders are left out of getWorkOrderDetails, have outdatedGetWorkOrderList to themselves,
   * and get no message when the samples are laid out.
   */
  older: boolean
  type: string
  subject: string
  content: string
  pictures: string[]
  at: number
  status: number
  /**
   * Absent until the user rates. Once it is set, further replies and ratings are refused.
   */
  satisfaction?: number
  /**
   * Oldest first: the ticket's status and its latest comment are read from the end.
   */
  replies: Reply[]
}

/**
 * A sample in short form, which `seeded` completes: `ago` is its age, and `more` is joined to the
 * subject to make the content.
 */
type Past = Pick<WorkOrder, 'id' | 'type' | 'subject' | 'status'> &
  Partial<WorkOrder> & { ago: number; more?: string; talk?: string[] }
/** In `talk`, customer service and the user take turns. */
const past: Past[] = [
  {
    id: 82003,
    ago: 2 * HOUR,
    status: NEW,
    type: '功能建议',
    subject: '希望购物车可以按品牌全选',
    more: '东西多的时候一个个点比较麻烦。',
  },
  {
    id: 82002,
    ago: 26 * HOUR,
    status: ANSWERED,
    type: '退换售后',
    subject: '收到的精华外盒有压痕',
    more: '瓶子看起来没事，想确认一下是否影响使用。',
    pictures: [picture('news', 1)],
    talk: [
      '<p>您好，很抱歉给您带来不好的体验。请问瓶口的封膜是否完好？</p>',
      '封膜是完好的。',
      '<p>封膜完好就<b>不影响使用</b>，请放心。如果仍想更换，可在签收后 7 天内从订单详情申请换货，运费由我们承担。</p>',
    ],
  },
  {
    id: 82001,
    ago: 15 * DAY,
    status: SOLVED,
    satisfaction: SATISFIED,
    type: '订单物流',
    subject: '物流三天没有更新',
    talk: ['<p>已为您联系快递，包裹因天气在中转站滞留，预计明天送达。</p>', '已经收到了，谢谢！'],
  },
  {
    id: 31002,
    ago: 200 * DAY,
    older: true,
    status: ANSWERED,
    type: '账号与安全',
    subject: '更换手机号收不到验证码',
    talk: [`<p>您好，请查看短信是否被手机拦截，设置位置如图。</p><img src="${picture('news', 2)}">`],
  },
  {
    id: 31001,
    ago: 320 * DAY,
    older: true,
    status: SOLVED,
    satisfaction: SATISFIED,
    type: '商品咨询',
    subject: '白茶应该怎么保存',
    talk: ['<p>密封、避光、常温存放即可，不需要放进冰箱。</p>'],
  },
]

/**
 * Builds new orders at each call, dated back from `now`. Turns in `talk` are 25 minutes apart and
 * the odd indexes are the user's: order 82002, 26 hours old, has replies 25, 50 and 75 minutes
 * after it, the second by the user. `rest` comes last so that a sample's own pictures or `older`
 * replace the defaults.
 */
const seeded = (now: number) =>
  past.map(({ ago, more, talk = [], ...rest }): WorkOrder => ({
    userId: USER.member,
    older: false,
    content: more ? `${rest.subject}-${more}` : rest.subject,
    pictures: [],
    at: now - ago,
    replies: talk.map((content, i) => ({
      fromUser: i % 2 === 1,
      content,
      pictures: [],
      at: now - ago + (i + 1) * 25 * MINUTE,
    })),
    ...rest,
  }))

/** The newest first. */
export const allWorkOrders = records('workOrders', (world) => seeded(world.now()))

export function ownWorkOrders(world: World) {
  const { id } = world.user
  return allWorkOrders(world).filter(({ userId }) => userId === id)
}
/**
 * Another user's order gets the same refusal as a number that doesn't exist.
 */
export const ownWorkOrder = (world: World, id: string | number) =>
  ownWorkOrders(world).find((one) => one.id === Number(id)) ?? refuse('工单不存在')

/** The centre's messages of the answers to it: an answer is unread as long as its message is. */
export const answersTo = (world: World, { id }: WorkOrder) =>
  messagesOf(world, WORK_ORDER).filter(({ about }) => Object(about.ticketMessageVO).ticketId === id)

/**
 * ticketId inside `about` is what answersTo matches, so without it the order would show no unread
 * answer. `when` is spread last and lets the samples set their own time and read state.
 */
function tellOfAnswer(world: World, { id, userId, subject }: WorkOrder, html: string, when?: Partial<Told>) {
  const about = { ticketMessageVO: { ticketId: id, description: subject, latestComment: html } }
  tell(world, { id: userId }, WORK_ORDER, NEWS.workOrderAnswered, {
    title: '客服回复了您的反馈',
    content: bareText(html),
    about,
    ...when,
  })
}
// Of the samples, 82002 gets an unread message and the solved 82001 a read one; 82003 has no
// answer yet. The orders built here only supply ids, texts and times, and aren't the ones that
// allWorkOrders keeps.
centreMessages.alsoSeed('workOrders', (_, world) => {
  for (const order of seeded(world.now())) {
    const last = order.replies.findLast(({ fromUser }) => !fromUser)
    if (last && !order.older) tellOfAnswer(world, order, last.content, { at: last.at, read: order.status === SOLVED })
  }
})

export function reply(world: World, order: WorkOrder, said: Omit<Reply, 'at'>) {
  // The rating closes an order, not its status: a solved but unrated one still takes replies, and
  // the status set below then reopens it.
  if (order.satisfaction) refuse('工单已评价，如有问题请重新提交')
  if (!said.content.trim() && !said.pictures.length) refuse('发送内容不能为空~')
  order.replies.push({ ...said, at: world.now() })
  // Runs after the push, so the first answer already counts. One answer is enough: a later reply
  // from the user leaves the order ANSWERED, not NEW.
  order.status = order.replies.some(({ fromUser }) => !fromUser) ? ANSWERED : NEW
}

/**
 * Rating also solves the order, whatever its status was. It can be done once.
 */
export function rate(order: WorkOrder, satisfaction: number) {
  if (order.satisfaction) refuse('您已评价！')
  if (![SATISFIED, DISSATISFIED].includes(satisfaction)) refuse('请选择满意或不满意')
  Object.assign(order, { satisfaction, status: SOLVED })
}

/** Customer service's hand; without an id on the latest. */
control('work-order', ({ id, answer, solved }: { id?: number; answer?: string; solved?: boolean }, world) => {
  // Without an id each order is compared with itself, so the first one matches, which is the
  // newest of all users' orders.
  const order = allWorkOrders(world).find((one) => one.id === (id ?? one.id)) ?? refuse('no such work order')
  if (answer) {
    // reply comes first because it may refuse, and then no message must go out.
    reply(world, order, { fromUser: false, content: answer, pictures: [] })
    tellOfAnswer(world, order, answer)
  }
  // Must follow the answer: reply sets ANSWERED and would undo SOLVED.
  if (solved) order.status = SOLVED
  return { id: order.id, status: order.status }
})
