/*
 * Pins when refusalOf hands back the server's words: a missing status counts as 200, while a 502,
 * a 0 or wording such as 操作失败 gives ''.
 */
import { expect, test } from 'vitest'
import { refusalOf } from './refusal'

test.each([
  [{ status: 200, msg: '订单不存在' }, '订单不存在'],
  [{ status: 422, msg: '订单不存在' }, '订单不存在'],
  [{ msg: '文章不存在' }, '文章不存在'],
  [{ status: 200, msg: '系统繁忙，请稍后再试' }, ''],
  [{ status: 200, msg: '操作失败' }, ''],
  [{ status: 502, msg: '服务暂时不可用' }, ''],
  [{ status: 0, msg: '网络不太顺畅' }, ''],
  [new Error('a fault'), ''],
  [undefined, ''],
])('%o is for good: %j', (failure, words) => expect(refusalOf(failure)).toBe(words))
