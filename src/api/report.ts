// Test reports of goods and of what they are made of.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { TileGoods } from './home'

/**
 * Serves finished products and raw materials alike and has no field that tells which, so a caller
 * must remember the list a row came from to open its detail.
 */
export interface ReportSummary {
  id: Id
  batchNumber: number
  icon: string
  reportDate: string
  reportRemark: string
  /** Set when the report also judges the raw materials, in `rawMaterialFinalRemark`. */
  showStatus: boolean
  rawMaterialFinalRemark: string
  pic: string
  name: string
}
export interface TestItem {
  detectionItemsNumber: number
  detectionItemsName: string
  entryDescription?: string
}
/**
 * Comes back without the report's own `id`: keep the one it was asked with.
 */
export interface ReportDetail extends Omit<ReportSummary, 'id' | 'pic'> {
  goodsId: Id
  mainPicture: string
  shareRemark: string
  conclusionName: string
  organizationName: string
  productItems: TestItem[]
  /**
   * No common tag tells the two shapes apart: test for `itemsNumberSum` or `detectionItemsName`
   * before reading a row.
   */
  rawMaterialItems: ({ itemsNumberSum: number; name: string } | TestItem)[]
  reportPic: string
  /**
   * This list and the next may be missing, unlike the two in `goodsReport`.
   */
  rawMaterialDetectionReportList?: ReportSummary[]
  reportFinishProductDetectionReportList?: ReportSummary[]
}

/**
 * Both kinds in one answer, without paging; `reportFinish` and `reportRawMaterial` give one kind
 * page by page.
 */
export const goodsReport = endpoint<
  { goodsId: Id },
  { finishProductDetectionReports: ReportSummary[]; rawMaterialDetectionReports: ReportSummary[] }
>('GET /mall/goods/V2021/goodsReport/:goodsId')
export const reportFinish = endpoint<{ page: number; limit: number; goodsId: Id }, Page<ReportSummary>>(
  'GET /mall/goods/report-finish-product-detection-report/page',
)
/**
 * `rawMaterialId` narrows the list to one material and may be left out.
 */
export const reportRawMaterial = endpoint<
  { page: number; limit: number; goodsId: Id; rawMaterialId?: Id },
  Page<ReportSummary>
>('GET /mall/goods/report-raw-material-detection-report/page')
export const getProductDetectionReport = endpoint<{ id: Id }, ReportDetail>(
  'GET /mall/goods/report-finish-product-detection-report/:id',
)
export const getMaterialDetectionReport = endpoint<{ id: Id }, ReportDetail>(
  'GET /mall/goods/report-raw-material-detection-report/:id',
)
export const getRawMaterialList = endpoint<{ goodsId: Id }, { id: Id; name: string }[]>(
  'GET /mall/goods/report-raw-material/getRawMaterialList/:goodsId',
)
/**
 * Goes by a report's id, not a material's.
 */
export const getRawMaterialReportGoods = endpoint<
  { page: number; limit: number; rawMaterialReportId: Id },
  Page<TileGoods>
>('GET /goods/V2021/getRawMaterialReportGoods')
