// A detection's JSON texts as what its report shows.
import {
  DETECTION,
  type DetectionDetail,
  type FacePart,
  type Findings,
  type PlanItem,
  type TonguePart,
  type TreatPlan,
} from '@/api/detectionApi'
import { isChat } from '../kinds'

/**
 * A missing text becomes '', which `JSON.parse` throws on, so it ends in the catch just as broken
 * text does. The text `null` does parse, and `??` makes it undefined, so callers need only one
 * default. The shape `T` is taken on trust from the caller, not checked.
 */
function parsed<T>(text: string | undefined): T | undefined {
  try {
    return JSON.parse(text ?? '') ?? undefined
  } catch {
    return undefined
  }
}
/**
 * Gives a list in every case: an object such as `{}` becomes [] like broken text. The dialectics
 * test counts on this when it takes an empty list of questions for an unread answer.
 */
export function parsedList<T>(text: string | undefined) {
  const list = parsed<T[]>(text)
  return Array.isArray(list) ? list : []
}

export interface Report extends DetectionDetail {
  findings: Findings
  treatPlan: TreatPlan
  plan: PlanItem[]
}
/**
 * The treatment plan is JSON text inside the JSON of `resultJson`, so it is parsed in a second
 * step, and only its first entry is used. Missing parts become {} or [], so that readers can reach
 * into them without a check.
 */
export function readReport(record: DetectionDetail): Report {
  const findings = parsed<Findings>(record.resultJson) ?? {}
  return {
    ...record,
    findings,
    treatPlan: parsedList<TreatPlan>(findings.treatPlanJson)[0] ?? {},
    plan: parsedList(record.planDetailJson),
  }
}

interface ResultItem {
  name: string
  value: string
  /** What it means. */ list: string
  img?: string
  scale?: string[]
}

/**
 * Row 0 belongs to the tongue's colour and row 1 to its coating, as in `COLOURS` and in the first
 * two entries of `TONGUE`. A step from `colorText` is a position in the row, so both tables need
 * the same order.
 */
const progressColor = [
  ['#FFF1F0', '#FFC7C6', '#F89C99', '#EC4E49', '#B13B37', '#6A194F'],
  ['#f4f5f6', '#F3F0E1', '#F1E9BE', '#E5D066', '#A69B5E', '#7E5E39'],
]
const COLOURS = [
  ['淡白舌', '舌质淡', '淡红舌', '红舌', '绛舌', '青紫舌'],
  ['白苔', '淡黄苔', '黄苔', '焦黄苔', '灰黑苔', '焦黑苔'],
]
/** The step of a colour on its scale. */
export const colorText = (value: string) => Math.max(0, ...COLOURS.map((names) => names.indexOf(value)))

/**
 * The order is that of the report, and the two coloured parts must stay first: `progressColor` is
 * read by the same index, and the later parts get no scale.
 */
const TONGUE: [TonguePart, string][] = [
  ['colorOfTongue', '舌色'],
  ['colorOfMoss', '苔色'],
  ['bodyfluid', '津液'],
  ['moss', '苔质'],
  ['shapeOfTongue', '舌形'],
]
export const tongueItems = (findings: Findings): ResultItem[] =>
  TONGUE.flatMap(([part, name], i) => {
    // An empty text counts as not found, so the part is left out.
    const value = findings[`${part}Names`]
    return value ? [{ name, value, list: findings[`${part}Describe`] ?? '', scale: progressColor[i] }] : []
  })

export function faceItems(findings: Findings): ResultItem[] {
  // Where both hold a picture under the same key, the one from `caluateImage` wins.
  const pictures = { ...findings.processImage, ...findings.caluateImage }
  const parts: [string, FacePart | 'mianbuPiSun', keyof typeof pictures][] = [
    ['面色', 'mianse', 'faceAreaLabel'],
    ['主色', 'zhuse', 'faceSplit'],
    ['光泽', 'guangze', 'faceSplit'],
    ['黑眼圈(左眼)', 'heiyanquanLeft', 'leftEye'],
    ['右眼目色', 'museRight', 'rightEye'],
    ['黑眼圈(右眼)', 'heiyanquanRight', 'rightEye'],
    ['唇色', 'chunse', 'rectLip'],
    ['眼神', 'yanshen', 'doubleEye'],
    ['左眼目色', 'museLeft', 'leftEye'],
    ['两颧红', 'liangquanhong', 'faceAreaLabel'],
    ['鼻褶', 'bizhe', 'faceBzxz'],
    ['眉间青', 'meijianqing', 'doubleEye'],
    ['面部皮损', 'mianbuPiSun', 'mainMosaic'],
    ['中风面部症状', 'zhongfengMianbu', 'faceSplit'],
  ]
  return parts.flatMap(([name, part, picture]) => {
    // Skin damage comes as a list, of which the first entry is shown; an empty list gives
    // undefined and so no item.
    const found = part === 'mianbuPiSun' ? findings[part]?.[0] : findings[part]
    return found ? [{ name, value: found.name, list: found.description ?? '', img: pictures[picture] }] : []
  })
}

/** A describing text as its lines: headings and explanations take turns. */
export const textLines = (text: string) =>
  text
    ? text
        .replace(/\/?【\/?/g, '')
        .replace(/\/?】\/?/g, ': ')
        .split('</br>')
    : []

/** "【name】value。" pair by pair. */
export function namedPairs(text: string) {
  // The added 。 closes a last pair that ends without one. If the text already had it, the second 。
  // matches nothing, since a pair must begin with 【.
  const plain = `${text.replace(/<\/?br\/?>/g, '')}。`
  // A value ends at the first 。, so of "【a】x。y。【b】z" the pairs are a: x and b: z, and y is
  // dropped.
  return [...plain.matchAll(/【([^】]*)】([^。]*)。/g)].map(([, name = '', value = '']) => ({
    name: name.trim(),
    value: value.trim(),
  }))
}

const TEXTS: Record<number, { title: string; titleName: string; shareTitle: string }> = {
  [DETECTION.tongue]: { title: '舌诊结果', titleName: '舌诊', shareTitle: 'AI舌诊检测报告' },
  [DETECTION.face]: { title: '面诊结果', titleName: '面诊', shareTitle: 'AI面诊检测报告' },
  [DETECTION.constitution]: { title: '检测结果', titleName: '体质检测', shareTitle: 'AI体质检测报告' },
  [DETECTION.dialectical]: { title: '检测结果', titleName: '智能辩证', shareTitle: '中医智能辩证报告' },
  [DETECTION.hand]: { title: '手诊结果', titleName: '手诊', shareTitle: 'AI手诊检测报告' },
}
/**
 * An unknown type reads as a hand report, the same fallback as in `wordOf`.
 */
export const textsOf = (type: number) => TEXTS[type] ?? TEXTS[DETECTION.hand]!
export const noteOf = (type: number) =>
  isChat(type)
    ? '说明：内容仅供参考，具体以医生建议为准'
    : `说明：${textsOf(type).titleName}是中医四诊中内容，本次结果仅供参考。`

/** What a shared link says of the report, when that is read as this kind. */
export function summaryOf(report: Report, type: number) {
  if (isChat(type)) return report.treatPlan.main_performance?.[0]?.message ?? ''
  // For a face this is the first part found in the order of `faceItems`, so moving a part there
  // can change the shared text.
  return type === DETECTION.face ? (faceItems(report.findings)[0]?.value ?? '') : report.result
}
