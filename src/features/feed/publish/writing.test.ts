/*
 * Checks the rules for a post being written: when it may be published, how a draft is turned into
 * what is sent, and what keeps a draft from going out straight from the list.
 */
import { expect, test } from 'vitest'
import type { Draft } from '@/api/posts'
import { publishUrl } from '../links'
import { mayPublish, fromDraft, postProblem, writeForm } from './writing'

// With a title only the title's length counts, so 40 and 301 pass while 41 and 1 don't. Without
// one the text may have 300 characters, but not none.
test.each([
  [0, 0, false],
  [5, 0, false],
  [0, 300, true],
  [0, 301, false],
  [40, 301, true],
  [41, 1, false],
])('a title of %i and a text of %i characters can be published: %s', (title, content, ready) =>
  expect(mayPublish({ title: '题'.repeat(title), content: '文'.repeat(content) })).toBe(ready),
)

const draft = (more: Partial<Draft>) =>
  fromDraft({ id: 7, type: 1, circleId: 2, content: '文', dynamicResourcesList: [], ...more } as Draft)

// A video draft that has lost its file goes out as type 1. Its empty `dynamicUrls` is still sent,
// because the draft has an id.
test.each([
  [1, ['a.png', 'b.png'], '1', 'a.png,b.png'],
  [3, ['a.mov', 'cover.jpg'], '3', 'a.mov'],
  [3, [], '1', ''],
])('a draft of type %i with %j goes out as type %s with %s', (type, urls, sentType, dynamicUrls) => {
  const form = writeForm(draft({ type, dynamicResourcesList: urls.map((url) => ({ url })) }), '1')
  expect([form.id, form.type, form.dynamicUrls]).toEqual([7, sentType, dynamicUrls])
})

test.each([
  [{ circleId: '' }, '请选择圈子'],
  [{ content: '文'.repeat(300) }, ''],
  [{ title: '题', content: '文'.repeat(301) }, '内容已超过300个字'],
])('a draft is checked before it goes out from the list (%#)', (more, problem) =>
  expect(postProblem(draft(more))).toBe(problem),
)

test('a draft without a circle is opened without one, also where the server says 0', () =>
  expect(publishUrl({ id: 0, name: '' })).toBe(publishUrl()))
