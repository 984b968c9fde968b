import type * as bigStorage from '@/platform/bigStorage'
import type { nav as Nav } from '@/platform/pages'

declare global {
  interface Window {
    nav: typeof Nav
    log: string[]
    big: typeof bigStorage
  }
}
