import { DETECTION, type DetectionRecord } from '@/api/detectionApi'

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
}: DetectionRecord) {
  const who = `${sex === 1 ? '男' : '女'}/${age}`
  const texts: Record<number, [string, string, string]> = {
    [DETECTION.tongue]: ['舌诊', `舌诊评分：${scope}`, result],
    [DETECTION.face]: ['面诊', '面诊结果', result],
    [DETECTION.hand]: ['手诊', '手诊结果', result],
    [DETECTION.constitution]: [who, `体质检测结果：${constitutionNames}`, mainPerformance],
    [DETECTION.dialectical]: [`${name} | ${who}`, `辩证结果：${constitutionNames}`, mainPerformance],
  }
  const [typeName, score, words] = texts[type] ?? ['', '', '']
  return { typeName, scope: score, result: words }
}
