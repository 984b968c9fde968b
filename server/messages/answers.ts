/*
 * Answers the message centre: its rows, unread counts, read marks, pins, removal, search and the
 * page of each class. Centre messages come from `messagesOf`, private letters from `conversations`
 * and `ownLetters`; `rows` brings both into one shape, and the total count builds on it. Pins of
 * classes are kept here by user and class, while a chat carries its own.
 */
import * as api from '@/api/messages'
import { messageAllCount } from '@/api/notices'
import { firstBrand } from '@/common/project'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { control, records } from '../subject'
import { timeText } from '../units'
import type { World } from '../world'
import { conversations, ownLetters, partnerIn, received } from './privateChats'
import { named } from './push'
import {
  ASSETS,
  centreMessages,
  counters,
  INTERACTION,
  LOGISTICS,
  markRead,
  messagesOf,
  NEWS,
  NEWS_OF,
  OPERATION,
  PRIVATE,
  PROJECT,
  SIGNING,
  STORE_SERVICE,
  SYSTEM,
  TEAM,
  tell,
  unreadIn,
  WORK_ORDER,
  type CentreMessage,
  type Told,
} from './tell'
import { escaped, timeStr } from './wording'

/**
 * Each of these gets a row once it has a message. The classes in `TILES` are added to the total
 * separately, so a class in both lists would count twice.
 */
const ROWS = [OPERATION, PROJECT, LOGISTICS, SYSTEM, ASSETS, INTERACTION, STORE_SERVICE]
/** Only the first brand's app has a tile for signings. */
const TILES = firstBrand ? [WORK_ORDER, SIGNING, TEAM] : [WORK_ORDER, TEAM]
/** What the asset list's filters let through: balance, and stored value. */
const ASSET_KINDS: Record<string, number[] | undefined> = {
  1: [NEWS.orderEarnings, NEWS.storeEarnings, ...NEWS_OF.withdrawal],
  3: NEWS_OF.storedValue,
}

/** As "user class". */
const pinned = records('pinnedClasses', () => new Set<string>())
/**
 * A class given as a number or as text makes the same key, so a pin set by a request is found
 * again in `rows`.
 */
const pin = (world: World, rootClass: number | string) => `${world.user.id} ${rootClass}`
const unread = (world: World, rootClass: number) => unreadIn(messagesOf(world, rootClass))

function rows(world: World): api.CentreRow[] {
  const classes = ROWS.flatMap((rootClass) => {
    // Relies on `messagesOf` giving the newest first. A class without messages has no row, even
    // when it's pinned.
    const [newest] = messagesOf(world, rootClass)
    if (!newest) return []
    const summary = {
      content: rootClass === INTERACTION ? `${newest.title}：${newest.content}` : newest.content,
      timeStr: timeStr(world, newest.at),
      unReadCount: unread(world, rootClass),
      topStatus: Number(pinned(world).has(pin(world, rootClass))),
    }
    const privateMsgListVO = {
      ...summary,
      fromUserId: '',
      fromUserName: '',
      avatar: '/static/images/ecologyCircle/hudong_log.png',
    }
    return {
      at: newest.at,
      rootClass,
      title: '',
      ...summary,
      ...(rootClass === INTERACTION && { title: '互动消息', privateMsgListVO }),
    }
  })
  const chats = conversations(world).map(({ partner, letters, side }) => {
    // Letters run from oldest to newest, the other way round from messages, and a conversation
    // must hold at least one.
    const { at, content } = letters.at(-1)!
    const summary = {
      content,
      timeStr: timeStr(world, at),
      unReadCount: unreadIn(received(world, letters)),
      topStatus: Number(side.pinned),
    }
    return {
      at,
      rootClass: PRIVATE,
      title: '',
      ...summary,
      privateMsgListVO: { ...summary, fromUserId: partner.id, fromUserName: partner.nickName, avatar: partner.avatar },
    }
  })
  // Pinned rows first, and within each part the newest first: an old pinned row stands above
  // today's unpinned one.
  return [...classes, ...chats].sort((a, b) => b.topStatus - a.topStatus || b.at - a.at)
}

answer(api.messageAllList, (_, world) => rows(world))
answer(api.messageTopCount, (_, world) => ({
  news: unread(world, INTERACTION),
  workOrderCount: unread(world, WORK_ORDER),
  signingMessageCount: unread(world, SIGNING),
  teamNewsCount: unread(world, TEAM),
}))
answer(messageAllCount, (_, world) => {
  if (!world.visitor) return { sumCount: 0 }
  const counts = [
    ...rows(world).map(({ unReadCount = 0 }) => unReadCount),
    ...TILES.map((rootClass) => unread(world, rootClass)),
    ...[...counters.values()].map((counter) => counter.unread(world)),
  ]
  return { sumCount: counts.reduce((sum, count) => sum + count, 0) }
})

answer(api.messageAllListConfirmAll, (_, world) => {
  // Centre messages, letters and the registered counters all go into the total, so each has to be
  // cleared here for it to reach 0.
  markRead([...messagesOf(world), ...received(world, ownLetters(world))])
  for (const { readAll } of counters.values()) readAll(world)
  return true
})
answer(api.messageAllListConfirmType, ({ rootClass }, world) => markRead(messagesOf(world, Number(rootClass))))
// `void` keeps the Set out of the answer, so the app gets null as data.
answer(api.messageSetTopType, ({ rootClass }, world) => void pinned(world).add(pin(world, rootClass)))
answer(api.messageCancelTop, ({ rootClass }, world) => void pinned(world).delete(pin(world, rootClass)))

function remove(world: World, messages: CentreMessage[]) {
  // Checked for the whole list before anything is cut, so a refusal removes nothing.
  if (messages.some(({ rootClass }) => rootClass === OPERATION)) refuse('运营消息不可删除！')
  const all = centreMessages(world)
  // Cuts from the shared list in place. Each message must be in it, as an `indexOf` of -1 would
  // cut the last one.
  for (const message of messages) all.splice(all.indexOf(message), 1)
}
answer(api.messageType, ({ rootClass }, world) => {
  remove(world, messagesOf(world, Number(rootClass)))
  // Reached only if `remove` hasn't refused. Without it the class would come back pinned with its
  // next message.
  pinned(world).delete(pin(world, rootClass))
})
answer(api.appAllMessage, ({ id }, world) =>
  remove(world, [messagesOf(world).find((one) => one.id === Number(id)) ?? refuse('消息不存在')]),
)

answer(api.searchMessages, ({ q, page, limit }, world) => {
  const word = String(q).trim()
  // The title is put in front only when the content alone lacks the word, so that a hit in the
  // title can be seen in the result.
  const told = messagesOf(world).map(({ id, rootClass, at, title, content }) => ({
    id,
    rootClass,
    at,
    text: content.includes(word) ? content : `${title}：${content}`,
  }))
  // The prefix in the id keeps a letter apart from a centre message with the same number.
  const written = ownLetters(world).map((letter) => {
    const partner = partnerIn(world, letter)
    return {
      id: `chat-${letter.id}`,
      rootClass: PRIVATE,
      at: letter.at,
      text: letter.content,
      otherUserId: partner?.id,
      userAvatar: partner?.avatar,
      userNickName: partner?.nickName,
    }
  })
  // An empty word is in every text, hence the check for it: a blank search finds nothing. The raw
  // text is split first and escaped piece by piece, so the emphasis stays markup and a word with
  // special characters is still found.
  const hits = [...told, ...written]
    .filter(({ text }) => word && text.includes(word))
    .sort((a, b) => b.at - a.at)
    .map(({ at, text, ...hit }) => ({
      ...hit,
      createTimeStr: timeStr(world, at),
      content: text
        .split(word)
        .map(escaped)
        .join(`<em>${escaped(word)}</em>`),
    }))
  return paged(hits, page, limit)
})

/**
 * `about` is spread first so that it can't replace the message's own id, title or time.
 */
const listed = (messages: CentreMessage[], { page, limit }: { page: number | string; limit: number | string }) =>
  paged(
    messages.map(({ id, title, content, at, secondClass, about }) => ({
      ...about,
      id,
      title,
      content,
      secondClass,
      createTime: timeText(at),
    })),
    page,
    limit,
  )

for (const [call, rootClass] of [
  [api.getWorkOrderFeedback, WORK_ORDER],
  [api.getSignNotice, SIGNING],
  [api.getTeamNews, TEAM],
  [api.getQuilloCommune, PROJECT],
  [api.getOrderLogistics, LOGISTICS],
  [api.getSystemInformation, SYSTEM],
  [api.getCardOpenAppointment, STORE_SERVICE],
] as const)
  answer(call, (paging, world) => listed(messagesOf(world, rootClass), paging))

// A type without an entry in `ASSET_KINDS` lets everything through, while 1 or 3 narrows by second
// class.
answer(api.getAssetNews, ({ type, ...paging }, world) =>
  listed(
    messagesOf(world, ASSETS).filter(({ secondClass }) => ASSET_KINDS[type]?.includes(secondClass) ?? true),
    paging,
  ),
)
// Their screen has no call that marks them.
answer(api.getMessagePushNew, (_, world) => {
  const messages = messagesOf(world, OPERATION)
  markRead(messages)
  return messages.map(({ at, content }) => ({ sendingTime: timeText(at), content }))
})

control(
  'tell',
  ({ user, rootClass, secondClass, ...what }: Told & { user: string; rootClass: number; secondClass: number }, world) =>
    tell(world, named(world, user), rootClass, secondClass, what),
)
