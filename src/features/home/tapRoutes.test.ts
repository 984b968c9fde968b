import { beforeEach, expect, test, vi } from 'vitest'
import { questions } from '@/platform/messages'
import { nav } from '@/platform/pages'
import { access_token, refresh_token, userInfo } from '@/session/user'
import { openMenuEntry, openPicture } from './tapRoutes'

const opened: string[] = []
beforeEach(() => {
  opened.length = 0
  questions.splice(0)
  access_token.value = refresh_token.value = ''
  for (const how of ['push', 'switchTab', 'relaunch'] as const)
    vi.spyOn(nav, how).mockImplementation(async (url) => void opened.push(`${how} ${url}`))
})

test.each([
  ['goodsDetail', '501', 'push /pages/product/proDetails?goodsId=501'],
  // An address of the web keeps its own query, and adds nothing to ours.
  ['url', 'https://a.cn/x?a=1&b=2', 'push /pages/join/companywebView?url=https%3A%2F%2Fa.cn%2Fx%3Fa%3D1%26b%3D2'],
  ['integralClassDetail', '7', `push /pages/score/goods/list?groupName=${encodeURIComponent('分类详情')}&groupId=7`],
  ['somethingNew', '1', undefined],
])('a picture of the type %s', async (type, id, target) => {
  await openPicture({ type, id })
  expect(opened[0]).toBe(target)
})

test.each([
  [{ jumpType: 'module', value: 'halden' }, 'switchTab /pages/stemCells/serviceEntry'],
  [{ jumpType: 'brand', value: '10035' }, 'push /pages/cleanser/member?brandsId=10035'],
  // A module that the app doesn't know isn't one of the other kinds.
  [{ jumpType: 'module', value: 'brand' }, undefined],
])('the menu entry %o', async (entry, target) => {
  await openMenuEntry(entry)
  expect(opened[0]).toBe(target)
})

test("what belongs to a person asks a guest to log in, and opens with that person's id", async () => {
  void openPicture({ type: 'vesperSea', id: 'ignored' })
  // The question is fetched first, which takes its time on a busy machine.
  await vi.waitFor(
    () => expect(questions[0]).toMatchObject({ title: '提示', content: '您还未登录，请先登录!' }),
    10_000,
  )
  expect(opened).toEqual([])
  access_token.value = refresh_token.value = 'x'
  userInfo.value = { id: '600010001' }
  await openPicture({ type: 'vesperSea', id: 'ignored' })
  expect(opened).toEqual(['push /pages/stemCells/physicianBrokerPromotion?userId=600010001'])
})
