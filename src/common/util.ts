import { URL_BASE } from './project'

/** The web address that share links start with; it ends with "/". */
export const getHost = () => URL_BASE

// Values and lists

const TYPE_NAMES: Record<string, string | undefined> = {
  Boolean: 'boolean',
  Number: 'number',
  String: 'string',
  Function: 'function',
  Array: 'array',
  Date: 'date',
  RegExp: 'regExp',
  Undefined: 'undefined',
  Null: 'null',
  Object: 'object',
}

export const getObjType = (value: unknown) => TYPE_NAMES[Object.prototype.toString.call(value).slice(8, -1)]

/** Copies lists and plain records all the way down; everything else is shared. */
export function deepClone<T>(value: T): T {
  if (Array.isArray(value)) return value.map(deepClone) as T
  if (getObjType(value) !== 'object') return value
  return Object.fromEntries(Object.entries(value as object).map(([key, part]) => [key, deepClone(part)])) as T
}

/** A record of those fields alone. */
export const pick = <T extends object, K extends keyof T>(record: T, ...fields: K[]) =>
  Object.fromEntries(fields.map((field) => [field, record[field]])) as Pick<T, K>

/** The server joins pictures, codes and amounts by commas. */
export const splitList = (joined?: string | null) => (joined ?? '').split(',').filter(Boolean)

/**
 * A sorted copy of the list in which `fold` has joined neighbours: it gets a line and the next one, may add the next
 * one's amount to the first, and answers true when the next one is to go.
 */
export function mergeGoods<T>(list: readonly T[], fold: (kept: T, next: T) => unknown, key?: keyof T) {
  const rank = (item: T) => Number(key === undefined ? item : item[key])
  const merged: T[] = []
  const copies = list.map((item) => (getObjType(item) === 'object' ? { ...item } : item))
  for (const item of copies.sort((a, b) => rank(a) - rank(b))) {
    if (merged.length && (fold(merged.at(-1)!, item) || merged.at(-1) === item)) continue
    merged.push(item)
  }
  return merged
}

// When a function runs

type Action<This, Given extends unknown[], Result = void> = (this: This, ...given: Given) => Result

/** Ignores calls while one is still at work, however that one ends. In a list `rowOf` says which row is held: the others aren't. */
export function preventRepeat<This, Given extends unknown[]>(
  action: Action<This, Given, unknown>,
  rowOf: (...given: Given) => unknown = () => '',
) {
  const busy = new Set<unknown>()
  return async function (this: This, ...given: Given) {
    const row = rowOf(...given)
    if (busy.has(row)) return
    busy.add(row)
    try {
      await action.apply(this, given)
    } finally {
      busy.delete(row)
    }
  }
}

/** Runs at once, then ignores calls for `period` ms. */
export function immediateThrottle<This, Given extends unknown[], Result>(
  action: Action<This, Given, Result>,
  period: number,
) {
  let resting = false
  return function (this: This, ...given: Given) {
    if (resting) return
    resting = true
    setTimeout(() => {
      resting = false
    }, period)
    return action.apply(this, given)
  }
}
