// AI health detection: the kinds on offer, orders for a number of detections, testers, and the detections made.
import { endpoint, fileEndpoint, type Decimal, type Id, type Page } from '@/common/endpoint'

/** `type` of a detection. */
export const DETECTION = { tongue: 0, face: 1, constitution: 2, dialectical: 3, hand: 4 } as const
/** `status` of a detection; any other means that the analysis is running, too. */
export const DETECTION_STATUS = {
  analysing: 0,
  finished: 1,
  /** Of `dialectical` alone, until its questions are answered. */
  inquiry: 2,
  failed: 3,
} as const
/** `status` of an order. */
export const DETECTION_ORDER = { unpaid: 0, done: 1, cancelled: 2 } as const
/** `cancelType`. */
export const CANCELLED_BY = { user: 0, time: 1 } as const
/** `sex`. */
export const SEX = { male: 1, female: 2 } as const
/** Reply codes. */
export const NO_COUNT_LEFT = 2
export const PRICE_CHANGED = 210
/** Takes photos and the frames of a report's video, and answers an address that nobody can guess. @own */
export const uploadPhoto = fileEndpoint<void, string>('POST /mall/tongue/upload')

export interface DetectionConfig {
  id: Id
  type: number
  name: string
  slogan: string
  icon: string
}
export interface CountOffer extends Omit<DetectionConfig, 'slogan'> {
  /** As in `getAiTongueConfigList`: by it the app finds what was paid for. */
  id: Id
  /** The same as `type`. */
  detectService: number
  identityPrice: Decimal
  residueTotal: number
}
export interface PhotographData {
  price: string
  /** Detections of this kind that the user has left. */
  total: number
  config: {
    voiceUrl: string
    /** A picture's address. */
    photoTutorial: string
  }
}
export interface OrderedCount {
  /** Of the `CountOffer`. */
  goodsId: Id
  detectService: number
  price: Decimal
  count: number
}
export interface DetectionOrder {
  id: Id
  status: number
  cancelType: number | null
  createTime: string
  /** Hours from `createTime` until an unpaid order is closed. */
  autoCancelTime: number
  goodsMoney: string
  totalMoney: string
  /** 1 stored value, 2 WeChat, 3 Alipay: not the codes of the payment request. */
  payType: number | null
  payTime: string | null
  tongueOrderGoods: OrderedLine[]
}
type OrderedLine = Pick<OrderedCount, 'price' | 'count'> & { icon: string; name: string }
/** Its lines say which detections they are for. */
export type WholeDetectionOrder = Omit<DetectionOrder, 'tongueOrderGoods'> & {
  tongueOrderGoods: (OrderedLine & OrderedCount)[]
}
export interface TesterDraft {
  name: string
  sex: number
  age: number
  height: number
  weight: number
}
export interface Tester extends TesterDraft {
  id: Id
}

export interface DetectionRecord {
  id: Id
  type: number
  createTime: string
  /** Joined by ",". All but the owner get masked copies. */
  imageUrl: string
  /** The score. */
  scope: number
  result: string
  sex: number
  age: number
  /** The verdict of `constitution` and `dialectical`; `result` is then what the tongue shows. */
  constitutionNames: string
  mainPerformance: string
}
/** With the tester's name. */
export type ListedDetection = DetectionRecord & { name: string }
export interface DetectionDetail extends DetectionRecord {
  userId: Id
  /** The tester's, for the owner alone, in a finished one. */
  name?: string
  status: number
  errorMsg: string
  config: Pick<DetectionConfig, 'icon'> | null
  /** JSON text of `InquiryQuestion[]`. */
  inquiryJson: string
  /** JSON text of `Findings`, whose pictures, too, are masked for all but the owner. */
  resultJson: string
  /** JSON text of `PlanItem[]`. */
  planDetailJson: string
}
export interface InquiryQuestion {
  questionIndex: number
  questionContent: string
  mainPerformance: string
  /** Joined by ",". */
  answerOptions: string
}
export interface PlanItem {
  icon: string
  name: string
  /** HTML. */ description: string
}

export type TonguePart = 'colorOfTongue' | 'colorOfMoss' | 'bodyfluid' | 'moss' | 'shapeOfTongue'
export type FacePart =
  | 'mianse'
  | 'zhuse'
  | 'guangze'
  | 'heiyanquanLeft'
  | 'museRight'
  | 'heiyanquanRight'
  | 'chunse'
  | 'yanshen'
  | 'museLeft'
  | 'liangquanhong'
  | 'bizhe'
  | 'meijianqing'
  | 'zhongfengMianbu'
export interface FaceFinding {
  /** What was found: the app names the part itself. */
  name: string
  description: string
}
export interface TreatPlan {
  /** 主要表现 */
  main_performance?: { message: string }[]
  /** 发生原因 */
  occur_reason?: { message: string }[]
  /** 易患病症 */
  predisposition?: { message: string }[]
}
/** What an analysis found; each kind fills its own part, and the two chats that of the tongue as well. */
export interface Findings
  extends Partial<Record<`${TonguePart}${'Names' | 'Describe'}`, string>>, Partial<Record<FacePart, FaceFinding>> {
  illProbability?: { tip: string }
  /** JSON text of `TreatPlan[]`. */
  treatPlanJson?: string
  mianbuPiSun?: FaceFinding[]
  processImage?: Partial<Record<'faceAreaLabel' | 'faceBzxz' | 'mainMosaic', string>>
  caluateImage?: Partial<Record<'faceSplit' | 'leftEye' | 'rightEye' | 'rectLip' | 'doubleEye', string>>
  colorResult?: string
  colorAnalysis?: string
  /** First the life line, then the head line. */
  palmPrintList?: { name: string; incidence: string; definition: string; analysis: string }[]
}

interface Paging {
  page: number
  limit: number
}
interface Whose {
  /** The customer for whom a store's staff ask; without it the asker's own. */
  userId?: Id
}

export const getAiTongueConfigList = endpoint<void, DetectionConfig[] | null>(
  'GET /mall/tongue/ai-tongue-config/getAiTongueConfigList?version=2',
)
export const getAiTongueConfigByType = endpoint<{ type: number }, DetectionConfig | null>(
  'GET /mall/tongue/ai-tongue-config/getAiTongueConfigByType',
)
export const getBuyConfigList = endpoint<void, CountOffer[]>('GET /mall/tongue/ai-tongue-config/getBuyConfigList')
export const getPhotographData = endpoint<{ type: Id }, PhotographData>('GET /mall/tongue/getPhotographData')

export const submitOrder = endpoint<
  {
    totalMoney: number
    orderGoodDTOS: (OrderedCount & { price: number })[]
    /** 1: `shareId`, whose link led here, is a store's own account. */
    shareType: Id
    shareId: Id
  },
  Id
>('POST /mall/tongue/ai-tongue-order/submitOrder', { accept: [PRICE_CHANGED] })
/** `status` -1: all. */
export const tongueOrder = endpoint<Paging & Whose & { status: Id }, Page<DetectionOrder>>(
  'GET /mall/tongue/ai-tongue-order/page',
)
/** Also for a store's staff, of their customers. */
export const getOrderDetails = endpoint<{ id: Id }, WholeDetectionOrder>('GET /mall/tongue/ai-tongue-order/:id')
/** Also for a store's staff, of their customers. */
export const cancelOrder = endpoint<{ id: Id }, void>('POST /mall/tongue/ai-tongue-order/cancel/:id')

export const aiTongueUser = endpoint<Paging, Page<Tester>>('GET /mall/tongue/ai-tongue-user/page')
export const addAiTongueUser = endpoint<TesterDraft, void>('POST /mall/tongue/ai-tongue-user')
export const editAiTongueUser = endpoint<Tester, void>('PUT /mall/tongue/ai-tongue-user')
export const deleteAiTongueUser = endpoint<{ id: Id }, void>('DELETE /mall/tongue/ai-tongue-user/:id')

/**
 * `file`: the uploaded photos, joined by ","; of `hand` the left one first. Answers the detection's id.
 *
 * `constitution` comes with `age` and `sex`, `dialectical` with the tester's id.
 *
 * The report opens for whoever has that id, without a login: so it's one that nobody can guess.
 */
export const tongueSubmit = endpoint<{ type: number; file: string; personId?: Id; age?: Id; sex?: Id }, Id>(
  'POST /mall/tongue/submit',
  { quiet: true, accept: [NO_COUNT_LEFT] },
)
/** `answerCode`: the chosen one of `answerOptions`, as it stands there. */
export const questionReply = endpoint<{ id: Id; answers: { questionIndex: number; answerCode: string }[] }, void>(
  'POST /mall/tongue/questionReply/:id',
  { quiet: true, body: 'answers' },
)
/** Only what has finished. */
export const tongueRecords = endpoint<Paging & Whose & { type: Id }, Page<ListedDetection>>(
  'GET /mall/tongue/ai-tongue-records/page',
)
export const tongueRecordsDetatil = endpoint<{ id: Id }, DetectionDetail>('GET /mall/tongue/ai-tongue-records/:id')
// The same for a poll, which tries again without a word.
export const aiTongueRecords = endpoint<{ id: Id }, DetectionDetail>('GET /mall/tongue/ai-tongue-records/:id', {
  quiet: true,
})

/** Takes the uploaded frames and answers a job's id. */
export const imageTransformVideo = endpoint<string[], Id>('POST /mall/tongue/imageTransformVideo')
/** `status` "PROCESSING": at work, "PROCESS_SUCCESS": `result` is JSON text of {`VideoUrl`}, any other, "QUEUING" too: failed. */
export const getAsyncJobResult = endpoint<{ id: Id }, { status: string; result: string }>(
  'GET /mall/tongue/getAsyncJobResult/:id',
)
