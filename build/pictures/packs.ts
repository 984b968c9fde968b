// Packagings, drawn standing on 0, 0. Each is about 400 high, in the colour of its article, with the article's glyph on the label.
import * as c from './colours.ts'
import { lighter } from './colours.ts'
import { put } from './shapes.ts'
import type { Pack } from './shop.ts'

/**
 * x and y are the upper left corner, so a part is centred on the axis by starting at minus half
 * its width: -40 with a width of 80 runs from -40 to 40. `more` goes into the tag as it stands and
 * has to be complete attributes, like 'opacity=".95"'.
 */
const rect = (x: number, y: number, width: number, height: number, rx: number, fill: string, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${rx}" fill="${fill}" ${more}/>`

/** Brand mark, glyph and the lines of small print. */
const label = (glyph: string, y: number, width: number, height: number, colour: string) => `
  ${rect(-width / 2, y, width, height, 12, '#fff', 'opacity=".95"')}${put('own:app', 0, y + 24, 26, colour)}
  ${put(`emoji:${glyph}`, 0, y + height * 0.54, Math.min(width * 0.62, height * 0.46))}
  ${rect(-width * 0.3, y + height - 34, width * 0.6, 7, 3.5, lighter(colour, 0.35))}
    ${rect(-width * 0.2, y + height - 20, width * 0.4, 6, 3, lighter(colour, 0.65))}`

/**
 * Being a Record over Pack, this table fails to type-check when a kind is added to Pack without a
 * drawing. Upwards is negative y, and what comes later in a string covers what came before. The
 * fills url(#body) and url(#cap) are defined by `pack`, so a shape drawn without it has no
 * colours.
 */
const shapes: Record<Pack, (colour: string, glyph: string) => string> = {
  // The cap reaches down to -338 and the neck begins at -344: the six units of overlap leave no
  // gap between them. On this label the height limits the glyph: 182 * 0.46 = 83.7 is less than
  // 140 * 0.62 = 86.8.
  bottle: (colour, glyph) => `${rect(-40, -404, 80, 66, 12, 'url(#cap)')}
    <path d="M-34-344h68c2 26 58 34 58 78V-30a30 30 0 0 1-30 30H-62a30 30 0 0 1-30-30v-236c0-44 56-52 58-78Z" fill="url(#body)"/>
      ${label(glyph, -236, 140, 182, colour)}`,
  // From the top: head, stem, collar, body. Each runs a little into the next, the stem from -396
  // under a head that ends at -394, so moving one part means moving its neighbours.
  pump: (colour, glyph) => `<path d="M-66-420h84a14 14 0 0 1 14 14v12H-30l-36-8Z" fill="url(#cap)"/>
    ${rect(-9, -396, 18, 44, 0, '#E3E7EA')}${rect(-36, -360, 72, 42, 8, 'url(#cap)')}
    <path d="M-50-322H50a48 48 0 0 1 48 48V-28A28 28 0 0 1 70 0H-70a28 28 0 0 1-28-28v-246a48 48 0 0 1 48-48Z" fill="url(#body)"/>
      ${label(glyph, -248, 150, 194, colour)}`,
  dropper: (
    colour,
    glyph,
  ) => `<path d="M-17-410a17 17 0 0 1 34 0l6 56h-46Z" fill="${c.soft}"/>${rect(-34, -358, 68, 58, 8, 'url(#cap)')}
    <path d="M-30-302h60l6 18c34 8 50 26 50 58V-26A26 26 0 0 1 60 0H-60a26 26 0 0 1-26-26v-200c0-32 16-50 50-58Z" fill="url(#body)"/>
      ${label(glyph, -208, 130, 168, colour)}`,
  // Does without `label`: on a panel only 112 high that would shrink the glyph to 112 * 0.46 =
  // 51.5, while here it gets 84. It stands at -82, the middle of the panel from -138 to -26, and
  // the brand's mark moves up to the lid.
  jar: (colour, glyph) => `${rect(-138, -232, 276, 74, 18, 'url(#cap)')}
    <path d="M-128-160h256v104A56 56 0 0 1 72 0H-72a56 56 0 0 1-56-56Z" fill="url(#body)"/>
    ${rect(-66, -138, 132, 112, 12, '#fff', 'opacity=".95"')}${put(`emoji:${glyph}`, 0, -82, 84)}
      ${put('own:app', 0, -196, 40, lighter(colour, 0.1))}`,
  // Stands on its cap and narrows towards it, from 208 wide at the top to 148 at -66. A wider or
  // lower label has to stay within these slanting sides.
  tube: (
    colour,
    glyph,
  ) => `<path d="M-104-400H104L74-66H-74Z" fill="url(#body)"/>${rect(-108, -412, 216, 26, 5, lighter(colour, -0.08))}
    ${rect(-66, -70, 132, 70, 12, 'url(#cap)')}
    ${label(glyph, -336, 132, 196, colour)}`,
  // The front runs from -132 to 118, as the side face takes the room on the right. Its middle is
  // therefore (-132 + 118) / 2 = -7, and the label is moved there, because `label` centres itself
  // on 0.
  box: (colour, glyph) => `<path d="M118-330 168-366V-44L118 0Z" fill="${lighter(colour, -0.16)}"/>
    <path d="M-132-330-82-366h250l-50 36Z" fill="${lighter(colour, 0.35)}"/>
    ${rect(-132, -330, 250, 330, 6, 'url(#body)')}<g transform="translate(-7 0)">${label(glyph, -270, 186, 212, colour)}</g>`,
  // The two ellipses must follow the body to hide its straight upper edge. They lie six units
  // apart, which leaves a grey rim showing below the lid.
  can: (colour, glyph) => `<path d="M-116-322h232v294c0 16-52 28-116 28s-116-12-116-28Z" fill="url(#body)"/>
    <ellipse cy="-322" rx="120" ry="28" fill="#C9CFD5"/>
    <ellipse cy="-328" rx="120" ry="28" fill="url(#cap)"/>${label(glyph, -256, 160, 196, colour)}`,
  pills: (colour, glyph) => `${rect(-82, -348, 164, 82, 14, 'url(#cap)')}
    <path d="M-60-332v50M-36-332v50M-12-332v50M12-332v50M36-332v50M60-332v50" stroke="#D5DBE0" stroke-width="6" stroke-linecap="round"/>
    <path d="M-72-268H72c4 14 34 18 34 46V-30A30 30 0 0 1 76 0H-76a30 30 0 0 1-30-30v-192c0-28 30-32 34-46Z" fill="url(#body)"/>
      ${label(glyph, -214, 160, 172, colour)}`,
  pouch: (
    colour,
    glyph,
  ) => `<path d="M-124-388H124c-8 120-2 250 14 366 1 12-6 22-18 22H-120c-12 0-19-10-18-22 16-116 22-246 14-366Z" fill="url(#body)"/>
    ${rect(-126, -392, 252, 36, 4, lighter(colour, -0.1))}
      <path d="M-120-340H120" stroke="#fff" stroke-width="3" opacity=".5" stroke-dasharray="8 7"/>${label(glyph, -296, 170, 222, colour)}`,
  // Two packets, one behind the other, both filled from the same gradients.
  sachet: (colour, glyph) => {
    // `more` comes last so that the label lies over the packet and its two seams.
    const packet = (more: string) => `${rect(-112, -336, 224, 336, 10, 'url(#body)')}
      ${rect(-112, -336, 224, 26, 6, lighter(colour, -0.1))}${rect(-112, -26, 224, 26, 6, lighter(colour, -0.1))}${more}`
    // The rear packet is written first and so lies beneath; it gets no label. SVG applies the
    // right-hand transform first: the packet is shifted, then turned about 0, 0. The label sits
    // inside the front group and tilts with it.
    return `<g transform="rotate(9 0 0) translate(46 -6)" opacity=".75">${packet('')}</g>
      <g transform="rotate(-4 0 0)">${packet(label(glyph, -286, 164, 230, colour))}</g>`
  },
  spray: (colour, glyph) => `<path d="M-70-416H44a20 20 0 0 1 20 20v30H4l-10 26h-30v-34l-34-12Z" fill="url(#cap)"/>
    <path d="M-38-372c-4 30-16 44-34 52" fill="none" stroke="${c.faint}" stroke-width="12" stroke-linecap="round"/>
    ${rect(-34, -346, 68, 34, 6, '#DDE2E6')}
      <path d="M-32-314h64c6 34 58 44 58 96V-28A28 28 0 0 1 62 0H-62a28 28 0 0 1-28-28v-190c0-52 52-62 58-96Z" fill="url(#body)"/>
      ${label(glyph, -214, 142, 170, colour)}`,
  // No white label here: the mark lies straight on the coloured body, in the white that `put` uses
  // when no colour is given.
  flask: (colour, glyph) => `${rect(-58, -424, 116, 84, 18, 'url(#cap)')}${rect(-66, -346, 132, 18, 6, '#B9C2C9')}
    <path d="M-70-330H70V-26A26 26 0 0 1 44 0H-44a26 26 0 0 1-26-26Z" fill="url(#body)"/>${put('own:app', 0, -232, 62)}
      ${put(`emoji:${glyph}`, 0, -110, 60)}`,
}

/** Round things are lit from the left: the two shades run across the whole packaging. */
export function pack(kind: Pack, colour: string, glyph: string) {
  // Without x1 and x2 an SVG gradient runs from the left edge to the right edge of whatever shape
  // it fills, so a narrow cap and a wide lid both show the whole run of shades. Stops have to be
  // given in rising order, from 0 to 1.
  const across = (id: string, stops: [number, string][]) =>
    `<linearGradient id="${id}">${stops.map(([at, shade]) => `<stop offset="${at}" stop-color="${shade}"/>`).join('')}</linearGradient>`
  // Gives a piece of SVG, not a picture: nearly everything lies above y = 0, so the caller has to
  // move it into view. The plain colour stands at 0.45; on a body 200 wide that is 90 from its
  // left edge. The ids are fixed, so packs of different colours in one SVG would clash over
  // `body`.
  return `${across('body', [
    [0, lighter(colour, -0.06)],
    [0.22, lighter(colour, 0.38)],
    [0.45, colour],
    [1, lighter(colour, -0.17)],
  ])}
    ${across('cap', [
      [0, '#E9EDF0'],
      [0.3, '#FFFFFF'],
      [0.65, '#F1F4F6'],
      [1, '#CFD6DC'],
    ])}${shapes[kind](colour, glyph)}`
}
