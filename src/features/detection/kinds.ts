/*
 * Turns a detection's type number into what pages show or branch on: the word in the camera page's
 * address, whether it runs as a chat, its tab and the texts of its card. The lookups answer for an
 * unknown number too: the word falls back to `hand`, and the card gets three empty texts.
 */
import { DETECTION, DETECTION_ORDER, SEX, type ListedDetection } from '@/api/detectionApi'
import { orDash } from '@/common/money'

export const END_OF_LIST = '已经到底啦~~~'

/** How the camera page's address names a kind. */
type KindWord = keyof typeof DETECTION
/**
 * The word is also the key of the flags in `report/notices.ts`, so a key added to `DETECTION`
 * needs a flag there.
 */
export const wordOf = (type: number) =>
  (Object.keys(DETECTION) as KindWord[]).find((word) => DETECTION[word] === type) ?? 'hand'
/** These two are run as a chat, and send for the camera themselves. */
export const isChat = (type: number) => type === DETECTION.constitution || type === DETECTION.dialectical

export const ORDER_TABS = [
  { statusId: -1, name: '全部' },
  { statusId: DETECTION_ORDER.unpaid, name: '待付款' },
  { statusId: DETECTION_ORDER.done, name: '已完成' },
]

/** In the order of their tabs. */
export const DETECTION_KINDS = [
  { statusId: DETECTION.tongue, name: 'AI舌诊', title: '暂无AI舌诊检测记录', shareTitle: 'AI舌诊检测报告' },
  { statusId: DETECTION.face, name: 'AI面诊', title: '暂无AI面诊检测记录', shareTitle: 'AI面诊检测报告' },
  { statusId: DETECTION.hand, name: 'AI手诊', title: '暂无AI手诊检测记录', shareTitle: 'AI手诊检测报告' },
  { statusId: DETECTION.constitution, name: '体质检测', title: '暂无AI体质检测记录', shareTitle: 'AI体质检测检测报告' },
  { statusId: DETECTION.dialectical, name: '智能辩证', title: '暂无中医智能辩证记录', shareTitle: '中医智能辩证报告' },
]

/** The three texts of a record's card. */
export function detectionResult({
  type,
  scope,
  result,
  sex,
  age,
  name,
  constitutionNames,
  mainPerformance,
}: ListedDetection) {
  // Whatever isn't male reads as 女, a missing sex too.
  const who = `${sex === SEX.male ? '男' : '女'}/${orDash(age)}`
  // All five entries are built for every record and one is picked, so each expression must bear a
  // record of another kind.
  const texts: Record<number, [string, string, string]> = {
    [DETECTION.tongue]: ['舌诊', `舌诊评分：${orDash(scope)}`, result],
    [DETECTION.face]: ['面诊', '面诊结果', result],
    [DETECTION.hand]: ['手诊', '手诊结果', result],
    [DETECTION.constitution]: [who, `体质检测结果：${constitutionNames}`, mainPerformance],
    [DETECTION.dialectical]: [name ? `${name} | ${who}` : who, `辩证结果：${constitutionNames}`, mainPerformance],
  }
  const [typeName, score, words] = texts[type] ?? ['', '', '']
  return { typeName, scope: score, result: words }
}
