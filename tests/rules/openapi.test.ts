// @vitest-environment happy-dom
import { Validator } from '@seriousme/openapi-schema-validator'
import { beforeAll, expect, test, vi } from 'vitest'
import { uploadAvatar } from '@/api/user'
import type { Endpoint, FileEndpoint } from '@/common/endpoint'
import { sendFile } from '@/common/upload'
import { keepFile } from '@/platform/files'
import { declared } from '../../build/openapi/declared'
import { readTypes, type Schema } from '../../build/openapi/schemas'
import { contractOf } from '../../build/openapi/write'
import {
  answeredOtherwise,
  holdTo,
  operationOf,
  sentOtherwise,
  textsOtherwise,
  type Contract,
  type Operation,
} from '../../server/contract'
import { parsed } from '../../server/reading'

let document: Awaited<ReturnType<typeof contractOf>>
beforeAll(async () => {
  document = await contractOf('shopping')
}, 60_000)

test('the contract for back-end teams is sound by the rules of its own format, and says how an order is read', async () => {
  expect(await new Validator().validate(document)).toEqual({ valid: true })
  const operation = document.paths['/api/mall/order/new/{orderId}']!.get as { responses: object }
  expect(JSON.stringify(operation.responses)).toContain('#/components/schemas/OrderDetail')
})

test('a place for files may refuse one, and still names what it keeps', () => {
  holdTo(document as unknown as Contract)
  const operation = operationOf(uploadAvatar.declaration)!
  const misfits = [
    { code: 0, data: 'https://a' },
    { code: 1, msg: '图片太大' },
    { code: 0, data: 5 },
  ].map((answer) => answeredOtherwise(operation, answer))
  expect(misfits).toEqual([[], [], ['data: 5']])
})

const ID: Schema = { anyOf: [{ type: 'string' }, { type: 'number' }] }
/** What a type allows: all of it, and only what must be there; each value of a list of values comes once. */
function samples(schema: Schema, components: Record<string, Schema>, inPath: string[]) {
  let most = 1
  function sample(one: Schema, isFull: boolean, nth: number, above: string[] = []): unknown {
    const { $ref, anyOf, type, items, properties = {}, required = [] } = one as any
    const inside = (part: Schema) => sample(part, isFull, nth, [...above, $ref])
    if ($ref) return above.includes($ref) ? undefined : inside(components[$ref.split('/').at(-1)] ?? ID)
    const choices: unknown[] | undefined = anyOf ?? one.enum ?? ('const' in one ? [one.const] : undefined)
    if (choices) {
      most = Math.max(most, choices.length)
      const chosen = choices[nth % choices.length]
      return anyOf ? inside(chosen as Schema) : chosen
    }
    if (type === 'array') return isFull && items ? [inside(items)].filter((item) => item !== undefined) : []
    const names = Object.keys(properties).filter((name) => isFull || [...required, ...inPath].includes(name))
    if (type === 'object') return Object.fromEntries(names.map((name) => [name, inside(properties[name])]))
    return type === 'null' ? null : type === 'number' ? 7 : type === 'boolean' ? true : 'a'
  }
  const made = new Map<string, unknown>()
  for (let nth = 0; nth < most; nth++)
    for (const one of [sample(schema, true, nth), sample(schema, false, nth)]) made.set(JSON.stringify(one), one)
  return made.values()
}

interface Sent {
  method: string
  url: URL
  type: string
  body?: unknown
}
/** Calls and files go no further than here, and all is well. */
function intercept() {
  const sent: Sent[] = []
  const note = (method: string, url: string, type: string, body: unknown) =>
    sent.push({ method, url: new URL(url, 'http://app'), type, body })
  vi.stubGlobal('fetch', async (url: string, { method = '', headers, body }: RequestInit) => {
    const type = new Headers(headers).get('content-type') ?? ''
    const text = String(body ?? '')
    note(method, url, type, type.includes('form') ? Object.fromEntries(new URLSearchParams(text)) : parsed(text))
    return new Response('{"code":0,"data":null}')
  })
  class Upload {
    upload = {}
    status = 200
    responseText = '{"code":0,"data":"a"}'
    url = ''
    onload = () => {}
    open(_: string, url: string) {
      this.url = url
    }
    setRequestHeader() {}
    send(form: FormData) {
      note('POST', this.url, 'multipart/form-data', Object.fromEntries(form))
      this.onload()
    }
  }
  vi.stubGlobal('XMLHttpRequest', Upload)
  return sent
}

/** What a server that is built by the contract finds strange in a request. */
function server() {
  holdTo(document as unknown as Contract)
  const routes = Object.entries(document.paths)
    .map(([path, methods]) => ({
      pattern: new RegExp(`^${path.replace(/\{(\w+)\}/g, '(?<$1>[^/]+)')}$`),
      methods: methods as unknown as Record<string, Operation>,
      open: path.split('{').length,
    }))
    .sort((a, b) => a.open - b.open)
  return ({ method, url, type, body }: Sent) => {
    const verb = method.toLowerCase()
    const route = routes.find(({ pattern, methods }) => methods[verb] && pattern.test(url.pathname))
    if (!route) return [`${method} ${url.pathname}`]
    const operation = route.methods[verb]!
    const inPath = operation.parameters.filter((one) => one.in === 'path')
    return [
      ...textsOtherwise({ ...route.pattern.exec(url.pathname)!.groups }, inPath),
      ...sentOtherwise(operation, { query: url.searchParams, type, body }),
    ]
  }
}

test('whatever the app can send stands in the contract', async () => {
  const areas = import.meta.glob<Record<string, Endpoint<unknown, unknown> | FileEndpoint<object>>>('/src/api/*.ts', {
    eager: true,
  })
  const [sent, strangeIn, filePath] = [intercept(), server(), keepFile(new Blob(['a']))]
  const { calls, components, schemaOf } = readTypes()
  const wrong = new Set([...declared].flatMap(([name, one]) => (operationOf(one) ? [] : [`${name} is missing`])))
  for (const [name, { input }] of calls) {
    if (!declared.has(name)) continue
    const [area, its] = name.split('.') as [string, string]
    const call = areas[`/src/api/${area}.ts`]![its]!
    const inPath = [...call.declaration.path.matchAll(/:(\w+)/g)].map(([, key]) => key!)
    for (const given of input ? samples(schemaOf(input), components, inPath) : [undefined]) {
      if (typeof call === 'function') await call(given)
      else await sendFile({ to: call, filePath, formData: given as object })
      for (const strange of strangeIn(sent.pop()!)) wrong.add(`${name}: ${strange}`)
    }
  }
  expect([...wrong]).toEqual([])
})
