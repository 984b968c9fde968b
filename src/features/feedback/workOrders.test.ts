// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { urlFn } from './tickets'
import { workOrderProblem, workOrderRequest } from './workOrderForm'

/**
 * Passes the form's check once a case gives it nothing worse; the cases override single fields.
 */
const draft = { selectProblem: '其他', problemsOpinions: '问题', descDetail: '', pathArr: [] }

// The last two cases mark the limit: 1001 characters are refused, 1000 pass.
test.each([
  [{ selectProblem: '', problemsOpinions: '' }, '请选择反馈类型'],
  [{ problemsOpinions: '  ' }, '请描述您的问题和意见'],
  [{ descDetail: '字'.repeat(1001) }, '问题补充字数超出啦！'],
  [{ descDetail: '字'.repeat(1000) }, ''],
])('the form objects: case %#', (more, problem) => expect(workOrderProblem({ ...draft, ...more })).toBe(problem))

test('supplement and pictures join the request only where there are some', () => {
  expect(workOrderRequest(draft)).toMatchObject({ content: '问题', url: '' })
  expect(workOrderRequest({ ...draft, descDetail: '补充', pathArr: ['a', { content_url: 'b' }] })).toMatchObject({
    content: '问题-补充',
    url: 'a,b',
  })
})

test('a text gets links and line breaks, and no markup of its own', () => {
  // The link ends before the quotation mark, which the address pattern doesn't admit, so it can't
  // close the href early. The ampersand is escaped in both places.
  expect(urlFn('<i>看\nhttps://a.cn/?b=1&c"onclick=x')).toBe(
    '&lt;i&gt;看<br /><a href="https://a.cn/?b=1&amp;c">https://a.cn/?b=1&amp;c</a>"onclick=x',
  )
})
