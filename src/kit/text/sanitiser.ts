import { shallowRef } from 'vue'
import type { dealRichText } from '@/common/richText'
import { asOwnWork } from '@/platform/pages'

/** Large, so it comes with the first text that needs it, or when a list that leads to such texts asks. */
export const sanitiser = shallowRef<typeof dealRichText>()
export async function fetchSanitiser() {
  if (sanitiser.value) return
  const { dealRichText } = await asOwnWork(import('@/common/richText'))
  dealRichText('<a href="/">') // The first text takes it several times as long as the next: not one that a reader waits for.
  sanitiser.value = dealRichText
}
