import sharp from 'sharp'
import { expect, test } from 'vitest'
import { withoutTraces } from './traces'

const notes = {
  IFD0: { Make: 'Owned phone', Artist: 'Owned name' },
  IFD3: { GPSLatitude: '30/1 15/1 0/1', GPSLatitudeRef: 'N' },
}
const photo = (orientation = 1) =>
  sharp({
    create: {
      width: 60,
      height: 40,
      channels: 3,
      background: '#000',
      noise: { type: 'gaussian', mean: 128, sigma: 30 },
    },
  })
    .withXmp('<x:xmpmeta xmlns:x="adobe:ns:meta/"><a>Owned place</a></x:xmpmeta>')
    .withMetadata({ orientation, exif: notes })

test.each([
  ['photo', () => photo(6).jpeg()],
  ['photo that comes in steps', () => photo().jpeg({ progressive: true })],
  ['screenshot', () => photo().png()],
  ['picture of the web', () => photo().webp()],
])('a %s tells nothing of its owner, and shows the same', async (_, make) => {
  const made = await make().toBuffer()
  expect(made.includes('Owned')).toBe(true)
  const plain = await withoutTraces(new File([new Uint8Array(made), 'Owned seconds'], 'a.jpg'))
  const bytes = Buffer.from(await plain!.arrayBuffer())
  expect(bytes.includes('Owned')).toBe(false)
  const upright = (from: Buffer) => sharp(from).autoOrient().raw().toBuffer({ resolveWithObject: true })
  const [before, after] = [await upright(made), await upright(bytes)]
  expect(after.data.equals(before.data)).toBe(true)
  expect(after.info.width).toBe(before.info.width)
})

test('so does a video, and everything in it keeps its place', async () => {
  const box = (name: string, ...inside: (string | Buffer)[]) => {
    const body = Buffer.concat(inside.map((one) => Buffer.from(one)))
    const head = Buffer.alloc(8)
    head.writeUInt32BE(8 + body.length)
    head.write(name, 4)
    return Buffer.concat([head, body])
  }
  const video = (mark: string, place: string, phone: string) =>
    Buffer.concat([
      box('ftyp', 'isom'),
      box('moov', box('mvhd', 'long'), box('trak', box(mark, phone), box('mdia', 'kept')), box(mark, place)),
      box('mdat', 'pictures'),
    ])
  const plain = await withoutTraces(new File([new Uint8Array(video('udta', '+30.25+120.16/', 'phone'))], 'a.mp4'))
  expect(Buffer.from(await plain!.arrayBuffer())).toEqual(video('free', '\0'.repeat(14), '\0'.repeat(5)))
})

test('what is of another kind, or turned by its notes alone, is left to others', async () => {
  const turned = await photo(6).png().toBuffer()
  expect(await withoutTraces(new File([new Uint8Array(turned)], 'a.png'))).toBeUndefined()
  expect(await withoutTraces(new File(['%PDF-1.7 by somebody'], 'a.pdf'))).toBeUndefined()
})
