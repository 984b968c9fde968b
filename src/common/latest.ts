/** Of runs that overlap only the last one counts: each asks, after it has waited, whether it still does. */
export function latest() {
  let last = 0
  return () => {
    const own = ++last
    return () => own === last
  }
}
