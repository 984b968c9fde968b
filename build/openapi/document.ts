// What the app asks of a server, as an OpenAPI document: back-end teams load it into the tools that they have.
import type { Declaration } from '@/common/endpoint'
import { appName } from '../../src/common/appName.ts'
import { BESIDES } from './besides.ts'
import { INTRODUCTION } from './introduction.ts'
import { readTypes, together, type Schema, type Typed } from './schemas.ts'

const ref = (kind: string, name: string) => ({ $ref: `#/components/${kind}/${name}` })

const REFUSED = {
  description: 'Refused: the user reads `msg`. With 401 the login has ended.',
  content: { 'application/json': { schema: ref('schemas', 'Refusal') } },
}
const FAILED = {
  ...REFUSED,
  description:
    'Failed: the user reads that the server has a fault, and not `msg`. So a file is refused with status 200. With 401 the login has ended.',
}
const FRAME = {
  securitySchemes: {
    user: { type: 'http', scheme: 'bearer', description: 'The token of whoever is logged in.' },
    app: { type: 'http', scheme: 'basic', description: 'The app itself, before anybody is logged in.' },
  },
  parameters: {
    phone: {
      name: 'x-flow-id',
      in: 'header',
      description: 'The phone: the same at every start.',
      schema: { type: 'string' },
    },
    client: {
      name: 'x-client-id',
      in: 'header',
      description: 'Where push messages reach it; may be empty.',
      schema: { type: 'string' },
    },
  },
  responses: { Refused: REFUSED, FileFailed: FAILED },
}
const SCHEMAS = {
  Id: {
    type: ['string', 'number'],
    description:
      'The app takes both for the same. Its links and searches want nine digits of a user, which begin with 140, and nothing but digits of goods, stores and the codes for the counter.',
  },
  Refusal: {
    type: 'object',
    properties: {
      code: { type: ['integer', 'string'], not: { const: 0 } },
      msg: { type: 'string', description: 'What the user reads.' },
    },
    required: ['code', 'msg'],
  },
}

interface Call extends Typed {
  name: string
  declaration: Declaration
}
type Types = ReturnType<typeof readTypes>

const isEmpty = (schema: Schema) => !Object.keys(schema).length

/** Where each part of the input goes: as `address()` of src/common/request.ts puts it. */
function requestOf({ declaration, input }: Call, types: Types) {
  const { method, path, body: bodyKey, form, file } = declaration
  const type = file ? 'multipart/form-data' : form ? 'application/x-www-form-urlencoded' : 'application/json'
  const [route = '', names = ''] = path.split('?')
  const fields = types.fieldsOf(input)
  const rest = new Map(fields)
  if (file) rest.set('file', { schema: { type: 'string', format: 'binary' }, required: true, comment: '' })
  const parameters: Schema[] = []
  const add = (where: 'path' | 'query', name: string, given = fields?.get(name)) => {
    const { schema = { type: 'string' }, required = false, comment = '' } = given ?? {}
    parameters.push({
      name,
      in: where,
      // An empty text in a query is none: some servers don't even see it.
      required: where === 'path' || (required && schema.type !== 'string' && !schema.$ref),
      ...(comment && { description: comment }),
      schema,
    })
  }
  for (const [, name = '', stays] of route.matchAll(/:(\w+)(\*?)/g)) {
    add('path', name)
    if (!stays) rest.delete(name)
  }
  for (const pair of names.split('&').filter(Boolean)) {
    const [name = '', value] = pair.split('=')
    if (value === undefined) add('query', name)
    else add('query', name, { schema: { type: 'string', const: value }, required: true, comment: '' })
    // What is sent as it stands may be in the body, too.
    if (value === undefined) rest.delete(name)
  }
  // An empty record isn't sent.
  const isSure = !fields || [...rest.values()].some(({ required }) => required)
  let body = bodyKey ? rest.get(bodyKey)?.schema : undefined
  if (bodyKey) rest.delete(bodyKey)
  if (bodyKey || method === 'GET') for (const name of rest.keys()) add('query', name)
  else if (input && !fields) body = types.schemaOf(input)
  else if (rest.size)
    body =
      type === 'application/json' && rest.size === fields!.size
        ? types.schemaOf(input!)
        : {
            type: 'object',
            properties: Object.fromEntries(
              [...rest].map(([name, { schema, comment }]) => [
                name,
                { ...schema, ...(comment && { description: comment }) },
              ]),
            ),
            required: [...rest].flatMap(([name, { required }]) => (required ? [name] : [])),
          }
  return { parameters, body, type, isSure }
}

function answerOf({ declaration: { accept = [], bare }, answer }: Call, types: Types): Schema {
  const data = types.isNothing(answer) ? {} : types.schemaOf(answer)
  if (bare) return data
  const code =
    accept === 'any'
      ? { type: ['integer', 'string'], not: { const: 1 }, description: 'Any code but 1 is an answer.' }
      : accept.length
        ? { enum: [0, ...accept], description: 'Each of these is an answer.' }
        : { const: 0 }
  return {
    type: 'object',
    properties: { code, msg: { type: 'string' }, ...(!isEmpty(data) && { data }) },
    required: ['code', ...(isEmpty(data) ? [] : ['data'])],
  }
}

const valuesOf = (schema: Schema = {}) => ('const' in schema ? [schema.const] : (schema.enum as unknown[] | undefined))
/** By what a server tells a call from another one at its address: what it always sends, and the other never. */
function marksOf(call: Call, other: Call, types: Types) {
  const [own, others] = [call, other].map(({ input }) => types.fieldsOf(input))
  return [...(own ?? [])].flatMap(([name, { schema, required }]) => {
    const [values, otherValues] = [valuesOf(schema), valuesOf(others?.get(name)?.schema)]
    if (call.declaration.path.includes(`:${name}`)) return []
    if (required && !others?.has(name)) return [`\`${name}\``]
    return values && otherValues && !values.some((one) => otherValues.includes(one))
      ? [`\`${name}\` ${values.join()}`]
      : []
  })
}
/** What each call reads; where a server can't tell some of them apart, it gives what any of these reads. */
function answersOf(calls: Call[], types: Types) {
  const answers = calls.map((call) => {
    const [apart, alike] = [true, false].map((differs) =>
      calls.filter((one) => differs === [...marksOf(call, one, types), ...marksOf(one, call, types)].length > 0),
    ) as [Call[], Call[]]
    const marks = [...new Set(apart.flatMap((one) => marksOf(call, one, types)))]
    const schema = together(
      'allOf',
      alike.map((one) => answerOf(one, types)),
    )
    return { schema, description: marks.length ? `To a request with ${marks.join(', ')}.` : 'To any other request.' }
  })
  const isOne = new Set(answers.map(({ schema }) => JSON.stringify(schema))).size === 1
  return together(
    'anyOf',
    answers.map(({ schema, description }) => (isOne ? schema : { description, ...schema })),
  )
}

/** What changes something, and what only asks whether something may be: any answer is a yes, an empty one, too. */
const saysYes = ({ declaration: { method, removes, changes }, answer }: Call, types: Types) =>
  (changes ?? (removes || method !== 'GET')) || types.isNothing(answer)

/** A list in a query is JSON. */
const asText = ({ schema, ...parameter }: Schema): Schema =>
  (schema as Schema).type === 'array'
    ? { ...parameter, content: { 'application/json': { schema } } }
    : { ...parameter, schema }

/** Several declarations of one address are one operation: the server takes what either sends. */
function operation(calls: Call[], types: Types): Schema {
  const [first] = calls as [Call]
  const requests = calls.map((call) => requestOf(call, types))
  const parameters = new Map<string, Schema>()
  for (const parameter of requests.flatMap((one) => one.parameters)) {
    const id = `${parameter.in} ${parameter.name}`
    const known = parameters.get(id)
    const everywhere = requests.every((one) => one.parameters.some(({ name }) => name === parameter.name))
    parameters.set(id, {
      ...parameter,
      required: everywhere && parameter.required && (known?.required ?? true),
      schema: together('anyOf', [...(known ? [known.schema as Schema] : []), parameter.schema as Schema]),
    })
  }
  const bodies = requests.flatMap(({ body, type }) => (body ? [{ body, type }] : []))
  const sentAs = (type: string) => bodies.filter((one) => one.type === type).map(({ body }) => body)
  const { auth, file, guests } = first.declaration
  const own = calls.some((call) => call.own)
  const words = [...new Set(calls.map(({ comment }) => comment))].filter(Boolean).join('\n\n')
  // Lines of a comment end anywhere.
  const summary = words.split(/(?<=[.?:])\n|\n\n/)[0]!.replaceAll('\n', ' ')
  return {
    operationId: first.name.replace('.', '_'),
    tags: [first.name.split('.')[0]],
    ...(summary && { summary }),
    ...(words !== summary && { description: words }),
    ...(own && { 'x-own-address': true }),
    security: auth === 'none' ? [] : [...(auth ? [] : [{ user: [] }]), ...(file && !guests ? [] : [{ app: [] }])],
    parameters: [...[...parameters.values()].map(asText), ref('parameters', 'phone'), ref('parameters', 'client')],
    ...(bodies.length && {
      requestBody: {
        required: requests.every(({ body, isSure }) => body && isSure),
        content: Object.fromEntries(bodies.map(({ type }) => [type, { schema: together('anyOf', sentAs(type)) }])),
      },
    }),
    responses: {
      200: {
        description: file
          ? 'Done; or refused, and the user mostly reads `msg`.'
          : calls.some((call) => saysYes(call, types))
            ? 'Yes: it’s done, or it’s so.'
            : 'Done.',
        content: {
          'application/json': {
            schema: file ? { anyOf: [answersOf(calls, types), ref('schemas', 'Refusal')] } : answersOf(calls, types),
          },
        },
      },
      default: ref('responses', file ? 'FileFailed' : 'Refused'),
    },
  }
}

export function describe(project: string, declared: Map<string, Declaration>) {
  const types = readTypes()
  const operations = new Map<string, Call[]>()
  const seen = new Set<Declaration>()
  /** Paths that differ only in what they call a value are the same: the first one's words count. */
  const routes = new Map<string, string>()
  for (const [name, declaration] of declared) {
    const typed = types.calls.get(name)
    if (!typed || seen.has(declaration)) continue
    seen.add(declaration)
    const [route = ''] = declaration.path.split('?')
    const service = declaration.service ?? 'api'
    const path = `/${service}${route.replace(/:(\w+)\*?/g, '{$1}')}`
    const shape = path.replace(/\{\w+\}/g, '{}')
    if (!routes.has(shape)) routes.set(shape, path)
    const key = `${declaration.method} ${shape}`
    operations.set(key, [...(operations.get(key) ?? []), { ...typed, name, declaration }])
  }
  const paths = { ...BESIDES }
  for (const [key, calls] of operations) {
    const [method = '', shape = ''] = key.split(' ')
    const path = routes.get(shape)!
    const words = [...path.matchAll(/\{(\w+)\}/g)].map(([, name]) => name!)
    const described = operation(calls, types)
    const own = [
      ...new Set(
        calls.flatMap(({ declaration }) =>
          [...declaration.path.split('?')[0]!.matchAll(/:(\w+)/g)].map(([, name], at) => `${at} ${name}`),
        ),
      ),
    ]
    // A value has one name in a path, whatever each declaration calls it.
    const renamed = (described.parameters as Schema[]).flatMap((parameter) => {
      if (parameter.in !== 'path') return [parameter]
      const at = Number(own.find((one) => one.split(' ')[1] === parameter.name)!.split(' ')[0])
      return [{ ...parameter, name: words[at], required: true }]
    })
    described.parameters = [...new Map(renamed.map((one) => [one.$ref ?? `${one.in} ${one.name}`, one])).values()]
    ;(paths[path] ??= {})[method.toLowerCase()] = described
  }
  const areas = new Set([...declared.keys()].map((name) => name.split('.')[0]))
  // Tables serve other areas, too.
  const told = [...types.tables].filter(([area, words]) => areas.has(area) || words.includes('\n- '))
  return {
    openapi: '3.1.0',
    info: { title: appName(project), version: '1.0.0', description: INTRODUCTION },
    servers: [{ url: '/' }],
    tags: [['besides', ''], ...told]
      .sort(([a = ''], [b = '']) => (a < b ? -1 : 1))
      .map(([name, words]) => ({ name, ...(words && { description: words }) })),
    paths: Object.fromEntries(Object.entries(paths).sort(([a], [b]) => (a < b ? -1 : 1))),
    components: { ...FRAME, schemas: { ...SCHEMAS, ...types.components } },
  }
}
