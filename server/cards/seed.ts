/*
 * Adds sample users, voucher rules, vouchers, held cards and card orders to the shared record
 * lists through `alsoSeed`. The parts are tied by ids: vouchers name the rules, cards name their
 * owners, and the settled orders are derived from the cards already held, so that both sides
 * agree. Times are counted back from `world.now()`, which keeps the ages of the samples the same
 * whenever they are made.
 */
import { BY_TRANSFER, CARD_ORDER, IN_PARTS } from '@/api/cardOrders'
import { COVERS } from '@/api/coupon'
import { GRADE } from '@/api/user'
import { brandsIdCloud } from '@/common/project'
import { allUsers, everywhere, person, personId, USER } from '../account/users'
import { allVoucherRules, allVouchers, type VoucherRule } from '../coupon/vouchers'
import { cents, DAY, dayText, MINUTE } from '../units'
import type { World } from '../world'
import { cardTypeById, packageOf, priceOf } from './cardTypes'
import { giveCoupon } from './coupons'
import { cardOrders, type CardOrder } from './orders'
import { addPackages, newCard, userCards, type UserCard } from './userCards'

// Person 921 has no active standing in any brand and is the owner of the dormant card 650010
// below, so the two belong together.
allUsers.alsoSeed('cards', (users) =>
  users.push(
    person(201, { balance: cents(20000) }),
    person(202, { balance: cents(100) }),
    person(921, { standings: everywhere(GRADE.member).map((one) => ({ ...one, activeAt: null })) }),
    person(922, { balance: cents(5000) }),
  ),
)

allVoucherRules.alsoSeed('cards', (rules, world) => {
  // `more` is spread last and overrides these defaults. None of the four rules changes the claim
  // period, which ended a day ago, so person 201 gets the vouchers through `giveCoupon` instead.
  const rule = (id: string, name: string, goodsIds: number[], more: Partial<VoucherRule>): VoucherRule => ({
    id,
    name,
    goodsIds,
    kind: 'coupon',
    brandId: brandsIdCloud,
    category: 0,
    price: 0,
    rebate: 0,
    maxDiscount: 0,
    from: 0,
    goodsType: COVERS.listed,
    days: 90,
    until: null,
    perUser: 1,
    left: 100,
    grades: '',
    remark: '开卡时使用，每张卡限用一张',
    claimFrom: world.now() - 10 * DAY,
    claimUntil: world.now() - DAY,
    ...more,
  })
  rules.push(
    rule('8151', '开卡满减券', [4201, 4202, 4205], { price: cents(100), from: cents(800) }),
    rule('8152', '开卡九折券', [4201, 4202], { category: 1, rebate: 9, maxDiscount: cents(500) }),
    rule('8153', '权益包满减券', [4291], { price: cents(200), from: cents(2000) }),
    rule('8154', '新客温养券', [4204], { price: cents(99), grades: '3' }),
  )
})
allVouchers.alsoSeed('cards', (_, world) => {
  // Pairs rule 8151 with 8351, and so on up to 8154 with 8354; the rule ids must match those
  // pushed above.
  for (const n of [1, 2, 3, 4]) giveCoupon(world, personId(201), `815${n}`, `835${n}`)
})

userCards.alsoSeed('cards', (cards, world) => {
  // `days` is how long ago the card was opened. The order's id is derived from the card's, 650001
  // giving 46650001, unless `more` sets another. The returned card is the very object in the list,
  // so changes made by the callers below reach the seeded card.
  function hold(
    id: number,
    typeId: number,
    ownerId: string,
    storeId: number,
    days: number,
    more: Partial<UserCard> = {},
  ) {
    const card = newCard(id, cardTypeById(typeId), {
      ownerId,
      storeId,
      openedAt: world.now() - days * DAY,
      orderId: `46${id}`,
      ...more,
    })
    cards.push(card)
    return card
  }
  // `newCard` grants package services no uses. `addPackages` has to follow it to count the unit,
  // add the uses and lengthen the validity.
  addPackages(hold(650001, 4202, USER.member, 3005, 60, { personIds: [5101, 5102] }), 1)
  hold(650002, 4201, USER.member, 3005, 90)
  // Sets only `left` to 0 and keeps `total`, which shows a first service that has been used up.
  hold(650003, 4204, USER.member, 3005, 200, { personIds: [5101] }).services[0]!.left = 0
  // 400 days is more than one `YEAR` of 365, so a type valid for one year has expired here.
  hold(650004, 4201, USER.member, 3005, 400)
  hold(650005, 4205, USER.member, 3001, 120, { refunded: true })
  hold(650006, 4211, USER.member, 3001, 30, { openerId: USER.agent, personIds: [5101] })
  hold(650007, 4202, USER.vip, 3001, 20)
  // Held without a package; order 912 below asks for one unit for this card.
  hold(650010, 4201, personId(921), 3004, 0.1, { openerId: USER.agent, dormant: true })
  hold(650011, 4202, personId(922), 3001, 12, { openerId: USER.staff })
  addPackages(hold(650012, 4202, personId(922), 3001, 45, { openerId: USER.staff }), 1)
  hold(650013, 4201, personId(922), 3001, 380, { openerId: USER.staff })
  // Replaces the services that `newCard` made with a single trial, whose id keeps the pattern of
  // card id times 100 plus 1. The empty `orderId` makes the loop over cards below skip it.
  hold(650008, 4201, personId(202), 3005, 1, { orderId: '' }).services = [
    {
      id: 65000801,
      group: 1,
      serviceId: 4101,
      uses: 1,
      total: 1,
      left: 1,
      useLimit: 1,
      shopLimit: 1,
      experience: { id: 4301, price: cents(9.9) },
    },
  ]
})

/**
 * Builds an unpaid order and lets `more` override any field. `cards` and `units` are read from
 * `more` beforehand because the prices and the total depend on them.
 */
function order(
  world: World,
  id: string,
  typeId: number,
  ownerId: string,
  storeId: number,
  more: Partial<CardOrder>,
): CardOrder {
  const owner = world.userById(ownerId)!
  const { cards = 1, units = 0 } = more
  const type = cardTypeById(typeId)
  // A count of 0 makes the price 0 without calling `priceOf`. For the units this also means that a
  // type without a package is fine as long as none are ordered.
  const cardPrice = cards && priceOf(type, owner)
  const unitPrice = units && priceOf(packageOf(type)!, owner)
  // Takes the owner's last standing as the grade snapshot, so an owner needs at least one.
  const { grade, vipGrade } = owner.standings.at(-1)!
  return {
    id,
    status: CARD_ORDER.unpaid,
    buyerId: ownerId,
    ownerId,
    storeId,
    typeId,
    cards,
    cardPrice,
    units,
    unitPrice,
    discount: 0,
    total: cardPrice * cards + unitPrice * units,
    voucherIds: [],
    grade,
    vipGrade,
    shareId: '',
    userCardIds: [],
    payType: null,
    parts: [],
    gains: [],
    createdAt: world.now() - 15 * MINUTE,
    paidAt: null,
    ...more,
  }
}

cardOrders.alsoSeed('cards', (orders, world) => {
  orders.push(
    order(world, '910', 4202, USER.vip, 3001, {}),
    order(world, '912', 4202, USER.vip, 3001, { cards: 0, units: 1, userCardIds: [650007] }),
    order(world, '913', 4201, USER.member, 3005, { payType: 13 }),
  )
  const hoursAgo = (hours: number) => world.now() - hours * 60 * MINUTE
  // Orders 46000102 and 46000103 hold this same object, not copies.
  const proof = {
    changed: false,
    at: hoursAgo(4),
    account: '6222020000001234',
    day: dayText(hoursAgo(5)),
    pictures: '/static/images/stemCells/demo.jpg',
    remark: '已通过手机银行转账',
  }
  orders.push(
    order(world, '46000101', 4201, USER.member, 3004, {
      createdAt: hoursAgo(3),
      payType: IN_PARTS,
      parts: [{ way: 1, amount: cents(500), at: hoursAgo(2), payerId: USER.member }],
    }),
    order(world, '46000102', 4212, USER.member, 3004, {
      createdAt: hoursAgo(6),
      payType: BY_TRANSFER,
      status: CARD_ORDER.inReview,
      proofs: [proof],
    }),
    order(world, '46000103', 4201, USER.member, 3004, {
      createdAt: hoursAgo(7),
      payType: BY_TRANSFER,
      proofs: [proof],
      refuseRemark: '截图中的金额不清晰',
    }),
    order(world, '46000104', 4202, USER.member, 3004, {
      createdAt: hoursAgo(50),
      units: 2,
      status: CARD_ORDER.cancelled,
    }),
    order(world, '46000105', 4201, USER.member, 3004, {
      createdAt: hoursAgo(90),
      cards: 2,
      status: CARD_ORDER.timedOut,
    }),
  )
  // Builds the order behind each sample card that names one, reusing its id, owner, store and
  // opening time.
  for (const card of userCards(world).filter(({ id, orderId }) => id < 660000 && orderId)) {
    // Refunded is tested before dormant: 650005 becomes refunded, 650010 awaits activation, the
    // rest are done.
    const paid = order(world, card.orderId, card.typeId, card.ownerId, card.storeId, {
      status: card.refunded ? CARD_ORDER.refunded : card.dormant ? CARD_ORDER.toActivate : CARD_ORDER.done,
      refuseReason: card.refunded ? '工作调动，无法到店' : '',
      buyerId: card.openerId,
      units: card.packages,
      userCardIds: [card.id],
      payType: 2,
      createdAt: card.openedAt,
      paidAt: card.openedAt,
    })
    // Added afterwards because the total is known only once the order is built. One part equal to
    // the total keeps the order from counting as paid in parts.
    paid.parts.push({ way: 1, amount: paid.total, at: card.openedAt, payerId: card.openerId })
    orders.push(paid)
  }
  // Sorts the whole list in place, newest first, as the loop appends orders in the order of the
  // cards.
  orders.sort((a, b) => b.createdAt - a.createdAt)
})
