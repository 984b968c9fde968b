// Everything that a page needs of the stack it stands in.
import { top } from './openPages'

export { currentPages, depth, top } from './openPages'
export { absolute, isShown, keepQuery, nav, noteLink, parseQuery, preload } from './stack'
export { asOwnWork, forApp, forPage, readAgain, readBelow, toItsEnd } from './work'
export type { Page, PageOptions, Query } from './openPages'
export * from './hooks'
export { pageRef, pageValue } from './pageValues'
export * from './events'
export * from './size'
export { setTabBadge } from './tabBar'

/** The box that an element scrolls in. */
export function scrollerOf(element: HTMLElement) {
  let box = element.parentElement
  while (box && !/auto|scroll/.test(getComputedStyle(box).overflowY)) box = box.parentElement
  return box
}

/** Scrolls the page on top. */
export const scrollTo = (to: number, ms = 0) =>
  top.value?.el?.scrollTo({ top: to, behavior: ms > 0 ? 'smooth' : 'instant' })
