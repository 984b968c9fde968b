import { expect, test } from 'vitest'
import { projectLook } from './looks'
import type { Comment } from './source'

test.each([
  [1, 1, undefined, false],
  [3, 1, undefined, '查看全部2条回复'],
  [3, 3, undefined, false],
  [3, 1, 0, false],
])('%i replies, %i of them there, showAll %s', (replyCount, there, showAll, text) => {
  const comment = { replyCount, showAll, subComments: Array(there) } as unknown as Comment
  expect(projectLook.moreReplies(comment)).toBe(text)
})
