// Sample documents: one page of text, in the Chinese font that every reader of PDF brings itself.
import type { Context } from 'hono'
import { sendFile } from './files'

/**
 * The descriptor holds no font file, so the reader must supply the font. `W[1 95 500]` makes
 * glyphs 1 to 95 half as wide as an em.
 */
const FONT = `<</Type/Font/Subtype/Type0/BaseFont/STSong-Light/Encoding/UniGB-UCS2-H/DescendantFonts[
<</Type/Font/Subtype/CIDFontType0/BaseFont/STSong-Light/CIDSystemInfo<</Registry(Adobe)/Ordering(GB1)/Supplement 2>>/W[1 95 500]
/FontDescriptor<</Type/FontDescriptor/FontName/STSong-Light/Flags 6/FontBBox[0 -200 1000 900]/ItalicAngle 0/Ascent 880/Descent -120/CapHeight 880/StemV 90>>>>]>>`

/**
 * The font's encoding reads two bytes a character, high byte first, while Node writes the low one
 * first: 中 comes out as 2D4E and is swapped to 4E2D.
 */
const written = (text: string) => `<${Buffer.from(text, 'utf16le').swap16().toString('hex')}>Tj`

function pdf(title: string, lines: string[]) {
  const text = `BT/F 22 Tf 40 520 Td${written(title)}/F 13 Tf 0 -16 Td 28 TL ${lines.map((line) => `T* ${written(line)}`).join(' ')} ET`
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    `<</Type/Page/Parent 2 0 R/MediaBox[0 0 420 595]/Contents 4 0 R/Resources<</Font<</F 5 0 R>>>>>>`,
    `<</Length ${text.length}>>stream\n${text}\nendstream`,
    FONT,
  ]
  // Offsets and lengths count characters, which equal bytes only because everything written is
  // ASCII. Text put in other than as hex would shift them.
  let body = '%PDF-1.4\n'
  // Each entry of this table must be exactly 20 bytes long, its closing space included.
  let places = '0000000000 65535 f \n'
  for (const [i, object] of objects.entries()) {
    places += `${String(body.length).padStart(10, '0')} 00000 n \n`
    body += `${i + 1} 0 obj\n${object}\nendobj\n`
  }
  const size = objects.length + 1
  return `${body}xref\n0 ${size}\n${places}trailer<</Size ${size}/Root 1 0 R>>\nstartxref\n${body.length}\n%%EOF\n`
}

export const sendPdf = (c: Context, title: string, ...lines: string[]) =>
  sendFile(c, new Blob([pdf(title, lines)], { type: 'application/pdf' }))
