/*
 * Both looks offer further replies only beyond those already there. The project's count leaves out
 * the first reply, and `showAll` 0 silences the sheet but not the project.
 */
import { expect, test } from 'vitest'
import { projectLook, sheetLook } from './looks'
import type { Comment } from './source'

test.each([
  [1, 1, undefined, false, false],
  [3, 1, undefined, '查看全部2条回复', '查看全部3条回复'],
  [3, 3, undefined, false, false],
  // Only the sheet leaves it to the server.
  [3, 1, 0, '查看全部2条回复', false],
])('%i replies, %i of them there, showAll %s', (replyCount, there, showAll, text, inSheet) => {
  const comment = { replyCount, showAll, subComments: Array(there) } as unknown as Comment
  expect(projectLook.moreReplies(comment)).toBe(text)
  expect(sheetLook.moreReplies(comment)).toBe(inSheet)
})
