// Everything that the my tab shows of its user. It is kept on the phone, so the next start has it at once, and goes when the user goes.
import { ref, shallowRef } from 'vue'
import { afterSaleNum } from '@/api/afterSale'
import { isShowGroupRole, type CircleRole } from '@/api/circle'
import { getConfigs, type ConfigMap } from '@/api/config'
import {
  financePerformanceRecordsCount,
  getBrandsIncome,
  getUserFinance,
  userPropertySummary,
  type BrandSummary,
} from '@/api/finance'
import { userUnreadnum } from '@/api/notices'
import { getUserOrderCount, goodsCount } from '@/api/orders'
import { stemCellsConfig, type StoreChainConfig } from '@/api/stores'
import { getPersonCenterButtonAuthorization, showExpireWarn, type PersonCenterButtons } from '@/api/user'
import type { Reply } from '@/common/endpoint'
import { latest } from '@/common/latest'
import { bear } from '@/common/request'
import { saveCooperationConfig, saveJoinUsConfig } from '@/features/about/cooperation'
import type { ExpiryTip } from '@/features/home/TipsSwiper.vue'
import { countUnread } from '@/features/messages/unread'
import { OrderCounts } from '@/features/order/order'
import { getStorage, setStorage } from '@/platform/smallStorage'
import { DEAL_QUILLO_fARM } from '@/session/common'
import { loadUser } from '@/session/login'
import { saved } from '@/session/saved'
import { hasLogin } from '@/session/user'
import { expiryTips, warehouseCount } from './rules'

type Figure = string | number
/**
 * The starting values also define the type of all figures. A dash stands for an amount that has
 * not been read yet, and the casts let numbers take its place later.
 */
const none = {
  /** Stored value, points, vouchers and earnings. */
  financeList: {
    point: '-',
    scores: '-',
    couponNum: '-',
    concessionCardNum: '-',
    performance: '-',
    performanceFrozen: '-',
  } as Record<'point' | 'scores' | 'couponNum' | 'concessionCardNum' | 'performance' | 'performanceFrozen', Figure>,
  orderCount: { waitPay: 0, waitSent: 0, hasSent: 0 },
  afterSales: 0,
  /** Bought and left with the shop: to be asked for, queued, to be sent, on its way. */
  warehouseList: { oneCount: '-', twoCount: '-', thrCount: '-', fourCount: '-' } as Record<
    'oneCount' | 'twoCount' | 'thrCount' | 'fourCount',
    Figure
  >,
  income: { wait: 0, frozen: 0, accumulated: 0 },
  incomeOrders: { orderCount: 0, todayOrderCount: 0 },
  /** Unread messages, 99 at most, and unread answers to the user's questions. */
  haveRead: 0,
  number: 0,
  /** The user's team, by brand. */
  list: [] as BrandSummary[],
  tipsList: [] as ExpiryTip[],
  buttonAuth: {} as Partial<PersonCenterButtons>,
  circleObj: {} as Partial<CircleRole>,
}
type Figures = typeof none
/**
 * Shared by all the loaders made with keeping. They replace the whole object instead of changing
 * it, and each sets only its own keys.
 */
export const figures = saved<Figures>('myFigures', none)

/**
 * Only the exact value 'on' switches something on; a setting that is absent counts as off.
 */
const switchesOf = ({ pointsPaySwitch, upgradeProgress, expendQuerySwitch }: ConfigMap) => ({
  pointsPaySwitch: pointsPaySwitch?.value === 'on',
  upgradeProgress: upgradeProgress?.value === 'on',
  expendQuerySwitch: expendQuerySwitch?.value === 'on',
})
/** Those of the last time, until the settings have been read. */
export const switchObj = shallowRef(switchesOf(getStorage<ConfigMap>('allConfig', {})))
/**
 * Filled by readSwitches and readChainConfig in whatever order they finish, so both spread the
 * present value first.
 */
export const haldenConfig = shallowRef<
  Partial<StoreChainConfig> & { velmoraReviewValue?: string; velmoraReviewExt1?: string }
>({})

/** A call whose answer is kept unless a later one has overtaken it. When it fails, all stays as it was. */
function keeping<T>(ask: () => Promise<Pick<Reply<T>, 'data'>>, read: (data: T) => Partial<Figures>) {
  // Made once per loader, so a call can be overtaken only by a later call of the same loader.
  const start = latest()
  return async () => {
    // Taken before the request goes out, so the order of asking counts and not that of the
    // answers. If a second call answers first, the first one's answer is dropped when it comes.
    const isLatest = start()
    try {
      const { data } = await ask()
      // figures.value is read after the wait, so what other loaders have written meanwhile is
      // kept.
      if (isLatest()) figures.value = { ...figures.value, ...read(data) }
    } catch (failure) {
      // Real errors go on to the caller, while anything else that was thrown ends here silently.
      if (failure instanceof Error) throw failure
    }
  }
}

/**
 * Empty amounts become 0, which replaces the dash. `income` is shared with readIncome: this loader
 * sets only `accumulated` and copies the rest from the present value, so either may finish first.
 */
const loadUserFinance = keeping(
  getUserFinance,
  ({ points, scores, couponNum, concessionCardNum, performance, performanceFrozen, accumulatedIncome }) => ({
    financeList: {
      point: points || 0,
      scores: scores || 0,
      couponNum: couponNum || 0,
      concessionCardNum: concessionCardNum || 0,
      performance: performance || 0,
      performanceFrozen: performanceFrozen || 0,
    },
    income: { ...figures.value.income, accumulated: Number(accumulatedIncome) || 0 },
  }),
)
/**
 * The server's numbered counts get their names here. OrderCounts receives a copy, so a change to
 * one object does not reach the other.
 */
const readOrderCounts = keeping(getUserOrderCount, ({ zeroCount, oneCount, twoCount }) => {
  const orderCount = { waitPay: zeroCount, waitSent: oneCount, hasSent: twoCount }
  OrderCounts.value = { ...orderCount }
  return { orderCount }
})
const getAfterSales = keeping(afterSaleNum, (afterSales) => ({ afterSales }))
/**
 * Counts above 999 are stored as the text '999+', so these figures can't be used for sums.
 */
const getGoodsCount = keeping(goodsCount, ({ oneCount, twoCount, thrCount, fourCount }) => ({
  warehouseList: {
    oneCount: warehouseCount(oneCount),
    twoCount: warehouseCount(twoCount),
    thrCount: warehouseCount(thrCount),
    fourCount: warehouseCount(fourCount),
  },
}))
/**
 * The other half of `income`. Without the spread, `accumulated` from loadUserFinance would be
 * lost.
 */
const readIncome = keeping(
  () => getBrandsIncome({ type: 0 }),
  ({ performanceWaitMoney, performanceFreezeMoney }) => ({
    income: {
      ...figures.value.income,
      wait: Number(performanceWaitMoney) || 0,
      frozen: Number(performanceFreezeMoney) || 0,
    },
  }),
)
const getIncomeOrders = keeping(financePerformanceRecordsCount, ({ orderCount, todayOrderCount }) => ({
  incomeOrders: { orderCount, todayOrderCount },
}))
/**
 * countUnread gives a bare number, so it is wrapped to look like a reply. The icon gets the full
 * count and the tab the capped one: 250 unread give a badge of 250 and a haveRead of 99.
 */
const unreadMsgTotal = keeping(
  async () => ({ data: await countUnread() }),
  (count) => ({ haveRead: Math.min(count, 99) }),
)
const readUnread = keeping(userUnreadnum, (count) => ({ number: Number(count) }))
const getList = keeping(userPropertySummary, (list) => ({ list: list ?? [] }))
const readExpiryTips = keeping(showExpireWarn, (reply) => ({
  tipsList: expiryTips(reply?.userShowExpireWarns, reply?.agentUpgradeConfigId),
}))
const readEntries = keeping(getPersonCenterButtonAuthorization, (buttonAuth) => ({
  buttonAuth: buttonAuth ?? {},
}))
/**
 * The manager flag is also stored under a key of its own, outside the figures.
 */
const readCircleRole = keeping(isShowGroupRole, (circleObj) => {
  setStorage('isPlatformManager', circleObj.isPlatformManager)
  return { circleObj }
})

/**
 * Doesn't go through keeping, so any failure reaches the caller, and settings already applied by
 * then stay applied.
 */
async function readSwitches() {
  const { data } = await getConfigs()
  switchObj.value = switchesOf(data)
  haldenConfig.value = {
    ...haldenConfig.value,
    velmoraReviewValue: data.velmoraReview?.value,
    velmoraReviewExt1: data.velmoraReview?.ext1,
  }
  DEAL_QUILLO_fARM(data)
  // The role depends on the chat setting that has just been read, so it is asked for here and is
  // in neither list below. Otherwise it is emptied, because a role kept from the last start would
  // stay on show.
  if (data.ChatSwitch?.value === 'on' && hasLogin.value) await readCircleRole()
  else figures.value = { ...figures.value, circleObj: {} }
}
async function readChainConfig() {
  const { data } = await stemCellsConfig()
  haldenConfig.value = { ...haldenConfig.value, ...data }
}

/**
 * These run without a login too. The loaders in forUsers are added only when somebody is logged
 * in.
 */
const forEverybody = [readSwitches, readChainConfig, readEntries, saveCooperationConfig, saveJoinUsConfig]
const forUsers = [
  unreadMsgTotal,
  readOrderCounts,
  getAfterSales,
  getGoodsCount,
  getList,
  readUnread,
  readExpiryTips,
  loadUserFinance,
  readIncome,
  getIncomeOrders,
]

/** What the user hides from people who look over the shoulder. */
export const showAsset = ref(false)
export const showTeam = ref(false)
/**
 * The assignment inside the call flips the ref and stores that same new value, so screen and
 * storage agree.
 */
export const toggleAssets = () => setStorage('showAsset', (showAsset.value = !showAsset.value))
export const toggleTeam = () => setStorage('showTeam', (showTeam.value = !showTeam.value))

/**
 * Refreshes just the two unread figures. Each load has its own catch, so a failure of one leaves
 * the other alone.
 */
export function loadUnread() {
  for (const load of [unreadMsgTotal, readUnread]) void load().catch(bear)
}

/** Asks for everything anew. What can't be had keeps nothing else from coming. */
export async function loadMy() {
  showAsset.value = Boolean(getStorage('showAsset'))
  showTeam.value = Boolean(getStorage('showTeam'))
  // The user is loaded before the rest, and a failure does not stop it. The next line reads
  // hasLogin again, so a login that ended meanwhile leaves only the loaders for everybody.
  if (hasLogin.value) await loadUser().catch(bear)
  // Nothing is awaited here: loadMy finishes while the figures are still arriving one by one.
  for (const load of hasLogin.value ? [...forEverybody, ...forUsers] : forEverybody) void load().catch(bear)
}
