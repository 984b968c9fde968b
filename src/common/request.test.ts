// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { notice, questions } from '@/platform/messages'
import { endpoint, type EndpointOptions } from './endpoint'
import { address, bear, inBackground, useSession } from './request'

let token = 'now'
let loggedOut = false
const expired = vi.fn()
const session = {
  flowId: () => 'phone',
  loggedOut: () => loggedOut,
  token: () => token,
  networkType() {},
  expired,
}

/** What the server says to the next call; undefined: nothing at all. */
function answer(status?: number, body?: unknown) {
  vi.stubGlobal('fetch', async () => {
    if (!status) throw new TypeError('no answer')
    return new Response(typeof body === 'string' ? body : JSON.stringify(body), { status })
  })
}

beforeEach(() => {
  useSession(session)
  token = 'now'
  loggedOut = false
  expired.mockClear()
  notice.value = undefined
})

const call = (options?: EndpointOptions) =>
  endpoint('GET /x', options)().then(
    (reply) => reply,
    (failure) => failure,
  )
const refusal = (msg: string, code = 1) => ({ code, msg, data: null })

test.each<[string, object, EndpointOptions, string, unknown]>([
  ['GET /x/:id?type', { id: 'a/b', type: 1, page: 2 }, {}, '/x/a%2Fb?type=1&page=2', undefined],
  ['POST /x/:id*?type', { id: 1, type: 2, note: '' }, {}, '/x/1?type=2', { id: 1, note: '' }],
  ['POST /x/:type', { type: 1, ids: ['7'], brand: 3 }, { body: 'ids' }, '/x/1?brand=3', ['7']],
])('%s: everything that is given is sent', (declared, input, options, url, data) => {
  expect(address(endpoint(declared, options).declaration, input)).toEqual({ url, data })
})

test.each<[string, number, unknown, EndpointOptions?]>([
  ['success', 200, { code: 0, msg: '', data: 7 }],
  ['success under a status that says otherwise', 401, { code: 0, msg: '', data: 7 }],
  ['tokens, which come without a code', 200, { access_token: 'a' }],
  ['a code that the call knows', 200, refusal('换个时间', 555), { accept: [555] }],
])('an answer: %s', async (_, status, body, options) => {
  answer(status, body)
  expect(await call(options)).toEqual(body)
})

test.each<[string, number | undefined, unknown, EndpointOptions | undefined, string | undefined]>([
  ['a refusal', 200, refusal('库存不足'), undefined, '库存不足'],
  ['a code that the call does not know', 200, refusal('换个时间', 555), undefined, '换个时间'],
  ['a fault of the server', 500, refusal('出错了'), { service: 'acc' }, '出错了'],
  ['the gateway in place of the server', 502, '<html>Bad Gateway</html>', undefined, '服务暂时不可用，请稍后再试'],
  ['no answer at all', undefined, undefined, undefined, '网络不太顺畅，请稍后再试'],
  ['a refusal that the page tells', 200, refusal('库存不足'), { quiet: true }, undefined],
  ['a wrong payment password, told at its field', 200, refusal('支付密码错误'), undefined, undefined],
  ["a status that is the page's to tell", 406, refusal('稍等'), undefined, undefined],
  ['a login that is refused, and none that has ended', 401, refusal('验证码错误'), { auth: 'basic' }, '验证码错误'],
])('a failure: %s', async (_, status, body, options, told) => {
  answer(status, body)
  expect(await call(options)).toMatchObject({ code: expect.any(Number), msg: expect.any(String), told: Boolean(told) })
  expect(notice.value?.text).toBe(told)
})

test.each<[string, string, string, EndpointOptions?]>([
  ['what is to go is gone already', 'DELETE /x', '地址不存在'],
  ['so is a member', 'POST /x', '该成员已不在圈子中', { removes: true }],
])('another phone was quicker: %s', async (_, declared, msg, options) => {
  answer(200, refusal(msg))
  expect(await endpoint(declared, options)()).toMatchObject({ code: 0 })
  answer(200, refusal('记录还未结束，不能删除'))
  await expect(endpoint(declared, options)()).rejects.toMatchObject({ told: true })
})

test('a failure beside the page counts as told and shows nothing', async () => {
  answer(500, refusal('出错了'))
  expect(await call({ aside: true })).toMatchObject({ msg: '出错了', told: true })
  expect(notice.value).toBeUndefined()
})

test('without a network every call says so, but for those beside the page', async () => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  answer()
  await call({ aside: true })
  expect(notice.value).toBeUndefined()
  await call({ quiet: true })
  expect(notice.value?.text).toContain('无法链接到网络')
  vi.restoreAllMocks()
})

test('news in the background and what a page stands without fail in silence, and nothing else does', async () => {
  answer(200, refusal('库存不足'))
  await inBackground(call)
  expect(notice.value).toBeUndefined()
  await endpoint('GET /x')().catch(bear)
  expect(notice.value).toBeUndefined()
  await call()
  expect(notice.value?.text).toBe('库存不足')
})

test('of many calls whose login has ended one tells, and the others fail in silence', async () => {
  answer(401, refusal('令牌已过期'))
  expired.mockImplementation(() => {
    loggedOut = true
  })
  const failures = await Promise.all([call(), call(), call({ service: 'acc' })])
  expect(failures).toEqual(Array(3).fill({ code: 1, msg: '', status: 401, told: true }))
  expect(expired).toHaveBeenCalledTimes(1)
  expect(notice.value).toBeUndefined()
})

test('a late answer to an older login leaves the new one alone', async () => {
  answer(401, refusal('令牌已过期'))
  const late = call()
  token = 'newer'
  expect(await late).toMatchObject({ msg: '', told: true })
  expect(expired).not.toHaveBeenCalled()
})

test('a login that follows a logout hears why it was refused', async () => {
  ;[token, loggedOut] = ['', true]
  answer(401, refusal('用户不存在'))
  expect(await call()).toMatchObject({ msg: '用户不存在', told: false })
  answer(401, refusal('用户已锁定'))
  const locked = call()
  await expect.poll(() => questions[0]?.content).toBe('用户已锁定')
  questions[0]!.answer('confirm')
  expect(await locked).toMatchObject({ msg: '用户已锁定', told: true })
})
