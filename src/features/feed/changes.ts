// What happens to a post in one place shows in every open list.
import type { Ref } from 'vue'
import type { Post } from '@/api/posts'
import type { Id } from '@/common/endpoint'
import { emit, on } from '@/platform/pages'
import { personal } from '@/session/saved'

type Change = Partial<Pick<Post, 'hasLike' | 'likeNum' | 'hasAttention' | 'attentionNum' | 'commentNum'>>

/** What was last done with a post, in the order of doing. */
const done = personal(() => new Map<Id, { turn: number; change: Change }>())
let turn = 0
export function changePost(id: Id, change: Change) {
  done.value.set(id, { turn: ++turn, change: { ...done.value.get(id)?.change, ...change } })
  emit('postChanged', { id, change })
}
/** Called before posts are asked for: what is done with one until the answer comes is newer than the answer. */
export function keepNewer() {
  const asked = turn
  return <T extends { id: Id }>(post: T): T => {
    const last = done.value.get(post.id)
    return last && last.turn > asked ? { ...post, ...last.change } : post
  }
}
export const onPostChanged = (run: (id: Id, change: Change) => void) =>
  on('postChanged', ({ id, change }) => run(id, change))

export const postDeleted = (id: Id) => emit('postDeleted', id)
export const onPostDeleted = (run: (id: Id) => void) => on('postDeleted', run)

export const postPublished = () => emit('postPublished')
export const onPostPublished = (run: () => void) => on('postPublished', run)

/** For as long as the component lives, these posts follow what is done with them anywhere. */
export function keepCurrent<T extends { id: Id }>(posts: Ref<T[]>) {
  onPostChanged((id, change) => {
    posts.value = posts.value.map((post) => (post.id === id ? { ...post, ...change } : post))
  })
  onPostDeleted((id) => {
    posts.value = posts.value.filter((post) => post.id !== id)
  })
}
