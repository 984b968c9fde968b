// Keeps this shop to what the app's types say: it sends no field that they don't name, and hears of none.
import type { Shape } from '@/common/whole'

type Fields = Record<string, Shape>
const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** The shapes of the fields, where one address has several declarations; each of them may name what the others don't. */
function fieldsOf(shapes: Shape[], terse?: boolean) {
  const all = new Map<string, Shape[]>()
  for (const shape of shapes) {
    if (typeof shape !== 'function') continue
    for (const [name, part] of Object.entries(shape() as Fields)) {
      if (terse && name.startsWith('?') && name !== '?data') continue
      const key = name.replace('?', '')
      all.set(key, [...(all.get(key) ?? []), part])
    }
  }
  return all
}
/** What is a record or a list of such has the record's shape alone. */
const itemsOf = (shapes: Shape[]) =>
  shapes.flatMap((shape) => (Array.isArray(shape) ? shape : typeof shape === 'function' ? [shape] : []))

/** Of `count` ways to say the same, the one of this place: each place has its own, and keeps to it. */
export const wayOf = (place: string, count = 2) =>
  [...place].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 9973, 0) % count

/** Amounts that come back are numbers here, and must still be then. */
const asNumber = (value: unknown) => (typeof value === 'string' && value ? Number(value) : value)
/** Ids go out as numbers in one place, as texts in another. */
function asId(value: unknown, place: string) {
  const digits = String(value)
  if (!/^[1-9]\d{0,14}$/.test(digits)) return value
  return wayOf(place) ? Number(digits) : digits
}
const isNothing = (value: unknown) => value === null || (Array.isArray(value) && !value.length)

/**
 * What the types name of an answer. Nothing is an empty list or record, null, or no field at all. `terse`: only what they
 * promise.
 */
export function cut(value: unknown, shapes: Shape[], place: string, terse?: boolean): unknown {
  if (isNothing(value) && wayOf(place)) return undefined
  if (value === null && shapes.some((shape) => typeof shape === 'function') && wayOf(place, 3)) return {}
  if (Array.isArray(value)) return value.map((item) => cut(item, itemsOf(shapes), place, terse))
  if (isRecord(value)) {
    if (!shapes.some((shape) => typeof shape === 'function')) return value
    const fields = fieldsOf(shapes, terse)
    return Object.fromEntries(
      Object.entries(value).flatMap(([name, part]) => {
        const its = fields.get(name) ?? fields.get('*')
        const said = its && cut(part, its, `${place} ${name}`, terse)
        return said === undefined ? [] : [[name, said]]
      }),
    )
  }
  const isAll = (kind: Shape) => shapes.length && shapes.every((shape) => shape === kind)
  if (isAll(1) && typeof value === 'number') return wayOf(place, 3) ? value : String(value)
  return isAll(0) ? asId(value, place) : isAll('decimal') ? asNumber(value) : value
}

/** The fields of a request that no type names, by their way: "orders.proxyUserId". */
export function unnamed(sent: unknown, shapes: Shape[], way = ''): string[] {
  if (Array.isArray(sent)) return [...new Set(sent.flatMap((item) => unnamed(item, itemsOf(shapes), way)))]
  if (!isRecord(sent) || !shapes.some((shape) => typeof shape === 'function')) return []
  const fields = fieldsOf(shapes)
  return Object.entries(sent).flatMap(([name, part]) => {
    const its = fields.get(name) ?? fields.get('*')
    return its ? unnamed(part, its, `${way}${name}.`) : [way + name]
  })
}

const isOf = (value: unknown, shape: Shape) => {
  if (shape === 2) return true
  if (shape === 0) return typeof value === 'string' || typeof value === 'number'
  if (typeof shape === 'function') return typeof value === 'object'
  if (Array.isArray(shape)) return Array.isArray(value)
  return typeof value === (shape === 1 || shape === 'decimal' ? 'number' : shape || 'string')
}
/** What a request's body has in another type than its own says: "orders.totalMoney: 128". An unknown number goes as null. */
export function mistyped(sent: unknown, shapes: Shape[], way = ''): string[] {
  if (sent === null || sent === undefined || !shapes.length) return []
  if (!shapes.some((shape) => isOf(sent, shape))) return [`${way}: ${JSON.stringify(sent)}`]
  if (Array.isArray(sent)) return [...new Set(sent.flatMap((item) => mistyped(item, itemsOf(shapes), way)))]
  if (!isRecord(sent)) return []
  const fields = fieldsOf(shapes)
  const isPromised = (name: string) =>
    shapes.every((shape) => typeof shape === 'function' && Object.hasOwn(shape(), name))
  return Object.entries(sent).flatMap(([name, part]) => {
    const its = way ? `${way}.${name}` : name
    if (part === null && isPromised(name)) return [`${its}: null`]
    return mistyped(part, fields.get(name) ?? fields.get('*') ?? [], its)
  })
}
