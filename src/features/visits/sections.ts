// The blocks of counts in the service hub, and where each entry leads.
import { APPOINTMENT } from '@/api/appointments'
import { CARD_ORDER } from '@/api/cardOrders'
import { STORE_ORDER } from '@/api/storeOrders'
import { APPOINT } from '@/api/treatment'
import { pageUrl } from '@/common/pageUrl'
import { brandsIdCloud } from '@/common/project'
import type { Counts } from './counts'

/**
 * `indexUrl` opens the whole list and each item's `url` one state of it. `point` is missing where
 * the counts hold nothing for the entry.
 */
export interface Section {
  title: string
  indexUrl: string
  item: { name: string; icon: string; url: string; point?: number }[]
}
/**
 * The places are fixed, so an entry with its own icon must also name its count field. `statusId`
 * is whatever number the section's route expects, which for some sections is a type or a tab and
 * not a status.
 */
type Entry = [name: string, statusId: number, countField?: string, icon?: string]

/**
 * Keyed by the very label that is displayed. A label that is renamed or added without a key here
 * yields a path ending in `undefined.png`, unless its entry brings an icon of its own.
 */
const ICONS: Record<string, string> = {
  待付款: 'wallet',
  待打款: 'wallet',
  待审核: 'review',
  待确认: 'confirm',
  待到店: 'store',
  待服务: 'service',
  待发货: 'pack',
  已发货: 'truck',
  待收货: 'truck',
  待完成: 'hourglass',
  已完成: 'done',
  待回输: 'drop',
  待取餐: 'meal',
  待提货: 'bag',
  售后: 'refund',
  AI订单: 'order',
  AI检测: 'scan',
  健康定制: 'drop',
  菌群: 'flora',
  体检: 'examination',
  采样进程: 'flora',
  检测结果: 'review',
}
/**
 * `route` is called without an argument for the index, so each route's default decides what the
 * title opens, and with the entry's number for each item. The fallback icon is worked out per
 * entry from its name: 待到店 gives `/static/images/records/store.png`.
 */
function section(info: Counts, title: string, route: (statusId?: number) => string, ...entries: Entry[]): Section {
  return {
    title,
    indexUrl: route(),
    item: entries.map(([name, statusId, field = '', icon = `/static/images/records/${ICONS[name]}.png`]) => ({
      name,
      icon,
      url: route(statusId),
      point: info[field],
    })),
  }
}

/**
 * The module is bound first, which leaves a function of the status alone, as `section` wants it.
 * The status travels as `type`.
 */
const hub = (module: string) => (type?: number) => pageUrl('stemCellsCloud/collectiveOrderList/index', { module, type })
const old = (type?: number) => pageUrl('stemCells/myAppointment', { type })
/**
 * The kind of order is bound first. The index passes no status and therefore asks with -1.
 */
const goStoreOrder =
  (type: string) =>
  (statusId = -1) =>
    pageUrl('stemCells/storeOrders/storeOrders', { type, statusId })
/**
 * Here the entry's number picks the `type`, while `statusId` stays -1. The index falls back to
 * type 0 and so opens the same address as AI订单.
 */
const goHealthOrders = (type = 0) => pageUrl('stemCells/healthOrders/healthOrders', { type, statusId: -1 })
/**
 * The index opens the same sheet as 采样进程, since both ask for type 1.
 */
const samplingSheet = (type = 1) => pageUrl('stemCellsCloud/tessam/samplingSheet', { type })
/** The mall's list counts its tabs from 1. */
const AFTER_SALE = 6
/**
 * After-sales has a page of its own, so its number serves only to choose the branch and never
 * reaches the address. The index opens tab 1, and the entries begin at 2.
 */
const goOnlineShopping = (status = 1) =>
  status === AFTER_SALE
    ? pageUrl('refund/index', { tifb: 0, brandId: brandsIdCloud })
    : pageUrl('order/myOrder', { status, source: 'order', brandId: brandsIdCloud })

/**
 * Has no count field, so no count is named for what is finished. The annotation keeps the literal
 * a tuple; without it, it would widen to an array and not fit `section`.
 */
const DONE: Entry = ['已完成', APPOINTMENT.done]

/**
 * The section of old bookings is left out only when `isHavingOldCard` is exactly 0, so it also
 * shows while the counts don't have that field yet.
 */
export const appointmentCentre = (info: Counts) => [
  section(
    info,
    '微压氧和石墨烯预约',
    hub('storeAppointment'),
    ['待到店', APPOINTMENT.toArrive, 'oxygenOrderNum_70'],
    ['待服务', APPOINTMENT.arrived, 'oxygenOrderNum_80'],
    DONE,
  ),
  section(
    info,
    '健康定制预约',
    hub('clinicAppointment'),
    ['待付款', APPOINTMENT.unpaid, 'cellOrderNum_60'],
    ['待确认', APPOINTMENT.toConfirm, 'cellOrderNum_10'],
    ['待发货', APPOINTMENT.toShip, 'cellOrderNum_12'],
    ['待完成', APPOINTMENT.toComplete, 'cellOrderNum_20'],
    DONE,
  ),
  section(
    info,
    '菌群预约',
    hub('flora'),
    ['待付款', APPOINTMENT.unpaid, 'floraOrderNum_60'],
    ['待确认', APPOINTMENT.toConfirm, 'floraOrderNum_10'],
    ['待发货', APPOINTMENT.toShip, 'floraOrderNum_12'],
    ['已发货', APPOINTMENT.shipped, 'floraOrderNum_14'],
    ['待完成', APPOINTMENT.toComplete, 'floraOrderNum_20'],
  ),
  ...(info.isHavingOldCard === 0
    ? []
    : [
        section(
          info,
          '旧健康定制预约',
          old,
          ['待打款', APPOINT.toPay, 'oldAppointOrderNum_10'],
          ['待审核', APPOINT.inReview, 'oldAppointOrderNum_20', '/static/images/icon/icon8.png'],
          ['待确认', APPOINT.toConfirm, 'oldAppointOrderNum_80'],
          ['待回输', APPOINT.toComplete, 'oldAppointOrderNum_30'],
          ['已完成', APPOINT.completed],
        ),
      ]),
]

/**
 * Here the old bookings appear only when `isOldCard` is exactly 1, so a missing field hides them,
 * the reverse of `appointmentCentre`. The numbers in the count names don't follow the order on the
 * screen: 已发货 reads `flora5` and 待完成 after it `flora4`, so they can't be worked out from an
 * entry's position.
 */
export const appointmentProcess = (info: Counts) => [
  section(
    info,
    '微压氧和石墨烯预约',
    hub('storeAppointment'),
    ['待付款', APPOINTMENT.unpaid, 'oxygen1'],
    ['待确认', APPOINTMENT.toConfirm, 'oxygen2'],
    ['待完成', APPOINTMENT.toComplete, 'oxygen3'],
    DONE,
  ),
  section(
    info,
    '健康定制预约',
    hub('clinicAppointment'),
    ['待付款', APPOINTMENT.unpaid, 'cell1'],
    ['待确认', APPOINTMENT.toConfirm, 'cell2'],
    ['待发货', APPOINTMENT.toShip, 'cell3'],
    ['待完成', APPOINTMENT.toComplete, 'cell5'],
    DONE,
  ),
  section(
    info,
    '菌群预约',
    hub('flora'),
    ['待付款', APPOINTMENT.unpaid, 'flora1'],
    ['待确认', APPOINTMENT.toConfirm, 'flora2'],
    ['待发货', APPOINTMENT.toShip, 'flora3'],
    ['已发货', APPOINTMENT.shipped, 'flora5'],
    ['待完成', APPOINTMENT.toComplete, 'flora4'],
  ),
  ...(info.isOldCard === 1
    ? [
        section(
          info,
          '旧健康定制预约',
          old,
          ['待打款', APPOINT.toPay, 'cellOld1'],
          ['待审核', APPOINT.inReview, 'cellOld2', '/static/images/icon/icon2.png'],
          ['待确认', APPOINT.toConfirm, 'cellOld3'],
          ['待回输', APPOINT.toComplete, 'cellOld4'],
          ['已完成', APPOINT.completed],
        ),
      ]
    : []),
]

/** What is ordered at a store. */
export const storeOrders = (info: Counts) => [
  section(
    info,
    '卡片订单',
    hub('cardOrder'),
    ['待付款', CARD_ORDER.unpaid, 'cardOrderNum_0'],
    ['待审核', CARD_ORDER.inReview, 'cardOrderNum_7'],
  ),
  section(
    info,
    '服务订单',
    hub('storeAppointment'),
    ['待付款', APPOINTMENT.unpaid, 'storeOrderNum_60'],
    ['待到店', APPOINTMENT.toArrive, 'storeOrderNum_70'],
    ['待服务', APPOINTMENT.arrived, 'storeOrderNum_80'],
  ),
  section(
    info,
    '餐饮订单',
    goStoreOrder('catering'),
    ['待付款', STORE_ORDER.unpaid, 'foodNum_0'],
    ['待取餐', STORE_ORDER.toPickUp, 'foodNum_20'],
  ),
  section(
    info,
    '产品订单',
    goStoreOrder('product'),
    ['待付款', STORE_ORDER.unpaid, 'storeGoodOrderNum_0'],
    ['待提货', STORE_ORDER.toPickUp, 'storeGoodOrderNum_20'],
  ),
]

/**
 * Puts the store's sections first, then three whose entries carry plain numbers. These are tabs of
 * the mall's list, types of health orders and types of sampling sheets, each understood only by
 * the route beside it.
 */
export const orderCentre = (info: Counts) => [
  ...storeOrders(info),
  section(
    info,
    '商城订单',
    goOnlineShopping,
    ['待付款', 2, 'shopOrderNum_0'],
    ['待发货', 3],
    ['待收货', 4],
    ['售后', AFTER_SALE],
  ),
  section(info, '健康订单', goHealthOrders, ['AI订单', 0], ['AI检测', 1], ['健康定制', 2], ['菌群', 3], ['体检', 4]),
  section(info, '菌群采样', samplingSheet, ['采样进程', 1], ['检测结果', 2]),
]
