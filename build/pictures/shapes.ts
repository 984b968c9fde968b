// The forms that the tables draw their pictures in. Sizes are pixels of the file, about three times those on the screen.
import { encode } from 'uqr'
import * as c from './colours.ts'
import { lighter } from './colours.ts'
import { glyph } from './glyphs.ts'
import { write } from './letters.ts'

export interface Picture {
  width: number
  height: number
  /** What stands inside the <svg>; `moment` runs from 0 to 1 in moving pictures. */
  body: (moment: number) => string
  /** Moving pictures have more than one frame. */
  frames?: number
  /** Moves once and stays. */
  once?: boolean
  /** Soft shades: stored like a photograph. */
  photo?: boolean
  /** A finished picture in build/pictures/files/, in place of a drawing. */
  file?: string
}
export type Table = Record<string, Picture>

export const picture = (width: number, height: number, body: Picture['body'], more?: Partial<Picture>): Picture => ({
  width,
  height,
  body,
  ...more,
})

/** A designer's picture. An SVG is drawn twice as large as it says, for sharp phones; others go out as they are. */
export const file = (name: string): Picture => ({ width: 0, height: 0, body: () => '', file: name })

/** A glyph whose middle stands at x, y. Outlines get `weight` as their line width, of 24 units across the glyph. */
export function put(name: string, x: number, y: number, size: number, colour: string = c.white, weight = 2) {
  const { body, size: units } = glyph(name)
  const lines = name.includes(':') ? body : body.replaceAll('stroke-width="2"', `stroke-width="${weight}"`)
  return `<g color="${colour}" transform="translate(${x - size / 2} ${y - size / 2}) scale(${size / units})">${lines}</g>`
}

export const shade = (id: string, from: string, to: string, turn = 45) =>
  `<linearGradient id="${id}" gradientTransform="rotate(${turn} .5 .5)"><stop stop-color="${from}"/>
    <stop offset="1" stop-color="${to}"/></linearGradient>`
const glow = (id: string, colour: string, opacity = 1) =>
  `<radialGradient id="${id}"><stop stop-color="${colour}" stop-opacity="${opacity}"/>
    <stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient>`
/** A soft shadow on the ground. */
export const shadow = (x: number, y: number, rx: number, ry: number, colour = '#22303A', opacity = 0.3) =>
  `${glow('shadow', colour, opacity)}<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="url(#shadow)"/>`

/** A bare outline, as it stands beside a text. */
export const line = (name: string, colour: string = c.ink, size = 96): Picture =>
  picture(size, size, () => put(name, size / 2, size / 2, size, colour))

/** A small arrow that fills its square. */
export const arrow = (to: 'up' | 'down' | 'left' | 'right', colour: string = c.faint): Picture =>
  picture(64, 64, () => put(`chevron-${to}`, 32, 32, 108, colour, 1.8))

/** White on a coloured ground with round corners: an entry among others. */
export const tile = (name: string, colour: string = c.green, size = 144): Picture =>
  picture(
    size,
    size,
    () => `
  ${shade('ground', lighter(colour, 0.22), colour)}<rect width="${size}" height="${size}" rx="${size * 0.3}" fill="url(#ground)"/>
  ${put(name, size / 2, size / 2, size * 0.58)}`,
  )

/** As a tile, round. */
export const disc = (name: string, colour: string = c.green, size = 144): Picture =>
  picture(
    size,
    size,
    () => `
  ${shade('ground', lighter(colour, 0.22), colour)}<circle cx="${size / 2}" cy="${size / 2}" r="${size / 2}" fill="url(#ground)"/>
  ${put(name, size / 2, size / 2, size * 0.56)}`,
  )

/** A coloured outline on a pale ground: quieter than a tile. */
export const chip = (name: string, colour: string = c.green, size = 144): Picture =>
  picture(
    size,
    size,
    () => `
  <rect width="${size}" height="${size}" rx="${size * 0.3}" fill="${lighter(colour, 0.86)}"/>
    ${put(name, size / 2, size / 2, size * 0.56, colour)}`,
  )

/** A glyph on a see-through dark disc, to lie over photographs. */
export const veil = (name: string, size = 120): Picture =>
  picture(
    size,
    size,
    () => `
  <circle cx="${size / 2}" cy="${size / 2}" r="${size / 2}" fill="#1F2329" opacity=".45"/>${put(name, size / 2, size / 2, size * 0.58)}`,
  )

/** A coloured picture by itself. */
export const emoji = (name: string, size = 160): Picture =>
  picture(size, size, () => put(`emoji:${name}`, size / 2, size / 2, size * 0.96))

/** A result in large: a glyph in a disc with two pale rings about it. */
export const result = (name: string, colour: string = c.green): Picture =>
  picture(
    280,
    280,
    () => `
  <circle cx="140" cy="140" r="138" fill="${colour}" opacity=".09"/><circle cx="140" cy="140" r="112" fill="${colour}" opacity=".16"/>
  ${shade('ground', lighter(colour, 0.22), colour)}<circle cx="140" cy="140" r="84" fill="url(#ground)"/>
    ${put(name, 140, 140, 104, c.white, 2.4)}`,
  )

/** A rubber stamp. */
export const stamp = (words: string, hue: string = c.faint): Picture =>
  picture(240, 240, () => {
    const text = write(words, words.length > 3 ? 42 : 52)
    const colour = c.forWords[hue]!
    return `<g transform="rotate(-18 120 120)"><g fill="none" stroke="${colour}">
    <circle cx="120" cy="120" r="108" stroke-width="7"/>
      <circle cx="120" cy="120" r="94" stroke-width="2.5" stroke-dasharray="1 9" stroke-linecap="round"/></g>
    <path d="M40 84h160M40 156h160" stroke="${colour}" stroke-width="3" opacity=".5"/>${text.at(120, 120, colour)}</g>`
  })

/** Lies over the picture of goods that can't be had. */
export const cover = (words: string, colour = '#1F2329'): Picture =>
  picture(
    280,
    280,
    () => `
  <circle cx="140" cy="140" r="138" fill="${colour}" opacity=".62"/>
    <circle cx="140" cy="140" r="124" fill="none" stroke="#fff" stroke-width="2.5" opacity=".55"/>
  ${write(words, words.length > 3 ? 50 : 60, 'text', 2).at(140, 140, c.white)}`,
  )

/** A label as wide as its words, with a glyph before them if one is given. */
export function tag(words: string, [from, to, colour = c.white]: [string, string, string?], name?: string): Picture {
  const text = write(words, 36, 'text', 1)
  const start = name ? 54 : 22
  const width = Math.round(start + text.width + 24)
  return picture(
    width,
    60,
    () => `${shade('ground', from, to, 0)}<rect width="${width}" height="60" rx="16" fill="url(#ground)"/>
    ${name ? put(name, 33, 30, 36, colour) : ''}${text.at(start + text.width / 2, 30, colour)}`,
  )
}

/** A sign at the upper left of a picture: round on two of its corners. */
export const corner = (words: string, from: string, to: string): Picture => {
  const text = write(words, 38, 'text', 1)
  const width = Math.round(text.width + 48)
  return picture(
    width,
    68,
    () => `${shade('ground', from, to, 0)}<path fill="url(#ground)" d="M0 0H${width}V34a34 34 0 0 1-34 34H0Z"/>
    ${text.at(width / 2 - 3, 33, c.white)}`,
  )
}

/** What an empty list shows: things on a pale cloud. */
export const scene = (name: string, beside?: string): Picture =>
  picture(
    480,
    400,
    () => `
  ${shade('cloud', '#DDF4F1', '#F1FAF9', 90)}
  <path fill="url(#cloud)" d="M96 322c-44 0-74-32-74-72 0-38 28-66 64-70 4-62 54-110 122-110 50 0 92 26 112 66 60-10 138 26 138 98 0 52-42 88-94 88Z"/>
  <g fill="none" stroke="${c.green}" stroke-width="5" stroke-linecap="round"><path d="M398 82v22M387 93h22" opacity=".6"/>
    <circle cx="74" cy="118" r="9" opacity=".45"/></g>
  <circle cx="432" cy="142" r="6" fill="${c.yellow}"/><circle cx="112" cy="72" r="5" fill="${c.pink}" opacity=".8"/>
  ${shadow(240, 330, 150, 20, '#1B7F76', 0.35)}
  ${put(`emoji:${name}`, 240, 212, 216)}${beside ? put(`emoji:${beside}`, 352, 272, 104) : ''}`,
  )

/** A ground of two colours with large pale circles. */
export const backdrop = (
  width: number,
  height: number,
  from: string,
  to: string,
  more: (() => string) | string = '',
  turn = 60,
): Picture =>
  picture(
    width,
    height,
    () => `${shade('ground', from, to, turn)}<rect width="${width}" height="${height}" fill="url(#ground)"/>
    <g fill="#fff"><circle cx="${width * 0.92}" cy="${height * 0.08}" r="${Math.min(width, height) * 0.42}" opacity=".13"/>
    <circle cx="${width * 0.06}" cy="${height * 0.98}" r="${Math.min(width, height) * 0.34}" opacity=".1"/></g>
      ${typeof more === 'string' ? more : more()}`,
    { photo: true },
  )

/** Stands where a picture is still to come. */
export const placeholder = (width: number, height = width, name = 'own:app'): Picture =>
  picture(
    width,
    height,
    () => `
  <rect width="${width}" height="${height}" fill="#F3F5F6"/>${put(name, width / 2, height / 2, Math.min(width, height) * 0.34, '#D9DEE2')}`,
  )

/** A QR code of a text. */
export function qr(text: string, size: number, x = 0, y = 0) {
  const { data, size: cells } = encode(text, { border: 1 })
  const squares = data
    .flatMap((row, r) => row.flatMap((on, column) => (on ? [`M${column} ${r}h1v1h-1z`] : [])))
    .join('')
  return `<g transform="translate(${x} ${y}) scale(${size / cells})"><rect width="${cells}" height="${cells}" fill="#fff"/>
    <path d="${squares}" fill="${c.ink}"/></g>`
}
