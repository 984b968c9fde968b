/*
 * Holds the examination packages and the places that offer them, and answers the app's questions
 * about both. Amounts are kept as pairs of cents and turned into yuan only in packageRecord, which
 * shapes table entries and packages kept in orders alike. Lookups by id refuse what they can't
 * find, so callers go on with a real package or place. Places are derived from the shops and have
 * no table of their own.
 */
import * as api from '@/api/examinations'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { stores } from '../stores/stores'
import { cents, picture, yuan } from '../units'
import type { World } from '../world'
import { examinersOf } from './examiners'

export interface Package {
  id: number
  kind: string
  name: string
  pictured: number
  /** Listed and charged, in cents. */
  price: [number, number]
  /**
   * An extra on top of price, again listed and charged. Left out, the package has no VIP service
   * and an order asking for it is refused.
   */
  vip?: [number, number]
  /**
   * 0 limits the package to women, another number to men. Test for undefined, not for truth.
   */
  sex?: number
  fromAge?: number
}
/**
 * Takes yuan in the order listed, charged; swapping them would charge the higher price.
 */
const both = (listed: number, charged: number): [number, number] => [cents(listed), cents(charged)]
const packages: Package[] = [
  {
    id: 6101,
    kind: '综合',
    name: '全面健康体检套餐',
    pictured: 8,
    price: both(1680, 1280),
    vip: both(300, 199),
  },
  {
    id: 6102,
    kind: '综合',
    name: '入职基础体检套餐',
    pictured: 15,
    price: both(260, 168),
  },
  {
    id: 6103,
    kind: '专项',
    name: '女性关爱体检套餐',
    pictured: 13,
    price: both(1280, 899.5),
    vip: both(200, 99),
    sex: 0,
  },
  {
    id: 6104,
    kind: '专项',
    name: '心脑血管深度套餐',
    pictured: 14,
    price: both(2980, 2380),
    vip: both(300, 199),
    fromAge: 40,
  },
]
export const packageById = (id: string | number) =>
  packages.find((one) => one.id === Number(id)) ?? refuse('体检套餐不存在或已下架')
export const NOTE =
  '<p>1. 体检前三天清淡饮食，不要饮酒。</p><p>2. 前一晚 22 点后禁食禁水，当天空腹到达。</p><p>3. 请携带本人有效证件；怀孕或备孕请提前告知。</p>'

/**
 * Ids follow the position of the shop, so reordering stores changes which place an order points
 * to. The last character of city and area is cut off for the name, and the first number in the
 * address goes up by 20, 18 becoming 38.
 */
export const places = stores.map(({ province, city, area, address }, i) => ({
  id: 6201 + i,
  name: `康禾体检${city.slice(0, -1)}${area.slice(0, -1)}${i + 1}院`,
  province,
  city,
  area,
  address: address.replace(/\d+/, (n) => String(Number(n) + 20)),
  phone: `0000${6201 + i}`,
}))
export const placeById = (id: string | number) =>
  places.find((one) => one.id === Number(id)) ?? refuse('体检地点不存在')

/** More than any one call gives: each takes what it names. */
export function packageRecord(world: World, { id, name, pictured, price, vip }: Package) {
  // A package without VIP reports provideVip 0 and zero VIP prices. Examiners are counted only for
  // a signed-in visitor; a guest gets 0.
  return {
    id,
    name,
    version: 1,
    picList: [picture('service', pictured)],
    displayPic: picture('service', pictured),
    price: yuan(price[0]),
    actualPrice: yuan(price[1]),
    provideVip: Number(!!vip),
    vipPrice: yuan(vip?.[0] ?? 0),
    actualVipPrice: yuan(vip?.[1] ?? 0),
    institutionsName: '康禾健康体检中心',
    institutionsLogo: '/static/images/records/examination.png',
    physicalsUserCount: world.visitor ? examinersOf(world).length : 0,
  }
}

// Categories come in the order they first appear in the table and are numbered from 1, so these
// ids shift if the packages are reordered.
answer(api.physicalsClassifyList, (_, world) =>
  [...new Set(packages.map(({ kind }) => kind))].map((name, i) => ({
    id: i + 1,
    name,
    physicalsPackageList: packages.filter(({ kind }) => kind === name).map((one) => packageRecord(world, one)),
  })),
)
answer(api.physicalMealDetailApi, ({ id }, world) => packageRecord(world, packageById(id)))
answer(api.physicalsPackageNote, ({ id }) => packageById(id) && NOTE)
// Both calls search the same places; the name may match any part of the name or full address.
for (const call of [api.physicalCanUseStoreApi, api.physicalOrderKuaizhaoStoreApi])
  answer(call, ({ name = '', page, limit }) =>
    paged(
      places.filter((one) => `${one.name} ${one.province}${one.city}${one.area}${one.address}`.includes(name)),
      page,
      limit,
    ),
  )
