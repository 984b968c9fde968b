/*
 * Checks how `useVideos` walks from post to post until it finds a video or runs out, and where
 * `shortened` cuts a text.
 */
import { expect, test, vi } from 'vitest'
import type { Post } from '@/api/posts'
import { shortened, useVideos } from './videos'

const post = (id: string, type = 3) => ({ id, type, dynamicResourcesList: [{ url: `${id}.MOV` }] }) as Post

test('posts that are no videos are passed over, and the next are asked for after them', async () => {
  // Keyed by the post asked after. The first `more` gets only 2, no video, so it goes on from 2
  // and finds 3. The next starts from 4, the last that came, and ends on the empty answer.
  const after: Record<string, Post[]> = { 1: [post('2', 1)], 2: [post('3'), post('4', 1)], 4: [] }
  const { videos, ended, load, more } = useVideos({
    first: async () => [post('1')],
    after: async ({ id }) => after[id]!,
  })
  await load()
  await more()
  expect([videos.value.map(({ id }) => id), ended.value]).toEqual([['1', '3'], false])
  await more()
  expect(ended.value).toBe(true)
})

// The first answer brings 2 and 3 as new; in the second both are known, which leaves nothing to go
// on from.
test('a server that gives the same posts again, none of them a video, is asked no more than twice', async () => {
  const after = vi.fn(async () => [post('2', 1), post('3', 1)])
  const { ended, load, more } = useVideos({ first: async () => [post('1')], after })
  await load()
  await more()
  expect([ended.value, after.mock.calls.length]).toEqual([true, 2])
})

// An emoji here has length 2, so 21 of them make 42, over the 40 allowed. A cut at 35 would fall
// inside the 18th, so 17 remain.
test.each([
  ['字'.repeat(40), undefined],
  ['字'.repeat(41), '字'.repeat(35)],
  ['😀'.repeat(21), '😀'.repeat(17)],
])('a long text is folded, and no emoji is halved (%#)', (text, short) => expect(shortened(text)).toBe(short))
