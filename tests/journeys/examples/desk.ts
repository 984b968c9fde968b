/*
 * Opens the pages of the store's desk, where staff check cards, arrivals and orders. Two sets of
 * pages, verification and scancodeVerification, do the same work, so the constants keep one query
 * and one expected text for both.
 */
import type { Examples } from '../examples'

/**
 * Only vipCode is opened without this, as it is the customer's own page.
 */
const staff = (query: string, sees: string) => ({ user: 'staff', query, sees })
/**
 * CARD and MEMBER are two ways to one card: the first names card 651301 itself, the second finds
 * it through its customer.
 */
const CARD = staff('cardId=651301&userId=140001301', '剩余无限次')
const MEMBER = staff('userId=140001301', '卡号：651301')
const ARRIVAL = staff('appointOrderId=47000701', '待到店')
/**
 * The code is also the expected text, so its leading zeros must not get lost.
 */
const ARRIVED = staff('code=000702&customerId=140001302&serviceType=6', '000702')
/**
 * Two orders written off together, joined by a comma in one value.
 */
const WRITTEN_OFF = staff('orderIds=47000704,47000705&userId=140001304', '肩颈舒缓调理')

/**
 * The vipCode pattern is anchored at both ends: the text must be twelve digits and nothing else.
 */
export default {
  'stemCellsCloud/verification/vipCode': { sees: /^\d{12}$/ },
  'stemCellsCloud/verification/scanCodeVerification': staff('', '滨江旗舰店'),
  'stemCellsCloud/verification/manualVerification': staff('', '请输入编码'),
  'stemCellsCloud/verification/cardVerification': CARD,
  'stemCellsCloud/verification/codeVerification': MEMBER,
  'stemCellsCloud/verification/confirmVerification': { journey: 'desk' },
  'stemCellsCloud/verification/confirmArrivedStore': ARRIVAL,
  'stemCellsCloud/verification/verificationSuc': WRITTEN_OFF,
  'stemCellsCloud/verification/suerStoreSuc': ARRIVED,
  'stemCellsCloud/scancodeVerification/manualWriteoff': staff('', '请输入编码'),
  'stemCellsCloud/scancodeVerification/cardVerification': CARD,
  'stemCellsCloud/scancodeVerification/codeVerification': MEMBER,
  // Nothing hands it a write-off, so it leads to the scan page.
  'stemCellsCloud/scancodeVerification/confirmVerification': staff('', '滨江旗舰店'),
  'stemCellsCloud/scancodeVerification/confirmedtoStore': ARRIVAL,
  'stemCellsCloud/scancodeVerification/takeFood': staff('orderId=48000002', '待取餐'),
  'stemCellsCloud/scancodeVerification/confirmDelivery': staff('orderId=48000003', '待提货'),
  'stemCellsCloud/scancodeVerification/verificationSuc': WRITTEN_OFF,
  'stemCellsCloud/scancodeVerification/suerStoreSuccess': ARRIVED,
  'stemCellsCloud/scancodeVerification/sureTakeFoodSuc': staff('', '请尽快为用户服务'),
  'stemCellsCloud/scancodeVerification/sureDeliverySucc': staff('', '请尽快为用户服务'),
} satisfies Examples
