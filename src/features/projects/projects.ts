// What the community's pages say of a project, and where they lead.
import type { Raised } from '@/api/projects'
import type { NewestDynamic } from '@/api/proposals'
import type { Id } from '@/common/endpoint'
import { money, sub } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'
import { splitList } from '@/common/util'
import type { PaymentQuery } from '@/features/payment/payWays'
import { saved } from '@/session/saved'

/** By project, what he has given of late. */
export const donations = saved<Record<string, PaymentQuery[] | undefined>>('donations', {})

export const PROJECTS_HOME = '/pages/poppetTest/index'
export const MY_PROPOSALS = pageUrl('poppetTest/my', { tib: 1 })
export const CHOOSE_PACKAGE = '/pages/poppetTest/detection/selectpackage'
export const NOBODY = '/static/images/inviteAvatar.png'
export const NOTHING = '/static/images/quillo/kong.png'
export const projectUrl = (id: Id) => pageUrl('poppetTest/index/DetailsOfTestItemd', { projectId: id })
export const packageUrl = (id: Id) => pageUrl('poppetTest/detection/detectionService', { id })
export const reportUrl = (id: Id, commentShow?: number) =>
  pageUrl('poppetTest/index/detectionResult', { id, type: true, commentShow })

export const projectCover = ({ mainImageCover, mainPicture }: { mainImageCover?: string; mainPicture: string }) =>
  mainImageCover || splitList(mainPicture)[0] || '/static/images/defaultImg/indexPro.png'
/** A name longer than `most` keeps its first `kept` characters. */
export const cutName = (name: string, most: number, kept = most) =>
  [...name].length > most ? `${[...name].slice(0, kept).join('')}...` : name

export function newestText({ title, content, topicName }: NewestDynamic) {
  if (title || (content && !content.includes('<'))) return title || content
  return topicName ? `“${topicName}”下有一条新的动态` : ''
}

type Sums = Pick<Raised, 'charge' | 'userSupport'>
/** What the project may still take. */
export const quilloCharge = ({ charge, userSupport }: Sums) => money(Math.max(0, sub(charge, userSupport)))
export const percentOf = ({ charge, userSupport }: Sums) =>
  Number(charge) > 0 ? Math.min(100, Math.max(0, (Number(userSupport) / Number(charge)) * 100)) : 0

export const WARNING = { login: 1, ended: 2, tooMuch: 3, tooLate: 4 }
export const ENDED = { title: '啊哦，晚了一步 项目已经结束爱心支持了', buttonTitle: '', warningType: WARNING.ended }
export const TOO_MUCH = { title: '支持金额超出可支持金额了', buttonTitle: '修改支持金额', warningType: WARNING.tooMuch }
export const TOO_LATE = {
  title: '啊哦，晚了一步项目已经募集结束了',
  buttonTitle: '看看别的项目',
  warningType: WARNING.tooLate,
}
export type Warning = typeof TOO_MUCH

/** Against the page's own copy the amount comes first, against the server's fresh word the end. */
export function warningFor(amount: string, raised: Raised, fresh = false) {
  const late = raised.endCash === 1 && TOO_LATE
  // The fresh word may be of the end alone.
  const much = raised.charge !== '' && Number(amount) > Number(quilloCharge(raised)) && TOO_MUCH
  return (fresh ? late || much : much || late) || undefined
}
