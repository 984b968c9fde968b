import { expect, test } from 'vitest'
import { fieldProblem, type FieldName } from './fields'

test.each<[FieldName, string, string]>([
  ['nickName', '', '请输入昵称'],
  ['nickName', '小北', ''],
  ['mail', '', ''],
  ['mail', 'lin@example.com', ''],
  ['mail', 'lin.xiao@example.com.cn', ''],
  ['mail', 'li@example.com', '请输入正确格式邮箱!'],
  ['mail', 'lin@example', '请输入正确格式邮箱!'],
  ['summary', '茶 & 早睡', '含有特殊字符&!'],
  ['weixin', '', ''],
])('%s "%s": "%s"', (name, value, problem) => {
  expect(fieldProblem(name, value)).toBe(problem)
})
