/** A scale from `min` to `max` in ticks of 1, or of 0.1; every tenth tick has a label. */
export function rulerOf(min: number, max: number, int = false) {
  const perUnit = int ? 1 : 10
  const ticks = (max - min) * perUnit
  const middle = (min + max) / 2
  return {
    ticks,
    labels: Array.from({ length: Math.floor(ticks / 10) + 1 }, (_, i) => min + (i * 10) / perUnit),
    within: (tick: number) => Math.min(ticks, Math.max(0, tick)),
    tickOf: (value: number) => Math.round((value - min) * perUnit),
    valueAt: (tick: number) => (min * perUnit + tick) / perUnit,
    startAt(active: string | number) {
      const asked = { min, max, center: middle }[active] ?? (Number(active) || min)
      return asked < min || asked > max ? middle : asked
    },
  }
}
