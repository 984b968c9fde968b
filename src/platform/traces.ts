// A phone writes into its photos and videos where and when they were taken, with what, and by whom. All of that is taken
// out before they leave it. What they show stays as it was: nothing is drawn anew.

type Bytes = Uint8Array<ArrayBuffer>
const view = ({ buffer, byteOffset, byteLength }: Bytes) => new DataView(buffer, byteOffset, byteLength)
const textAt = (bytes: Bytes, at: number, length = 4) => String.fromCharCode(...bytes.subarray(at, at + length))

/** How a photo is to be turned, 1 to 8: the one fact beside the picture that it needs. */
function turnOf(exif: Bytes) {
  const facts = view(exif)
  const little = textAt(exif, 0, 2) === 'II'
  const list = facts.getUint32(4, little)
  for (let left = facts.getUint16(list, little), at = list + 2; left--; at += 12)
    if (facts.getUint16(at, little) === 0x0112) return facts.getUint16(at + 8, little)
  return 1
}
const turned = (turn: number) =>
  new Uint8Array([
    ...[0xff, 0xe1, 0, 34, ...new TextEncoder().encode('Exif\0\0MM'), 0, 42, 0, 0, 0, 8],
    ...[0, 1, 0x01, 0x12, 0, 3, 0, 0, 0, 1, 0, turn, 0, 0, 0, 0, 0, 0],
  ])

function ofJpeg(bytes: Bytes) {
  const kept = [bytes.subarray(0, 2)]
  for (let at = 2; bytes[at] === 0xff;) {
    const kind = bytes[at + 1]!
    // Behind the end lie other pictures, and the seconds around the photo.
    if (kind === 0xd9) return [...kept, bytes.subarray(at, at + 2)]
    let end = at + 2 + view(bytes).getUint16(at + 2)
    // The picture itself goes on until the next mark; these stand within it.
    if (kind === 0xda)
      for (end--; ;) {
        end = bytes.indexOf(0xff, end + 1)
        if (end < 0) return [...kept, bytes.subarray(at)]
        const mark = bytes[end + 1]!
        if (mark !== 0 && mark !== 0xff && (mark < 0xd0 || mark > 0xd7)) break
      }
    const part = bytes.subarray(at, end)
    const name = textAt(part, 4)
    if (kind === 0xe1 && name === 'Exif') kept.push(turned(turnOf(part.subarray(10))))
    // What the app that has written it notes, but for the colours.
    else if (kind <= 0xe0 || (kind > 0xef && kind !== 0xfe) || name === 'ICC_' || name === 'Adob') kept.push(part)
    at = end
  }
}

function ofPng(bytes: Bytes) {
  const kept = [bytes.subarray(0, 8)]
  for (let at = 8; at < bytes.length;) {
    const end = at + 12 + view(bytes).getUint32(at)
    const name = textAt(bytes, at + 4)
    if (name === 'eXIf' && turnOf(bytes.subarray(at + 8, end)) > 1) return
    if (!/Xt$|eXIf|tIME/.test(name)) kept.push(bytes.subarray(at, end))
    if (name === 'IEND') return kept
    at = end
  }
}

function ofWebp(bytes: Bytes) {
  const end = 8 + view(bytes).getUint32(4, true)
  for (let at = 12; at < end;) {
    const size = view(bytes).getUint32(at + 4, true)
    const notes = bytes.subarray(at + 8, at + 8 + size)
    const name = textAt(bytes, at)
    if (name === 'EXIF' && turnOf(notes.subarray(textAt(notes, 0) === 'Exif' ? 6 : 0)) > 1) return
    if (name === 'EXIF' || name === 'XMP ') notes.fill(0)
    at += 8 + size + (size % 2)
  }
  return [bytes.subarray(0, end)]
}

/** Empties the notes of a video, and leaves their room: all places in it are counted from its beginning. */
function emptyNotes(bytes: Bytes, from: number, to: number) {
  for (let at = from; at < to;) {
    const end = at + view(bytes).getUint32(at)
    if (end < at + 8) return
    const name = textAt(bytes, at + 4)
    if (name === 'trak') emptyNotes(bytes, at + 8, end)
    else if (/udta|meta|uuid/.test(name)) {
      bytes.set(new TextEncoder().encode('free'), at + 4)
      bytes.fill(0, at + 8, end)
    }
    at = end
  }
}
async function ofVideo(file: File) {
  const read = async (from: number, to: number) => new Uint8Array(await file.slice(from, to).arrayBuffer())
  for (let at = 0; at < file.size;) {
    const head = await read(at, at + 16)
    const short = view(head).getUint32(0)
    // 1: the size stands behind the name; 0: it's the last one.
    const size = short === 1 ? Number(view(head).getBigUint64(8)) : short || file.size - at
    if (size < 8) return
    if (textAt(head, 4) === 'moov') {
      const facts = await read(at, at + size)
      emptyNotes(facts, 8, facts.length)
      return [file.slice(0, at), facts, file.slice(at + size)]
    }
    at += size
  }
}

async function partsOf(file: File): Promise<BlobPart[] | undefined> {
  const head = new Uint8Array(await file.slice(0, 12).arrayBuffer())
  const all = async () => new Uint8Array(await file.arrayBuffer())
  if (head[0] === 0xff && head[1] === 0xd8) return ofJpeg(await all())
  if (textAt(head, 1, 3) === 'PNG') return ofPng(await all())
  if (textAt(head, 8) === 'WEBP') return ofWebp(await all())
  if (textAt(head, 0, 3) === 'GIF') return [file]
  if (/^(ftyp|moov|mdat|wide)/.test(textAt(head, 4))) return ofVideo(file)
}

/** The file as it may leave the phone; nothing for one that has to be drawn anew, or is of another kind. */
export async function withoutTraces(file: File) {
  const parts = await partsOf(file).catch(() => undefined)
  return parts && new File(parts, file.name, { type: file.type })
}
