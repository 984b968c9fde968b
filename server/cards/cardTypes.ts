// The kinds of card and their benefit packages. The catalogue is the same in every world.
import { GRADE, VIP_GRADE } from '@/api/user'
import { brandsIdCloud } from '@/common/project'
import type { User } from '../account/users'
import { standing } from '../goods/prices'
import { refuse } from '../refusal'
import { cents, picture } from '../units'

/** A service that a card gives. */
export interface Grant {
  serviceId: number
  /** 0: any number of uses. */
  uses: number
  /** How many persons may use it; 0: any number. */
  useLimit: number
  /** 0 any store, 1 the card's own, 2 those of its city. */
  shopLimit: number
}
export const grant = (serviceId: number, uses: number, more: Partial<Grant> = {}): Grant => ({
  serviceId,
  uses,
  useLimit: 0,
  shopLimit: 0,
  ...more,
})

export interface CardType {
  id: number
  name: string
  /** Empty for what isn't listed by itself: specs and packages. */
  className: string
  description: string
  cover: string
  backdrop: string
  /** In cents. */
  prices: { member: number; vip: number; prepareAgent: number; agent: number }
  years: number
  services: Grant[]
  gifts: Grant[]
  /** 0: any number. */
  quota: number
  withdrawn: boolean
  /** Without them it is sold wherever cards are. */
  storeIds?: number[]
  packageId?: number
  packageLimit: number
  /** Coupons that come with it: the rule, and how many. */
  coupons: [ruleId: string, count: number][]
  /** The offer of the upgrade zone that it counts for. */
  upgradeOfferId?: number
  /** Of a combination card, and of one of these. */
  specIds: number[]
  itemName: string
}

function cardType(id: number, name: string, pictured: number, price: number, more: Partial<CardType>): CardType {
  const part = (rate: number) => cents(Math.round(price * rate))
  return {
    id,
    name,
    className: '',
    description: '',
    cover: picture('card', pictured),
    backdrop: picture('card', pictured, '-back'),
    prices: { member: cents(price), vip: part(0.85), prepareAgent: part(0.8), agent: part(0.7) },
    years: 1,
    services: [],
    gifts: [],
    quota: 0,
    withdrawn: false,
    packageLimit: 0,
    coupons: [],
    specIds: [],
    itemName: '',
    ...more,
  }
}

export const cardTypes: CardType[] = [
  cardType(4201, '微压氧十次卡', 1, 1980, {
    className: '次卡',
    description: '十次微压氧舱，全家可用，各店通用',
    services: [grant(4101, 10)],
  }),
  cardType(4202, '臻享年卡', 2, 8000, {
    className: '年卡',
    description: '氧舱、美容、温养、门诊与菌群，一张卡照顾一整年',
    services: [
      grant(4101, 24),
      grant(4103, 12, { shopLimit: 2 }),
      grant(4106, 0, { useLimit: 1, shopLimit: 1 }),
      grant(4109, 6),
      grant(4110, 2),
    ],
    gifts: [grant(4104, 2)],
    packageId: 4291,
    packageLimit: 3,
    upgradeOfferId: 31,
  }),
  cardType(4203, '焕颜美容卡', 3, 1280, {
    className: '年卡',
    description: '按自己的节奏选择次数，开卡另赠优惠券',
    specIds: [4211, 4212],
  }),
  cardType(4211, '焕颜美容卡', 3, 1280, {
    itemName: '轻享 6 次',
    services: [grant(4103, 6)],
    gifts: [grant(4105, 1)],
    coupons: [['8152', 1]],
  }),
  cardType(4212, '焕颜美容卡', 3, 2380, {
    itemName: '尊享 12 次',
    years: 2,
    services: [grant(4103, 12), grant(4105, 4)],
    gifts: [grant(4104, 2)],
    coupons: [
      ['8151', 2],
      ['8152', 1],
    ],
    upgradeOfferId: 31,
    packageId: 4291,
    packageLimit: 2,
  }),
  cardType(4204, '温养新客卡', 4, 99, {
    className: '次卡',
    description: '三次石墨烯温养房，每人限购一张',
    quota: 1,
    services: [grant(4106, 3, { useLimit: 1 })],
  }),
  cardType(4205, '旗舰店专享卡', 5, 880, {
    className: '次卡',
    description: '仅滨江旗舰店发售',
    storeIds: [3001],
    services: [grant(4104, 8, { shopLimit: 1 })],
  }),
  cardType(4206, '暖冬艾草卡', 4, 680, {
    className: '次卡',
    description: '秋冬限定',
    withdrawn: true,
    services: [grant(4108, 5)],
  }),
  cardType(4292, '新客体验卡', 4, 0, { description: '新客专享，每个项目限体验一次' }),
  cardType(4291, '年度权益包', 6, 1200, {
    description: '每份延长一年有效期',
    services: [grant(4101, 6), grant(4105, 4)],
    gifts: [grant(4107, 2)],
  }),
]

export const cardTypeById = (id: string | number) =>
  cardTypes.find((one) => one.id === Number(id)) ?? refuse('卡种不存在')
export const packageOf = ({ packageId }: CardType) => (packageId ? cardTypeById(packageId) : undefined)
/** The card that is listed: for a spec, its combination. */
export const listedAs = (type: CardType) => cardTypes.find(({ specIds }) => specIds.includes(type.id)) ?? type

export function priceOf({ prices }: CardType, user: User | undefined) {
  const { grade = 3, vipGrade } = standing(user, brandsIdCloud) ?? {}
  if (grade === GRADE.agent) return prices.agent
  if (grade === GRADE.vip) return vipGrade === VIP_GRADE.prospect ? prices.prepareAgent : prices.vip
  return prices.member
}
/** One for each ten yuan. */
export const pointsFor = (amount: number) => Math.floor(amount / 1000)

/** The bundles of its package that a card is renewed by. */
export const renewalOptions = (type: CardType) =>
  Array.from({ length: type.packageLimit }, (_, i) => ({
    id: i + 1,
    itemName: `续${(i + 1) * packageOf(type)!.years}年`,
    itemAmount: i + 1,
  }))
