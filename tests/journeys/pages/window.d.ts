import type * as bigStorage from '@/platform/bigStorage'
import type { nav as Nav } from '@/platform/pages'

declare global {
  interface Window {
    nav: typeof Nav
    log: string[]
    big: typeof bigStorage
    /** Calls that a slow line holds up. */
    underWay?: number
    /** What has moved by itself, as jumps.ts writes it down. */
    jumps: string[]
    /** What the app has said since the page was loaded, and when. */
    said: { text: string; at: number }[]
    /** What webkit/inPage.js does for the journeys in WebKit. */
    journey?: {
      find: (selector: string) => HTMLElement[]
      act: (selector: string, name: string, argument: unknown) => Promise<{ value: unknown } | { wait: string }>
      giveFiles: (files: unknown) => void
      isTapped: () => boolean
    }
  }
}
