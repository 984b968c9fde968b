// What the local back end shows of AI detection: its kinds, how to take the photo, and drawn photos.
import * as c from '../colours.ts'
import { write } from '../letters.ts'
import { within } from '../motifs.ts'
import { backdrop, chip, picture, put, type Table } from '../shapes.ts'

/**
 * Draws the AI detection pictures as SVG text and gathers them in one table keyed by file name.
 * Glyph names run through draw, which paints the tongue from its own paths and hands other names
 * to put. Around it, kind makes small tinted squares, photo makes sample shots and tutorial makes
 * sheets of right and wrong examples. health.ts merges the table and also borrows draw for its
 * scanning pictures.
 */
const FACE = 'emoji:woman-light'
const HAND = 'emoji:hand-with-fingers-splayed-light'
/**
 * No icon set prefix: draw compares against this exact word, and health.ts passes the same word as
 * a literal, so both must change together.
 */
const TONGUE = 'tongue'

/** The icon sets have no tongue that a doctor would look at. */
export const draw = (glyph: string, x: number, y: number, size: number) =>
  glyph === TONGUE
    ? `<g transform="translate(${x - size / 2} ${y - size / 2}) scale(${size / 100})">
    <path d="M4 30C20 12 38 6 50 13c12-7 30-1 46 17-10 22-26 32-46 32S14 52 4 30Z" fill="#D9707A"/>
    <path d="M13 30c22-11 52-11 74 0-8 15-21 22-37 22S21 45 13 30Z" fill="#6E2B35"/>
    <path d="M24 26c16-5 36-5 52 0l-3 6c-15-3-31-3-46 0Z" fill="#fff"/>
    <path d="M27 42c12-7 34-7 46 0 5 30-3 52-23 52S22 72 27 42Z" fill="#F2959B"/>
    <path d="M35 45c8-4 22-4 30 0 3 20-2 34-15 34S32 65 35 45Z" fill="#fff" opacity=".3"/>
    <path d="M50 44v28" stroke="#DD7680" stroke-width="2" stroke-linecap="round"/></g>`
    : put(glyph, x, y, size)

const kind = (glyph: string, colour: string) =>
  backdrop(240, 240, c.lighter(colour, 0.88), c.lighter(colour, 0.66), () => draw(glyph, 120, 120, 150))
/**
 * Mirroring maps x to 600 - x, so a glyph centred on 300 stays in place and one hand emoji serves
 * for left and right.
 */
const photo = (glyph: string, mirrored = false) =>
  backdrop(
    600,
    600,
    '#F7EFE8',
    '#E6D8CC',
    () => `<g transform="${mirrored ? 'translate(600 0) scale(-1 1)' : ''}">${draw(glyph, 300, 310, 440)}</g>`,
  )

/** Three rules, each with a photo that keeps it and one that doesn't. */
function tutorial(glyph: string, aim: string) {
  // The badge comes after the clipped group, so the darkening overlay of a bad example can't cover
  // it.
  const shot = (x: number, y: number, good: boolean, body: string) =>
    `<g transform="translate(${x} ${y})"><g clip-path="url(#shot)"><rect width="306" height="230" fill="#F7EFE8"/>${body}</g>
    <circle cx="270" cy="194" r="22" fill="${good ? c.green : c.red}"/>${put(good ? 'check' : 'x', 270, 194, 28, c.white, 3)}</g>`
  return picture(750, 1130, () => {
    // Centre of a 306 by 230 shot. The third wrong example moves the glyph to x 30, so a 170 wide
    // tongue starts at -55 and the clip cuts it off.
    const right = draw(glyph, 153, 115, 170)
    const rules = [
      ['光线温和', `${right}<rect width="306" height="230" opacity=".62"/>`],
      ['照片清晰', `<g filter="url(#shaken)">${right}</g>`],
      [aim, draw(glyph, 30, 190, 170)],
    ] as const
    // Both ids are defined once here for all the shots. Cards start at 24, 388 and 752, and the
    // last ends at 1096 of 1130.
    return `<clipPath id="shot"><rect width="306" height="230" rx="16"/></clipPath><filter id="shaken"><feGaussianBlur stdDeviation="9"/></filter>
    ${rules
      .map(([words, wrong], i) => {
        const y = 24 + i * 364
        return `<rect x="24" y="${y}" width="702" height="344" rx="20" fill="#fff"/>${write(`${i + 1}. ${words}`, 30).at(136, y + 46, c.ink)}
        ${shot(56, y + 88, true, right)}${shot(388, y + 88, false, wrong)}`
      })
      .join('')}`
  })
}

export const detection: Table = within('detection', {
  'kind/tongue.png': kind(TONGUE, c.pink),
  'kind/face.png': kind(FACE, c.orange),
  'kind/constitution.png': kind('emoji:person-in-lotus-position-light', c.green),
  'kind/dialectical.png': kind('emoji:herb', c.blue),
  'kind/hand.png': kind(HAND, c.violet),
  'tutorial/tongue.png': tutorial(TONGUE, '对准舌面'),
  'tutorial/face.png': tutorial(FACE, '面对手机'),
  'tutorial/hand.png': tutorial(HAND, '对准手心'),
  'sample/tongue.png': photo(TONGUE),
  'sample/face.png': photo(FACE),
  'sample/hand-left.png': photo(HAND),
  'sample/hand-right.png': photo(HAND, true),
  'plan/diet.png': chip('soup', c.orange),
  'plan/rest.png': chip('moon', c.violet),
  'plan/exercise.png': chip('walk'),
})
