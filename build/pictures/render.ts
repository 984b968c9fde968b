import { createHash } from 'node:crypto'
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import sharp from 'sharp'
import type { Picture } from './shapes.ts'

/** Drawn pictures outlast the process here, under a name made of what they show. */
const CACHE = 'node_modules/.cache/pictures'
const drawn = new Map<Picture, Promise<Buffer>>()

const svg = ({ width, height, body }: Picture, moment = 0) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${body(moment)}</svg>`

async function draw(picture: Picture) {
  const { frames = 1, photo, width, height } = picture
  if (frames > 1) {
    const each = await Promise.all(
      Array.from({ length: frames }, (_, i) =>
        sharp(Buffer.from(svg(picture, i / frames)))
          .raw()
          .toBuffer(),
      ),
    )
    return sharp(Buffer.concat(each), { raw: { width, height: height * frames, channels: 4, pageHeight: height } })
      .webp({ quality: 80, delay: Array(frames).fill(50), loop: picture.once ? 1 : 0 })
      .toBuffer()
  }
  const image = sharp(Buffer.from(svg(picture)))
  // Browsers tell a picture's kind by its bytes, whatever its name says.
  return photo
    ? image.webp({ quality: 82, alphaQuality: 80 }).toBuffer()
    : image.png({ palette: true, effort: 4 }).toBuffer()
}

// Not by `new URL`: where a test has a document, that makes an address of the page.
const FILES = `${dirname(fileURLToPath(import.meta.url))}/files/`
const finished = async (name: string) =>
  name.endsWith('.svg')
    ? sharp(FILES + name, { density: 144 })
        .png()
        .toBuffer()
    : readFile(FILES + name)

async function cached(picture: Picture) {
  const key = createHash('sha1')
    .update(`${picture.photo}${picture.frames}${svg(picture)}${picture.frames ? svg(picture, 0.4) : ''}`)
    .digest('hex')
  const file = join(CACHE, key)
  try {
    return await readFile(file)
  } catch {
    const bytes = await draw(picture)
    await mkdir(CACHE, { recursive: true })
    await writeFile(file, bytes)
    return bytes
  }
}

export function render(picture: Picture) {
  let bytes = drawn.get(picture)
  if (!bytes) drawn.set(picture, (bytes = picture.file ? finished(picture.file) : cached(picture)))
  return bytes
}
