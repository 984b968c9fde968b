/*
 * Runs datesOf for store 3001 on partial customers and compares the names of the rows, joined by
 * spaces. That fixes which rows appear and in what order, but not their values. The first two
 * cases also show that a storeId may be text or a number.
 */
import { expect, test } from 'vitest'
import type { CustomerInfo } from '@/api/storeCustomers'
import { datesOf } from './customer'

test.each<[string, Partial<CustomerInfo>, string]>([
  ['our own member', { gradeId: 3, storeId: '3001', joinTime: 'then' }, '激活时间 成为本店顾客时间 顾客来源：'],
  ["another store's", { gradeId: 3, storeId: 3004, joinTime: 'then' }, '激活时间'],
  ['a VIP of the team', { gradeId: 2, vipGrade: 1, teamJoinTime: 'then' }, '激活时间 成为本店团队时间'],
  ['about to be an agent', { gradeId: 2, vipGrade: 0 }, '激活时间 成为预备总代时间 预备总代失效时间'],
  ['an agent at once', { gradeId: 1, vipGrade: 0 }, '激活时间 成为总代时间 总代失效时间'],
  [
    'an agent by steps',
    { gradeId: 1, prepareAgentTime: 'then' },
    '激活时间 成为预备总代时间 成为总代时间 总代失效时间',
  ],
])('the dates of %s', (_, info, names) =>
  expect(
    datesOf(info as CustomerInfo, 3001)
      .map(({ name }) => name)
      .join(' '),
  ).toBe(names),
)
