import { onErrorCaptured, type FunctionalComponent } from 'vue'
import { inDrawing } from '@/platform/drawing'

/** Draws a row by itself, in a list with `useRows()`. */
export const Row: FunctionalComponent = (_, { slots }) => slots.default?.()

/** A row that can't be drawn takes only itself along. */
export function useRows() {
  onErrorCaptured((error, _, where) => {
    if (!inDrawing(where)) return
    console.error(error)
    return false
  })
}
