// What the app says over every page: toasts, the loading indicator and questions. Messages.vue draws them.
import { shallowReactive, shallowRef } from 'vue'
import { onBack } from './back'
import { catchSecondTap } from './secondTap'

export interface Notice {
  text: string
  icon: 'none' | 'success' | 'loading'
  mask: boolean
}
export interface ModalOptions {
  title?: string
  content?: string
  showCancel?: boolean
  confirmText?: string
  cancelText?: string
}
export interface ModalAnswer {
  confirm: boolean
  cancel: boolean
}
export interface Question extends Required<ModalOptions> {
  id: number
  answer: (button: keyof ModalAnswer) => void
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
  if (!text) return
  show({ text, icon, mask })
  timer = setTimeout(show, ms)
}

/** For whoever says the same in a better place. */
export const unsay = (text: string) => {
  if (notice.value?.text === text) show()
}

export function showLoading(text = '加载中...', mask = true) {
  indicator = { text, icon: 'loading', mask }
  show(indicator)
}

/** Says how far the work has come, but never over a toast. */
export function showProgress(text: string) {
  if (!notice.value || notice.value === indicator) showLoading(text)
}

/** A toast that has taken the indicator's place stays. */
export function hideLoading() {
  if (notice.value === indicator) show()
}

/** What is asked at the moment; only the first one is on the screen. */
export const questions = shallowReactive<Question[]>([])
let asked = 0

/** Asks, above everything else; further questions wait for their turn. Without content nothing is asked. */
export function showModal({
  title = '',
  content = '',
  showCancel = true,
  confirmText = '确定',
  cancelText = '取消',
}: ModalOptions) {
  return new Promise<ModalAnswer>((resolve) => {
    if (!content.trim()) return resolve({ confirm: false, cancel: false })
    const release = onBack(() => questions[0] && leave(questions[0]))
    const question: Question = {
      id: ++asked,
      title,
      content,
      showCancel,
      confirmText,
      cancelText,
      answer(button) {
        release()
        catchSecondTap()
        questions.splice(questions.indexOf(question), 1)
        resolve({ confirm: button === 'confirm', cancel: button === 'cancel' })
      },
    }
    questions.push(question)
  })
}

/** Back key or Escape: the answer is no, or the only one there is. */
export const leave = (question: Question) => question.answer(question.showCancel ? 'cancel' : 'confirm')
