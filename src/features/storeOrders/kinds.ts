// The kinds of a store's orders, and the states by which each is listed.
import { APPOINTMENT } from '@/api/appointments'
import { COUNTER_ORDER, STORE_ORDER } from '@/api/storeOrders'
import type { Id } from '@/common/endpoint'
import { deviceTabList } from '@/features/devices/deviceOrder'

export interface Kind {
  moduleId: string
  name: string
  statusConfig: { statusId: Id; name: string }[]
}
/**
 * Puts "全部" before the given states. Its empty statusId is also what statusAsked answers for -1 or
 * for nothing, so an address without a state selects this first entry.
 */
const kind = (moduleId: string, name: string, ...states: [statusId: number, name: string][]): Kind => ({
  moduleId,
  name,
  statusConfig: [{ statusId: '', name: '全部' }, ...states.map(([statusId, name]) => ({ statusId, name }))],
})
/**
 * Meals and goods go through the same three states, and only the word for waiting differs.
 */
const pickedUp = (moduleId: string, name: string, waiting: string) =>
  kind(moduleId, name, [STORE_ORDER.unpaid, '待支付'], [STORE_ORDER.toPickUp, waiting], [STORE_ORDER.done, '已完成'])

export const CARD = kind('card', '卡片', [0, '待付款'], [7, '待审核'], [2, '已完成'])
/**
 * A function, because the caller chooses the wording of the unpaid state; STORE_KINDS takes "待支付".
 */
export const service = (unpaid: string) =>
  kind(
    'service',
    '服务',
    [APPOINTMENT.unpaid, unpaid],
    [APPOINTMENT.toArrive, '待到店'],
    [APPOINTMENT.arrived, '待服务'],
    [APPOINTMENT.done, '已完成'],
  )
export const CATERING = pickedUp('catering', '餐饮', '待取餐')
export const PRODUCT = pickedUp('product', '产品', '待提货')
/**
 * Takes its states as they come from deviceTabList, without the "全部" that kind would put in front.
 */
const DEVICES: Kind = { moduleId: 'equipment', name: '设备', statusConfig: deviceTabList }
export const MALL = kind('mall', '商城', [0, '待付款'], [1, '待发货'], [2, '待收货'], [3, '已完成'])
export const COUNTER = kind(
  'store',
  '门店',
  [COUNTER_ORDER.unpaid, '待付款'],
  [COUNTER_ORDER.toMakeUp, '待补单'],
  [COUNTER_ORDER.done, '已成功'],
)

/**
 * The order matters: kindAsked falls back to the first, so an unknown moduleId opens "card".
 */
export const STORE_KINDS = [CARD, service('待支付'), CATERING, PRODUCT, DEVICES]

/** The kind that an address names, else the first. */
export const kindAsked = (kinds: readonly Kind[], moduleId?: string) =>
  (kinds.find((one) => one.moduleId === moduleId) ?? kinds[0]!).moduleId
/** Addresses say "all" by -1, or by nothing. */
export const statusAsked = (status?: Id): Id =>
  String(status ?? '') !== '' && Number(status) >= 0 ? Number(status) : ''
