// The heated capsules in the stores, which a customer pays for by the run.
import { endpoint, type Id, type Page } from '@/common/endpoint'

export const DEVICE_ORDER = { unpaid: 0, toUse: 1, used: 2, cancelled: 3 } as const

export interface DeviceOrder {
  id: Id
  status: number
  deviceName: string
  deviceNo: string
  deviceImg: string
  storeId: Id
  storeName: string
  totalMoney: number | string
  createTime: string
}

/** An empty `status` lists them all. */
export const getDeviceOrderPage = endpoint<
  { page: number; limit: number; status: number | ''; buyerId: Id; storeId?: Id },
  Page<DeviceOrder>
>('GET /mall/nlc/device-order/page')
