/*
 * Drives the whole app through app.request and checks what the feed answers: refusals, the life of
 * a draft and its post, the walk from post to post, and the clip route. The feed tests register a
 * world under a fresh name per shop and send that name as a cookie, so what one test writes should
 * not reach the posts another expects.
 */
import { expect, test } from 'vitest'
import { USER } from '../account/users'
import { app } from '../main'

let worlds = 0

/** A shop of one's own; the result asks as the named user, or as a guest. */
async function shop() {
  const name = `feed-${worlds++}`
  async function ask(address: string, body?: unknown, token?: string) {
    const [method, path] = address.split(' ') as [string, string]
    const headers = {
      cookie: `world=${name}`,
      'content-type': 'application/json',
      ...(token && { authorization: `Bearer ${token}` }),
    }
    return (
      await app.request(path, { method, headers, body: body === undefined ? undefined : JSON.stringify(body) })
    ).json()
  }
  await ask('POST /dev/world', { name })
  // 'POST /dynamic' goes out as 'POST /api/circle/dynamic'. A named user is logged in anew for
  // each request; an empty one gives a falsy token, so no authorization header is sent.
  return async (user: string, address: string, body?: unknown) =>
    ask(
      address.replace(' ', ' /api/circle'),
      body,
      user && (await ask('POST /dev/login', { user })).tokens.access_token,
    )
}
const post = { title: '', circleId: 1, content: '好用', type: '1', dynamicType: '1' }

// The rows lean on the seed: topic 107 goes with circle 2 there while the form says circle 1,
// draft 9001 is the member's, and post 3501 is deleted. A title of 41 stands one past the limit.
test.each([
  ['member', 'POST /dynamic', { ...post, circleId: 4 }, '您没有发布动态的权限'],
  ['member', 'POST /dynamic', { ...post, topicId: 107 }, '话题不属于该圈子'],
  ['member', 'POST /dynamic', { ...post, title: '题'.repeat(41) }, '标题不能超过40个字'],
  ['', 'POST /dynamic', post, '令牌不能为空'],
  ['vip', 'PUT /draft/9001', { ...post, id: 9001 }, '草稿不存在'],
  ['member', 'POST /attention-user', { attentionUserId: USER.member }, '不能关注自己'],
  ['member', 'POST /comment', { dynamicId: 3001, content: '字'.repeat(301) }, '评论应为1至300个字'],
  ['member', 'POST /comment', { dynamicId: 3501, content: '在吗' }, '动态不存在'],
  ['member', 'POST /comment', { dynamicId: 3001, content: '串楼', commentId: 50001, replyId: 50001 }, '评论不存在'],
  ['member', 'GET /comment/withdraw/50001', undefined, '只能删除自己的评论'],
])('%s is refused %s (%#)', async (user, address, body, msg) =>
  expect(await (await shop())(user, address, body)).toMatchObject({ code: 1, msg }),
)

test('the author is who is logged in, and nobody else deletes; a draft is published once', async () => {
  const as = await shop()
  const draft = { ...post, id: 9001, releaseId: USER.vip, dynamicType: '3' }
  // The second PUT is refused because the first removed the draft. The releaseId in the form names
  // somebody else, yet post 5001 must be the member's.
  expect([
    (await as('member', 'PUT /draft/9001', draft)).code,
    (await as('member', 'PUT /draft/9001', draft)).code,
  ]).toEqual([0, 1])
  expect((await as('', 'GET /dynamic/5001')).data).toMatchObject({ userId: Number(USER.member) })
  expect((await as('vip', 'DELETE /dynamic/5001')).data).toBe(false)
  expect((await as('member', 'DELETE /dynamic/5001')).data).toBe(1)
  expect((await as('', 'GET /dynamic/5001')).data).toBeNull()
})

test.each(['', 'circleId=2', 'topicId=101', 'goodsId=501'])(
  'stepping on from post to post walks the list "%s"',
  async (filter) => {
    const as = await shop()
    const ids = (posts: { id: number }[]) => posts.map(({ id }) => id)
    const [first, ...rest] = ids((await as('', `GET /dynamic/page?page=1&limit=20&${filter}`)).data.records)
    expect(rest.length).toBeGreaterThan(1)
    // The page holds 20 posts, so the 19 after the first must be the same ones in the same order.
    expect(ids((await as('', `GET /dynamic/${first}/next?limit=19&typeStr=1,2,3&${filter}`)).data)).toEqual(rest)
  },
)

test('a clip answers ranges, and its cover to the snapshot query', async () => {
  // Ranges include both ends: bytes 4 to 7 are the four letters after the size field of an MP4's
  // first box.
  const part = await app.request('/dev/clips/1.mp4', { headers: { range: 'bytes=4-7' } })
  expect([part.status, await part.text()]).toEqual([206, 'ftyp'])
  expect((await app.request('/dev/clips/1.mp4?x-oss-process=video/snapshot,t_0')).headers.get('content-type')).toBe(
    'image/jpeg',
  )
})
