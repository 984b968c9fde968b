// The one way of filing a work order, behind both forms and the report of a post.
import { computed, shallowRef } from 'vue'
import { getworkOrderQuestions, submitWorkOrder, type WorkOrderRequest, getWorkOrderDetails } from '@/api/feedback'
import { isWrong } from '@/common/msg'
import { splitPhone } from '@/common/phone'
import { useDraft } from '@/kit/edit/useDraft'
import type { UploadedImage } from '@/kit/upload/ImageUpload.vue'
import { uploadProblem } from '@/kit/upload/uploads'
import { nav, onLoad } from '@/platform/pages'
import { NEWEST, sendOnce } from '@/session/sendOnce'
import { userInfo } from '@/session/user'

export const LONGEST_SUBJECT = 50
export const LONGEST_DETAIL = 1000

interface Draft {
  selectProblem: string
  problemsOpinions: string
  descDetail: string
  pathArr: UploadedImage[]
}

/**
 * Answers the first objection in the form's order, or an empty text when the draft may be sent. A
 * detail of exactly 1000 characters still passes, and a description of mere spaces does not.
 */
export function workOrderProblem({ selectProblem, problemsOpinions, descDetail }: Draft) {
  if (!selectProblem) return '请选择反馈类型'
  if (!problemsOpinions.trim()) return '请描述您的问题和意见'
  return descDetail.length > LONGEST_DETAIL ? '问题补充字数超出啦！' : ''
}

/**
 * The detail follows the description after a dash, which is left out with an empty detail.
 * Pictures may be plain addresses or objects, and end up in one text separated by commas.
 */
export const workOrderRequest = ({
  selectProblem,
  problemsOpinions,
  descDetail,
  pathArr,
}: Draft): WorkOrderRequest => ({
  subject: problemsOpinions,
  content: descDetail ? `${problemsOpinions}-${descDetail}` : problemsOpinions,
  agent_group_name: selectProblem,
  url: pathArr.map((image) => (typeof image === 'string' ? image : image.content_url)).join(),
})

const once = sendOnce('work order', {
  about: ({ content }: WorkOrderRequest) => content,
  list: { name: '我的工单', url: '/pages/ecologyCircle/helpFeedback/myWorksheet' },
  records: {
    async read({ agent_group_name: type, content }: WorkOrderRequest) {
      // Only the first 50 characters go into the query. `isSame` below compares the type and the
      // whole content, so a shared beginning alone doesn't make two orders the same.
      const query = { ...NEWEST, type, content: content.slice(0, LONGEST_SUBJECT), status: 0 }
      return (await getWorkOrderDetails(query)).data.records.map((order) => ({ ...order, id: order.ticketId }))
    },
    isSame: (sent, order) => sent.agent_group_name === order.type && sent.content === order.content,
    state: () => 'due',
    nameOf: ({ content }) => content,
    answer: () => undefined as unknown,
  },
})

export const fileWorkOrder = (request: WorkOrderRequest) => once(request, submitWorkOrder)

/** `orderId`: the order that it's about. */
export function useWorkOrderForm(orderId = '') {
  const radioList = shallowRef<string[]>([])
  // The key contains the order's id, so drafts about different orders stay apart, and the detail
  // starts with that id if there is one.
  const { form: draft, forget } = useDraft<Draft>(`work order ${orderId}`, {
    selectProblem: '',
    problemsOpinions: '',
    descDetail: orderId && `订单号:${orderId}`,
    pathArr: [],
  })
  const contact = computed(() => ({
    name: userInfo.value.realName || userInfo.value.nickName || '',
    ...splitPhone(userInfo.value.phone),
  }))

  onLoad(async () => {
    radioList.value = ((await getworkOrderQuestions()).data ?? []).map(({ name }) => name)
  })

  // Stops before sending while there is a problem with the uploads. When filing rejects, nothing
  // after it runs: the user stays on the form and the draft is kept.
  async function file(request: WorkOrderRequest) {
    if (isWrong(uploadProblem())) return
    await fileWorkOrder(request)
    await nav.push('/pages/ecologyCircle/helpFeedback/checkSubmit')
    Object.assign(draft, { selectProblem: '', descDetail: '', pathArr: [] })
    forget()
  }
  return { radioList, draft, contact, file }
}
