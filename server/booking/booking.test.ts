/*
 * Runs booking, payment, cancelling and card orders against a World in memory and checks what each
 * leaves behind. Most tests log somebody in by role, send a request that is complete by default
 * with only the fields of interest changed, and then read the status, the uses left or the
 * balance. Refusals are turned into text of code and message, so that one pattern can check them.
 * Where time matters, a test moves the world's clock ahead and calls tidy, in that order.
 */
import { expect, test } from 'vitest'
import '../main'
import { USER } from '../account/users'
import { allAddresses } from '../address/addresses'
import { placeCardOrder } from '../cards/orders'
import { findHeld } from '../cards/userCards'
import { pay } from '../payment/payments'
import { Refusal } from '../refusal'
import { isCustomerOf } from '../storeCustomers/customers'
import { tidy } from '../subject'
import { DAY, dayText, HOUR, timeText, yuan } from '../units'
import { World } from '../world'
import { appointmentById, endAppointment } from './appointments'
import { addressesFor } from './rights'
import { serviceById, skuRecord } from './services'
import { bookService } from './submit'
import { dayAt } from './times'

/**
 * Without a world the user gets a new one, so changes do not leak between tests. Handing in a
 * world lets a second user look at the records that the first has changed.
 */
function enter(role: string, world = new World('test')) {
  return world.visit(world.logIn(world.users.find((user) => user.role === role)!).access_token)
}
/**
 * Takes either a service held on a card or a store's own service: findHeld is tried first, and an
 * id that it does not know, such as 4101, is taken as the service itself. The fields in `more` are
 * spread last and so replace the defaults.
 */
function book(world: World, wantedId: number, more = {}) {
  const service = serviceById(findHeld(world, wantedId)?.held.serviceId ?? wantedId)
  return bookService(world, wantedId, {
    personsId: 5101,
    applyPhone: '13800000001',
    countryCode: '86',
    code: '',
    appointRemark: '',
    serviceMoney: '0',
    extraMoney: '0',
    payMoney: '0',
    freight: '0',
    haldenServiceSkuDTOS: [{ ...skuRecord(service, service.skus[0]!), select: true, appointNum: 1 }],
    extraServiceDTOS: [],
    storeId: 3005,
    appointTime: timeText(dayAt(world, 5, 10)),
    ...more,
  })
}
/**
 * Gives undefined when the action succeeds, which makes a later toMatch fail. Anything but a
 * Refusal is thrown on, so a crash cannot pass for an expected refusal.
 */
function refusal(action: () => unknown) {
  try {
    action()
  } catch (failure) {
    if (failure instanceof Refusal) return `${failure.code} ${failure.msg}`
    throw failure
  }
}
const [OXYGEN, BEAUTY, GRAPHENE, CLINIC, FLORA] = [65000101, 65000102, 65000103, 65000104, 65000105]
/**
 * Counted from the real clock when the module loads, while the default appointTime in book comes
 * from the world's own days.
 */
const home = { addressId: 401, appointDate: dayText(Date.now() + 5 * DAY) }

test.each([
  ['a time that has passed', 'member', OXYGEN, { appointTime: '2020-01-01 10:00:00' }, /^555 该时间不可预约/],
  ['a store in another city', 'member', BEAUTY, { storeId: 3001 }, /^555 该卡片不能在此门店/],
  ["a second person on one person's service", 'member', GRAPHENE, { personsId: 5102 }, /^1 该服务最多可供1人/],
  ['a card that is used up', 'member', 65000301, {}, /^1 服务剩余次数不足/],
  ['a card that has expired', 'member', 65000401, {}, /^1 卡片已失效/],
  ['a package that is not active', 'vip', 65000707, { personsId: 5104 }, /^1 请先激活权益包/],
  ["somebody else's card", 'vip', OXYGEN, { personsId: 5104 }, /^1 卡片不存在/],
  ['a stranger as customer', 'vip', OXYGEN, { applyUserId: USER.member }, /^1 该用户不是您的客户/],
  [
    "another store's card for a visit elsewhere",
    'otherStaff',
    OXYGEN,
    { applyUserId: USER.member },
    /^555 其他门店的卡片/,
  ],
  ['a service for cards only', 'member', 4105, { payMoney: '218' }, /^1 该服务仅限持卡/],
  ['another price', 'member', 4101, { payMoney: '2.68' }, /^1 价格已发生变化/],
  ['a first visit at home', 'member', CLINIC, { ...home, appointType: 1, personsId: 5102 }, /^1 预约人首次预约/],
  [
    'a kit without a report',
    'member',
    FLORA,
    { ...home, serviceLocation: 1, imeiCode: '880000000001' },
    /^1 该检测单的报告还未生成/,
  ],
])('%s is refused', (_, role, wantedId, more, said) => {
  // The patterns are anchored at the start, so they check the code, 555 or 1, as well as the
  // message.
  expect(refusal(() => book(enter(role), wantedId, more))).toMatch(said)
})

test('staff who visit a stranger know only the places that they have written down themselves', () => {
  const staff = enter('staff')
  const stranger = staff.userById('140000041')!
  const known = allAddresses(staff)[0]!
  // Two copies of one address for the stranger: only the second is marked as kept by this staff
  // member, and that mark alone decides what addressesFor gives to someone who may not serve the
  // stranger.
  allAddresses(staff).push({ ...known, id: 1, userId: stranger.id })
  allAddresses(staff).push({ ...known, id: 2, userId: stranger.id, keptBy: staff.user.id })
  expect(addressesFor(staff, stranger).map(({ id }) => id)).toEqual([2])
  // The agent enters the same world, so both copies are there; mayServe holds for the agent, and
  // then keptBy no longer matters.
  expect(addressesFor(enter('agent', staff), stranger).map(({ id }) => id)).toEqual([1, 2])
})

test('a booking takes a place and a use, and cancelling gives both back, once', () => {
  const world = enter('member')
  const { held } = findHeld(world, 65000201)!
  const first = book(world, held.id)
  book(world, held.id)
  // The third booking for the same hour is refused and must not take a use: two were taken, and 8
  // are left.
  expect(refusal(() => book(world, held.id))).toMatch(/^555 该时间已约满/)
  expect(held.left).toBe(8)
  endAppointment(world, first, 40)
  // Cancelling again is refused before anything is given back, so the count goes from 8 to 9 and
  // not to 10.
  expect(refusal(() => endAppointment(world, first, 40))).toMatch(/状态已变更/)
  expect(held.left).toBe(9)
  expect(book(world, held.id).status).toBe(70)
})

test('stored value comes back with a cancelled booking, and an unpaid one ends by itself', () => {
  const world = enter('member')
  const [paid, unpaid] = [book(world, 4102, { payMoney: '39' }), book(world, 4102, { payMoney: '39' })]
  // Service 4102 has a limit of 2, and the unpaid booking counts towards it. The other day rules
  // out a full hour as the reason for the refusal.
  expect(refusal(() => book(world, 4102, { payMoney: '39', appointTime: timeText(dayAt(world, 6, 10)) }))).toMatch(
    /购买上限/,
  )
  pay(world, { kind: 16, way: 3, amount: '39.00', orderId: paid.id, payPwd: '123456' })
  world.clock.ahead += HOUR
  tidy(world)
  // The balance is in cents: 30000 less the 3900 paid is 26100. The booking left unpaid ends in 42
  // and costs nothing.
  expect([paid.status, unpaid.status, world.user.balance]).toEqual([70, 42, 26100])
  endAppointment(world, paid, 43)
  expect(world.user.balance).toBe(30000)
})

test.each([
  ['member', true],
  ['agent', true],
  ['staff', true],
  ['otherStaff', false],
  ['vip', false],
])('an appointment at 3001 is shown to %s: %s', (role, shown) => {
  // No refusal means undefined, which the negation turns into true; the text of a refusal becomes
  // false.
  expect(!refusal(() => appointmentById(enter(role), 47000009))).toBe(shown)
})

/**
 * The totalMoney sent has to agree with the price of the card: 1980 fits these defaults, and 1386
 * is refused below.
 */
const order = (world: World, more: object) =>
  placeCardOrder(world, {
    cardId: 4201,
    mainAmount: 1,
    amount: 1,
    isBuyExt: 0,
    totalMoney: '1980',
    discountMoney: '0',
    cardCouponId: '',
    childCardCouponId: '',
    type: 0,
    belongUserId: '',
    storeId: 3005,
    shareType: 0,
    shareId: '',
    isStore: '',
    payType: '',
    ...more,
  })

test.each([
  [{ cardId: 4204, mainAmount: 2 }, /限购1张/],
  [{ cardId: 4205 }, /无法销售此卡/],
  [{ cardId: 4206 }, /已下架/],
  [{ cardId: 4291 }, /请选择卡片规格/],
  [{ cardId: 4291, userCardId: 650001, amount: 3 }, /最大可购买数/],
  [{ cardCouponId: '8351' }, /当前无可用的券/],
  [{ totalMoney: '1386' }, /价格已发生变化/],
])('a card order with %o is refused', (more, said) => {
  expect(refusal(() => order(enter('member'), more))).toMatch(said)
})

test('an order keeps its coupon until it ends unpaid', () => {
  const world = enter('person201')
  // The coupon takes 100 yuan off: 1980 becomes 1880, and the order's discount reads 10000 in
  // cents.
  const again = () => order(world, { cardCouponId: '8351', totalMoney: '1880' })
  const first = again()
  // The first order is still unpaid but already holds the coupon, so an identical second one is
  // refused until tidy has ended the first.
  expect(refusal(again)).toMatch(/有券不可用/)
  world.clock.ahead += DAY
  tidy(world)
  expect([first.status, again().discount]).toEqual([3, 10000])
})

test('a stranger becomes the store’s customer by a paid visit, not by one that its staff have merely booked', () => {
  const world = enter('staff')
  const STRANGER = '140001511'
  // Read from the catalogue, so the booking and the payment send the same amount even when the
  // price of 4101 changes.
  const payMoney = yuan(serviceById(4101).skus[0]!.price)
  const { id } = book(world, 4101, {
    applyUserId: STRANGER,
    personsId: 0,
    applyUserName: '新朋友',
    storeId: 3001,
    payMoney,
  })
  // Checked on both sides of the payment, since the booking alone must not make the stranger a
  // customer.
  expect(isCustomerOf(world, 3001, STRANGER)).toBe(false)
  pay(world, { kind: 16, way: 3, amount: payMoney, orderId: id, payPwd: '123456' })
  expect(isCustomerOf(world, 3001, STRANGER)).toBe(true)
})
