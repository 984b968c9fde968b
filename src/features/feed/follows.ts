// Whom and what the reader has followed or left since the lists were loaded: every button follows suit, until a newer
// answer says otherwise, since he has another phone too.
import { watch } from 'vue'
import { circleFocusUser, type Post } from '@/api/posts'
import { focusTopic, type Topic } from '@/api/topics'
import type { Id, Reply } from '@/common/endpoint'
import { failingWith, msg } from '@/common/msg'
import { isMine } from '@/features/comments/looks'
import { askLogin } from '@/session/login'
import { personal } from '@/session/saved'
import { hasLogin } from '@/session/user'

const users = personal<Record<Id, boolean>>(() => ({}))
const topics = personal<Record<Id, boolean>>(() => ({}))

/** `loaded`: what the server said when the list came. */
export const followsUser = (userId: Id, loaded: boolean) => hasLogin.value && (users.value[userId] ?? loaded)
export const followsTopic = ({ id, attentionStatus = false }: Pick<Topic, 'id'> & Partial<Topic>) =>
  hasLogin.value && (topics.value[id] ?? attentionStatus)

/** How many times he has followed or left one. */
let turn = 0
type Said = [id: Id, follows: boolean | undefined]
const hearing =
  (kept: typeof users) =>
  async <T>(asking: Promise<Reply<T>>, said: (data: NonNullable<T>) => Said[]) => {
    const asked = turn
    const reply = await asking
    const newer = asked === turn && reply.data ? said(reply.data) : []
    for (const [id, follows] of newer)
      if (follows !== undefined && follows !== (kept.value[id] ?? follows))
        kept.value = { ...kept.value, [id]: follows }
    return reply
  }
/** Around a call whose answer says whom the reader follows: it's newer than what he did here before. */
export const hearUsers = hearing(users)
export const hearTopics = hearing(topics)
/** What posts say of their authors. */
export const authorsOf = (posts: Partial<Post>[]) =>
  posts.map(({ userId = '', attentionUser }): Said => [userId, attentionUser])

export function noteFollow(userId: Id, status: boolean) {
  turn++
  if (users.value[userId] !== status) users.value = { ...users.value, [userId]: status }
}

const tell = (follow: boolean) => msg.toast(follow ? '关注成功' : '已取消关注')

/** A guest's follow is sent on the way back from the login. With `asksOf`, a name or an empty text, nobody is left without a question. */
export async function followUser(
  userId: Id,
  follow: boolean,
  { loginText = '登录后即可关注用户', asksOf }: { loginText?: string; asksOf?: string } = {},
): Promise<unknown> {
  if (!hasLogin.value) return askLogin(loginText, () => isMine({ userId }) || followUser(userId, true))
  if (
    !follow &&
    asksOf !== undefined &&
    !(await msg.showModal({ title: '提示', about: asksOf, content: '是否取消关注？' })).confirm
  )
    return
  const { data } = await circleFocusUser({ attentionUserId: userId }, follow).catch(failingWith('请求失败，请重试'))
  noteFollow(userId, data.status)
  tell(follow)
}

export async function followTopic(topicId: Id, follow: boolean): Promise<unknown> {
  if (!hasLogin.value) return askLogin('登录后即可关注话题', () => followTopic(topicId, true))
  await focusTopic(topicId, follow).catch(failingWith('请求失败，请重试'))
  turn++
  topics.value = { ...topics.value, [topicId]: follow }
  tell(follow)
}

/** The reader has followed or left somebody. */
export const onFollowChange = (run: () => unknown) => watch(users, () => run())
