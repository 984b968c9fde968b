// What the app says over every page: toasts, the loading indicator and questions. Messages.vue draws them.
import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { onBack } from './back'
import { top } from './openPages'
import { catchSecondTap } from './secondTap'
import { goOnWith, isOver, workNow, type Work } from './work'

export interface Notice {
  text: string
  icon: 'none' | 'success' | 'loading'
  mask: boolean
}
interface ModalOptions {
  title?: string
  /** On what it acts: an order's number, a service and its time. */
  about?: string
  content?: string
  showCancel?: boolean
  confirmText?: string
  cancelText?: string
  /** Both buttons do something: the back key answers neither. */
  isChoice?: boolean
  /** The answer that he came for, filled and on the right: staying, where a question holds him back. */
  wanted?: keyof ModalAnswer
  /** The app asks, and not the page: it's asked wherever the user is. */
  ofApp?: boolean
}
export interface ModalAnswer {
  confirm: boolean
  cancel: boolean
}
interface Question extends Required<Omit<ModalOptions, 'ofApp'>> {
  id: number
  work: Work
  answer: (button?: keyof ModalAnswer) => void
}

/** Toasts and the loading indicator share one place: the later one is seen. */
export const notice = shallowRef<Notice>()
let indicator: Notice | undefined
let timer: ReturnType<typeof setTimeout> | undefined

function show(next?: Notice) {
  clearTimeout(timer)
  notice.value = next
}

/** Says something for a moment. An empty text shows nothing. */
export function toast(text: string, ms = 2000, mask = false, icon: Notice['icon'] = 'none') {
  if (!text || isOver()) return
  show({ text, icon, mask })
  timer = setTimeout(show, ms)
}

/** Says it only when whoever goes on with the same answer says and asks nothing. */
export function toastOtherwise(text: string, ms: number) {
  const [shown, questionsAsked] = [notice.value, asked]
  setTimeout(() => {
    const isSaid = notice.value && notice.value !== shown && notice.value !== indicator
    if (!isSaid && asked === questionsAsked) toast(text, ms)
  })
}

/** For whoever says the same in a better place. */
export const unsay = (text: string) => {
  if (notice.value?.text === text) show()
}

export function showLoading(text = '加载中...', mask = true) {
  if (isOver()) return
  indicator = { text, icon: 'loading', mask }
  show(indicator)
}

/** Says how far the work has come, but never over a toast. */
export function showProgress(text: string) {
  if (!notice.value || notice.value === indicator) showLoading(text)
}

/** A toast that has taken the indicator's place stays. */
export function hideLoading() {
  if (notice.value === indicator && !isOver()) show()
}

/** What waits for an answer. Only the first one of the page that shows, or of the app, is on the screen. */
export const questions = shallowReactive<Question[]>([])
export const question = computed(() => questions.find(({ work: { page } }) => !page || page === top.value))
let asked = 0
let release = () => {}
watch(
  question,
  (now) => {
    release()
    release = now ? onBack(() => leave(now)) : () => {}
  },
  { flush: 'sync' },
)

/**
 * Asks, above everything else; further questions wait for their turn. Without content nothing is asked. A question waits
 * for its page, and nobody is asked for one that he has left; of what was changed he's told all the same.
 */
export function showModal({
  title = '',
  about = '',
  content = '',
  showCancel = true,
  confirmText = '确定',
  cancelText = '取消',
  isChoice = false,
  wanted = 'confirm',
  ofApp = false,
}: ModalOptions) {
  const work = workNow()
  return new Promise<ModalAnswer>((resolve) => {
    if (!content.trim()) return resolve({ confirm: false, cancel: false })
    if (isOver({ ...work, changes: work.changes && !showCancel }) && !ofApp)
      return resolve({ confirm: false, cancel: !isChoice })
    if (ofApp || isOver({ ...work, changes: false })) work.page = undefined
    const question: Question = {
      id: ++asked,
      title,
      about,
      content,
      showCancel,
      confirmText,
      cancelText,
      isChoice,
      wanted,
      work,
      answer(button) {
        catchSecondTap()
        questions.splice(questions.indexOf(question), 1)
        goOnWith(work)
        resolve({ confirm: button === 'confirm', cancel: button === 'cancel' })
      },
    }
    questions.push(question)
  })
}

/** Back key or Escape: the answer is no, or the only one there is. */
export const leave = ({ answer, showCancel, isChoice }: Question) =>
  answer(isChoice ? undefined : showCancel ? 'cancel' : 'confirm')

// Another page shows: the indicator of the one before says nothing of it, and a page that was left asks nothing more.
watch(
  top,
  () => {
    if (notice.value === indicator) show()
    for (const one of [...questions]) if (isOver({ ...one.work, changes: false })) leave({ ...one, showCancel: true })
  },
  { flush: 'sync' },
)
