// The line between one phone and the app. WebDriver tells nothing of what a page asks for: here it's seen, held back,
// answered otherwise or lost, and the journey's scripts are put before the app's own.
import { EventEmitter, once } from 'node:events'
import { readFileSync } from 'node:fs'
import {
  createServer,
  request as forward,
  type IncomingHttpHeaders,
  type IncomingMessage,
  type OutgoingHttpHeaders,
  type ServerResponse,
} from 'node:http'
import type { AddressInfo } from 'node:net'
import { pipeline } from 'node:stream'
import { buffer } from 'node:stream/consumers'
import { brotliDecompressSync } from 'node:zlib'
import { finder, iso } from './playwright'

/**
 * Both go into each page ahead of the journey's scripts. They are read once, when this module
 * loads, so a change to inPage.js needs a new run.
 */
const hooks = [finder, readFileSync(new URL('inPage.js', import.meta.url), 'utf8')]

/** Other servers are asked by way of this one, so that a journey can answer for them. */
const ELSEWHERE = '/~elsewhere/'
const OTHERS = /https:\/\/open\.weixin\.qq\.com/g

/**
 * What the browser calls a request's destination, by playwright's name where the two differ. A
 * destination that isn't listed keeps its own name.
 */
const TYPES: Record<string, string> = { empty: 'fetch', style: 'stylesheet' }

/**
 * An answer on its way to the phone. With a stream the body is empty, and the bytes still have to
 * be passed on as they come.
 */
interface Reply {
  status: number
  headers: OutgoingHttpHeaders
  body: Buffer
  stream?: IncomingMessage
}
interface Fulfilment {
  status?: number
  headers?: Record<string, string>
  contentType?: string
  body?: string | Buffer
  json?: unknown
  response?: Response
}
export class Request {
  /**
   * Stays ahead of the next field, whose initializer fills it at once. Where class fields are set
   * up one by one, a later declaration would put undefined over the resolver.
   */
  private answered!: (response?: Response) => void
  private answer = new Promise<Response | undefined>((resolve) => (this.answered = resolve))
  constructor(
    private address: string,
    private how: string,
    private given: IncomingHttpHeaders,
    readonly body: Buffer,
  ) {}
  url = () => this.address
  method = () => this.how
  headers = () => this.given
  resourceType = () => {
    const wanted = String(this.given['sec-fetch-dest'] ?? 'other')
    return TYPES[wanted] ?? wanted
  }
  isNavigationRequest = () => this.resourceType() === 'document'
  postData = () => this.body.toString() || null
  postDataJSON = () => JSON.parse(this.body.toString())
  /**
   * Pending until end is called: with the answer once the phone has it all, with undefined when
   * the request failed.
   */
  response = () => this.answer
  end = (response?: Response) => this.answered(response)
}
export class Response {
  constructor(
    private asked: Request,
    readonly reply: Reply,
  ) {}
  url = () => this.asked.url()
  request = () => this.asked
  status = () => this.reply.status
  ok = () => this.reply.status < 300
  headers = () => this.reply.headers
  body = async () => this.reply.body
  text = async () => this.reply.body.toString()
  json = async () => JSON.parse(this.reply.body.toString())
  finished = async () => null
}

type Handler = (route: any, request: Request) => unknown
interface Rule {
  match: unknown
  handler: Handler
  left: number
}

/** Two phones have two origins for one app: what they tell each other of its files must fit both. */
const translate = (headers: IncomingHttpHeaders, body: Buffer, from: string, to: string) =>
  headers['content-type']?.includes('json') ? Buffer.from(body.toString().replaceAll(from, to)) : body

/**
 * Starts a server that stands between one phone and the app. Each request becomes a Request,
 * passes the rules from the newest to the oldest, and reaches the app if none of them answers it;
 * the events tell the journey of each stage.
 */
export async function openLine(app: string) {
  const events = new EventEmitter()
  const scripts: string[] = []
  const functions: Record<string, () => unknown> = {}
  let rules: Rule[] = []
  let offline = false

  const server = createServer(async (asked, response) => {
    const { url = '/', method = 'GET', headers } = asked
    // Read to its end first, since the rules may look at the body before it's sent on, or replace
    // it.
    const body = await buffer(asked)
    if (url === '/~journey') {
      const [event, value] = JSON.parse(body.toString())
      // The page waits for this answer, unlike the other messages. Undefined has no JSON, so it's
      // sent as null.
      if (event === 'call') return response.end(JSON.stringify((await functions[value]!()) ?? null))
      events.emit(event, value)
      return response.end()
    }
    // A service worker would answer with pages that lack the journey's scripts.
    if (url === '/worker.js') return response.writeHead(404).end()
    const address = url.startsWith(ELSEWHERE) ? url.slice(ELSEWHERE.length) : app + url
    const request = new Request(address, method, headers, body)
    events.emit('request', request)
    try {
      // Thrown after the request was told, so that a phone without a net shows a request and then
      // its failure.
      if (offline) throw new Error('offline')
      const reply = await answer(request, rules)
      const told = new Response(request, reply)
      // A stream ends only when the phone hangs up.
      if (reply.stream) {
        pipeline(reply.stream, response.writeHead(reply.status, reply.headers), () => {})
        return void events.emit('response', told)
      }
      send(response, request, reply)
      if (request.isNavigationRequest()) events.emit('domcontentloaded')
      // The phone may have left meanwhile.
      if (!response.closed) await once(response, 'close')
      // The connection closes after a full answer as well as after a broken one; this tells the
      // two apart.
      if (!response.writableFinished) throw new Error('left')
      request.end(told)
      events.emit('response', told)
      events.emit('requestfinished', request)
    } catch {
      // Without a status the page's own fetch fails, as it does when the net is lost.
      response.destroy()
      request.end()
      events.emit('requestfailed', request)
    }
  })

  async function ask(request: Request) {
    const { pathname, search } = new URL(request.url())
    // A page that the phone has kept lacks the scripts that the journey has added since.
    const { 'if-none-match': _known, 'if-modified-since': _since, ...headers } = request.headers()
    // JSON names the phone's origin, which the app doesn't know. The two may differ in length, so
    // content-length is counted anew below.
    const body = translate(request.headers(), request.body, origin, app)
    const call = forward(app + pathname + search, {
      method: request.method(),
      headers: {
        ...headers,
        host: new URL(app).host,
        'accept-encoding': 'identity',
        ...(body.length && { 'content-length': body.length }),
      },
    })
    call.end(body)
    // Rejects if the app can't be reached, which ends in the server's catch as a failed request.
    const [reply] = await once(call, 'response')
    return reply
  }
  async function fetched(request: Request): Promise<Reply> {
    const reply: IncomingMessage = await ask(request)
    // The body goes on unpacked, so the header that calls it packed must not go with it.
    const { 'content-encoding': packed, ...headers } = reply.headers
    const status = reply.statusCode!
    // Handed on unread: buffer would wait for an end that may not come while the phone listens.
    if (headers['content-type'] === 'text/event-stream')
      return { status, headers, body: Buffer.alloc(0), stream: reply }
    const body = await buffer(reply)
    return {
      status,
      headers,
      body: translate(headers, packed === 'br' ? brotliDecompressSync(body) : body, app, origin),
    }
  }

  /** What the latest rule for the address says; without one, the app's own answer. */
  async function answer(request: Request, [rule, ...others]: Rule[]): Promise<Reply> {
    if (!rule) return fetched(request)
    if (!rule.left || !iso.urlMatches(app, request.url(), rule.match)) return answer(request, others)
    // Counted before the handler runs, so that requests at the same time can't use the rule too
    // often. With times 1 the first match leaves 0, and the next request goes on to the older
    // rules.
    rule.left--
    // Settled by the first of the route's methods that gives an outcome; until then the request is
    // held back. Its fetch asks the app but settles nothing.
    return new Promise((resolve, reject) => {
      const route = {
        request: () => request,
        fetch: async () => new Response(request, await fetched(request)),
        // Goes straight to the app with the same address, method and headers, past the older rules
        // that fallback would still ask.
        continue: async ({ postData = request.body }: { postData?: string | Buffer } = {}) =>
          resolve(fetched(new Request(request.url(), request.method(), request.headers(), Buffer.from(postData)))),
        fallback: async () => resolve(answer(request, others)),
        abort: async () => reject(new Error('aborted')),
        async fulfill({ status, headers, contentType, body, json, response }: Fulfilment = {}) {
          const type = contentType ?? (json === undefined ? undefined : 'application/json')
          // What is given outright wins over the response it's based on. A response with status
          // 201 and json { a: 1 } gives 201, the type application/json and the body {"a":1}.
          resolve({
            status: status ?? response?.status() ?? 200,
            headers: { ...response?.headers(), ...(type && { 'content-type': type }), ...headers },
            body: Buffer.from(json === undefined ? (body ?? response?.reply.body ?? '') : JSON.stringify(json)),
          })
        },
      }
      Promise.resolve(rule.handler(route, request)).catch(reject)
    })
  }

  function send(response: ServerResponse, request: Request, { status, headers, body }: Reply) {
    const isPage = request.isNavigationRequest() && /html/.test(String(headers['content-type']))
    // A "</script" within a script would end the tag early; with the backslash it means the same
    // in a JavaScript string.
    const added = isPage
      ? [...hooks, ...scripts].map((one) => `<script>${one.replaceAll('</script', '<\\/script')}</script>`).join('')
      : ''
    let sent = body
    // Put in once, at the first place that fits, so that it runs before the app's scripts. A
    // function gives the text, because signs such as $& in a plain replacement would be read as
    // patterns.
    if (isPage) sent = Buffer.from(body.toString().replace(/(?<=<head>)|(?=<meta)/, () => added))
    else if (request.resourceType() === 'script')
      sent = Buffer.from(body.toString().replace(OTHERS, (other) => origin + ELSEWHERE + other))
    // The length is known now, so the answer isn't chunked. A page also loses its policy, which
    // could forbid the scripts put into it.
    const { 'transfer-encoding': _, 'content-security-policy': policy, ...rest } = headers
    response.writeHead(status, {
      ...rest,
      ...(policy && !isPage && { 'content-security-policy': policy }),
      'content-length': sent.length,
      // A browser asks again when a line that it has used before breaks.
      connection: 'close',
    })
    response.end(request.method() === 'HEAD' ? undefined : sent)
  }

  // Port 0 lets the system choose a free one, so several lines can be open side by side.
  server.listen(0, '127.0.0.1')
  await once(server, 'listening')
  const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  return {
    events,
    scripts,
    functions,
    /** The same address as the phone and as the journey knows it. */
    toPhone: (url: string) => url.replaceAll(app, origin),
    toJourney: (url: string) => url.replaceAll(origin, app),
    // The newest rule stands first. The list is made anew, so a request that is under way keeps
    // the one it began with.
    route(match: unknown, handler: Handler, { times = Infinity } = {}) {
      rules = [{ match, handler, left: times }, ...rules]
    },
    unroute(match: unknown) {
      // Compared as text, so that an equal pattern written a second time finds its rule. Each rule
      // with that pattern goes, whatever its handler.
      rules = rules.filter((rule) => String(rule.match) !== String(match))
    },
    setOffline(value: boolean) {
      offline = value
    },
    close() {
      server.close()
      // Streams that are still open would keep the server from closing.
      server.closeAllConnections()
    },
  }
}
export type Line = Awaited<ReturnType<typeof openLine>>
