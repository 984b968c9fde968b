/*
 * Checks which objection a buyer hears, starting from an offer that has none for user type 2.
 */
import { expect, test } from 'vitest'
import type { FoundationCard } from '@/api/foundationCard'
import { cardObjection } from './cards'

const offer = {
  buyStatus: 1,
  cardDefinitionStatus: 1,
  userType: 2,
  canBuy: 0,
  limitFlag: 0,
  leftAmount: null,
} as FoundationCard

// With two objections at once the order counts: an offer names the wrong user type first, a held
// card the stopped issue.
test.each<[Partial<FoundationCard>, string | undefined]>([
  [{}, undefined],
  [{ limitFlag: 1, leftAmount: 3 }, undefined],
  [{ userType: 1, cardDefinitionStatus: 0 }, '该筑基卡只适用于总代！'],
  [{ userType: 1, cardDefinitionStatus: 0, buyStatus: 2 }, '筑基卡已停止发行！'],
  [{ limitFlag: 1 }, '来晚一步，卡已被抢光啦！'],
  [{ limitFlag: 2, leftAmount: 3 }, '卡信息未知，不可购买！'],
])('a VIP who wants %j hears %s', (more, text) => expect(cardObjection({ ...offer, ...more }, '2')?.content).toBe(text))
