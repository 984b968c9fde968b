// What the camera leaves for the two chats, and an inquiry that isn't finished. All of it goes with a logout.
import type { InquiryQuestion } from '@/api/detectionApi'
import { pageValue } from '@/platform/pages'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'

export const CONSTITUTION_ID = 'ai-detectionid-body'
export const INQUIRY_ID = 'ai-detectionid-iq'
const QUESTIONS = 'questionData'
const PERSON = 'inquiryPerson'
/** The test that a chat is about; the camera above it gives it. The phone knows only which was begun last, in any window. */
export const ownDetection = pageValue('inquiry', '')

/** Questions are asked in their order: the first without an answer is the open one. */
export interface Question extends InquiryQuestion {
  /** The chosen option. */ answerText?: string
}

export function savedQuestions() {
  return getStorage(INQUIRY_ID) ? getStorage<Question[]>(QUESTIONS, []) : []
}
export const saveQuestions = (questions: Question[]) => setStorage(QUESTIONS, questions)
/** Whoever is tested: another one's answers are no answers of his. */
export function keepInquiry(id: string, personId = '') {
  setStorage(INQUIRY_ID, id)
  setStorage(PERSON, personId)
}
/** The test that has taken its count, and whose result hasn't been seen yet: that person's, or anybody's when a chat only goes on with it. */
export const keptInquiry = (personId?: string) =>
  !personId || getStorage(PERSON) === personId ? getStorage(INQUIRY_ID) : ''
export function forgetQuestions() {
  for (const key of [QUESTIONS, 'incompleteQuestion']) removeStorage(key)
}
export function forgetInquiry() {
  forgetQuestions()
  removeStorage(INQUIRY_ID)
  removeStorage(PERSON)
}
