// Writing without fonts: letters.json holds the outlines of the characters that the pictures need, so that they look the same on every machine.
import outlines from './letters.json' with { type: 'json' }

type Letters = Record<string, [advance: number, outline: string]>
/** `text` is Noto Sans SC Bold, `brand` is Quicksand Bold; both are free fonts (SIL Open Font License). */
const fonts = outlines as unknown as Record<'text' | 'brand', Letters>
/** Outlines are drawn 500 units high. */
const EM = 500

export function write(words: string, size: number, font: 'text' | 'brand' = 'text', spacing = 0) {
  let x = 0
  let paths = ''
  for (const character of words) {
    const letter = fonts[font][character]
    if (!letter) throw new Error(`letters.json lacks "${character}"; build/pictures/letters.mjs adds it.`)
    paths += `<path transform="translate(${x})" d="${letter[1]}"/>`
    x += letter[0] + (spacing * EM) / size
  }
  const scale = size / EM
  return {
    width: x * scale - spacing,
    /** The middle of the writing stands at x, y. */
    at: (cx: number, cy: number, colour: string) =>
      `<g fill="${colour}" transform="translate(${cx - (x * scale - spacing) / 2} ${cy + size * 0.36}) scale(${scale})">${paths}</g>`,
  }
}
