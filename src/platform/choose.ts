import { showOverlay } from './overlay'

/** Lets the user pick one of some short texts; its position, or undefined when the sheet is left. */
export const choose = (choices: string[], about: { title?: string; note?: string } = {}) =>
  showOverlay<number>(() => import('./Choices.vue'), { ...about, choices })
