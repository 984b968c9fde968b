// What the app uploads, kept until this server ends.
import { Hono, type Context } from 'hono'
import type { FileEndpoint } from '@/common/endpoint'
import { answer } from './answer'
import { refuse } from './refusal'
import type { World } from './world'

const kept = new Map<string, File>()

/** Keeps a file under a name that nobody can guess, and answers that address. */
function keepFile(world: World, file: File) {
  const name = `${crypto.randomUUID()}${/\.\w+$/.exec(file.name)?.[0] ?? ''}`
  kept.set(name, file)
  return `${world.origin}/dev/files/${name}`
}
export const keptFile = (address: string) => kept.get(address.split('?')[0]!.split('/').at(-1)!)

interface Place<I, O> {
  /** Refuses the files that don't belong here, in place of the rule for guests. */
  check?: (file: File) => unknown
  /** The reply's `data`; without it, the file's address. */
  answer?: (arrival: { address: string; file: File; fields: I }, world: World) => NoInfer<O>
}

const PICTURE = /^image\/(png|jpeg|gif|webp|avif|bmp|heic)$/
const GUEST_BYTES = 5 * 1024 * 1024

/** `takesUploads(uploadAvatar)`: guests may send only pictures, of a size that the app would send. */
export function takesUploads<I, O>(to: FileEndpoint<I, O>, { check, answer: said }: Place<I, O> = {}) {
  answer<unknown, unknown>(to, (form, world) => {
    if (!to.declaration.guests) void world.user
    const { file, ...fields } = form as { file?: unknown }
    if (!(file instanceof File)) return refuse('请选择要上传的文件')
    if (check) check(file)
    else if (!world.visitor && !(PICTURE.test(file.type) && file.size <= GUEST_BYTES)) refuse('请上传5M以内的图片')
    const address = keepFile(world, file)
    return said ? said({ address, file, fields: fields as I }, world) : address
  })
}

/** What a browser may show on our origin: nothing of it can run. */
const HARMLESS = /^(image\/(png|jpeg|gif|webp|avif|bmp|heic)|(audio|video)\/[\w.-]+)(;|$)/

/** Sends a file, or the range of it that was asked for: players seek by ranges. */
export async function sendFile(c: Context, file: Blob) {
  const shown = HARMLESS.test(file.type)
  const headers = {
    'content-type': shown || file.type === 'application/pdf' ? file.type : 'application/octet-stream',
    'content-disposition': shown ? 'inline' : 'attachment',
    'x-content-type-options': 'nosniff',
    'accept-ranges': 'bytes',
  }
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(c.req.header('range') ?? '') ?? []
  if (!first && !last) return c.body(await file.arrayBuffer(), 200, headers)
  const from = first ? Number(first) : Math.max(file.size - Number(last), 0)
  const to = first && last ? Math.min(Number(last), file.size - 1) : file.size - 1
  if (from > to) return c.body(null, 416, { 'content-range': `bytes */${file.size}` })
  return c.body(await file.slice(from, to + 1).arrayBuffer(), 206, {
    ...headers,
    'content-range': `bytes ${from}-${to}/${file.size}`,
  })
}

export const files = new Hono()
files.get('/:name', (c) => {
  const file = kept.get(c.req.param('name'))
  // Faces and medical reports are among them: no copy stays in a browser's cache after the logout.
  c.header('cache-control', 'no-store')
  return file ? sendFile(c, file) : c.notFound()
})
