// What an open chat window knows and asks: the circle, its notices, and what was said while the user was away.
import { computed, onMounted, onUnmounted, ref, shallowRef, watch } from 'vue'
import {
  circleNotice,
  getChatGroupInfo,
  getIntoChat,
  readDestroyTime,
  type ChatNotice,
  type GroupInfo,
} from '@/api/chat'
import { timeStamp } from '@/common/dates'
import { latest } from '@/common/latest'
import { pushPath } from '@/common/project'
import { inBackground, isFailure } from '@/common/request'
import { presentMoment } from '@/platform/clock'
import { setBadge } from '@/platform/device'
import { getNetworkType, onNetworkChange } from '@/platform/network'
import { on, onHide, onShow } from '@/platform/pages'
import { isRefused, refusalOf } from '@/platform/refusal'
import { hasLogin, userInfo } from '@/session/user'
import { clearChatItem, historyOf, openHistory, syncGroupMsg } from './chatGroup'
import { changeData, maySpeak } from './message'
import { getCurrentTime, justBefore } from './time'
import { clearCount, tellRead } from './unread'

const POLL = 5000
const SECOND = 1000
/** Until the server has said how long. */
const USUAL_READ_TIME = 10

export function useConversation(chatGroupId: string) {
  const groupInfo = shallowRef<GroupInfo>()
  const noticeList = shallowRef<ChatNotice[]>()
  const readTime = ref(USUAL_READ_TIME)
  const isNetWork = ref(true)
  const sync = ref<'asking' | 'done' | 'failed'>('asking')
  /** The server's reason why the user can't come in. */
  const shutOut = ref('')
  let shown = false
  let polling: ReturnType<typeof setInterval> | undefined
  let prohibitionTimer: ReturnType<typeof setInterval> | undefined

  async function syncMessages() {
    // At once where it's open: a call beside the page is known by that.
    const { fetchedUpTo } = historyOf(chatGroupId) ?? (await openHistory(chatGroupId))
    try {
      const { data } = await getChatGroupInfo({
        chatGroupId,
        startTime: justBefore(fetchedUpTo),
        endTime: getCurrentTime(),
      })
      await syncGroupMsg(
        chatGroupId,
        (data?.records ?? []).map((record) => changeData(record, userInfo.value.id)),
      )
      sync.value = 'done'
    } catch (failure) {
      sync.value = 'failed'
      if (!isFailure(failure)) throw failure
      // He may have been removed meanwhile.
      if (shown && refusalOf(failure) && !shutOut.value) void enterCircle()
    }
  }

  const entering = latest()
  async function enterCircle() {
    const isLatest = entering()
    clearInterval(prohibitionTimer)
    const reply = await getIntoChat({ chatGroupId }).catch((failure: unknown) => {
      // Who is in already is shut out by a refusal for good alone.
      if (isFailure(failure) && (groupInfo.value ? refusalOf(failure) : isRefused(failure))) shutOut.value = failure.msg
    })
    if (reply?.data.firstTime) void clearChatItem(chatGroupId, reply.data.joinTime)
    if (!isLatest()) return
    if (reply) {
      groupInfo.value = reply.data
      shutOut.value = ''
    }
    // After a failure too: what is known still says when to ask again, though not each second.
    const { userLimit, estoppelEndTime } = groupInfo.value ?? {}
    if (shown && !shutOut.value && userLimit === 1 && estoppelEndTime)
      prohibitionTimer = setInterval(
        () => presentMoment() > timeStamp(estoppelEndTime) && void inBackground(enterCircle),
        reply ? SECOND : POLL,
      )
  }

  // The chat works without these two.
  const circleNoticeData = () =>
    circleNotice({ chatGroupId }).then(
      ({ data }) => (noticeList.value = data ?? []),
      () => {},
    )
  const readDestroyTimeData = () =>
    readDestroyTime().then(
      ({ data }) => (readTime.value = Number(data) || 1),
      () => {},
    )
  const refresh = () => Promise.all([syncMessages(), enterCircle(), circleNoticeData(), readDestroyTimeData()])

  function rest() {
    shown = false
    clearInterval(polling)
    clearInterval(prohibitionTimer)
  }
  function enter() {
    if (shown) return
    shown = true
    setBadge(0)
    clearCount(chatGroupId)
    if (!pushPath) polling = setInterval(inBackground, POLL, syncMessages)
    return refresh()
  }
  // The window may come later than its page.
  onMounted(enter)
  onShow(enter)
  onHide(() => {
    if (shown && hasLogin.value && !shutOut.value) tellRead(chatGroupId)
    rest()
  })
  on('pushOpened', () => shown && void syncMessages())
  on('chatRefused', () => shown && void enterCircle())

  const open = new AbortController()
  void getNetworkType().then((type) => (isNetWork.value = type !== 'none'))
  onNetworkChange(({ connected }) => {
    isNetWork.value = connected
    if (connected && shown) void refresh()
  }, open.signal)
  onUnmounted(() => {
    rest()
    open.abort()
  })

  const messages = computed(() => historyOf(chatGroupId)?.list ?? [])
  /** Why the user can't write. */
  const closed = computed(() => {
    const group = groupInfo.value
    if (shutOut.value || !group || maySpeak(group)) return shutOut.value
    if (group.groupLimit === 1) return '全员禁言中'
    return group.estoppelEndTime ? `您已被禁言，${group.estoppelEndTime.slice(5, 16)} 解禁` : '您已被禁言'
  })
  // Nobody tells when a mute is lifted, or who was removed is let in again: what is said next asks. A line that nobody says
  // may tell who has come or gone.
  const isInform = () => !!groupInfo.value && messages.value.at(-1)?.msgType === 'INFORM'
  watch(messages, () => shown && (closed.value || isInform()) && void enterCircle())

  return { groupInfo, noticeList, readTime, isNetWork, sync, shutOut, messages, closed, refresh, circleNoticeData }
}
