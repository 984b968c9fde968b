/*
 * Makes up test reports for goods and their raw materials from a few fixed tables. Nothing is
 * stored per report: an id carries the good or material together with the batch, the lists compose
 * such ids, and the two detail answers take them apart again. Goods and materials are linked only
 * through shared group ids, so changing a group in either place changes which reports appear.
 */
import * as api from '@/api/report'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { DAY, dayText } from '../units'
import type { World } from '../world'
import { shelf } from './answers'
import { goodById, type Good } from './goods'
import { goodsRecord } from './present'

const materials = [
  { id: 1, name: '芦荟提取物', groups: [11, 16] },
  { id: 2, name: '纯净水', groups: [11, 13, 15] },
  { id: 3, name: '茶叶原叶', groups: [12] },
  { id: 4, name: '蓝莓粉', groups: [13] },
  { id: 5, name: '有机谷物', groups: [14] },
]
type Material = (typeof materials)[number]
/**
 * The numbers run from 4 in steps of 3 up to 22. Only the first entry, where i is 0, carries a
 * description.
 */
const items = ['重金属', '农药残留', '微生物', '防腐剂', '塑化剂', '激素', '荧光剂'].map((detectionItemsName, i) => ({
  detectionItemsName,
  detectionItemsNumber: 4 + i * 3,
  ...(!i && { entryDescription: '铅、汞、镉、砷等会在体内积累的元素' }),
}))
/**
 * Newest first. summary dates batch 3 at 60 days ago, batch 2 at 120 and batch 1 at 180.
 */
const batches = [3, 2, 1]

/**
 * One shared group is enough: a good in group 11 contains materials 1 and 2.
 */
const contains = (good: Good, material: Material) => good.groups.some((id) => material.groups.includes(id))
const summary = (world: World, id: number, batchNumber: number): Omit<api.ReportSummary, 'pic' | 'name'> => ({
  id,
  batchNumber,
  icon: '',
  reportDate: dayText(world.now() - (4 - batchNumber) * 60 * DAY),
  reportRemark: '全部项目合格',
  showStatus: true,
  rawMaterialFinalRemark: '原料全部合格',
})
// An id says what was tested: the goods, or 9 and the material; the last digit is the batch.
const ofGoods = (world: World, good: Good) =>
  batches.map((batch) => ({ ...summary(world, good.id * 10 + batch, batch), pic: good.picture, name: good.name }))
/**
 * Without an id it gives the reports of all materials in the good, otherwise only those of the one
 * named. Batch 3 of material 2 gets 90000 + 20 + 3 = 90023.
 */
const ofMaterials = (world: World, good: Good, id?: string | number) =>
  materials
    .filter((material) => contains(good, material) && (!id || material.id === Number(id)))
    .flatMap((material) =>
      batches.map((batch) => ({
        ...summary(world, 90000 + material.id * 10 + batch, batch),
        pic: good.picture,
        name: material.name,
        showStatus: false,
      })),
    )

answer(api.goodsReport, ({ goodsId }, world) => {
  const good = goodById(world, goodsId)
  return { finishProductDetectionReports: ofGoods(world, good), rawMaterialDetectionReports: ofMaterials(world, good) }
})
answer(api.reportFinish, ({ goodsId, page, limit }, world) =>
  paged(ofGoods(world, goodById(world, goodsId)), page, limit),
)
answer(api.reportRawMaterial, ({ goodsId, rawMaterialId, page, limit }, world) =>
  paged(ofMaterials(world, goodById(world, goodsId), rawMaterialId), page, limit),
)
answer(api.getRawMaterialList, ({ goodsId }, world) =>
  materials.filter((material) => contains(goodById(world, goodsId), material)).map(({ id, name }) => ({ id, name })),
)

const found = {
  conclusionName: '合格',
  organizationName: '本地检测中心',
  productItems: items,
  shareRemark: '每一批都检测，看得见的放心',
}
answer(api.getProductDetectionReport, ({ id }, world) => {
  // Undoes the id made in ofGoods: 5293 gives good 529 and, by the remainder below, batch 3. This
  // works only while batch numbers have a single digit.
  const good = goodById(world, Math.floor(Number(id) / 10))
  return {
    ...summary(world, Number(id), Number(id) % 10),
    ...found,
    name: good.name,
    goodsId: good.id,
    mainPicture: good.picture,
    reportPic: good.details.join(','),
    rawMaterialItems: materials
      .filter((material) => contains(good, material))
      .map(({ name }) => ({ name, itemsNumberSum: items.length })),
    rawMaterialDetectionReportList: ofMaterials(world, good),
  }
})
/**
 * The reverse of the ids in ofMaterials: 90023 leaves 23, and 23 / 10 rounded down is material 2.
 */
const materialOf = (id: string | number) =>
  materials.find((material) => material.id === Math.floor((Number(id) - 90000) / 10)) ?? refuse('报告不存在')
const goodsWith = (world: World, id: string | number) => shelf(world).filter((good) => contains(good, materialOf(id)))
answer(api.getMaterialDetectionReport, ({ id }, world) => {
  // A material's report names no good, so the first one on the shelf that contains it lends its
  // picture and its own reports.
  const [good] = goodsWith(world, id)
  return {
    ...summary(world, Number(id), Number(id) % 10),
    ...found,
    name: materialOf(id).name,
    goodsId: good!.id,
    mainPicture: good!.picture,
    reportPic: good!.details.join(','),
    rawMaterialItems: items,
    reportFinishProductDetectionReportList: ofGoods(world, good!),
  }
})
answer(api.getRawMaterialReportGoods, ({ rawMaterialReportId, page, limit }, world) =>
  paged(
    goodsWith(world, rawMaterialReportId).map((good) => goodsRecord(world, good)),
    page,
    limit,
  ),
)
