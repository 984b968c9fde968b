import { ref, watch } from 'vue'
import { on, top, usePage } from '@/platform/pages'

/** Whoever searches says so: the same words may find more by now. */
export const SEARCHED = 'searched'

/** Loads a list anew when something else is asked for, and at each search in its page while it's seen there. */
export function useAsked(input: () => unknown, restart: () => unknown, isSeen = () => true) {
  const page = usePage()
  const searches = ref(0)
  on(SEARCHED, () => top.value === page && isSeen() && searches.value++)
  watch(() => JSON.stringify([input(), searches.value]), restart)
}
