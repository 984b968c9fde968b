// What the buttons of an order do, on every list and page that shows one.
import { onMounted, onUnmounted, useTemplateRef } from 'vue'
import { CART } from '@/api/cart'
import { EXCHANGE, exchangeDeal } from '@/api/exchange'
import {
  cancelLineupOrder,
  getIsBuyOrderGoods,
  ORDER_TYPE,
  orderCancelV2,
  orderDetails,
  deleteOrder,
  orderSure,
  takeDeliveryOfGoods,
} from '@/api/orders'
import { getOrderDelete, orderCancel } from '@/api/points'
import type { Id } from '@/common/endpoint'
import { lastTap } from '@/common/latest'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { bear, inBackground } from '@/common/request'
import { tickOnly } from '@/features/cart/cartEdits'
import { cashierUrl } from '@/features/cart/checkout/cashier'
import { writeCart } from '@/features/cart/serverCart'
import { namesOf } from '@/features/goods/cartLines'
import { useLater } from '@/kit/later'
import { nav, onReturn, toItsEnd } from '@/platform/pages'
import { updateCache } from '@/session/common'
import { switchTo } from '@/session/navigation'
import { userInfo } from '@/session/user'
import { reduceOrderCounts } from './order'
import type OrderDialogs from './OrderDialogs.vue'
import {
  buyAgain,
  exchangeUrl,
  isEarly,
  linesOf,
  prepareOrder,
  receiverPlace,
  type OrderButton,
  type OrderRecord,
} from './orderModel'
import { readOrder } from './readOrder'

export interface ActedOrder extends OrderRecord {
  totalMoney: string | number
  brandsId?: Id
  storeId?: Id | null
  parentId?: Id | null
  setMealName?: string
  setMealOrderCount?: number
  /** The customer, where somebody else looks after the order. */
  userNickName?: string
}
export type OrderAct = (action: OrderButton | '套餐订单', order: ActedOrder) => Promise<void>

interface Options {
  /** Brings what the page shows up to date: after an action, here or on a page above, and when the page is seen again. */
  refresh: () => unknown
  /** Takes the place of `refresh` when the order is gone. */
  deleted?: () => unknown
  receiptQuestion?: string
}

/** Which order it is, as its row says it: without the number. */
const nameOf = (order: ActedOrder) => [order.userNickName, namesOf(linesOf(order))].filter(Boolean).join('，')

const isSure = async (order: ActedOrder, content: string, words: Parameters<typeof msg.showModal>[0] = {}) =>
  (await msg.showModal({ about: nameOf(order), content, ...words })).confirm

/** The other phone may have asked to send the goods back since the list was loaded. Where nothing is told, the server decides. */
async function whyNotReceived(orderId: Id) {
  const { data } = (await inBackground(() => orderDetails({ orderId })).catch(bear)) ?? {}
  const { statusText = '', buttons = [], muted = false } = data ? prepareOrder(data) : {}
  if (!statusText || buttons.some((button) => button === '确认收货')) return ''
  return muted ? '商品正在售后中，暂不能确认收货' : `订单${statusText}`
}

/** Every open page with orders, those below this one too. */
const showing = new Set<() => unknown>()

/** Needs `<OrderDialogs ref="orderDialogs" />` in the template. */
export function useOrderActions({ refresh, deleted = refresh, receiptQuestion = '是否确认收货' }: Options) {
  const dialogs = useTemplateRef<InstanceType<typeof OrderDialogs>>('orderDialogs')
  const later = useLater()

  onMounted(() => showing.add(refresh))
  onUnmounted(() => showing.delete(refresh))
  onReturn(refresh)
  const refreshAll = (own = refresh) =>
    Promise.allSettled([...showing].map((bring) => (bring === refresh ? own : bring)()))

  const actions: Record<Parameters<OrderAct>[0], (order: ActedOrder) => unknown> = {
    查看物流: ({ id }) => nav.push(pageUrl('express/lookExpress', { orderId: id })),
    付款: (order) => nav.push(cashierUrl(order)),
    套餐订单: (order) => dialogs.value!.showSplit(order),

    async 取消订单(order) {
      const { id, type } = order
      const cancelReason = await dialogs.value!.askReason(nameOf(order))
      if (!cancelReason) return
      try {
        await (type === ORDER_TYPE.points ? orderCancel : orderCancelV2)({ id, cancelReason })
        msg.toast('取消成功', 1000, true)
        // The goods are for sale again.
        for (const key of ['hotGoodsValidityPeriod', 'goodsValidityPeriod']) updateCache({ key, value: 0 })
        void reduceOrderCounts({ waitPay: 1 })
      } finally {
        await refreshAll()
      }
    },

    async 确认收货(order) {
      if (!(await isSure(order, receiptQuestion))) return
      const barred = await toItsEnd(async () => {
        const why = await whyNotReceived(order.id)
        if (!why) await orderSure({ orderId: order.id })
        return why
      })
      msg.toast(barred || '确认成功！', barred ? 1500 : 1000, true)
      await refreshAll()
    },

    async 删除订单(order) {
      const { id, type } = order
      if (!(await isSure(order, '是否确定删除该订单！', { confirmText: '删除' }))) return
      await (type === ORDER_TYPE.points ? getOrderDelete({ id }) : deleteOrder({ orderId: id, operation: 2 }))
      msg.toast('删除成功！', 1500, true)
      await refreshAll(deleted)
    },

    async 提货(order) {
      const isLatest = lastTap()
      // Held goods may have been redirected meanwhile, and lists don't say where they go.
      const now = await inBackground(() => readOrder(order.id, order.type === ORDER_TYPE.points)).catch(bear)
      if (!isLatest()) return
      const early = isEarly(linesOf(order))
      const to = now ? [now.receiverName, receiverPlace(now)].filter(Boolean).join('，') : ''
      const remark = await dialogs.value!.askRemark(order.id, nameOf(order), early, to)
      if (!remark) return
      try {
        await takeDeliveryOfGoods({ orderId: order.id, scheduleRemark: remark.text })
        remark.gone()
        msg.toast(early ? '已提货，可在排单中查看订单' : '提货成功，可在待发货中查看订单')
      } finally {
        await refreshAll()
      }
    },

    async 取消排单(order) {
      if (!(await isSure(order, '确认要取消排单吗？', { title: '提示', confirmText: '确认' }))) return
      try {
        await cancelLineupOrder({ orderId: order.id })
        msg.toast('排单已取消，可在待提货订单中查看')
      } finally {
        await refreshAll()
      }
    },

    async 换货中({ id }) {
      const { data } = await exchangeDeal({ userId: userInfo.value.id!, orderId: id })
      // Closed or refused since the list was loaded.
      if (!data?.id || data.status === EXCHANGE.refused) return refreshAll()
      await nav.push(exchangeUrl(id, data.status))
    },

    async 再次购买(order) {
      const lines = linesOf(order)
      if (order.type === ORDER_TYPE.points)
        // What the points mall sells for money alone isn't offered again.
        return lines[0] && (lines[0].isOneBuyGoods || lines[0].buyType !== 1)
          ? nav.push(pageUrl('score/goods/detail', { goodsId: lines[0].goodsId }))
          : msg.toast('暂不支持再次购买！')
      if (lines[0]?.isOneBuyGoods) return nav.push(pageUrl('product/proDetails', { goodsId: lines[0].goodsId }))
      const arr =
        lines[0]?.isDelete === 1 ? [] : buyAgain(lines, (await getIsBuyOrderGoods({ orderId: order.id })).data)
      if (!arr.length) return msg.toast('暂不支持再次购买！')
      await writeCart(CART.add, arr)
      // What has lain there from before isn't part of it.
      await tickOnly(arr).catch(bear)
      msg.toast('加入购物车成功！')
      await later(() => switchTo('cart'), 1000)
    },
  }

  /** Orders on which something is being done. */
  const busy = new Set<Id>()
  const act: OrderAct = async (action, order) => {
    if (busy.has(order.id)) return
    busy.add(order.id)
    try {
      await actions[action](order)
    } finally {
      busy.delete(order.id)
    }
  }
  return { act }
}

interface Served {
  id: Id
  upgradeOrder?: number
}
interface ServedLine {
  goodsId: Id
  id?: Id
  status?: number
}
/** The points mall doesn't number the lines of its orders. The mall does, and has the same orders. */
const numbered = async (orderId: Id, line: ServedLine): Promise<ServedLine> =>
  line.id
    ? line
    : (linesOf((await orderDetails({ orderId })).data).find(({ goodsId }) => goodsId === line.goodsId) ?? line)
/** Opens the services for one line, or the refund of a whole order. */
export async function askService({ id, upgradeOrder }: Served, ofLine?: ServedLine) {
  if (upgradeOrder === 1) {
    const { confirm } = await msg.showModal({
      title: '说明',
      content: '因您通过购买该商品升级了品牌VIP，申请售后会影响您的等级，需联系客服为您处理',
      cancelText: '我再想想',
      confirmText: '联系客服',
    })
    return confirm ? contactService(id) : undefined
  }
  const line = ofLine && (await numbered(id, ofLine))
  await nav.push(
    line
      ? pageUrl('refund/service/selectService', { id: line.id, status: line.status })
      : pageUrl('refund/service/refundAndReturn', { index: 4, orderId: id }),
    { hand: line },
  )
}
/** The form in which somebody asks for help with an order. */
export const contactService = (orderId: Id) => nav.push(pageUrl('ecologyCircle/helpFeedback/submitFrom', { orderId }))
