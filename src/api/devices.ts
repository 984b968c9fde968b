// The heated capsules in the stores, which a customer pays for by the run.
import { endpoint, type Decimal, type Id, type Page } from '@/common/endpoint'

/** `status` of an order. */
export const DEVICE_ORDER = {
  unpaid: 0,
  /** Paid, and not started: only now it can be cancelled, and the money comes back */
  toUse: 1,
  /** From the run's start on, which the payment brings about */
  used: 2,
  cancelled: 3,
} as const
/** `useStatus` of a used order. */
export const RUN = { running: 0, paused: 1, ended: 2 } as const
/** Why no order is taken. */
export const NOT_TAKEN = { busy: 209, priceChanged: 210, offline: 211 } as const
/** `deviceUseStatus` while somebody uses the device. */
export const IN_SERVICE = 1

export interface CardOffer {
  id: Id
  name: string
  /** For guests. */
  price: Decimal
  identityPrice: Decimal
  /** 1: any number of uses. */
  amountType: number
  mainServiceAmount: number
}
export interface DeviceStartDetail {
  id: Id
  /** The store. */
  mchId: Id
  no: string
  storeName: string
  price: Decimal
  /** In minutes. */
  serviceTime: number
  deviceUseStatus: number
  haldenCardList: CardOffer[] | null
}

/** What is known of one use of a device. */
export interface DeviceUse {
  storeName: string
  deviceName: string
  deviceNo: string
  startTime: string | null
  endTime: string | null
  /** How long it has lasted, in whole minutes. */
  serviceTime: number | null
  /** How long it was to last: the time left goes by it, in a pause too. */
  deviceDefMinute: number
}
export interface DeviceOrder extends DeviceUse {
  id: Id
  status: number
  useStatus: number | null
  /** Names the temperature log, where there is one. */
  useLogsId?: Id | null
  deviceId: Id
  deviceImg: string
  storeId: Id
  storePic: string
  totalMoney: Decimal
  refundMoney: Decimal
  createTime: string
  payTime: string | null
  /** 0 unpaid, 1 stored value, 2 WeChat, 3 Alipay: not the codes of a payment request. */
  payType: number
  /** Empty where a guest has paid, until the store names the customer. */
  buyerId: Id | null
  buyerName: string
  buyerAvatar: string
  buyerPhone: string
}
export interface RunningState {
  storeName: string
  name: string
  no: string
  startTime: string | null
  deviceDefMinute: number
  /** The temperature, and what it is set to. */
  currentWd: number | null
  wdSetting: number | null
}
export interface Temperature {
  /** Ends in "hh:mm". */
  time: string
  temp: number
}

/** The code on a device is the app's own address `/pages/device/graphene/payment?deviceId=…`: nothing else leads to a run. */
export const getDeviceStartDetail = endpoint<{ deviceId: Id }, DeviceStartDetail>(
  'GET /mall/nlc/device/getDeviceStartDetail',
)
/**
 * No list offers to pay or cancel an unpaid one, though it stands there: so it doesn't make its device `busy`, and ends by itself within
 * some minutes. Whoever pays in a browser needs them on Alipay's page.
 */
export const submitGrapheneOrder = endpoint<{ storeId: Id; deviceId: Id; totalMoney: Decimal }, Id>(
  'POST /mall/nlc/device-order/submitOrder',
  { accept: Object.values(NOT_TAKEN) },
)
export const deviceOrder = endpoint<{ id: Id }, DeviceOrder>('GET /mall/nlc/device-order/:id')
export const deviceOrderCancel = endpoint<{ id: Id }, void>('GET /mall/nlc/device-order/cancel/:id', { changes: true })
/** An empty `status` lists them all; without `buyerId` they are the store's. */
export const getDeviceOrderPage = endpoint<
  { page: number; limit: number; status: Id; buyerId?: Id; storeId?: Id },
  Page<DeviceOrder>
>('GET /mall/nlc/device-order/page')
/** By the device's id. */
export const getRunningDeviceState = endpoint<{ id: Id }, RunningState | null>(
  'GET /mall/nlc/device/getRunningDeviceState',
  { quiet: true },
)
export const getDeviceTempChangeList = endpoint<{ deviceNo: string; useLogsId: Id }, Temperature[] | null>(
  'GET /mall/nlc/device-temp-logs/getDeviceTempChangeList',
)
/** `orderId` names a store appointment. */
export const deviceServiceInfo = endpoint<{ orderId: Id }, DeviceUse>(
  'GET /mall/halden/store-appoint/deviceServiceInfo/:orderId',
)

// The device service's own controls. No page steers a device.
type Passed = Record<string, unknown>
export const nlcDevicePage = endpoint<Passed, unknown>('GET /mall/nlc/device/page')
export const getStoreDeviceNum = endpoint<Passed, unknown>('GET /mall/nlc/device/getStoreDeviceNum')
export const manualStart = endpoint<Passed, unknown>('GET /mall/nlc/device/work')
export const getManualStartTime = endpoint<void, unknown>('GET /mall/nlc/device/defTime')
export const updateRunningDeviceState = endpoint<Passed, unknown>('POST /mall/nlc/device/updateRunningDeviceState')
export const nlcDeviceUseLogsPage = endpoint<Passed, unknown>('GET /mall/nlc/nlc-device-use-logs/page')
export const endDevice = endpoint<Passed, unknown>('POST /mall/nlc/nlc-device-use-logs/endDevice')
