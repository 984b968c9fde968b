import { send } from './request'
import type { Shape } from './whole'

/** What the server answers: `code` 0 is success, `msg` a text for the user. */
export interface Reply<T> {
  code: number
  msg: string
  data: T
}

/** One page of a list; `records` in the order to show, `total` over all pages. */
export interface Page<T> {
  records: T[]
  total: number
  pages?: number
}

/** Numbers and their digits both name a record; the server compares them as text. */
export type Id = string | number

/** An amount that goes back to the server as it came: a number, or its text. */
export type Decimal = number | `${number}`

export interface EndpointOptions {
  /** The account-and-configuration service in place of the business API. */
  service?: 'acc'
  /** Without "Authorization", or with the app's own credential even when somebody is logged in. */
  auth?: 'none' | 'basic'
  /** The page tells the user of a failure itself. */
  quiet?: true
  /** A count or a mark beside what the page is about: a failure needn't be told, nor caught. */
  aside?: true
  /**
   * Whether it changes something on the server: then what follows is brought to its end, though the user has gone back.
   * Left out, a GET only asks, and every other call changes.
   */
  changes?: boolean
  /** Whether it removes something: what another phone has removed already is gone, as wished. Left out, a DELETE does. */
  removes?: boolean
  /** Reply codes besides 0 that count as an answer and not as a failure. */
  accept?: readonly (number | string)[] | 'any'
  /** The input's key whose value is the whole body: a list, or a text that must not be changed. The others go into the query. */
  body?: string
  /** Sends the body form-encoded in place of JSON. */
  form?: true
}

interface FileOptions {
  /** Those who aren't logged in may send some, too. */
  guests?: true
}

export interface Declaration extends EndpointOptions, FileOptions {
  method: string
  path: string
  bare?: true
  file?: true
  /** See `leaveUnsaid()`. */
  unsaid?: boolean
  /** What the types say of the reply, and of what is sent; the build adds them. The local back end alone needs the second. */
  reply?: Shape
  takes?: Shape
}

type Call<I, O> = [I] extends [void]
  ? () => Promise<O>
  : undefined extends I
    ? (input?: I) => Promise<O>
    : (input: I) => Promise<O>
export type Endpoint<I, O> = Call<I, Reply<O>> & { declaration: Declaration; types?: [I, O] }
type BareEndpoint<I, O> = Call<I, O> & { declaration: Declaration; types?: [I, O] }

function declare(address: string, options: Partial<Declaration>, reply?: Shape, takes?: Shape): Declaration {
  const [method, path] = address.split(' ') as [string, string]
  return { method, path, ...options, reply, takes }
}

/**
 * One call to the server, declared once: `endpoint<Input, Answer>('POST /order/:id?type', { … })`.
 * `:id` and the names behind "?" are taken out of the input; the rest travels as the query of a GET and as
 * the JSON body of everything else. `:id*` is sent in the path and stays in the rest too,
 * for services that read it in both places. "?kind=1" is sent as it stands.
 */
/* @__NO_SIDE_EFFECTS__ : a build leaves out the calls that nothing makes */
export function endpoint<I, O>(
  address: string,
  options: EndpointOptions = {},
  reply?: Shape,
  takes?: Shape,
): Endpoint<I, O> {
  const declaration = declare(address, options, reply, takes)
  return Object.assign((input?: unknown) => send(declaration, input), { declaration }) as unknown as Endpoint<I, O>
}

/** For the few services that answer without {`code`, `msg`, `data`}: resolves with the body itself. */
export function bareEndpoint<I, O>(
  address: string,
  options: EndpointOptions = {},
  reply?: Shape,
  takes?: Shape,
): BareEndpoint<I, O> {
  const declaration = declare(address, { ...options, bare: true }, reply, takes)
  return Object.assign((input?: unknown) => send(declaration, input), { declaration }) as unknown as BareEndpoint<I, O>
}

/** Where files go. What the input names stands in the form beside the file. */
export interface FileEndpoint<I, O = unknown> {
  declaration: Declaration
  types?: [I, O]
}

/** Takes one file as a form, in its field "file": `sendFile({ to: uploadAvatar, filePath })` of `./upload` sends it. */
/* @__NO_SIDE_EFFECTS__ */
export function fileEndpoint<I, O>(
  address: string,
  options: FileOptions = {},
  reply?: Shape,
  takes?: Shape,
): FileEndpoint<I, O> {
  return { declaration: declare(address, { ...options, file: true }, reply, takes) }
}
