/** `const isLatest = start()`: of runs that overlap only the last one counts, and each asks so after it has waited. */
export function latest() {
  let last = 0
  return () => {
    const own = ++last
    return () => own === last
  }
}

/**
 * For what a tap asks before it opens a sheet, a question or a page: `const isLatest = lastTap()`. Any other action that
 * is tapped meanwhile takes its place, since `ActionButton` counts here too.
 */
export const lastTap = latest()
