// The four lists of booking management, and their states.
import { APPOINTMENT as AT } from '@/api/appointments'
import { CARD_ORDER } from '@/api/cardOrders'
import { DEVICE_ORDER } from '@/api/devices'
import { COUNTER_ORDER } from '@/api/storeOrders'
import type { Query } from '@/platform/pages'

/**
 * Every list opens with 全部, whose empty id stands for no restriction. The tabs keep the order in
 * which the states are written.
 */
const list = (name: string, states: Record<string, number>) => ({
  name,
  statusConfig: Object.entries({ 全部: '', ...states }).map(([name, statusId]) => ({ name, statusId })),
})
/**
 * Extra states go to the end, so 待确认 becomes the fifth tab, at index 4.
 */
const appointments = (more = {}) => list('预约', { 待到店: AT.toArrive, 待服务: AT.arrived, 已完成: AT.done, ...more })
const navList = [
  appointments(),
  list('卡片', {
    待付款: CARD_ORDER.unpaid,
    待审核: CARD_ORDER.inReview,
    已完成: CARD_ORDER.done,
    已退款: CARD_ORDER.refunded,
  }),
  list('商品', { 待付款: COUNTER_ORDER.unpaid, 待补单: COUNTER_ORDER.toMakeUp, 已完成: COUNTER_ORDER.done }),
  list('设备', { 待使用: DEVICE_ORDER.toUse, 已使用: DEVICE_ORDER.used, 已取消: DEVICE_ORDER.cancelled }),
]

/** The appointments' tab that only the store's own count leads to. */
export const TO_CONFIRM = 8

/** An address counts the appointments' tabs as 0, 2, 4 and 6. */
export function askedList({ type, tabNum, storeStatus }: Query) {
  // That is where `tabNum` 8 leads once halved. The extra tab exists only for such an address, and
  // `navList` itself isn't changed.
  const kinds = Number(tabNum) === TO_CONFIRM ? [appointments({ 待确认: AT.toConfirm }), ...navList.slice(1)] : navList
  // A missing, unknown or non-numeric type falls back to the appointments.
  const navId = kinds[Number(type)] ? Number(type) : 0
  const tabs = kinds[navId]!.statusConfig
  const tab = navId
    ? navId > 1 && tabs.find(({ statusId }) => String(statusId) === storeStatus)
    : tabs[Number(tabNum) / 2]
  // Tests the tab found and not its id, because 0 is a real status. An odd `tabNum` such as 3
  // gives index 1.5, finds no tab and so asks for everything.
  return { kinds, navId, status: tab ? tab.statusId : '' }
}
