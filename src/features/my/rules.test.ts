/*
 * Checks the texts that the my tab shows for raw values: hidden amounts, capped counts and
 * warnings about expiring grades. All cases call pure functions and compare exact results.
 */
import { expect, test } from 'vitest'
import { hideable, expiryTips, warehouseCount } from './rules'

// Being logged out outweighs being shown: the last case gives a dash, not stars.
test.each([
  ['12.50', true, true, '12.50'],
  ['12.50', false, true, '****'],
  ['12.50', true, false, '-'],
] as const)('%s, shown %s, logged in %s: %s', (value, shown, hasLogin, text) =>
  expect(hideable(value, shown, hasLogin)).toBe(text),
)

test.each([
  [1000, '999+'],
  [999, 999],
  [0, 0],
  [null, 0],
] as const)('%s pieces in the warehouse: %s', (count, text) => expect(warehouseCount(count)).toBe(text))

const warning = (brandName: string, oldGrade: number, showExpireWarn: number, expireDate = '2025-03-01') => ({
  brandName,
  oldGrade,
  showExpireWarn,
  expireDate,
})

// The last case has no wording, yet its tip stays in the list with an empty text.
test.each([
  [1, 1, '您在【碧泠 ·总代身份】将于2025-03-01到期'],
  [2, 2, '您在【碧泠 ·预备总代身份】将于2025-03-01到期'],
  [3, 1, '您在【碧泠 ·VIP身份】将于2025-03-01到期'],
  [3, 3, '您在【碧泠 ·VIP身份】已过期，降级为普通会员'],
  [1, 4, '您在【碧泠 ·总代身份】已到期'],
  [2, 4, '您在【碧泠 ·预备总代身份】已到期'],
  [3, 4, ''],
])('grade %s, warning %s', (grade, kind, tips) => {
  expect(expiryTips([warning('碧泠', grade, kind)], 31)).toEqual([
    { oldGrade: grade, showExpireWarn: kind, agentUpgradeConfigId: 31, tips },
  ])
})

test('brands that warn of the same share a sentence and its first date', () => {
  const warnings = [
    warning('碧泠', 3, 1),
    warning('岚穗', 3, 0),
    warning('赤岩', 3, 1, '2025-04-01'),
    warning('泓屿门店', 1, 1),
  ]
  // The brand with warning 0 is dropped, and another grade gets its own sentence.
  expect(expiryTips(warnings).map(({ tips }) => tips)).toEqual([
    '您在【碧泠、赤岩 ·VIP身份】将于2025-03-01到期',
    '您在【泓屿门店 ·总代身份】将于2025-03-01到期',
  ])
  // Joining the names must work on a copy and leave the caller's warnings as they were.
  expect(warnings[0]!.brandName).toBe('碧泠')
  expect(expiryTips(undefined)).toEqual([])
})
