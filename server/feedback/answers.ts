/*
 * Answers the app's feedback calls, current and older, over one list of work orders. Current calls
 * get rows and details, the older ones get tickets with a status worked out from the replies.
 * Handlers that name an order fetch it through ownWorkOrder and change it through reply or rate,
 * which hold the refusals. An order stores nothing about being read: that is taken from the
 * messages about it, so marking those messages is what clears the red dots.
 */
import * as api from '@/api/feedback'
import { feedbackAllRed, userUnreadnum } from '@/api/notices'
import { bareText } from '@/common/bareText'
import { answer, refuse } from '../answer'
import { keptFile } from '../files'
import { markRead, messagesOf, unreadIn, WORK_ORDER } from '../messages/tell'
import { escaped } from '../messages/wording'
import { paged } from '../paged'
import { timeText } from '../units'
import type { World } from '../world'
import {
  allWorkOrders,
  answersTo,
  DISSATISFIED,
  NEW,
  ownWorkOrder,
  ownWorkOrders,
  rate,
  reply,
  SATISFIED,
  SOLVED,
  TYPES,
  type Reply,
  type WorkOrder,
} from './workOrders'

const [AGENT, GROUP] = [9001, 12]
/**
 * Satisfaction 1 gives 5, satisfaction 2 gives 1, and an unrated order gives 0.
 */
const scoreOf = ({ satisfaction }: WorkOrder) => (satisfaction ? (satisfaction === SATISFIED ? 5 : 1) : 0)
/**
 * Splitting '' gives one empty part, so without the filter an order sent without pictures would
 * hold one with no address.
 */
const picturesIn = (url: string) => url.split(',').filter(Boolean)

/**
 * An empty type lets every type through. The text is looked for in the id and the content
 * together, so '8200' finds orders by number and a blank text finds them all.
 */
const matching = (world: World, type: string, text: string) =>
  ownWorkOrders(world).filter(
    (one) => (!type || one.type === type) && `${one.id} ${one.content}`.includes(String(text).trim()),
  )
/**
 * Undefined passes every order, true the solved ones, and false both new and answered ones.
 */
const inState = (solved: boolean | undefined) => (order: WorkOrder) =>
  solved === undefined || solved === (order.status === SOLVED)

const row = ({ id, status, type, content, at }: WorkOrder) => ({
  ticketId: id,
  status,
  type,
  content,
  createTime: timeText(at),
})
/**
 * Joins the pictures with commas, the form that picturesIn takes apart.
 */
const replyRow = ({ fromUser, content, pictures, at }: Reply) => ({
  fromUser,
  content,
  url: pictures.join(),
  createTime: timeText(at),
})

// Ids are positions in TYPES counted from 1.
for (const call of [api.getworkOrderQuestions, api.outdatedGetworkOrderQuestions])
  answer(call, () => TYPES.map((name, i) => ({ id: i + 1, name })))

answer(api.submitWorkOrder, ({ subject, content, agent_group_name: type, url = '' }, world) => {
  const userId = world.user.id
  if (!type || !subject?.trim()) refuse('请填写反馈类型和问题描述')
  // Goes to the front because the list is kept newest first.
  allWorkOrders(world).unshift({
    id: world.next('workOrder', 82004),
    userId,
    older: false,
    type,
    subject,
    content,
    pictures: picturesIn(url),
    at: world.now(),
    status: NEW,
    replies: [],
  })
})
// The status is an index: 1 asks for unsolved orders and 2 for solved ones. 0, an empty string and
// anything beyond the array give undefined, which filters nothing.
answer(api.getWorkOrderDetails, ({ type, content, status, page, limit }, world) =>
  paged(
    matching(world, type, content)
      .filter(({ older }) => !older)
      .filter(inState([undefined, false, true][Number(status)]))
      .map(row),
    page,
    limit,
  ),
)
// Opening the details marks the answers' messages as read, which lowers the unread counts too. An
// unrated order's score of 0 becomes undefined.
answer(api.readWorkOrder, ({ ticketId }, world) => {
  const order = ownWorkOrder(world, ticketId)
  markRead(answersTo(world, order))
  return {
    ...row(order),
    url: order.pictures.join(),
    satisfaction: order.satisfaction,
    score: scoreOf(order) || undefined,
    replies: order.replies.map(replyRow),
  }
})
answer(api.replyToWorkOrder, ({ ticketId, content, url }, world) =>
  reply(world, ownWorkOrder(world, ticketId), { fromUser: true, content, pictures: picturesIn(url) }),
)
// rate compares strictly with numbers, so a satisfaction sent as '1' would be refused without the
// conversion.
answer(api.rateWorkOrder, ({ ticketId, satisfaction }, world) =>
  rate(ownWorkOrder(world, ticketId), Number(satisfaction)),
)

answer(api.readall, (_, world) => markRead(messagesOf(world, WORK_ORDER)))
answer(userUnreadnum, (_, world) => unreadIn(messagesOf(world, WORK_ORDER)))
// 0 means that something is unread and 1 that all is read, as with `red` in a ticket.
answer(feedbackAllRed, (_, world) => (unreadIn(messagesOf(world, WORK_ORDER)) ? 0 : 1))

/**
 * Solved wins over everything else; otherwise the last reply decides. No reply gives 'new', one
 * from the user 'open', one from customer service 'pending'. latestComment skips the user's
 * replies: if the user thanked last, it still shows customer service's words before that.
 */
function ticket(world: World, order: WorkOrder): api.Ticket & api.OlderTicket {
  const { id, status, type, subject, content, at, replies } = order
  const last = replies.at(-1)
  return {
    id,
    status: status === SOLVED ? 'solved' : !last ? 'new' : last.fromUser ? 'open' : 'pending',
    title: type,
    description: content,
    customFields: [{ key: 'field_8476', value: subject }],
    createdAt: timeText(at),
    updatedAt: timeText(last?.at ?? at),
    latestComment: bareText(replies.findLast(({ fromUser }) => !fromUser)?.content),
    red: unreadIn(answersTo(world, order)) ? 0 : 1,
  }
}

// Tickets are built after paging, so messages are searched just for the orders on the page. Older
// orders are listed here too.
answer(api.getWorkOrderTickets, ({ status, page, limit }, world) =>
  paged(
    ownWorkOrders(world).filter(inState({ all: undefined, open: false, solved: true }[status])),
    page,
    limit,
  ).records.map((one) => ticket(world, one)),
)
answer(api.outdatedGetWorkOrderList, ({ feedbackType, content, page, limit }, world) =>
  paged(
    matching(world, feedbackType, content).filter(({ older }) => older),
    page,
    limit,
  ).records.map((one) => ticket(world, one)),
)
answer(api.outdatedGetWorkOrderDetails, ({ id }, world) => {
  const order = ownWorkOrder(world, id)
  const { userId } = order
  // The order's own text opens the conversation as the user's first comment, and the replies
  // follow. User text is plain and gets escaped for htmlContent; customer service's is HTML, and
  // its images become '[图片]' before bareText gets it.
  return {
    workOrderDetails: {
      ...ticket(world, order),
      requesterId: userId,
      userId,
      assigneeId: AGENT,
      groupId: GROUP,
      score: scoreOf(order),
    },
    commentDetailsList: [{ ...order, fromUser: true }, ...order.replies].map(({ fromUser, content, pictures, at }) => ({
      htmlContent: fromUser ? escaped(content) : content,
      content: fromUser ? content : bareText(content.replace(/<img[^>]*>/g, '[图片]')),
      authorId: fromUser ? userId : AGENT,
      createdAt: timeText(at),
      listAttachments: pictures.map((content_url) => ({ content_url })),
    })),
  }
})
answer(api.outdatedSubmitWorkOrder, ({ id, request: { comment } }, world) => {
  // Each token must name a kept file; a single unknown one refuses the whole reply, before
  // anything is added to the order.
  const pictures = comment.uploads.map((token) =>
    keptFile(token) ? `${world.origin}/dev/files/${token}` : refuse('图片不存在'),
  )
  // Removes the first '[图片]' only. A comment of just that mark becomes empty, and reply accepts it
  // because there are pictures.
  const content = pictures.length ? comment.content.replace('[图片]', '') : comment.content
  reply(world, ownWorkOrder(world, id), { fromUser: true, content, pictures })
})
// Any score but 5 counts as dissatisfied.
answer(api.outdatedGetEvaluation, ({ ticketId, satisfaction }, world) =>
  rate(ownWorkOrder(world, ticketId), satisfaction.score === 5 ? SATISFIED : DISSATISFIED),
)
