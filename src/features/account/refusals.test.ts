import { expect, test } from 'vitest'
import { registrationRefusal } from './refusals'

test.each([
  [1, '代客注册功能已关闭，当前暂不能代客注册'],
  [3, '代客注册目前暂未对大区负责人开放，不能代客注册'],
  [9, '代客注册目前暂未对总代开放，不能代客注册'],
  [10, '代客注册目前暂未对总代开放，不能代客户注册'],
  [15, '代客注册目前暂未对预备总代开放，不能代客户注册'],
  [16, '当前暂不能代客注册'],
])('reason %i', (reason, text) => {
  expect(registrationRefusal(reason)).toBe(text)
})
