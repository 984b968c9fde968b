// Pictures and videos that the app uploads, kept until this server ends.
import { Hono } from 'hono'

const kept = new Map<string, File>()

/** The work orders' store answers with a record in a record. */
const IN_RECORD = '/user/work-order/upload'

/** Keeps what a form carries and answers its address; nothing when the form carries no file. */
export function keepFile(form: unknown, origin: string, path = '') {
  const file = typeof form === 'object' && form !== null ? Object.values(form).find((value): value is File => value instanceof File) : undefined
  if (!file) return
  const name = `${crypto.randomUUID()}${/\.\w+$/.exec(file.name)?.[0] ?? ''}`
  kept.set(name, file)
  const address = `${origin}/dev/files/${name}`
  return path === IN_RECORD ? { data: { content_url: address, token: name } } : address
}

export const files = new Hono()
files.get('/:name', async (c) => {
  const file = kept.get(c.req.param('name'))
  return file ? c.body(await file.arrayBuffer(), 200, { 'content-type': file.type || 'application/octet-stream' }) : c.notFound()
})
