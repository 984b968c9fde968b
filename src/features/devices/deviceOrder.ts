import { DEVICE_ORDER, deviceOrderCancel, type DeviceOrder } from '@/api/devices'
import { timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import type { PaymentQuery } from '@/features/payment/payWays'
import { saved } from '@/session/saved'

/** By `status`. */
export const deviceOrderStatus = ['待付款', '待使用', '已使用', '已取消']
export const deviceTabList = [
  { statusId: '', name: '全部' },
  ...[DEVICE_ORDER.toUse, DEVICE_ORDER.used, DEVICE_ORDER.cancelled].map((statusId) => ({
    statusId,
    name: deviceOrderStatus[statusId]!,
  })),
]

export const MINUTE = 60_000
/** When a run is over by the clock, paused or not. */
export const runEnd = ({ startTime, deviceDefMinute }: Pick<DeviceOrder, 'startTime' | 'deviceDefMinute'>) =>
  timeStamp(startTime ?? '') + Number(deviceDefMinute) * MINUTE

/** By device, the payment that this phone has begun last: whoever scans the code again, or comes back unpaid, goes on with it. */
export const deviceRuns = saved<Record<string, PaymentQuery | undefined>>('deviceRuns', {})

export const deviceOrderUrl = (id: Id) => pageUrl('device/graphene/ordersDetails', { id })

/** Asks first. Once the server has been asked, `reload` shows how the order stands, whatever it said. */
export async function cancelOrder(
  { id, deviceName }: Pick<DeviceOrder, 'id' | 'deviceName'>,
  done: string,
  reload: () => unknown,
) {
  const { confirm } = await msg.showModal({
    title: '取消订单',
    about: deviceName,
    content: '订单取消后不可恢复，支付款项将原路退回，确定取消吗？',
    cancelText: '暂不取消',
    confirmText: '确定取消',
  })
  if (!confirm) return
  try {
    await deviceOrderCancel({ id })
    msg.toast(done, 2000, true)
  } finally {
    await reload()
  }
}
