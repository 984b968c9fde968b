// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { noticePreview } from './noticePreview'

// Two child nodes are kept once one of them has text, otherwise one; bare text has no children and
// stays whole.
test.each([
  ['<p>一</p><p>二</p><p>三</p>', '<p>一</p>'],
  ['<p><img src="1"> 看图 <img src="2"></p>', '<p><img src="1"> 看图 </p>'],
  ['<div><img src="1"><img src="2"><img src="3"></div>', '<div><img src="1"></div>'],
  ['只有文字 &lt;b&gt;', '只有文字 &lt;b&gt;'],
  ['', ''],
])('%s shows %s', (html, shown) => {
  expect(noticePreview(html).html).toBe(shown)
})
