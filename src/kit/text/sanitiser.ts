import { shallowRef } from 'vue'
import type { dealRichText } from '@/common/richText'

/** Large, so it comes with the first text that needs it, or when a list that leads to such texts asks. */
export const sanitiser = shallowRef<typeof dealRichText>()
export async function fetchSanitiser() {
  sanitiser.value ??= (await import('@/common/richText')).dealRichText
}
