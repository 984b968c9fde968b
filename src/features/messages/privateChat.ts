// A conversation with one other member.
import { computed, ref, shallowRef, watch } from 'vue'
import { followUser } from '@/api/posts'
import {
  chatInfo,
  getMsg,
  getNewMsg,
  messageDelMessage,
  sendMsg,
  type ChatInfo,
  type PrivateMessage,
} from '@/api/privateMessages'
import { dateTime, timeFormat, timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { latest } from '@/common/latest'
import { isWrong } from '@/common/msg'
import { bear, inBackground, type Failure } from '@/common/request'
import { useOutbox } from '@/features/chat/outbox'
import { noteFollow } from '@/features/feed/follows'
import { presentMoment } from '@/platform/clock'
import { unsay } from '@/platform/messages'
import { on, onHide, onLoad, onReturn, onUnload, pageRef, top, usePage } from '@/platform/pages'
import { userInfo } from '@/session/user'

const POLL_EVERY = 5000
/**
 * Five minutes: a message that follows the one before sooner than this gets no label.
 */
const SAME_BREATH = 300_000
const DAY = 86_400_000

/**
 * Gives the clock alone for today, '昨天' and the clock for yesterday, and the full date for
 * anything older. A message without a time gets no label.
 */
export function timeForm(createTime: string | undefined, before: string | undefined, moment = presentMoment()) {
  if (!createTime) return ''
  const at = timeStamp(createTime)
  if (before && at - timeStamp(before) < SAME_BREATH) return ''
  const [day, clock] = timeFormat(at, 'yyyy-mm-dd hh:MM').split(' ')
  // Days are compared as texts, so midnight counts and not 24 hours: at noon a message 13 hours
  // old is already yesterday's.
  if (day === timeFormat(moment)) return clock
  return `${day === timeFormat(moment - DAY) ? '昨天' : `${day} `}${clock}`
}

/**
 * An empty answer means that the text can be sent. The user's own block is named first, as only
 * that one is theirs to lift.
 */
function sendProblem({ screen, otherScreen }: Partial<ChatInfo>, content: string) {
  if (screen) return '请先将对方移出黑名单后才能聊天！'
  if (otherScreen) return '对方已将你屏蔽！'
  return content ? '' : '请输入内容！'
}

/** Each once, in the server's order, whichever answer brought it first. The phone's own copies, without an id, give way. */
export const merged = (held: PrivateMessage[], come: PrivateMessage[]) =>
  [...new Map([...held.filter(({ id }) => id), ...come].map((one) => [one.id, one])).values()].sort(
    (a, b) => timeStamp(a.createTime) - timeStamp(b.createTime) || Number(a.id) - Number(b.id),
  )

export function usePrivateChat(otherId: string) {
  const chatData = ref<ChatInfo>()
  const msgList = shallowRef<PrivateMessage[]>([])
  const { typed: content, onWay, post: send } = useOutbox(`private message ${otherId}`, deliver)
  // Whoever isn't the other is the user, so the own id needn't be known. Ids may be numbers, hence
  // String.
  const isOwn = ({ fromUserId }: PrivateMessage) => String(fromUserId) !== otherId
  const copyOf = (text: string, id: Id = ''): PrivateMessage => ({
    id,
    content: text,
    createTime: dateTime(),
    fromUserId: userInfo.value.id ?? '',
    toUserId: otherId,
    type: 0,
  })
  /** What stood there before the first on its way was sent: a poll may bring that one before its answer comes, or without it. */
  const stood = pageRef<Id[]>('stood')
  // What came back and was deleted there is no longer waited for: the same words are another text then.
  watch(content, (now) => {
    // Both have to be empty: text that is still there may be sent again, and needs the old
    // snapshot to be recognised.
    if (!now && !onWay.value.length) stood.value = undefined
  })
  // Arrived means an own message with the same words that wasn't in the list at the snapshot.
  // Without a snapshot the comparison with false fails, so nothing counts as arrived.
  const hasArrived = (text = '') =>
    msgList.value.some((one) => one.content === text && isOwn(one) && stood.value?.includes(one.id) === false)
  // Texts on their way get the ids -1, -2 and so on, which keeps them apart. Only the first can
  // have arrived already, and is then left out so that it doesn't show twice.
  const shown = computed(() => [
    ...msgList.value,
    ...onWay.value.map((text, at) => copyOf(text, -1 - at)).slice(Number(hasArrived(onWay.value[0]))),
  ])
  const blocked = computed(() => chatData.value?.screen || chatData.value?.otherScreen)

  /** The last one that a fetch brought: a reply to sending may be ahead of the other's messages. */
  let lastId: Id = 0
  // Set only while the page polls; the push listener reads it as a sign of that.
  let timer: ReturnType<typeof setInterval> | undefined
  const begin = latest()

  // An empty answer leaves the list as it is, so a quiet poll redraws nothing.
  function keep(come: PrivateMessage[]) {
    if (come.length) msgList.value = merged(msgList.value, come)
  }
  async function fetchNew() {
    const come = (await getNewMsg({ otherId, lastId })).data ?? []
    // Moved only by what a fetch brought; an empty answer keeps the old position.
    lastId = come.at(-1)?.id ?? lastId
    keep(come)
  }
  // A failed poll is dropped without a word, as the next one asks from the same `lastId`.
  const poll = () => void inBackground(fetchNew).catch(() => {})

  // Ends the polling and outdates an `open` that is still waiting, which would otherwise start a
  // timer on a page already left.
  function stop() {
    clearInterval(timer)
    timer = undefined
    return begin()
  }
  async function open() {
    const stillShown = stop()
    // Also after a failed return: the network may come back.
    if (chatData.value && !blocked.value) timer = setInterval(poll, POLL_EVERY)
    // If either request fails, the rest is skipped and the timer started above goes on.
    const [info, history] = await Promise.all([chatInfo({ otherId }), getMsg({ otherId })])
    chatData.value = info.data
    keep(history.data ?? [])
    lastId = history.data?.at(-1)?.id ?? 0
    // What came is kept even when the page was left meanwhile; only the polling must not start.
    if (!stillShown()) return
    // The timer from above has to go first, or two would run. Whether a new one starts depends on
    // the block as just fetched.
    stop()
    if (!blocked.value) timer = setInterval(poll, POLL_EVERY)
  }
  onLoad(open)
  onReturn(open)
  onHide(stop)
  onUnload(stop)
  /** Who was shut out needn't be any more. */
  const lookAgain = () => inBackground(open).catch(bear)
  const page = usePage()
  on('push', ({ fromUserId }: { fromUserId?: Id }) => {
    if (String(fromUserId) !== otherId) return
    // A running timer means that polling is allowed, and the push merely brings it forward.
    // Without one, a push from the other may mean that the block has ended, which is looked up
    // only while this page is on top.
    if (timer) poll()
    else if (blocked.value && page === top.value) void lookAgain()
  })

  // Sends one text from the outbox without doubling it. False means that it was refused before
  // sending, a thrown failure that it didn't arrive.
  async function deliver(text: string) {
    if (blocked.value) await lookAgain()
    if (isWrong(sendProblem(chatData.value ?? {}, text))) return false
    // `??=` keeps the first snapshot through a repeated attempt. If the first attempt reached the
    // server but its answer got lost, the message isn't in the snapshot, `hasArrived` finds it,
    // and the text isn't sent again.
    stood.value ??= msgList.value.map(({ id }) => id)
    if (!hasArrived(text))
      try {
        const { data } = await sendMsg({ content: text, type: 0, toUserId: otherId })
        // Without an id in the answer the server's list has to show the message. If that fetch
        // fails too, a copy without an id stands in until `merged` drops it with the next
        // messages.
        if (data?.id) keep([data])
        else await inBackground(fetchNew).catch(() => (msgList.value = [...msgList.value, copyOf(text)]))
      } catch (failure) {
        // A failure may hide a success, so the list is fetched before the failure is believed. If
        // the text is there, the error message is taken back.
        await inBackground(fetchNew).catch(bear)
        if (!hasArrived(text)) throw failure
        unsay((failure as Failure).msg)
      }
    // Reached only after delivery; a failure leaves the snapshot for the next attempt.
    stood.value = undefined
  }

  async function follow() {
    await followUser({ attentionUserId: otherId })
    // Needs the chat's data to be loaded, and runs only once the request has succeeded.
    chatData.value!.attention = true
    noteFollow(otherId, true)
  }
  async function remove({ id }: PrivateMessage) {
    // The server comes first: when it fails, the message stays in the list.
    await messageDelMessage({ id })
    msgList.value = msgList.value.filter((one) => one.id !== id)
  }
  return { chatData, shown, content, isOwn, send, follow, remove }
}
