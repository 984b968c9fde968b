// What a project publishes.
import { REPORT, type Report } from '@/api/projects'
import { clip } from '../clips/clips'
import { newPost, type Post } from '../feed/posts'
import { OFFICIAL } from '../feed/seed'
import { picture } from '../units'
import type { World } from '../world'
import { packageById } from './packages'
import { nameOf, type Project } from './projects'

/**
 * `given` is spread last, so a caller can override even the author or the circle.
 */
export const projectPost = (project: Project, given: Pick<Post, 'id' | 'at'> & Partial<Post>) =>
  newPost({ userId: OFFICIAL, circleId: 4, topicId: 114, projectId: project.id, ...given })

/**
 * The index is the safeDegree, 0 to 2. Each row holds the overall result, the result of the first
 * item and the closing comment.
 */
const VERDICTS = [
  ['全部合格', '未检出', '所检项目全部符合国家标准，可以放心选购。'],
  ['基本合格', '接近限量', '所检项目均未超标，但有一项接近限量，建议不要长期大量使用。'],
  ['不合格', '超标', '有一项超出国家限量，已向监管部门反映，建议暂停购买该批次。'],
] as const

/** The first of the package's items decides. */
export function reportOn(world: World, project: Project, safeDegree: number, videos = 0): Report {
  const [oneResult, twoResult, allReportComment] = VERDICTS[safeDegree]!
  const items = packageById(world, project.proposal.packageId).itemList
  // With degree 2 the first item gets 超标 and degree 2, while the others stay 合格 with 0. Videos
  // count from clip 1, and none gives the text [].
  return {
    reportTitle: `${nameOf(project)}报告`,
    allReportComment,
    safeDegree,
    oneSafeDegree: safeDegree,
    oneResultItem: '综合结论',
    oneResult,
    oneResultDisplayType: 1,
    oneResultIcon: '',
    twoResultItem: items[0]!.projectName,
    twoResult,
    twoResultDisplayType: 1,
    twoResultIcon: '',
    serviceItemInfoVO: items.map(({ projectName }, i) => ({
      serviceItemProjectName: projectName,
      safeDegree: i ? 0 : safeDegree,
      result: i ? '合格' : twoResult,
    })),
    reportVideoInfos: JSON.stringify(Array.from({ length: videos }, (_, i) => ({ video: clip(i + 1).url }))),
    resultComplementImg: [picture('service', 11), picture('service', 10)].join(),
  }
}
/**
 * The REPORT type is what reportsOf filters by, and `id` must be the key of the report in
 * allReports.
 */
export const reportPost = (project: Project, id: number, at: number) =>
  projectPost(project, { id, at, type: REPORT, title: '检测报告已出炉', content: `${nameOf(project)}报告` })
