// What an examination order says about itself, and what is done with it.
import {
  cancelPhysicalOrder,
  deletePhysicalOrder,
  EXAMINATION as AT,
  ORDER,
  type PhysicalOrderDetail,
  type PhysicalOrderRow,
  type Report,
} from '@/api/examinations'
import { ASKED_BY, PAY_FOR, PAY_TYPE } from '@/api/payment'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { pageUrl, type PageIn, type Values } from '@/common/pageUrl'
import type { Failure } from '@/common/request'
import { paidThrough } from '@/features/payment/payCodes'
import { statusTabs } from '@/features/visits/filters'
import { openDocument } from '@/platform/documents'
import { fileName } from '@/platform/files'
import { saveFile } from '@/platform/media'
import { nav } from '@/platform/pages'
import { download } from '@/platform/transfer'

export const physicalUrl = (page: PageIn<'stemCells/physical'>, values?: Values) =>
  pageUrl(`stemCells/physical/${page}`, values)

/**
 * The status codes are the positions in this list: 5 is 已取消 and 6 is 已退款. A name put in between
 * would shift all that follow.
 */
export const STATUS = ['待付款', '待预约', '待体检', '已体检', '报告已出', '已取消', '已退款']
export const EXAMINATION_TABS = statusTabs(
  ...[AT.unpaid, AT.toBook, AT.booked, AT.examined].map((status): [Id, string] => [status, STATUS[status]!]),
)

type States = Pick<PhysicalOrderRow, 'orderStatus' | 'userOrderStatus'>
/**
 * The order's own state comes first: unpaid or cancelled, it decides the name whatever the
 * person's state is. Otherwise the person's code picks from STATUS. An unpaid share in such an
 * order gives "", as does a code beyond the list.
 */
export function statusName({ orderStatus, userOrderStatus }: States) {
  if (orderStatus === ORDER.unpaid) return '待付款'
  if (orderStatus === ORDER.cancelled) return '已取消'
  return (userOrderStatus !== AT.unpaid && STATUS[userOrderStatus]) || ''
}
/** Of one person's share. A cancelled order may leave it unpaid. */
export const shareStatus = ({
  stemCellsPhysicalsOrder: order,
  stemCellsPhysicalsOrderUser: share,
}: Pick<PhysicalOrderDetail, 'stemCellsPhysicalsOrder' | 'stemCellsPhysicalsOrderUser'>) =>
  share.status || (order.status === ORDER.cancelled ? AT.cancelled : AT.unpaid)
/**
 * Cancelled is asked first, since a cancelled order may still hold an unpaid share, which would
 * otherwise read 需付.
 */
export const paymentStatus = ({ orderStatus, userOrderStatus }: States) =>
  orderStatus === ORDER.cancelled ? '合计' : userOrderStatus === AT.unpaid ? '需付' : '实付'

/**
 * The entries written out here follow the spread, so they win over paidThrough where both have a
 * code.
 */
const PAY_TYPES: Record<number, string> = {
  ...paidThrough,
  [PAY_TYPE.nothing]: '筑基卡兑换',
  [PAY_TYPE.quickPay]: '快捷支付',
  7: '微信支付',
  9: '微信支付',
  10: '微信支付',
}
/**
 * A null code is looked up as 0, and a code without an entry gives undefined.
 */
export const payTypeText = (code: number | null) => PAY_TYPES[code ?? 0]

export const toPayment = (orderId: Id, payMoney: string, physicalsId: Id, by: 'push' | 'replace' = 'push') =>
  nav[by](
    pageUrl('payment/index', {
      payMoney,
      orderId,
      physicalsId,
      payBusinessType: PAY_FOR.examination,
      source: 'halden',
      paySource: ASKED_BY.examination,
    }),
  )

/** Its package tells it from others. */
interface Named {
  id: Id
  name: string
}
/** A refusal or a lost answer reloads too: the page was stale, or is now. */
export async function cancelOrder({ id, name }: Named, reload: () => unknown) {
  // Anything but a confirmation ends here, with neither a request nor a reload.
  if (
    !(
      await msg.showModal({
        title: '取消订单',
        about: name,
        content: '订单还未付款，确定要取消吗？',
        cancelText: '再考虑下',
        confirmText: '取消订单',
      })
    ).confirm
  )
    return
  // The toast depends on success, while a failure still reaches the caller after the reload.
  await cancelPhysicalOrder({ id })
    .then(() => msg.toast('取消订单成功'))
    .finally(reload)
}

/**
 * Resolves to true once the order is deleted and to false when the user backs out. A failed
 * request rejects instead, before the success toast.
 */
export async function handlerDelete({ id, name }: Named) {
  if (
    !(
      await msg.showModal({
        title: '确认删除订单？',
        about: name,
        content: '删除后订单不可恢复',
        confirmText: '确认删除',
      })
    ).confirm
  )
    return false
  await deletePhysicalOrder({ id })
  msg.toast('删除成功')
  return true
}

/** It is saved as well as shown, since a window that opens after a download may be blocked. */
export async function downloadReport(report?: Report) {
  const url = report?.medicalReportUrl
  // A report without an address and a failed download both become undefined, so the status check
  // below covers them together with answers other than 200.
  const file = url ? await download({ url }).catch(() => undefined) : undefined
  if (file?.status !== 200) return msg.toast('下载失败')
  try {
    const outcome = await openDocument(file.path)
    // A file that was merely shown still has to be saved; one that openDocument has saved isn't
    // saved again. Any other outcome ends without a toast.
    const isSaved = outcome === 'shown' ? await saveFile(file.path) : outcome === 'saved'
    if (isSaved) msg.toast(`文件已保存至下载/${fileName(url!)}`)
  } catch (failure) {
    // A failure from opening or saving is told in its own words if it carries a msg.
    msg.toast((failure as Partial<Failure>).msg ?? '保存失败')
  }
}
