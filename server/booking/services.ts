// What stores and clinics offer. The catalogue is the same in every world.
import type { BookedService, ExtraService } from '@/api/booking'
import { AT_STORE, SERVICE, type StoreService } from '@/api/services'
import { refuse } from '../refusal'
import { cents, picture, yuan } from '../units'

/**
 * One variant of a service that can be bought. A service with a single price has one SKU with no
 * values.
 */
export interface Sku {
  id: number
  /** In cents. */
  price: number
  /** The option of each level, the first level first. */
  values: string[]
}
/**
 * The values of each SKU line up with `levels` by position, so both need the same length and
 * order, except for pick-ups, which have no levels.
 */
export interface Service {
  id: number
  type: number
  name: string
  brief: string
  picture: string
  levels: string[]
  skus: Sku[]
  /** How often one person may buy it; 0: any number of times. */
  limit: number
  /** In cents, for what is sent or brought. */
  freight: number
  /** Value-added services and pick-ups that go with it. */
  extraIds: number[]
  /**
   * A withdrawn service stays in the list, and the lookups below still find it, so whoever sells
   * has to test this flag.
   */
  withdrawn: boolean
  needsCard: boolean
}

/**
 * In yuan, either one price or a row for each variant with its options behind the price.
 */
type Prices = number | [price: number, ...values: string[]][]
/**
 * SKU ids come from the position of the row: the fifth row of 4103 becomes 410305, which the
 * seeded appointments name. New rows therefore belong at the end; inserting or removing one would
 * shift the ids after it. Fields in `more` are taken as they are, so freight must already be in
 * cents.
 */
function service(
  id: number,
  type: number,
  name: string,
  brief: string,
  pictured: number,
  prices: Prices,
  more: Partial<Service> = {},
): Service {
  const rows: Exclude<Prices, number> = typeof prices === 'number' ? [[prices]] : prices
  return {
    id,
    type,
    name,
    brief,
    picture: picture('service', pictured),
    levels: [],
    skus: rows.map(([price, ...values], i) => ({ id: id * 100 + i + 1, price: cents(price), values })),
    limit: 0,
    freight: 0,
    extraIds: [],
    withdrawn: false,
    needsCard: false,
    ...more,
  }
}

/**
 * Extras such as 4191 stand in the same list, because extraIds are resolved by serviceById like
 * any other service.
 */
export const services: Service[] = [
  service(4101, SERVICE.oxygen, '微压氧舱 60 分钟', '躺进氧舱安静睡一小时，醒来神清气爽', 9, 268),
  service(4102, SERVICE.oxygen, '微压氧初次体验', '30 分钟轻体验，每人限约两次', 9, 39, { limit: 2 }),
  service(
    4103,
    SERVICE.beauty,
    '面部深层清洁护理',
    '清洁、导入、舒缓三步，适合各种肤质',
    1,
    [
      [198, '补水', '45 分钟'],
      [268, '补水', '75 分钟'],
      [238, '净透', '45 分钟'],
      [328, '净透', '75 分钟'],
      [398, '紧致', '75 分钟'],
    ],
    { levels: ['功效', '时长'] },
  ),
  service(4104, SERVICE.beauty, '肩颈舒缓调理', '久坐人群的四十分钟放松', 2, 158),
  service(4105, SERVICE.beauty, '头皮养护', '会员卡专享，检测后按头皮状况定制', 5, 218, { needsCard: true }),
  service(4106, SERVICE.graphene, '石墨烯温养房', '远红外温热 40 分钟，微微出汗', 6, 128),
  service(4107, SERVICE.graphene, '足底草本泡浴', '到店即可免费体验', 3, 0),
  service(4108, SERVICE.graphene, '艾草温养', '秋冬限定', 4, 168, { withdrawn: true }),
  service(
    4109,
    SERVICE.clinic,
    '健康定制',
    '合作门诊的医生面诊，出具个人调理方案',
    8,
    [
      [680, '基础方案'],
      [1280, '进阶方案'],
      [1980, '全面方案'],
    ],
    { levels: ['方案'], freight: cents(30), extraIds: [4191, 4192, 4193] },
  ),
  service(4110, SERVICE.flora, '菌群移植', '依据菌群检测报告定制，可到店或寄送到家', 10, 2980, { freight: cents(25) }),
  service(4191, SERVICE.valueAdded, '全程陪诊', '', 8, 50),
  service(4192, SERVICE.valueAdded, '营养午餐', '', 8, 38),
  service(4193, SERVICE.pickUp, '接机服务', '', 12, [
    [80, '机场到达大厅'],
    [0, '高铁站东广场'],
  ]),
]

/**
 * Gives undefined for an unknown id, for callers that can go on without the service; serviceById
 * refuses instead.
 */
export const findService = (id: string | number) => services.find((one) => one.id === Number(id))
export const serviceById = (id: string | number) => findService(id) ?? refuse('服务不存在')
/**
 * Searches only the given service, so a SKU id of another service is refused.
 */
export const skuOf = ({ skus }: Service, id: string | number) =>
  skus.find((sku) => sku.id === Number(id)) ?? refuse('服务规格不存在')

/** A booking may name a SKU by its properties alone. */
export const skuSent = (service: Service, properties: string) =>
  service.skus.find((sku) => skuRecord(service, sku).properties === properties) ?? refuse('服务规格不存在')

/**
 * skuSent compares this `properties` text character by character with what a booking sends, so the
 * order of keys matters. SKU 410303 gives [{"key":"功效","value":"净透"},{"key":"时长","value":"45
 * 分钟"}], and a SKU without values gives []. Pick-ups carry a name and a price in yuan as a number
 * instead.
 */
export const skuRecord = ({ id, type, levels }: Service, sku: Sku): ExtraService['haldenServiceSkus'][number] => ({
  skuId: sku.id,
  serviceId: id,
  price: yuan(sku.price),
  properties: JSON.stringify(
    sku.values.map((value, i) =>
      type === SERVICE.pickUp ? { name: value, price: sku.price / 100 } : { key: levels[i], value },
    ),
  ),
})

type ServiceRecord = StoreService &
  BookedService & { isExtraService: number; haldenServiceSkus: ExtraService['haldenServiceSkus'] }
/**
 * Limit, withdrawn and needsCard are not passed on, so a caller has to apply them before it builds
 * the record.
 */
export function serviceRecord(one: Service): ServiceRecord {
  return {
    id: one.id,
    type: one.type,
    institutionType: one.type === SERVICE.clinic ? 2 : AT_STORE,
    serviceName: one.name,
    servicePic: one.picture,
    briefDescription: one.brief,
    isExtraService: Number(one.extraIds.length > 0),
    freight: yuan(one.freight),
    haldenServiceSkus: one.skus.map((sku) => skuRecord(one, sku)),
  }
}

/**
 * Lists all SKUs unless told otherwise; an appointment's record passes just the one that was
 * booked.
 */
export const extraRecord = (one: Service, skus = one.skus): ExtraService => ({
  type: one.type,
  serviceId: one.id,
  serviceName: one.name,
  pickAirAddress: '',
  haldenServiceSkus: skus.map((sku) => skuRecord(one, sku)),
})
/**
 * Keeps the order of extraIds. An id that is missing from the catalogue refuses the whole list.
 */
export const extrasOf = ({ extraIds }: Service) => extraIds.map((id) => extraRecord(serviceById(id)))
