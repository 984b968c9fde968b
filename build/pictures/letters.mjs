// Adds to letters.json, after a picture got a text with new characters:
//   npm i --no-save fontkit && node build/pictures/letters.mjs <NotoSansCJK-Bold.ttc> [quicksand-latin-700-normal.woff]
// Without the second font the brands' letters stay as they are.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'

// fontkit may lie beside the project or where the script is started.
const fontkit = createRequire(`${process.cwd()}/`)('fontkit')
const here = new URL('.', import.meta.url)
const [textFont, brandFont] = process.argv.slice(2).map((file) => {
  const font = fontkit.openSync(file)
  return font.fonts?.find((one) => one.postscriptName.includes('SansCJKsc')) ?? font
})

function letter(font, character) {
  const scale = 500 / font.unitsPerEm
  const glyph = font.glyphForCodePoint(character.codePointAt(0))
  const outline = glyph.path.commands.map(({ command, args }) => {
    const numbers = args.map((n, i) => Math.round(n * scale * (i % 2 ? -1 : 1)))
    return (
      { moveTo: 'M', lineTo: 'L', quadraticCurveTo: 'Q', bezierCurveTo: 'C', closePath: 'Z' }[command] +
      numbers.join(' ').replaceAll(' -', '-')
    )
  })
  return [Math.round(glyph.advanceWidth * scale), outline.join('')]
}
const all = (font, characters) => Object.fromEntries([...new Set(characters)].sort().map((c) => [c, letter(font, c)]))

// What the tables say in quotes may be drawn; of shop.ts only the words on the banners are.
const read = (file) => readFileSync(new URL(file, here), 'utf8')
const sources = [...readdirSync(new URL('tables/', here)).map((file) => `tables/${file}`), 'motifs.ts'].map(read)
const banners = read('shop.ts').match(/(title|line): '[^']*'/g) ?? []
const chinese = [...sources, ...banners].join('').match(/[\u4e00-\u9fff]/g) ?? []
const signs = '0123456789VIP¥.,/%· '
const known = JSON.parse(read('letters.json'))
const fonts = {
  text: all(textFont, Object.keys(known.text).join('') + signs + chinese.join('')),
  brand: brandFont ? all(brandFont, ' abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ') : known.brand,
}
writeFileSync(new URL('letters.json', here), JSON.stringify(fonts).replaceAll('],"', '],\n"'))
