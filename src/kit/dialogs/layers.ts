// What lies above what. Messages of the platform (toasts, questions) lie above all of these.
import type { InjectionKey } from 'vue'

/** Lowest first. */
export const levels = {
  confirmSheet: 900,
  confirm: 910,
  simplePopup: 920,
  loading: 930,
  kitMask: 990,
  kitPopup: 991,
  kitModalMask: 992,
  kitModal: 993,
  popUp: 999,
  pageLoading: 9998,
  tips: 100000,
} as const

/** True for whatever is drawn inside a layer. */
export const IN_LAYER: InjectionKey<boolean> = Symbol('in layer')

const open: { page: unknown; z: number }[] = []

/** The table's level, or just above the page's topmost open layer: what opens later is never hidden by what is open. */
export function takeLevel(level: number, page: unknown) {
  const taken = { page, z: Math.max(level, ...open.filter((other) => other.page === page).map((other) => other.z + 1)) }
  open.push(taken)
  return {
    z: taken.z,
    free: () => {
      const at = open.indexOf(taken)
      if (at >= 0) open.splice(at, 1)
    },
  }
}
