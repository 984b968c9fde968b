/*
 * Checks the pages on membership levels: the way from a level to its records, including a failed
 * first load, and how often the interests are requested.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

test('the level leads to its value and its records, and a failure is not the top level', async () => {
  const app = await openApp({
    user: 'member',
    path: '/pages/organic/grade',
    failing: { 'GET /user/grade/user-grade': { status: 500, times: 1 } },
  })
  await app.see('没有加载出来')
  await app.miss('最高等级')
  await app.tap('重新加载')
  await app.tap(/^成长值\d+$/)
  await app.tap('查看明细')
  await app.see('订单退款')
})

test('an interest is asked for once, when it is first shown', async () => {
  const app = await openApp({ user: 'member', path: '/pages/organic/gradeexplain?id=201&index=0&type=2' })
  await app.see('每笔订单完成后获得积分')
  await app.tap('生日礼遇')
  await app.see('生日礼遇x2')
  // Returns to the interest shown first, which must come from what is already loaded. Two requests
  // are expected for three views.
  await app.tap('积分回馈')
  await app.settled()
  expect((await app.requests('/user/interests/v2')).map(({ query }) => query)).toEqual(
    Array(2).fill({ type: '2', brandid: '10001' }),
  )
})
