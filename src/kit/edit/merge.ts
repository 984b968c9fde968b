import { isRecord } from '@/platform/storage'

/** Forms are plain values: they outlive a reload. */
export const copyOf = <F>(form: F) => JSON.parse(JSON.stringify(form)) as F
export const same = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b)

/**
 * The user's own changes over what stands now. `opened` is what he saw before them. Fields that somebody else has changed
 * too, and otherwise, come out as the user has them, and are named in `both`.
 */
export function merge<F extends object>(opened: F, mine: F, now: F) {
  const both: (keyof F & string)[] = []
  const record = { ...now }
  for (const key of Object.keys(mine) as (keyof F & string)[]) {
    const [was, typed, stands] = [opened[key], mine[key], now[key]]
    if (same(typed, was) || same(typed, stands)) continue
    if (isRecord(was) && isRecord(typed) && isRecord(stands)) {
      const part = merge(was, typed, stands)
      record[key] = part.record as F[typeof key]
      if (part.both.length) both.push(key)
      continue
    }
    record[key] = typed
    if (!same(was, stands)) both.push(key)
  }
  return { record, both }
}
