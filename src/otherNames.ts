// What only other teams call; nothing in this app does. For some of it our own code has a clearer name.
import { computed, ref, shallowRef } from 'vue'
import type { CartChange, CheckedGroup } from '@/api/cart'
import { getCommonConfigAll } from '@/api/config'
import { differenceTimeDetail, type TimeParts } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { userLevelsSwitch } from '@/common/levels'
import { storage } from '@/common/storage'
import { getObjType } from '@/common/util'
import { addressList } from '@/features/address/address'
import { len } from '@/features/cart/cartCount'
import { cartOf } from '@/features/cart/cartOf'
import type { CartOwner } from '@/features/cart/cartOwner'
import type { CartGroup } from '@/features/cart/cartRules'
import { goodsApart } from '@/features/cart/checkout/goodsApart'
import { remarksOf, type OrderGroup, type OrderLine } from '@/features/cart/checkout/orderGroups'
import { leftOrder, NO_ORDER, prepareCheckout, type Order } from '@/features/cart/checkout/orderPreparation'
import { brandsId, defaultCustomerId } from '@/features/cart/chosenCustomer'
import { cart } from '@/features/cart/guestCart'
import { writeCart, type Written } from '@/features/cart/serverCart'
import { showCart } from '@/features/cart/shownCart'
import { OrderCounts } from '@/features/order/order'
import { storeServiceId } from '@/features/stores/stemCells'
import { serviceTabOne, serviceTabTwo } from '@/features/stores/tabCloud'
import { repairOrder } from '@/features/valet/repairOrder'
import { inWeChat } from '@/platform/device'
import { currentPages, nav } from '@/platform/pages'
import {
  cacheItem,
  eyeStatus,
  flowId,
  latestVersionItem,
  netError,
  networkType,
  platform,
  requestFailedShowModalLocked,
  version,
} from '@/session/common'
import { loginModel } from '@/session/login'
import { tofastLogin } from '@/session/navigation'
import { personal, saved } from '@/session/saved'
import {
  hasLogin,
  isRebrand,
  joinBrandId,
  promotionId,
  quilloconfig,
  refereeType,
  reRefereeId,
  shareType,
  showName,
  userInfo,
} from '@/session/user'

export { getCartLines as getCardList, sendCartChange as addCard } from '@/api/cart'
export { setCartBadge } from '@/common/cartBadge'
export { timeStamp as getTimeFormat } from '@/common/dates'
export { limitText as getlimit } from '@/features/goods/purchaseLimit'
export { loadCart as getGartList } from '@/features/cart/shownCart'

// Cart and orders

/** `list1`, goods that upgrade somebody, is always empty. */
export async function specialProducts() {
  const [common, apart] = await Promise.all([getCommonConfigAll().catch(() => []), goodsApart()])
  const switch1 = common.find(({ name }) => name === 'velmora.vip_upgrade_configuration.switch')?.value
  return { list1: [], switch1, ...apart }
}

export async function clearCart() {
  cart.value = []
  storage.removeStore({ key: 'cart', type: 'sync' })
  len.value = 0
}

export function GET_CART_LIST(brandCartList: CartGroup[], owner?: CartOwner) {
  const { brandSaleList, brandInvalidList } = cartOf(owner)
  const lines = brandCartList.flatMap(({ shoppingCarVOlist }) => shoppingCarVOlist)
  showCart([...lines, ...brandSaleList.value, ...brandInvalidList.value], owner)
}

interface CartWrite extends CartOwner {
  addType: CartChange['addType']
  /** 1: `arr` holds lines; 2: groups of lines. */
  arrType?: 1 | 2
  arr: readonly unknown[]
  /** Sends each line's own tick; without it every line is ticked. */
  isSelect?: boolean
}
const linesOf = (group: unknown) => {
  const { shoppingCarVOlist, shopData = [] } = group as { shoppingCarVOlist?: Written[]; shopData?: Written[] }
  return shoppingCarVOlist ?? shopData
}
export const getAddCard = ({ addType, arrType = 1, arr, isSelect, ...owner }: CartWrite) =>
  writeCart(addType, arrType === 2 ? arr.flatMap(linesOf) : (arr as Written[]), owner, { keepTicks: isSelect })

const leave = (fields: Partial<Order>) => {
  leftOrder.value = { ...NO_ORDER, ...leftOrder.value, ...fields }
}
export const GET_ORDER_LIST = (brandOrderList: OrderGroup[]) =>
  leave({ brandOrderList, remarks: remarksOf(brandOrderList) })
export const GET_COUPON_LIST = (orderCouponData: CheckedGroup[]) => leave({ orderCouponData })
/** The first line names the customer. */
export async function getOrderList(
  lines: readonly (OrderLine & Pick<CartOwner, 'subUserId'>)[],
  owner: CartOwner = { subUserId: lines[0]?.subUserId },
) {
  leave(await prepareCheckout(lines, owner))
  return true
}

/** True at every start, whatever was stored. */
export const isRepairOrder = ref(true)
const storedRepair = saved('isRepairOrder', true)
export const setisRepairOrder = (flag: boolean) => void (isRepairOrder.value = storedRepair.value = flag)

/** There is nothing left for it to do. */
export const intervalTime = () => {}

// Values that are set

/** Our own code sets the value itself. */
const setting =
  <T>(kept: { value: T }) =>
  async (value: T) => {
    kept.value = value
  }

export const setNetwork = setting(netError)
export const SET_NET_WORK_TYPE = setting(networkType)
export const setCacheItem = setting(cacheItem)
export const setLatestVersionItem = setting(latestVersionItem)
export const setVersion = setting(version)
export const getPlatform = setting(platform)
export const setFlowId = setting(flowId)
export const setRequestFailedShowModalLocked = setting(requestFailedShowModalLocked)
export const GET_EYESTATUS = setting(eyeStatus)
export const activityIdList = shallowRef<unknown[]>([])
export const updateActivity = setting(activityIdList)

export const SET_SHOWNAME = setting(showName)
export const SET_ISREBRAND = setting(isRebrand)
export const SET_SHARETYPE = setting(shareType)
export const SET_REFEREETYPE = setting(refereeType)
export const SET_JOIN_BRAND_ID = setting(joinBrandId)
export const SET_PROMOTIONID = setting(promotionId)
export const SET_ISPROMOTIONID = SET_PROMOTIONID
export const SET_ISREFEREEID = setting(reRefereeId)
export const SET_QUILLOCONFIG = setting(quilloconfig)
export const proposalnoticepopUps = ref(false)
export const SET_NOTICEPOPUPS = setting(proposalnoticepopUps)
export const newreferee = personal<Record<string, unknown>>(() => ({}))
export const changeSeferee = setting(newreferee)

export const allNum = personal(() => 0)
export const setCartNum = setting(allNum)
export const BRSNDS_ID = setting(brandsId)
export const DEFAULT_CUSTOMER_ID = setting(defaultCustomerId)
export const GET_ADDRESS_LIST = setting(addressList)
export const setOrderCounts = setting(OrderCounts)
export const outOrderCounts = () => setOrderCounts({ waitPay: 0, waitSent: 0, hasSent: 0 })
export const setRepairOrder = setting(repairOrder)
export const changeServiceTabOne = setting(serviceTabOne)
export const changeServiceTabTwo = setting(serviceTabTwo)
export const setStoreServiceId = (id: Id = '') => setting(storeServiceId)(id)

// What the app is

/** Whether stores offer the way to them. */
export const _navigation = true
/** Which browser the download page stands in. */
export const checkBrowse = () => ({ isWeixin: inWeChat() })

// Ways

export async function redirectTo(url: string, needLogin = false) {
  if (!needLogin || hasLogin.value) return nav.replace(url)
  await loginModel('提示', {
    content: '你还未登录，请先登录才能操作该功能！',
    login: () => tofastLogin('noTabbar', url),
  })
}
export const backTo = (count = 1) => nav.back(count)

// Levels, times and amounts

type Level = Parameters<typeof userLevelsSwitch>[0]
/** Mentor ranks count from 0. */
export const masterLevelsSwitch = (rank: Level) =>
  userLevelsSwitch(Number.parseInt(String(rank)) + 1, ['非导师', '导师', '预备导师'])
export const farmLevelsSwitch = (level: Level) =>
  userLevelsSwitch(level, ['普通农民', '一级有机大使', '二级有机大使', '三级有机大使'])

/** Without seconds while a day or more remains. */
export function differenceTimeOne(start: number, end: number, asParts: true): TimeParts | 0
export function differenceTimeOne(start: number, end: number, asParts?: false): string | 0
export function differenceTimeOne(start: number, end: number, asParts = false) {
  const parts = differenceTimeDetail(start, end, true)
  if (!parts || asParts) return parts
  const [days, hours, minutes] = parts
  return days ? `${days}天${hours}时${minutes}分` : differenceTimeDetail(start, end)
}
/** Hours, minutes and seconds of what remains beyond whole days. */
export function differenceTimePackage(start: number, end: number) {
  const parts = differenceTimeDetail(start, end, true)
  return parts && (parts.slice(1) as [hours: string, minutes: string, seconds: string])
}

/** "2024-3-5 08:07:06", in the phone's own time; null stays null. */
export function formatTime(moment?: string | number | null) {
  if (moment === null || moment === undefined) return moment
  const date = new Date(Number(moment))
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()]
    .map((part) => String(part).padStart(2, '0'))
    .join(':')
  return `${date.getFullYear()}-${date.getMonth() + 1}-${date.getDate()} ${time}`
}

/** The decimals of an amount; nothing for a whole one. */
export const secondMoneySH = (amount?: string | number | null) =>
  amount ? (String(Number(amount)).split('.')[1] ?? '') : '00'

// Records, lists and texts

/** True only for a record without keys: whoever awaits a missing value must ask for that. */
export const isNull = (value: unknown) => getObjType(value) === 'object' && Object.keys(value as object).length === 0

/** Ids come as numbers and as their digits. */
const same = (a: unknown, b: unknown) => String(a) === String(b)

export const findArrayIndex = (list: readonly { value: unknown }[], value: unknown) =>
  list.findIndex((item) => same(item.value, value))

export function spliceByIndex(list: unknown, index: number) {
  if (Array.isArray(list)) list.splice(index, 1)
}

/** Removes every element with this id. */
export function spliceById(list: { id: Id }[], id: Id) {
  if (!Array.isArray(list)) return
  for (let index = list.length - 1; index >= 0; index--) if (same(list[index]!.id, id)) list.splice(index, 1)
}

/** The values of both lists, each once. */
export const getArrDiff = <T>(first: readonly T[], second: readonly T[]) => [...new Set([...first, ...second])]

/** Where `part` ends in the text, for each time it occurs. */
export function findStringIndex(text: string, part: string) {
  if (!part) return []
  let end = 0
  return text
    .split(part)
    .slice(0, -1)
    .map((before) => (end += before.length + part.length))
}

/** Of the user's own phone. */
export const countryCode = computed(() => {
  const [code, rest] = (userInfo.value.phone ?? '').split('-')
  return rest ? code! : '86'
})

// When a function runs

type Action<This, Given extends unknown[]> = (this: This, ...given: Given) => unknown

/** Runs once, `wait` ms after the last call. */
export function debounce<This, Given extends unknown[]>(action: Action<This, Given>, wait: number) {
  let timer: ReturnType<typeof setTimeout>
  return function (this: This, ...given: Given) {
    clearTimeout(timer)
    timer = setTimeout(() => action.apply(this, given), wait)
  }
}

/** Like `debounce`, but a call that comes more than `wait` ms after the last run runs at once. */
export function fnThrottle<This, Given extends unknown[]>(action: Action<This, Given>, wait: number) {
  let timer: ReturnType<typeof setTimeout>
  let last = 0
  return function (this: This, ...given: Given) {
    clearTimeout(timer)
    if (last && Date.now() - last > wait) {
      last = 0
      action.apply(this, given)
      return
    }
    last = Date.now()
    timer = setTimeout(() => {
      action.apply(this, given)
      last = Date.now()
    }, wait)
  }
}

/** Repeats until `tick` answers true or another page is on top. */
export function createInterval(tick: () => unknown, period = 1000) {
  const page = currentPages().at(-1)
  const timer = setInterval(() => {
    if (tick() || currentPages().at(-1) !== page) clearInterval(timer)
  }, period)
  return timer
}
