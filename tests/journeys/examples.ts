// How each page is opened by itself. A subject lists its pages in examples/; one that isn't listed needs only a member.
import type { World } from './phone'

export type Example =
  /** `user: ''` is a guest. `sees` is a text that only the loaded page shows. */
  | ({ query?: string; sees?: string | RegExp } & World)
  /** Only a hand-over opens the page: this journey's file reaches it. */
  | { journey: string }

/** By route, without "pages/". A page with several faces has a line for each, with its query behind the route. */
export type Examples = Record<string, Example>

/** The number of a seeded order of the mall, which begins with the day it was placed. */
export const orderNumber = (serial: number, minutesAgo: number) =>
  `${new Date(Date.now() + (8 * 60 - minutesAgo) * 60_000).toISOString().slice(2, 10).replaceAll('-', '')}${serial}`
