// Gut flora: goods for the test and the transplant, and the sampling kits.
import { endpoint, type Id } from '@/common/endpoint'
import type { Goods } from './goods'

export const KIT = { onItsWay: 1001, received: 1002, unfit: 1003, tested: 1004, reported: 1005 } as const
export interface SamplingKit {
  id: Id
  imeiCode: string
  status: number
  userName: string
  createTime: string
  updateTime: string
  /** The report's address, once there is one. */
  report: string
  /** Empty or 0 until a courier is booked. */
  expressNum: Id
  phone: string
}

export const haldenTRList = endpoint<{ status: Id }, SamplingKit[]>('GET /mall/halden/TR/list')
export const rtBrandsGoods = endpoint<void, Goods[]>('GET /mall/goods/goods-group/rt/brandsGoods')
export const rtGetRtColonyConfig = endpoint<void, Goods[] | null>('GET /mall/goods/goods-group/rt/getRtColonyConfig')
