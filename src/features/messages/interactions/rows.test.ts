// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import type { Interaction } from '@/api/interactions'
import { hasMenu, mainText, parentText, type Kind } from './rows'

/**
 * The base of the rows and of their parents: neither deleted nor banned. A parent gets another
 * text and author, so a mix-up of the two shows in the expected texts.
 */
const said = { content: '好', fromUserName: '甲', delFlag: 0, isBan: 0 }
const parent = (more = {}) => ({ parentComment: { ...said, content: '问', fromUserName: '乙', ...more } })

// The first likes differ in what they point at: a commentId of 0 without a parent is a like of the
// post, which has no menu, while an id or a parent makes it a like of a comment.
test.each<[Kind, Partial<Interaction>, main: string, quoted: string | undefined, menu: boolean]>([
  ['likes', { commentId: 0 }, '赞了这条动态', undefined, false],
  ['likes', { commentId: 'c3' }, '赞了这条评论', undefined, true],
  ['likes', { commentId: undefined, ...parent() }, '赞了这条评论', '我：问', true],
  ['likes', { commentId: 0, origin: 1, ...parent() }, '赞了这条评论', '我：问', true],
  ['likes', { isBan: 1, ...parent({ isBan: 1 }) }, '该回复已被管理员封禁，无法查看', undefined, false],
  ['replies', parent({ isBan: 1 }), '回复我：好。', '该评论已被管理员封禁，无法查看', true],
  ['replies', { content: '可以吗？' }, '回复我：可以吗？', undefined, true],
  ['replies', { delFlag: 1, ...parent({ delFlag: 1 }) }, '评论已删除，无法查看。', '评论已删除，无法查看', false],
  ['comments', parent({ replyUserName: '丙' }), '回复乙：好。', '乙回复丙：问', true],
  [
    'comments',
    { isBan: 1, ...parent({ isBan: 1 }) },
    '该评论已被管理员封禁，无法查看',
    '该回复已被管理员封禁，无法查看',
    true,
  ],
])('%s: %j', (kind, more, ...expected) => {
  // `more` is spread last, so even its `commentId: undefined` replaces the 3.
  const row = { ...said, id: 1, userId: 2, timeStr: '', like: false, origin: 0, commentId: 3, ...more }
  expect([mainText(kind, row).text, parentText(kind, row, '我')?.text, hasMenu(kind, row)]).toEqual(expected)
})
