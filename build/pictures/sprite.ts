import { icons } from '../../src/kit/icons/icons.ts'
import { glyph } from './glyphs.ts'

/** All icons as one file of symbols; they take the text's colour, and their line width from --icon-line. */
export function sprite() {
  const symbols = Object.entries(icons).map(([name, from]) => {
    const { body, size } = glyph(from)
    const lines = from.startsWith('own:')
      ? body
      : body.replaceAll('stroke-width="2"', 'style="stroke-width:var(--icon-line,1.8)"')
    return `<symbol id="${name}" viewBox="0 0 ${size} ${size}">${lines}</symbol>`
  })
  return `<svg xmlns="http://www.w3.org/2000/svg">${symbols.join('\n')}</svg>`
}
