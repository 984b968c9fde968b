import { app } from './main'

let worlds = 0
/** A shop of one's own; `as(role)` asks it in somebody's name. */
export async function shop() {
  const cookie = `world=shop-${worlds++}`
  async function request(address: string, body?: unknown, token?: string) {
    const [method, path] = address.split(' ') as [string, string]
    const headers = { cookie, 'content-type': 'application/json', ...(token && { authorization: `Bearer ${token}` }) }
    return (await app.request(path, { method, headers, body: body ? JSON.stringify(body) : undefined })).json()
  }
  await request('POST /dev/world', { name: cookie.slice(6) })
  return async (user: string) => {
    const { tokens } = await request('POST /dev/login', { user })
    return (address: string, body?: unknown) => request(address, body, tokens.access_token)
  }
}
