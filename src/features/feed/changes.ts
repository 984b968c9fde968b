// What happens to a post in one place shows in every open list.
import type { Ref } from 'vue'
import type { Post } from '@/api/posts'
import type { Id } from '@/common/endpoint'
import { emit, on } from '@/platform/pages'

export type Change = Partial<Pick<Post, 'hasLike' | 'likeNum' | 'hasAttention' | 'attentionNum' | 'commentNum'>>

export const changePost = (id: Id, change: Change) => emit('postChanged', { id: Number(id), change })
export const onPostChanged = (run: (id: number, change: Change) => void) =>
  on('postChanged', ({ id, change }) => run(id, change))

export const postDeleted = (id: Id) => emit('postDeleted', Number(id))
export const onPostDeleted = (run: (id: number) => void) => on('postDeleted', run)

export const postPublished = () => emit('postPublished')
export const onPostPublished = (run: () => void) => on('postPublished', run)

/** For as long as the component lives, these posts follow what is done with them anywhere. */
export function keepCurrent<T extends { id: Id }>(posts: Ref<T[]>) {
  onPostChanged((id, change) => {
    posts.value = posts.value.map((post) => (Number(post.id) === id ? { ...post, ...change } : post))
  })
  onPostDeleted((id) => {
    posts.value = posts.value.filter((post) => Number(post.id) !== id)
  })
}
