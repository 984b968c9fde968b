import { computed, onMounted, ref, shallowRef } from 'vue'
import { aiTongueRecords, DETECTION_STATUS as AT, questionReply, type DetectionDetail } from '@/api/detectionApi'
import { msg } from '@/common/msg'
import { isFailure } from '@/common/request'
import { onReturn, pageRef } from '@/platform/pages'
import { forgetInquiry, keptInquiries, ownDetection, noteInquiry, type Question } from '../inquiry'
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
    const asked = status === AT.inquiry && parsedList<Question>(record?.inquiryJson)
    if (!record || (asked && !asked.length)) return void (step.value = 'unread')
    if (asked) return ask(asked)
    if (status === AT.failed) failure.value = errorMsg
    else finished.value = record
    step.value = status === AT.failed ? 'failed' : 'finished'
  }

  /** Goes on with the first that has no answer; once all have one, they are sent. */
  async function ask(list: Question[]) {
    questions.value = list
    noteInquiry(own.value, { questions: list })
    if (open.value) step.value = 'inquiry'
    else await send()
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
    try {
      await questionReply({ id: own.value, answers })
    } catch (lost) {
      if (!isFailure(lost)) throw lost
      if (!(await hasArrived())) {
        msg.toast(lost.msg)
        return void (step.value = 'unsent')
      }
    }
    noteInquiry(own.value, { answered: true })
    await readResult()
  }

  const choose = (question: Question, answerText: string) =>
    ask(questions.value.map((one) => (one === question ? { ...one, answerText } : one)))

  const forget = () => forgetInquiry(own.value)
  function again() {
    forget()
    own.value = ''
    questions.value = []
    failure.value = ''
    step.value = 'photo'
  }

  async function goOn() {
    if (step.value !== 'photo') return
    // He had left the camera before the answer came.
    if (personId && lastOf() !== last) own.value ||= lastOf()
    if (!own.value) return
    const kept = keptInquiries().find(({ id }) => id === own.value)
    questions.value = kept?.questions ?? []
    await (questions.value.length && !kept?.answered ? ask(questions.value) : readResult())
  }
  onMounted(goOn)
  onReturn(goOn)

  return { step, questions, open, finished, failure, choose, send, readResult, forget, again }
}
