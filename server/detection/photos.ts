// Photos of faces, tongues and hands: whose they are, and the copies that everybody else gets.
import { createHash } from 'node:crypto'
import { Hono } from 'hono'
import sharp from 'sharp'
import { uploadPhoto } from '@/api/detectionApi'
import { render } from '../../build/pictures/render'
import { table } from '../../build/pictures/table'
import { refuse } from '../answer'
import { keptFile, sendFile, takesUploads } from '../files'
import { records } from '../subject'
import type { World } from '../world'

const MOST_BYTES = 10 * 1024 * 1024
/**
 * From a photo's address to the id of the user who sent it.
 */
const senders = records('detectionPhotos', () => new Map<string, string>())

takesUploads(uploadPhoto, {
  check({ type, size }) {
    if (!/^image\/(png|jpe?g)$/.test(type)) refuse('请上传png,jpg,jpeg格式图片')
    // A file of exactly 10 MB still passes.
    if (size > MOST_BYTES) refuse('上传图片大小不能超过10MB')
  },
  answer({ address }, world) {
    // Without this entry ownPhoto would refuse the photo even to its sender.
    senders(world).set(address, world.user.id)
    return address
  },
})

/**
 * The current user must have sent the photo and the file must still be kept. Both failures give
 * the same answer.
 */
export const ownPhoto = (world: World, address: string) =>
  (senders(world).get(address) === world.user.id && keptFile(address)) || refuse('照片不存在，请重新拍摄')

/**
 * Kept for the whole process and not by world, because the route below has only the name in the
 * path to go by.
 */
const originals = new Map<string, string>()
/** The address of a pixelated copy; that of the photo can't be worked out from it. */
export function masked(address: string) {
  // The same address gives the same name each time, so asking again adds no second entry.
  const name = `${createHash('sha256').update(address).digest('hex').slice(0, 32)}.png`
  originals.set(name, address)
  return `/dev/masked/${name}`
}

/**
 * An uploaded file comes first; any other address is drawn from the table of pictures.
 */
async function bytesOf(address: string) {
  const uploaded = keptFile(address)
  if (uploaded) return Buffer.from(await uploaded.arrayBuffer())
  return render(table.get(address)!)
}

const BLOCKS = 8
export const routes = new Hono()
routes.get('/dev/masked/:name', async (c) => {
  const address = originals.get(c.req.param('name'))
  if (!address) return c.notFound()
  // Calling rotate without an angle turns the photo as its EXIF data says. Shrinking to 8 by 8 is
  // what removes the detail.
  const blocks = await sharp(await bytesOf(address))
    .rotate()
    .resize(BLOCKS, BLOCKS)
    .png()
    .toBuffer()
    .catch(() => undefined)
  // Bytes that sharp can't read as a picture end here as not found.
  if (!blocks) return c.notFound()
  // The nearest kernel keeps the edges hard: each of the 8 by 8 pixels becomes a square of 40.
  const copy = await sharp(blocks).resize(320, 320, { kernel: 'nearest' }).png().toBuffer()
  return sendFile(c, new Blob([new Uint8Array(copy)], { type: 'image/png' }))
})
