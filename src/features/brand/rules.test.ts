// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { mayOrderForCustomers, tipsText } from './gradeCard'
import { sectionFor, visibleSections } from './sections'
import { brandTitle, sharerName } from './share/posters'

// Columns are warning, grade, commission code and tip. Code 1 means no earnings, so the third part
// of [3, 1, 1] stays but the thawing of earnings drops out; grade 3 gets no tip above warning 1.
it.each([
  [0, 2, 0, ''],
  [1, 2, 1, '购买指定商品即可成功续期'],
  [1, 3, 1, '任意消费一单即可续期'],
  [2, 1, 0, '任意消费一单即可续期、解冻收益'],
  [2, 1, 1, '任意消费一单即可续期'],
  [2, 3, 0, ''],
  [3, 1, 1, '任意消费一单即可续期、恢复折扣权'],
  [3, 2, 0, '任意消费一单即可续期、解冻收益、恢复折扣权'],
])('warning %d for grade %d with commission code %d', (showExpireWarn, userGrade, brandsDivideCommission, tip) =>
  expect(tipsText({ showExpireWarn, userGrade, brandsDivideCommission })).toBe(tip),
)

// The pair is grade and master; a guest has undefined instead of a list.
it.each([
  ['a guest', {}, undefined, false],
  ['a VIP', {}, [2, 0], true],
  ['an ordinary member', {}, [3, 0], false],
  ['an agent of another rank', { proxyOrderUserMaster: ['1', '2'] }, [1, 0], false],
  ['a mentor', { proxyOrderUserMaster: ['1', '2'] }, [1, 2], true],
  ['anybody while it is switched off', { proxyOrderSwitch: 1 }, [1, 1], false],
])('ordering for customers: %s', (_, settings, own, may) => {
  const config = {
    brandId: 10002,
    proxyOrderUserType: ['1', '2'],
    proxyOrderUserMaster: [],
    proxyOrderSwitch: 0,
    ...settings,
  }
  // The grade belongs to brand 10001 and the settings to 10002, so the true rows also need gradeIn
  // to find it across brands.
  expect(mayOrderForCustomers(config, own && [{ brandId: 10001, grade: own[0]!, master: own[1]! }])).toBe(may)
})

// Brand 10035 offers sections 1, 2 and 3 here, 10046 only 1 and 3. Section 4 is in neither list,
// yet opens for a logged-in user.
it.each([
  [0, 10035, true, 1],
  [2, 10035, true, 2],
  [2, 10046, true, 1],
  [4, 10035, true, 4],
  [4, 10035, false, 1],
  [9, 10035, true, 1],
])('section %d of brand %d without a home section, logged in %s', (wanted, brandId, loggedIn, shown) =>
  expect(
    sectionFor(wanted, visibleSections({ brandHomeFlag: 0, storeClassificationFlag: 1 }, brandId, true), loggedIn),
  ).toBe(shown),
)

it('a poster cuts long titles, and shows no whole phone number', () => {
  expect(brandTitle('一二三四五六七')).toEqual(['一二三四五六七'])
  expect(brandTitle('一二三四五六七八')).toEqual(['一二三四五六七', '八...'])
  // With privacyType 0 the real name is passed over, and without a nickname the masked phone is
  // left.
  expect(sharerName({ privacyType: '0', realName: '林晓月', phone: '13800000001' })).toBe('138****0001')
})
