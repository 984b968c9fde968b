import { COVERS } from '@/api/coupon'
import { USER } from '../account/users'
import { brand } from '../brands/brands'
import { records } from '../subject'
import { cents, DAY } from '../units'

/** What a coupon or a discount card takes off; amounts in cents. */
export interface VoucherRule {
  id: string
  kind: 'coupon' | 'card'
  name: string
  brandId: number
  /** 0 an amount off, 1 a rate: `rebate` 8.5 means that 85 % are paid. */
  category: 0 | 1
  price: number
  rebate: number
  maxDiscount: number
  /** Least goods money; 0 means none. */
  from: number
  /** 0 all goods of the brand, 1 only these, 2 all but these. */
  goodsType: 0 | 1 | 2
  goodsIds: number[]
  /** Valid for so many days from the claim, or until a fixed day. */
  days: number
  until: number | null
  /** How many one user may claim, and how many are left. */
  perUser: number
  left: number
  /** Grades that may claim; empty means everybody. */
  grades: string
  remark: string
  claimFrom: number
  claimUntil: number
  /** Taken back by the shop, with all its copies. */
  withdrawn?: true
}

/** A voucher in somebody's hands. */
export interface Voucher {
  id: string
  ruleId: string
  userId: string
  gotAt: number
  until: number
  orderId: string | null
}

const rule = (now: number, more: Partial<VoucherRule> & Pick<VoucherRule, 'id' | 'name'>): VoucherRule => ({
  kind: 'coupon',
  brandId: brand(10001).id,
  category: 0,
  price: 0,
  rebate: 0,
  maxDiscount: 0,
  from: 0,
  goodsType: COVERS.all,
  goodsIds: [],
  days: 30,
  until: null,
  perUser: 1,
  left: 100,
  grades: '',
  remark: '不与其他优惠同时使用',
  claimFrom: now - 10 * DAY,
  claimUntil: now + 30 * DAY,
  ...more,
})

export const makeRules = (now: number): VoucherRule[] => [
  rule(now, { id: '8101', name: '新人见面礼', price: cents(10) }),
  rule(now, {
    id: '8102',
    name: '护肤满减券',
    price: cents(30),
    from: cents(199),
    perUser: 2,
    goodsType: COVERS.listed,
    goodsIds: [501, 502, 503, 504, 505, 506, 507, 508, 512, 513, 514, 515],
  }),
  rule(now, {
    id: '8103',
    name: '会员日折扣券',
    category: 1,
    rebate: 8.5,
    maxDiscount: cents(50),
    from: cents(100),
    remark: '特价商品除外',
    goodsType: COVERS.others,
    goodsIds: [527, 544],
  }),
  rule(now, {
    id: '8104',
    name: `${brand(10035).name}品牌券`,
    brandId: brand(10035).id,
    price: cents(15),
    from: cents(79),
    until: now + 20 * DAY,
  }),
  rule(now, { id: '8105', name: '总代专享券', price: cents(100), from: cents(500), grades: '1' }),
  rule(now, {
    id: '8106',
    name: '限量茶饮券',
    price: cents(20),
    left: 0,
    goodsType: COVERS.listed,
    goodsIds: [516, 517, 518, 520],
  }),
  rule(now, { id: '8107', name: '周末早鸟券', price: cents(12), from: cents(60), claimFrom: now + 2 * DAY }),
  rule(now, { id: '8108', name: '上月感恩券', price: cents(8), claimUntil: now - DAY }),
  rule(now, {
    id: '8201',
    kind: 'card',
    name: '九折优惠卡',
    category: 1,
    rebate: 9,
    maxDiscount: cents(40),
    days: 365,
  }),
]

export function makeVouchers(now: number): Voucher[] {
  const held = (id: string, ruleId: string, userId: string, days = 25): Voucher => ({
    id,
    ruleId,
    userId,
    gotAt: now - 5 * DAY,
    until: now + days * DAY,
    orderId: null,
  })
  return [
    held('8301', '8101', USER.member),
    held('8302', '8102', USER.member),
    held('8303', '8104', USER.member),
    held('8304', '8108', USER.member, -1),
    held('8305', '8103', USER.vip),
    held('8306', '8201', USER.vip, 300),
  ]
}

export const allVoucherRules = records('voucherRules', (world): VoucherRule[] => makeRules(world.now()))
export const allVouchers = records('vouchers', (world): Voucher[] => makeVouchers(world.now()))
