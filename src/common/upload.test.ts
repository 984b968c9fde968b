import { expect, test } from 'vitest'
import { storedIn } from './upload'

const at = 'https://files.example/a.png'

test.each([
  [at, at],
  [[at], at],
  [{ content_url: at, token: 'a' }, at],
  [{ data: { content_url: at, token: 'a' } }, at],
  ['', ''],
  [null, ''],
  [undefined, ''],
  [[], ''],
  [{}, ''],
  [{ data: null }, ''],
])('a file that is answered by %j lies at "%s"', (data, address) => {
  expect(storedIn({ code: 0, msg: '', data })).toBe(address)
  expect(storedIn({ code: 1, msg: '图片内容不合规', data })).toBe('')
})
