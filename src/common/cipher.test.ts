import { createDecipheriv } from 'node:crypto'
import { expect, test } from 'vitest'
import { encipher } from './cipher'
import { signingKey } from './project'

test.each([
  ['a whole block gets no further one', '0123456789abcdef', 16],
  ['one byte more makes two blocks', '0123456789abcdefg', 32],
  ['texts are read as UTF-8', '密码登录', 16],
])('%s', (_, text, size) => {
  const bytes = Buffer.from(encipher(text), 'base64')
  const decipher = createDecipheriv('aes-128-cbc', signingKey, signingKey).setAutoPadding(false)
  expect(bytes).toHaveLength(size)
  expect(
    Buffer.concat([decipher.update(bytes), decipher.final()])
      .toString()
      .replace(/\0+$/, ''),
  ).toBe(text)
})
