/*
 * Pins the rules of the examination form and order with worked cases: prices, sex and age from an
 * id number, the form's first problem, the digits of a phone, a share's state and the choices
 * carried over for a person. The functions get plain objects and a fixed day, so no case depends
 * on the clock or a server.
 */
import { expect, test } from 'vitest'
import { sexAndAge, detailsProblem, emptyDetails, phoneGap } from './examinerForm'
import { shareStatus } from './orders'
import { calculationPrice, rowOf } from './purchase'

const meal = { price: '120.00', actualPrice: '100.10', provideVip: 1, vipPrice: '80.00', actualVipPrice: '50.05' }
test.each([
  [1, [], ['100.10', '0.00', '19.90']],
  [1, [true, false], ['250.25', '50.05', '69.75']],
  [0, [true, false], ['200.20', '0.00', '39.80']],
])('a lane %i and the choices %j cost %j', (provideVip, vips, [totalMoney, totalVipMoney, discountAmount]) => {
  expect(
    calculationPrice(
      { ...meal, provideVip },
      vips.map((vip) => ({ vip })),
    ),
  ).toEqual({ totalMoney, totalVipMoney, discountAmount })
})

test.each([
  ['330106199006150030', 1, 34],
  ['330106199006160080', 0, 33],
])('%s says sex %i and age %i', (idCard, sex, age) => {
  // Months count from 0, so this is 15 June: a birthday on that day is already reached, one on the
  // 16th still takes a year off.
  expect(sexAndAge(idCard, new Date(2024, 5, 15))).toEqual({ sex, age })
})

/**
 * The zeros are given answers, since only "", null and undefined count as missing.
 */
const sound = { ...emptyDetails(), sex: 0, age: 30, maritalStatus: 0, email: 'a@b.cn', emergencyContactRelation: 0 }
test.each([
  [{}, 0, ''],
  [{ age: 0 }, 0, '请输入正确的年龄'],
  [{ age: 234 }, 0, '请输入正确的年龄'],
  [{ email: '', province: '浙江省' }, 1, '请至少完善一个体检报告送达方式'],
  [{ email: '', province: '浙江省' }, 0, '请完善详细地址'],
  [{ address: '文三路' }, 0, '请选择省市区'],
  [{ emergencyContactRelation: '' as const }, 0, '请完善紧急联系人信息'],
])('%j with document %i: "%s"', (change, idCardType, problem) => {
  expect(detailsProblem({ ...sound, ...change }, idCardType)).toBe(problem)
})

test('a phone from abroad shows two digits at each end', () => {
  // The number has 9 characters, and 9 − 2 − 2 leaves 5.
  expect(phoneGap('852-61*****67')).toEqual({ countryCode: '852', head: '61', tail: '67', missing: 5 })
})

// A share's own state wins unless it is 0; then a cancelled order (2) makes it 5.
test.each([
  ['to be paid', 0, 0, 0],
  ['cancelled, though the person is still to be paid for', 2, 0, 5],
  ['refunded after it was cancelled', 2, 6, 6],
])('a share of an order is %s', (_, order, share, status) => {
  expect(
    shareStatus({
      stemCellsPhysicalsOrder: { id: '1', physicalsId: '2', status: order, payType: null },
      stemCellsPhysicalsOrderUser: { id: '3', status: share, physicalsAttention: '' },
    }),
  ).toBe(status)
})

test('who is taken over brings the choices made before; who is in the order already keeps theirs', () => {
  const person = { id: '7', realName: '林晓月', phone: '1', email: '', province: '', city: '', area: '', address: '' }
  const before = {
    storesId: '62',
    medicalXxaminationName: '西湖院',
    sendingMethodList: [
      { reportWay: 1, select: false },
      { reportWay: 3, select: true },
    ],
  }
  const taken = rowOf({ ...person, ...before }, [])
  expect(taken).toMatchObject({ storesId: '62', medicalXxaminationName: '西湖院', sendingMethodList: [3] })
  expect(rowOf(person, [taken])).toMatchObject({ storesId: '62', sendingMethodList: [3] })
  // A store id without a place name isn't taken over.
  expect(rowOf({ ...person, storesId: '62' }, []).storesId).toBe('')
})
