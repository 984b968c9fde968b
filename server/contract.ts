// Keeps this shop to what the app's types say: it sends no field that they don't name, and hears of none.
import type { Declaration } from '@/common/endpoint'
import type { Shape } from '@/common/whole'
import { parsed } from './reading'
import { control } from './subject'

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
export const cut = (value: unknown, shapes: Shape[], place: string, terse?: boolean) =>
  cutter(shapes, place, terse)(value)

/** A list may have thousands of records: what is said of each is found out once. */
function cutter(shapes: Shape[], place: string, terse?: boolean): (value: unknown) => unknown {
  const [way, wayOfThree] = [wayOf(place), wayOf(place, 3)]
  const mayBeRecord = shapes.some((shape) => typeof shape === 'function')
  const kind = shapes.every((shape) => shape === shapes[0]) ? shapes[0] : undefined
  let items: ReturnType<typeof cutter> | undefined
  let fields: Map<string, Shape[]> | undefined
  const parts = new Map<string, ReturnType<typeof cutter> | undefined>()
  function partNamed(name: string) {
    if (!parts.has(name)) {
      fields ??= fieldsOf(shapes, terse)
      const its = fields.get(name) ?? fields.get('*')
      parts.set(name, its && cutter(its, `${place} ${name}`, terse))
    }
    return parts.get(name)
  }
  return (value) => {
    if (isNothing(value) && way) return undefined
    if (value === null && mayBeRecord && wayOfThree) return {}
    if (Array.isArray(value)) return value.map((items ??= cutter(itemsOf(shapes), place, terse)))
    if (isRecord(value)) {
      if (!mayBeRecord) return value
      const said = Object.entries(value).map(([name, part]) => [name, partNamed(name)?.(part)])
      return Object.fromEntries(said.filter(([, part]) => part !== undefined))
    }
    if (kind === 1 && typeof value === 'number') return wayOfThree ? value : String(value)
    return kind === 0 ? asId(value, place) : kind === 'decimal' ? asNumber(value) : value
  }
}

/** The fields of a request that no type names, by their way: "orders.proxyUserId". */
export function unnamed(sent: unknown, shapes: Shape[], way = ''): string[] {
  if (Array.isArray(sent)) return [...new Set(sent.flatMap((item) => unnamed(item, itemsOf(shapes), way)))]
  if (!isRecord(sent) || !shapes.some((shape) => typeof shape === 'function')) return []
  const fields = fieldsOf(shapes)
  return Object.entries(sent).flatMap(([name, part]) => {
    const its = fields.get(name) ?? fields.get('*')
    return its ? unnamed(part, its, `${way}${name}.`) : part instanceof File ? [] : [way + name]
  })
}

/** A record of which somebody learns a part. */
export class Glimpse {
  constructor(fields: object) {
    Object.assign(this, fields)
  }
}

/** As much of JSON Schema as build/openapi writes. */
interface Schema {
  $ref?: string
  /** A file. */
  format?: 'binary'
  allOf?: Schema[]
  anyOf?: Schema[]
  not?: Schema
  type?: string | string[]
  const?: unknown
  enum?: unknown[]
  items?: Schema
  properties?: Record<string, Schema>
  required?: string[]
  additionalProperties?: Schema
}
type Content = { content: Record<string, { schema: Schema }> }
type Parameter = { name: string; in: string; required: boolean; schema?: Schema } & Partial<Content>
export interface Operation {
  parameters: Parameter[]
  requestBody?: Partial<Content> & { required?: boolean }
  responses: { 200: Content }
}
export interface Contract {
  paths: Record<string, Record<string, Operation>>
  components: { schemas: Record<string, Schema> }
}

let schemas: Record<string, Schema> = {}
/** None, unless a contract has come. */
export const operations = new Map<string, Operation>()
/** Journeys bring what other servers are built by: from then on this shop and the app are held to it. */
export function holdTo({ paths, components }: Contract) {
  schemas = components.schemas
  for (const [path, methods] of Object.entries(paths))
    for (const [method, operation] of Object.entries(methods))
      operations.set(`${method} ${path.replace(/\{\w+\}/g, ':')}`, operation)
}
control('contract', holdTo)
export const operationOf = ({ method, path, service }: Declaration) =>
  operations.get(`${method.toLowerCase()} /${service ?? 'api'}${path.split('?')[0]!.replace(/:\w+\*?/g, ':')}`)

const named = (ref: string) => schemas[ref.split('/').at(-1)!]!
function kindsOf(value: unknown) {
  if (value === null) return ['null']
  return Array.isArray(value) ? ['array'] : [typeof value, Number.isInteger(value) && 'integer']
}
/** A text, a list or a record without content may be left out, or be null. */
const canBeNothing = ({ $ref, allOf = [], anyOf = allOf, type, enum: values }: Schema): boolean => {
  if ($ref) return canBeNothing(named($ref))
  return anyOf.some(canBeNothing) || (values ? values.includes('') : NOTHING.includes(String(type)))
}
const NOTHING = ['string', 'array', 'object', 'null']
/**
 * Where a value isn't what a schema says: "orders.totalMoney: 128". What is `sent` has no field that the schema doesn't
 * name; answers are cut later.
 */
const comparing = (sent: boolean) =>
  function misfits(value: unknown, schema: Schema, way = ''): string[] {
    const { $ref, allOf, anyOf, type, items = {}, properties = {}, required = [], additionalProperties = {} } = schema
    if ($ref) return misfits(value, named($ref), way)
    if (allOf) return allOf.flatMap((one) => misfits(value, one, way))
    if (anyOf) return anyOf.map((one) => misfits(value, one, way)).reduce((a, b) => (b.length < a.length ? b : a))
    if (schema.format || value instanceof File)
      return schema.format && value instanceof File ? [] : [`${way}: ${schema.format ? 'no file' : 'a file'}`]
    if (schema.not && !misfits(value, schema.not).length) return [`${way}: ${String(value)}`]
    const values = 'const' in schema ? [schema.const] : schema.enum
    if ((type && !kindsOf(value).some((kind) => kind && type.includes(kind))) || (values && !values.includes(value)))
      return [`${way}: ${JSON.stringify(value)?.slice(0, 80)}`]
    if (Array.isArray(value)) return [...new Set(value.flatMap((item) => misfits(item, items, way)))]
    if (!isRecord(value)) return []
    const isWhole = sent && schema.properties && !schema.additionalProperties
    const promised = value instanceof Glimpse ? [] : required
    return [...new Set([...promised, ...Object.keys(value)])].flatMap((name) => {
      const there = way ? `${way}.${name}` : name
      if (isWhole && !properties[name]) return [`an unknown ${there}`]
      const its = properties[name] ?? additionalProperties
      // What may be missing is no null in what the app sends, unless that is a text, a list or a record without content.
      const mayMiss = (!promised.includes(name) && !(sent && value[name] === null)) || canBeNothing(its)
      return mayMiss && (value[name] ?? null) === null ? [] : misfits(value[name], its, there)
    })
  }
const [answeredAmiss, sentAmiss] = [comparing(false), comparing(true)]
const JSON_TYPE = 'application/json'

/** A path, a query and a form are all texts: each counts as what it says, too. */
export function textsOtherwise(texts: Record<string, unknown>, known: Omit<Parameter, 'in'>[]) {
  const strange = Object.keys(texts).filter((name) => !known.some((one) => one.name === name))
  return [
    ...strange.map((name) => `an unknown ${name}`),
    ...known.flatMap(({ name, required, content, schema = content?.[JSON_TYPE]?.schema ?? {} }) => {
      const value = texts[name]
      if (!value && !required) return []
      const readings = [value, parsed(String(value ?? ''))].map((one) => sentAmiss(one, schema, name))
      return readings.some((one) => !one.length) ? [] : readings[0]!
    }),
  ]
}

interface Sent {
  query: URLSearchParams
  /** Of the body. */
  type?: string
  body?: unknown
}
function bodyOtherwise({ content = {}, required }: NonNullable<Operation['requestBody']>, { type = '', body }: Sent) {
  if (body === undefined) return required ? ['no body'] : []
  const { schema } = content[type.split(';')[0]!] ?? {}
  if (!schema) return [`a body as ${type}`]
  if (type.startsWith(JSON_TYPE)) return sentAmiss(body, schema)
  const fields = Object.entries(schema.properties ?? {}).map(([name, its]) => ({
    name,
    required: !!schema.required?.includes(name),
    schema: its,
  }))
  return textsOtherwise(body as Record<string, unknown>, fields)
}
/** What a request has otherwise than the contract says. */
export function sentOtherwise({ parameters, requestBody = {} }: Operation, sent: Sent) {
  const asked = parameters.filter((one) => one.in === 'query')
  return [...textsOtherwise(Object.fromEntries(sent.query), asked), ...bodyOtherwise(requestBody, sent)]
}
export const answeredOtherwise = ({ responses }: Operation, answer: unknown) =>
  answeredAmiss(answer, responses[200].content[JSON_TYPE]!.schema)
