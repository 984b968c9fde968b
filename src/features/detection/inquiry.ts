// What the camera leaves for the two chats, and the inquiries that aren't finished. All of it goes with a logout.
import type { InquiryQuestion } from '@/api/detectionApi'
import { msg } from '@/common/msg'
import { nav, pageValue } from '@/platform/pages'
import { getStorage, removeStorage, setStorage } from '@/platform/smallStorage'

export const CONSTITUTION_ID = 'ai-detectionid-body'
const INQUIRIES = 'ai-detectionid-iq'
/** The test that a chat is about; the camera above it gives it. The phone knows only which was begun last, in any window. */
export const ownDetection = pageValue('inquiry', '')

/** Questions are asked in their order: the first without an answer is the open one. */
export interface Question extends InquiryQuestion {
  /** The chosen option. */ answerText?: string
}
/** A test that has taken its count, and whose result hasn't been seen yet. */
export interface Inquiry {
  id: string
  personId?: string
  questions: Question[]
  /** The answers have arrived; the server may still ask for a while. */ answered?: true
}

/** One of each tested person, since a family shares a phone: first the one that was begun or gone on with last. */
export const keptInquiries = () => getStorage<Inquiry[]>(INQUIRIES, [])
const keep = (kept: Inquiry[]) => (kept.length ? setStorage(INQUIRIES, kept) : removeStorage(INQUIRIES))
const without = (id: string) => keptInquiries().filter((one) => one.id !== id)

/** Only a new one of the same person takes the place of one that was begun. */
export const keepInquiry = (begun: Inquiry) =>
  keep([begun, ...without(begun.id).filter(({ personId }) => personId !== begun.personId)])
export const noteInquiry = (id: string, now: Partial<Inquiry>) =>
  keep(keptInquiries().map((one) => (one.id === id ? { ...one, ...now } : one)))
export const forgetInquiry = (id: string) => keep(without(id))

/** Its person goes on with it, or begins a new one. */
export async function offerInquiry(begun: Inquiry, person: string, anew: () => unknown) {
  const { confirm, cancel } = await msg.showModal({
    about: person,
    content: '上次还有未完成的检测，是否继续？',
    cancelText: '重新开始',
    confirmText: '继续检测',
    isChoice: true,
  })
  if (cancel) return anew()
  if (!confirm) return
  // With what another window has answered meanwhile.
  keepInquiry(keptInquiries().find(({ id }) => id === begun.id) ?? begun)
  return nav.push('/pages/detection/intelligentTesting/intelligentTesting')
}
