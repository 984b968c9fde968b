import { inWeChat } from '@/platform/device'
import { currentPages } from '@/platform/pages'
import type { Id } from './endpoint'
import { URL_BASE } from './project'

export { setCartBadge } from './cartBadge'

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

/** True only for a record without keys: whoever awaits a missing value must ask for that. */
export const isNull = (value: unknown) => getObjType(value) === 'object' && Object.keys(value as object).length === 0

/** Copies lists and plain records all the way down; everything else is shared. */
export function deepClone<T>(value: T): T {
  if (Array.isArray(value)) return value.map(deepClone) as T
  if (getObjType(value) !== 'object') return value
  return Object.fromEntries(Object.entries(value as object).map(([key, part]) => [key, deepClone(part)])) as T
}

/** Ids come as numbers and as their digits. */
const same = (a: unknown, b: unknown) => String(a) === String(b)

export const findArrayIndex = (list: readonly { value: unknown }[], value: unknown) =>
  list.findIndex((item) => same(item.value, value))

export function spliceByIndex(list: unknown, index: number) {
  if (Array.isArray(list)) list.splice(index, 1)
}

/** Removes every element with this id. */
export function spliceById(list: { id: Id }[], id: Id) {
  if (!Array.isArray(list)) return
  for (let index = list.length - 1; index >= 0; index--) if (same(list[index]!.id, id)) list.splice(index, 1)
}

/** The server joins pictures, codes and amounts by commas. */
export const splitList = (joined?: string | null) => (joined ?? '').split(',').filter(Boolean)

/** The values of both lists, each once. */
export const getArrDiff = <T>(first: readonly T[], second: readonly T[]) => [...new Set([...first, ...second])]

/** Where `part` ends in the text, for each time it occurs. */
export function findStringIndex(text: string, part: string) {
  if (!part) return []
  let end = 0
  return text
    .split(part)
    .slice(0, -1)
    .map((before) => (end += before.length + part.length))
}

/**
 * A sorted copy of the list in which `fold` has joined neighbours: it gets a line and the next one, may add the next
 * one's amount to the first, and answers true when the next one is to go.
 */
export function mergeGoods<T>(list: readonly T[], fold: (kept: T, next: T) => unknown, key?: keyof T) {
  const rank = (item: T) => Number(key === undefined ? item : item[key])
  const merged: T[] = []
  for (const item of deepClone([...list]).sort((a, b) => rank(a) - rank(b))) {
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

/** Runs once, `wait` ms after the last call. */
export function debounce<This, Given extends unknown[]>(action: Action<This, Given, unknown>, wait: number) {
  let timer: ReturnType<typeof setTimeout>
  return function (this: This, ...given: Given) {
    clearTimeout(timer)
    timer = setTimeout(() => action.apply(this, given), wait)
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

/** Like `debounce`, but a call that comes more than `wait` ms after the last run runs at once. */
export function fnThrottle<This, Given extends unknown[]>(action: Action<This, Given, unknown>, wait: number) {
  let timer: ReturnType<typeof setTimeout>
  let last = 0
  return function (this: This, ...given: Given) {
    clearTimeout(timer)
    if (last && Date.now() - last > wait) {
      last = 0
      action.apply(this, given)
      return
    }
    last = Date.now()
    timer = setTimeout(() => {
      action.apply(this, given)
      last = Date.now()
    }, wait)
  }
}

/** Repeats until `tick` answers true or another page is on top. */
export function createInterval(tick: () => unknown, period = 1000) {
  const page = currentPages().at(-1)
  const timer = setInterval(() => {
    if (tick() || currentPages().at(-1) !== page) clearInterval(timer)
  }, period)
  return timer
}

/** Which browser the download page stands in. */
export const checkBrowse = () => ({ isWeixin: inWeChat() })
