// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { upload } from '@/platform/transfer'
import { useSession } from './request'
import { storedIn, uploadImgRequest } from './upload'

vi.mock('@/platform/transfer')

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

test.each<[string, string, string[]]>([
  ['{"code":1,"msg":"令牌已过期","data":null}', 'old', ['old']],
  ['{"code":1,"msg":"令牌已过期","data":null}', 'renewed meanwhile', []],
  ['<html>a gateway</html>', 'old', []],
])('a file that is answered with 401 and %s, the login being %s by then, ends %j', async (body, now, ended) => {
  let token = 'old'
  const expired: string[] = []
  useSession({
    flowId: () => '',
    token: () => token,
    loggedOut: () => false,
    networkType() {},
    expired: (login) => void expired.push(login),
  })
  vi.mocked(upload).mockImplementation((() => {
    token = now
    return Promise.resolve({ status: 401, body })
  }) as unknown as typeof upload)
  await expect(uploadImgRequest({ url: '/x', filePath: '' })).rejects.toMatchObject({ told: true })
  expect(expired).toEqual(ended)
})
