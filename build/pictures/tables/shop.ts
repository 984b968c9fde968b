// The local shop: goods, services, stores, people and what else shop.ts lists.
import * as c from '../colours.ts'
import { lighter } from '../colours.ts'
import { write } from '../letters.ts'
import { avatar, within } from '../motifs.ts'
import { pack } from '../packs.ts'
import { picture, put, shade, shadow, type Picture, type Table } from '../shapes.ts'
import * as shop from '../shop.ts'

/** A studio in the article's colour, with a round table to stand on. */
const studio = (colour: string, table = 596) => `
  <radialGradient id="wall" cy=".38" r=".8"><stop stop-color="${lighter(colour, 0.93)}"/>
    <stop offset="1" stop-color="${lighter(colour, 0.62)}"/></radialGradient>
  <rect width="800" height="800" fill="url(#wall)"/>
  <path d="M84 ${table + 22}v52c0 54 142 98 316 98s316-44 316-98v-52Z" fill="${lighter(colour, 0.52)}"/>
    <ellipse cx="400" cy="${table + 22}" rx="316" ry="96" fill="${lighter(colour, 0.82)}"/>`

/**
 * Here x and y are the spot a good stands on, not its middle. A pack is moved there and scaled. An
 * emoji is placed by its middle and has to be lifted: with y 690 and size 1.3 its middle is at
 * 443, and its box of 520 ends at 703, slightly below the spot.
 */
const stand = (good: shop.Good, x: number, y: number, size: number) =>
  good.pack
    ? `<g transform="translate(${x} ${y}) scale(${size})">${pack(good.pack, good.colour, good.glyph)}</g>`
    : put(`emoji:${good.glyph}`, x, y - 190 * size, 400 * size)

/**
 * Gives four pictures of one good, each with the ending that localShop puts between number and
 * extension: the main one has an empty ending, the others -a, -b and -c. Goods with a pack show
 * the pack with loose glyphs beside it in the main picture and in -c; goods without one show the
 * emoji itself. A new view needs just another pair in the returned list, with an ending not used
 * yet.
 */
function goodPictures(good: shop.Good): [part: string, one: Picture][] {
  const { colour, glyph } = good
  // With the prefix for put. The pack function gets the bare glyph through stand, so the two forms
  // must not be mixed up.
  const emoji = `emoji:${glyph}`
  const square = (body: () => string) => picture(800, 800, body, { photo: true })
  // A jar is drawn larger than other packs, 1.75 against 1.4, and gets a wider shadow. In -b the
  // sum of column and row decides the opacity, which makes a chequered pattern: cell 0 is faint,
  // cells 1 and 4 are strong, cell 5 is faint again. In -c the smaller copy comes first, so that
  // the nearer one covers it.
  return [
    [
      '',
      square(
        () => `${studio(colour, 640)}${shadow(good.pack ? 366 : 400, 674, good.pack === 'jar' ? 290 : 210, 40, '#2B3640', 0.42)}
      ${
        good.pack
          ? `${stand(good, 360, 672, good.pack === 'jar' ? 1.75 : 1.4)}${put(emoji, 594, 622, 186)}
        ${put(emoji, 150, 664, 104)}`
          : stand(good, 400, 690, 1.3)
      }`,
      ),
    ],
    [
      '-a',
      square(
        () => `${shade('ground', lighter(colour, 0.7), lighter(colour, 0.3))}
      <rect width="800" height="800" fill="url(#ground)"/><circle cx="400" cy="400" r="300" fill="#fff" opacity=".55"/>
      ${shadow(400, 660, 200, 30)}${stand(good, 400, 660, 1.3)}`,
      ),
    ],
    [
      '-b',
      square(
        () => `<rect width="800" height="800" fill="${lighter(colour, 0.88)}"/>
      ${Array.from(
        { length: 16 },
        (_, i) => `<g opacity="${((i % 4) + Math.floor(i / 4)) % 2 ? 0.95 : 0.45}">
        ${put(emoji, 100 + (i % 4) * 200, 100 + Math.floor(i / 4) * 200, 112)}</g>`,
      ).join('')}`,
      ),
    ],
    [
      '-c',
      square(
        () => `${studio(colour, 560)}${shadow(400, 612, 320, 40, '#2B3640', 0.4)}${stand(good, 560, 588, 0.85)}
      ${stand(good, 300, 620, 1.05)}${good.pack ? put(emoji, 452, 640, 110) : ''}`,
      ),
    ],
  ]
}

/** On a plate, seen from above. */
const served = (colour: string, glyph: string): Picture =>
  picture(
    600,
    600,
    () => `
  ${shade('ground', lighter(colour, 0.72), lighter(colour, 0.3))}<rect width="600" height="600" fill="url(#ground)"/>
  ${shadow(300, 330, 290, 280, '#5B4630', 0.4)}<circle cx="300" cy="300" r="236" fill="#FDFDFC"/>
    <circle cx="300" cy="300" r="180" fill="#F3F4F3"/>${put(`emoji:${glyph}`, 300, 300, 290)}`,
    { photo: true },
  )

/**
 * Glyph, disc and ring share the middle at 300, 290. The glyph's box ends at 460, so the shadow at
 * 486 leaves a gap and the thing seems to float, unlike the plate in served, whose shadow lies
 * right behind it.
 */
const offered = (colour: string, glyph: string): Picture =>
  picture(
    600,
    600,
    () => `
  ${shade('ground', lighter(colour, 0.78), lighter(colour, 0.32))}<rect width="600" height="600" fill="url(#ground)"/>
  <circle cx="300" cy="290" r="220" fill="#fff" opacity=".5"/>
    <circle cx="300" cy="290" r="262" fill="none" stroke="#fff" stroke-width="3" opacity=".6"/>
  ${shadow(300, 486, 150, 20)}${put(`emoji:${glyph}`, 300, 290, 340)}${put('emoji:sparkles', 480, 140, 80)}`,
    { photo: true },
  )

/**
 * Order is depth here: the house covers the pavement's upper edge, and the awning hangs over the
 * tops of the windows. The ten awning strips are 54 wide and run from 130 to 670, so they stick
 * out 10 beyond the sign on both sides; even strips take the colour and odd ones are white. Stores
 * differ in colour alone, as the name on the sign is fixed.
 */
const front = (colour: string): Picture =>
  picture(
    800,
    600,
    () => `${shade('sky', '#CFEAFB', '#F6FBFE', 90)}
  <rect width="800" height="600" fill="url(#sky)"/>${put('emoji:cloud', 130, 90, 120)}${put('emoji:cloud', 690, 130, 90)}
  <rect y="500" width="800" height="100" fill="#D9DDE0"/><rect y="500" width="800" height="10" fill="#C6CBCF"/>
  <rect x="110" y="120" width="580" height="384" rx="10" fill="${lighter(colour, 0.8)}"/>
    <rect x="140" y="146" width="520" height="82" rx="12" fill="${colour}"/>
  ${put('own:halden', 250, 187, 58)}${write('泓屿门店', 44, 'text', 8).at(420, 188, c.white)}
  <g fill="#BFE3F2" stroke="#fff" stroke-width="8"><rect x="148" y="308" width="178" height="150"/>
    <rect x="474" y="308" width="178" height="150"/><rect x="346" y="300" width="108" height="204"/></g>
  ${Array.from({ length: 10 }, (_, i) => `<path d="M${130 + i * 54} 244h54v40a27 27 0 0 1-54 0Z" fill="${i % 2 ? '#fff' : colour}"/>`).join('')}
  <circle cx="438" cy="404" r="6" fill="${c.soft}"/>${put('emoji:potted-plant', 96, 446, 120)}${put('emoji:potted-plant', 706, 446, 120)}
    ${put('emoji:lotion-bottle', 236, 414, 78)}${put('emoji:teapot', 562, 416, 78)}`,
    { photo: true },
  )

/** Frames differ in shape and cut off the sides: nothing stands close to them. */
const banner = (
  { title, line, colours: [from, to], ink, glyphs }: (typeof shop.banners)[number],
  words: boolean,
): Picture =>
  picture(
    1500,
    600,
    () => `
  ${shade('ground', from!, to!, 20)}<rect width="1500" height="600" fill="url(#ground)"/><g fill="#fff">
    <circle cx="1095" cy="300" r="330" opacity=".28"/><circle cx="1095" cy="300" r="236" opacity=".32"/>
    <circle cx="60" cy="590" r="170" opacity=".2"/></g>
  ${shadow(1095, 508, 300, 34, ink, 0.3)}${put(`emoji:${glyphs[1]}`, 888, 384, 200)}${put(`emoji:${glyphs[2]}`, 1288, 382, 196)}
    ${put(`emoji:${glyphs[0]}`, 1095, 312, 346)}
  ${
    words
      ? `<g transform="translate(164 0)">${lefthand(title, 118, 252, ink)}
    ${lefthand(line, 50, 374, ink)}<rect y="438" width="92" height="10" rx="5" fill="${ink}" opacity=".55"/></g>`
      : ''
  }`,
    { photo: true },
  )
/**
 * Sets the left edge of the words at x 0; the group in banner then moves them to 164, in line with
 * the short bar below. Words 600 wide get their middle at 300. The letter spacing grows with the
 * size, 4.72 for the title at 118 and 2 for the line at 50, so both look equally loose.
 */
function lefthand(words: string, size: number, y: number, colour: string) {
  const text = write(words, size, 'text', size * 0.04)
  return text.at(text.width / 2, y, colour)
}

/** As tall as a phone: the pictures that the app starts with. Everything that matters stands in the middle. */
const tall = ({ title, line, colours: [from, to], ink, glyphs }: (typeof shop.banners)[number]): Picture =>
  picture(
    1080,
    2340,
    () => `
  ${shade('ground', from!, to!, 70)}<rect width="1080" height="2340" fill="url(#ground)"/><g fill="#fff">
    <circle cx="540" cy="1330" r="470" opacity=".28"/><circle cx="540" cy="1330" r="340" opacity=".32"/>
    <circle cx="60" cy="2240" r="260" opacity=".2"/><circle cx="1060" cy="160" r="220" opacity=".2"/></g>
  ${shadow(540, 1640, 420, 44, ink, 0.3)}${put(`emoji:${glyphs[1]}`, 270, 1480, 270)}${put(`emoji:${glyphs[2]}`, 820, 1470, 280)}
    ${put(`emoji:${glyphs[0]}`, 540, 1370, 480)}
  ${write(title, 132, 'text', 6).at(540, 560, ink)}${write(line, 52, 'text', 4).at(540, 720, ink)}`,
    { photo: true },
  )

/**
 * The two outer circles run past the edges on purpose of the layout: the one at 80, 460 with
 * radius 130 is cut at the left and at the bottom.
 */
const cover = (colour: string, glyph: string): Picture =>
  picture(
    800,
    500,
    () => `${shade('ground', lighter(colour, 0.66), colour)}
  <rect width="800" height="500" fill="url(#ground)"/>
  <g fill="#fff" opacity=".22"><circle cx="400" cy="250" r="210"/><circle cx="80" cy="460" r="130"/>
    <circle cx="740" cy="40" r="150"/></g>${shadow(400, 424, 150, 20)}${put(`emoji:${glyph}`, 400, 246, 300)}`,
    { photo: true },
  )

/**
 * The same radius shapes the rectangle and the lower right corner of both waves. If they differed,
 * a pale corner would stick out past the card. With 0 the curves shrink to a point and the corners
 * are square. It defines the id ground itself, so a body that uses it must not define another.
 */
const cardGround = (colour: string, round = 28) => `${shade('ground', colour, lighter(colour, 0.28), 25)}
  <rect width="700" height="400" rx="${round}" fill="url(#ground)"/>
  <g fill="#fff" opacity=".1"><path d="M700 120V${400 - round}q0 ${round}-${round} ${round}H250C420 380 580 290 700 120Z"/>
    <path d="M700 250V${400 - round}q0 ${round}-${round} ${round}H470c90-24 170-74 230-150Z"/></g>`
/**
 * At .9 the card measures 630 by 360, which leaves 85 free on the left and on the right of the 800
 * square. Everything inside the group is placed in the card's own 700 by 400 coordinates.
 */
const cardCover = (colour: string, glyph: string): Picture =>
  picture(
    800,
    800,
    () => `<rect width="800" height="800" fill="${lighter(colour, 0.84)}"/>${shadow(400, 640, 300, 26)}
  <g transform="translate(85 210) scale(.9)">${cardGround(colour)}${put('own:halden', 84, 80, 72)}
    ${write('泓屿', 48, 'text', 6).at(186, 82, c.white)}${put(`emoji:${glyph}`, 520, 236, 220)}
    <rect x="52" y="300" width="220" height="16" rx="8" fill="#fff" opacity=".6"/></g>`,
    { photo: true },
  )

/**
 * Flat colour without a gradient. The glyph of 112 leaves 32 free on each side.
 */
const entry = (colour: string, glyph: string): Picture =>
  picture(
    176,
    176,
    () => `
  <rect width="176" height="176" rx="60" fill="${colour}"/>${put(`emoji:${glyph}`, 88, 88, 112)}`,
  )

/**
 * Unlike its neighbours it hands the glyph to put as it is, so the glyphs in shop.brands have to
 * name their icon set themselves where one is needed.
 */
const badge = (colour: string, glyph: string): Picture =>
  picture(
    240,
    240,
    () => `${shade('ground', lighter(colour, 0.3), colour)}
  <rect width="240" height="240" fill="url(#ground)"/>${put(glyph, 120, 120, 146)}`,
  )

/**
 * Takes a position counted from zero: 0 gives 01, 9 gives 10, and 99 gives 100, as padding never
 * shortens.
 */
const number = (i: number) => String(i + 1).padStart(2, '0')
/**
 * An item's place in its list is its file number, so an insertion shifts the names of all that
 * follow. An empty list adds nothing. The drawing function gets the item alone, without the index,
 * which is why tall can be passed directly.
 */
const numbered = <T>(folder: string, list: readonly T[], draw: (one: T) => Picture): Table =>
  Object.fromEntries(list.map((one, i) => [`${folder}/${number(i)}.png`, draw(one)]))

/**
 * A good yields four entries under one number, for example goods/01.png and goods/01-a.png. The
 * back of a card is drawn with radius 0 and fills its 700 by 400 to the corners, while the front
 * has the rounded card on a larger square. The banners list feeds three sets: with words, without
 * words, and the tall start pictures, so a change to one banner shows in all three.
 */
export const localShop: Table = within('shop', {
  ...Object.fromEntries(
    shop.goods.flatMap((good, i) => goodPictures(good).map(([part, one]) => [`goods/${number(i)}${part}.png`, one])),
  ),
  ...numbered('service', shop.services, ({ colour, glyph }) => offered(colour, glyph)),
  ...numbered('card', shop.cards, ({ colour, glyph }) => cardCover(colour, glyph)),
  ...Object.fromEntries(
    shop.cards.map(({ colour }, i) => [`card/${number(i)}-back.png`, picture(700, 400, () => cardGround(colour, 0))]),
  ),
  ...numbered('meal', shop.meals, ({ colour, glyph }) => served(colour, glyph)),
  ...numbered('store', shop.stores, ({ colour }) => front(colour)),
  ...numbered('people', shop.people, ({ colour, glyph }) => avatar(colour, `emoji:${glyph}`)),
  ...numbered('banner', shop.banners, (one) => banner(one, true)),
  ...Object.fromEntries(shop.banners.map((one, i) => [`banner/0${i + 1}-plain.png`, banner(one, false)])),
  ...numbered('start', shop.banners, tall),
  ...numbered('news', shop.news, ({ colour, glyph }) => cover(colour, glyph)),
  ...numbered('menu', shop.menu, ({ colour, glyph }) => entry(colour, glyph)),
  ...numbered('brand', shop.brands, ({ colour, glyph }) => badge(colour, glyph)),
})
