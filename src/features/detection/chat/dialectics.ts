import { computed, ref, shallowRef } from 'vue'
import { aiTongueRecords, DETECTION_STATUS as AT, questionReply, type DetectionDetail } from '@/api/detectionApi'
import { onShow, pageRef } from '@/platform/pages'
import { forgetInquiry, keptInquiries, ownDetection, saveQuestions, type Question } from '../inquiry'
import { pollDetectionRecord, usePause } from '../poll'
import { parsedList } from '../report/findings'

/** `unsent`: the answers haven't arrived; `unread`: the server's word hasn't. Both are tried again. */
type Step = 'photo' | 'inquiry' | 'sending' | 'unsent' | 'analysing' | 'unread' | 'failed' | 'finished'

/**
 * The dialectics test of a person from the photo, by the inquiry, to its result. It's a new one; without `personId` it goes on
 * with the last.
 */
export function useDialectics(personId?: string) {
  const step = ref<Step>('photo')
  const questions = shallowRef<Question[]>([])
  const open = computed(() => questions.value.find(({ answerText }) => !answerText))
  const finished = shallowRef<DetectionDetail>()
  const failure = ref('')
  const pause = usePause()
  const own = ownDetection.use()
  const lastOf = () => keptInquiries().find((one) => !personId || one.personId === personId)?.id ?? ''
  const last = pageRef('last', lastOf()).value
  if (!personId) own.value ||= last

  async function readResult() {
    step.value = 'analysing'
    const { status, errorMsg, record } = await pollDetectionRecord(own.value, pause, {
      inquiry: !questions.value.length,
    })
    if (!record) return void (step.value = 'unread')
    if (status === AT.inquiry) return ask(parsedList(record.inquiryJson))
    if (status === AT.failed) failure.value = errorMsg
    else finished.value = record
    step.value = status === AT.failed ? 'failed' : 'finished'
  }

  function ask(list: Question[]) {
    questions.value = list
    saveQuestions(own.value, list)
    step.value = open.value ? 'inquiry' : 'unsent'
  }

  /** The answers may have arrived though their reply didn't. */
  const hasArrived = () =>
    aiTongueRecords({ id: own.value }).then(
      ({ data }) => data.status !== AT.inquiry,
      () => false,
    )

  async function send() {
    step.value = 'sending'
    const answers = questions.value.map(({ questionIndex, answerText }) => ({
      questionIndex,
      answerCode: answerText!,
    }))
    if (!(await questionReply({ id: own.value, answers }).then(() => true, hasArrived)))
      return void (step.value = 'unsent')
    saveQuestions(own.value, [])
    await readResult()
  }

  async function choose(question: Question, answerText: string) {
    ask(questions.value.map((one) => (one === question ? { ...one, answerText } : one)))
    if (!open.value) await send()
  }

  const forget = () => forgetInquiry(own.value)
  function again() {
    forget()
    own.value = ''
    questions.value = []
    failure.value = ''
    step.value = 'photo'
  }

  onShow(async () => {
    if (step.value !== 'photo') return
    // He had left the camera before the answer came.
    if (personId && lastOf() !== last) own.value ||= lastOf()
    if (!own.value) return
    const kept = keptInquiries().find(({ id }) => id === own.value)
    if (kept?.questions.length) return ask(kept.questions)
    await readResult()
  })

  return { step, questions, open, finished, failure, choose, send, readResult, forget, again }
}
