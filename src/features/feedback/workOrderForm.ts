// The one way of filing a work order, behind both forms.
import { computed, shallowRef } from 'vue'
import { getWorkOrderDetails, getworkOrderQuestions, submitWorkOrder, type WorkOrderRequest } from '@/api/feedback'
import { splitPhone } from '@/common/phone'
import { sendOnce } from '@/common/sendOnce'
import { timeStamp } from '@/common/dates'
import type { UploadedImage } from '@/kit/upload/ImageUpload.vue'
import { nav, onLoad, usePageForm } from '@/platform/pages'
import { userInfo } from '@/session/user'

export const LONGEST_SUBJECT = 50
export const LONGEST_DETAIL = 1000
/** A work order of the same words that is younger than this is the one whose answer got lost. */
const JUST_NOW = 10 * 60_000

export interface Draft {
  selectProblem: string
  problemsOpinions: string
  descDetail: string
  pathArr: UploadedImage[]
}

export function draftProblem({ selectProblem, problemsOpinions, descDetail }: Draft) {
  if (!selectProblem) return '请选择反馈类型'
  if (!problemsOpinions.trim()) return '请描述您的问题和意见'
  return descDetail.length > LONGEST_DETAIL ? '问题补充字数超出啦！' : ''
}

export const requestOf = ({ selectProblem, problemsOpinions, descDetail, pathArr }: Draft): WorkOrderRequest => ({
  subject: problemsOpinions,
  content: descDetail ? `${problemsOpinions}-${descDetail}` : problemsOpinions,
  agent_group_name: selectProblem,
  url: pathArr.map((image) => (typeof image === 'string' ? image : image.content_url)).join(),
})

async function hasArrived({ agent_group_name: type, subject, content }: WorkOrderRequest) {
  const [newest] = (await getWorkOrderDetails({ type, content: subject, status: 0, page: 1, limit: 1 })).data.records
  return newest?.content === content && Date.now() - timeStamp(newest.createTime) < JUST_NOW
}

export function useWorkOrderForm(descDetail = '') {
  const radioList = shallowRef<string[]>([])
  const draft = usePageForm<Draft>('workOrder', { selectProblem: '', problemsOpinions: '', descDetail, pathArr: [] })
  const contact = computed(() => ({
    name: userInfo.value.realName || userInfo.value.nickName || '',
    ...splitPhone(userInfo.value.phone),
  }))
  const once = sendOnce()

  onLoad(async () => {
    radioList.value = ((await getworkOrderQuestions()).data ?? []).map(({ name }) => name)
  })

  async function file(request: WorkOrderRequest) {
    await once(
      () => submitWorkOrder(request),
      () => hasArrived(request),
    )
    await nav.push('/pages/ecologyCircle/helpFeedback/checkSubmit')
    Object.assign(draft, { selectProblem: '', descDetail: '', pathArr: [] })
  }
  return { radioList, draft, contact, file }
}
