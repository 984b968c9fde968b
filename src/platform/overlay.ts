import type { Component } from 'vue'
import { top } from './openPages'
import { asOwnWork, workNow } from './work'

/** Of several that were asked for before one of them was there, the last one opens. */
let asked = 0

/**
 * Lays a component over everything, as a sheet at the bottom, over the whole screen or, "clear", over a screen that
 * still shines through, until it emits "done" with its answer. Going back answers undefined. So does what comes too
 * late, its code or what it shows: the user has gone on, closed what he asked in, or asked for something else.
 */
export async function showOverlay<Answer>(
  load: () => Promise<{ default: Component }>,
  props: object | Promise<object> = {},
  shape: 'sheet' | 'screen' | 'clear' = 'sheet',
): Promise<Answer | undefined> {
  const own = workNow()
  const turn = own.page ? ++asked : 0
  const [{ layOver }, { default: component }, given] = await asOwnWork(
    Promise.all([import('./overlayBox'), load(), props]),
  )
  if (own.page && (turn !== asked || own.page !== top.value)) return
  return asOwnWork(layOver<Answer>(component, given, shape, own.page, () => asked++))
}
