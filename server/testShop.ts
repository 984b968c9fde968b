import { makeWhole } from '@/common/whole'
import { readAll } from '@/kit/lists/paged'
import { find } from './answer'
import { app } from './main'
import { declared } from './unanswered'

/** A reply as the app reads it: ids are texts, and what was promised is there. */
export function asRead(address: string, reply: unknown) {
  const [, method, service, path] = /^(\w+) \/(\w+)([^?]*)/.exec(address) as unknown as [string, string, 'api', string]
  const query = new URLSearchParams(address.split('?')[1])
  const { code } = Object(reply) as { code?: number }
  return code === 1 ? reply : makeWhole(reply, find(declared, service, method, path, query)?.route.declaration.reply)
}

let worlds = 0
/** A shop of one's own; `as(role)` asks it in somebody's name. */
export async function shop() {
  const cookie = `world=shop-${worlds++}`
  function send(address: string, body?: unknown, token?: string) {
    const [method, path] = address.split(' ') as [string, string]
    const headers = { cookie, 'content-type': 'application/json', ...(token && { authorization: `Bearer ${token}` }) }
    return app.request(path, { method, headers, body: body ? JSON.stringify(body) : undefined })
  }
  const request = async (...sent: Parameters<typeof send>): Promise<any> =>
    asRead(sent[0], await (await send(...sent)).json())
  await request('POST /dev/world', { name: cookie.slice(6) })
  return async (user: string) => {
    const { tokens } = await request('POST /dev/login', { user })
    const ask = (address: string, body?: unknown) => request(address, body, tokens.access_token)
    /** The line breaks before the answer is there, and the browser sends the same once more. */
    async function askTwice(address: string, body?: unknown) {
      await request('POST /dev/fail', { address: address.replace(' /api', ' '), drop: true, late: true, times: 1 })
      await send(address, body, tokens.access_token)
      return ask(address, body)
    }
    /** Every row of a list. */
    const askAll = (address: string): Promise<any[]> =>
      readAll(({ page, limit }) => ask(`${address}${address.includes('?') ? '&' : '?'}page=${page}&limit=${limit}`))
    return Object.assign(ask, { twice: askTwice, all: askAll, tokens })
  }
}
