// The one listener to what the server pushes. Open pages hear of it by the events "push" (with the payload), "messageCame" (one for the centre) and
// "pushOpened" (the stream is back: ask for what was missed).
import { watch } from 'vue'
import { PUSH_TO } from '@/api/messageClasses'
import { relationClientid, syncClinetId } from '@/api/notices'
import { msg } from '@/common/msg'
import { API_BASE, pushPath } from '@/common/project'
import { authHeaders, isFailure } from '@/common/request'
import { isElses } from '@/platform/owner'
import { asOwnWork, emit, forApp, isShown, nav, readAgain, top } from '@/platform/pages'
import {
  closeOthersNotifications,
  inSight,
  listenToPush,
  notify,
  onNotificationTap,
  pushClientId,
  type StreamEvent,
} from '@/platform/push'
import { isRefused } from '@/platform/refusal'
import { access_token, hasLogin, isMe, userInfo } from '@/session/user'
import { concerns, pushKind, pushTarget, type PushPayload } from './pushTargets'

/** An app that a tap has only just started needs this long to be ready. */
const AFTER_A_TAP = 6000
const CHAT_WINDOW = 'pages/pages_circle/myCircle/chatWindow'

const chat = () => import('@/features/chat/pushed')

let opening: ReturnType<typeof setTimeout> | undefined
const tapped: Parameters<typeof onNotificationTap>[0] = ({ url, owner }) => {
  clearTimeout(opening)
  opening = setTimeout(() => {
    if (access_token.value && isElses(owner)) return
    const target = access_token.value ? url : '/pages/login/newLogin/newLogin'
    if (target && !isShown(target)) void forApp(() => nav.push(target))
  }, AFTER_A_TAP)
}

async function received(event: StreamEvent) {
  if (event.type === 'open') return emit('pushOpened')
  const { data, notifies } = event
  const payload: PushPayload = typeof data.payload === 'object' && data.payload ? data.payload : {}
  const isChat = pushKind(payload) === PUSH_TO.chat
  const { route, query } = top.value ?? {}
  const chatting = isChat ? route === CHAT_WINDOW : query?.fromUserId === String(payload.fromUserId)
  const isWanted = isChat ? Number(payload.disturbFlag) === 0 && !isMe(payload.pushUserId) : !data.aps
  // The news that a message was recalled has its id.
  const tag = isChat && payload.id ? `chat ${payload.id}` : undefined
  if (notifies && isWanted && !(chatting && inSight())) void notify(data, pushTarget(data.payload), tag)
  if (isChat) (await asOwnWork(chat())).chatPushed(payload)
  else emit('messageCame')
  emit('push', payload)
  if (!isChat && top.value && concerns(payload, top.value)) readAgain()
}

/** Without a network the next start registers. */
function syncClientId(userId: string | number) {
  const clientId = pushClientId()
  void relationClientid({ userId, clientId })
  syncClinetId({ userClientId: clientId }).catch((failure: unknown) => {
    if (isFailure(failure) && isRefused(failure)) msg.toast(failure.msg)
  })
}

function listenGroupMsg() {
  onNotificationTap(tapped)
  watch(
    () => hasLogin.value && userInfo.value.id,
    (userId, _, onLogout) => {
      void closeOthersNotifications()
      if (!userId) return
      chat().then(
        ({ dropOldMessages }) => dropOldMessages(),
        () => {},
      )
      if (!pushPath) return
      syncClientId(userId)
      onLogout(
        listenToPush({ url: API_BASE + pushPath, header: authHeaders }, (event) => void forApp(() => received(event))),
      )
    },
    { immediate: true },
  )
}

export const imUtils = { init: listenGroupMsg }
