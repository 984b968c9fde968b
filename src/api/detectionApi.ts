// AI health detection: orders for a number of detections, and the detections made.
import { endpoint, type Id, type Page } from '@/common/endpoint'

export const DETECTION = { tongue: 0, face: 1, constitution: 2, dialectical: 3, hand: 4 } as const
export const DETECTION_ORDER = { unpaid: 0, done: 1, cancelled: 2 } as const

export interface DetectionOrder {
  id: Id
  status: number
  createTime: string
  totalMoney: string
  tongueOrderGoods: { icon: string; name: string; price: string; count: number }[]
}
export interface DetectionRecord {
  id: Id
  type: number
  createTime: string
  /** Joined by ",". */
  imageUrl: string
  /** The score. */
  scope: number
  result: string
  /** 1 male, 2 female. */
  sex: number
  age: number
  name: string
  constitutionNames: string
  mainPerformance: string
}

/** `status` -1: all. */
export const tongueOrder = endpoint<{ page: number; limit: number; status: Id }, Page<DetectionOrder>>(
  'GET /mall/tongue/ai-tongue-order/page',
)
export const cancelOrder = endpoint<{ id: Id }, void>('POST /mall/tongue/ai-tongue-order/cancel/:id')
export const tongueRecords = endpoint<{ page: number; limit: number; type: Id }, Page<DetectionRecord>>(
  'GET /mall/tongue/ai-tongue-records/page',
)
export const getAiTongueConfigByType = endpoint<
  { type: number },
  { id: Id; type: number; name: string; slogan: string; icon: string } | null
>('GET /mall/tongue/ai-tongue-config/getAiTongueConfigByType')
