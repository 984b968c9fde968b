// When the sections of the tab pages load, and what several of them ask for at the same time.
import { onScopeDispose } from 'vue'
import { slideshow } from '@/api/config'
import { getMenuList, noticeOfHome } from '@/api/home'

type Load = () => unknown
const loads = new Set<Load>()
let begun = false

/** Loads a section whenever a tab page begins or is reloaded; one that is built later loads at once. */
export function onHomeInit(load: Load) {
  loads.add(load)
  onScopeDispose(() => loads.delete(load))
  if (begun) load()
}
/** Resolves when all sections have what they asked for, or know that they won't get it. */
export function initHome() {
  begun = true
  return Promise.all([...loads].map((load) => load()))
}

/** Whoever asks within this time gets the same answer. */
const TOGETHER = 3000

function together<T>(ask: () => Promise<T>) {
  let asked: Promise<T> | undefined
  return () => {
    if (!asked) {
      const own = (asked = ask())
      const forget = () => {
        if (asked === own) asked = undefined
      }
      own.catch(forget)
      setTimeout(forget, TOGETHER)
    }
    return asked
  }
}

export const homeContents = together(slideshow)
export const homeMenu = together(() => getMenuList({ place: 1 }))
export const homeNotices = together(noticeOfHome)
