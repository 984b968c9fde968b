import { app } from './main'

let worlds = 0
/** A shop of one's own; `as(role)` asks it in somebody's name. */
export async function shop() {
  const cookie = `world=shop-${worlds++}`
  function send(address: string, body?: unknown, token?: string) {
    const [method, path] = address.split(' ') as [string, string]
    const headers = { cookie, 'content-type': 'application/json', ...(token && { authorization: `Bearer ${token}` }) }
    return app.request(path, { method, headers, body: body ? JSON.stringify(body) : undefined })
  }
  const request = async (...sent: Parameters<typeof send>) => (await send(...sent)).json()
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
    return Object.assign(ask, { twice: askTwice })
  }
}
