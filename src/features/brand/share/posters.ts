// The posters of a brand and of its goods, and the certificate. Places are shares of the picture's width and height.
import { cutWhole } from '@/common/emoji'
import { hidePhone } from '@/common/phone'
import { nameWithBrand } from '@/common/project'
import { box, GREEN, on, picture, qr, roundPicture, SOFT, text } from '@/features/share/board'
import type { Board } from '@/platform/painter'
import type { Certificate } from '../certificate'

export interface GoodsFacts {
  coverImage?: string[]
  /**
   * Drawn struck through, below the other prices; priceMoney is the red one on top.
   */
  price?: string
  originalPrice?: string
  priceMoney?: string
  /** Goods of the points mall, which name no brand. */
  integral?: boolean
  brandsLogo?: string
  brandsName?: string | null
}
export interface Poster extends GoodsFacts {
  channel: number
  link: string
  shareTitle: string
  imgUrlS: string
  brandspreadimg: string
}
export interface Sharer {
  name: string
  avatar?: string
}

type Named = { privacyType?: string; realName?: string; nickName?: string; phone?: string }
/**
 * The real name shows only with privacyType 1, as a number or a string. Otherwise the nickname is
 * taken, and the phone comes last and masked.
 */
export function sharerName({ privacyType, realName, nickName, phone = '' }: Named) {
  const name = (String(privacyType) === '1' && realName) || nickName || hidePhone(phone)
  return name.length > 16 ? `${cutWhole(name, 16)}...` : name
}

/**
 * Cuts text into runs of `size`, the last one possibly shorter: 15 characters by 7 give 7, 7 and
 * 1. Empty text gives no pieces, so nothing is drawn for it.
 */
const pieces = (whole: string, size: number) =>
  Array.from({ length: Math.ceil(whole.length / size) }, (_, i) => whole.slice(i * size, (i + 1) * size))
/**
 * A second line gets its dots even when nothing was cut off after it.
 */
export const brandTitle = (title: string) =>
  pieces(title, 7)
    .slice(0, 2)
    .map((line, i) => (i ? `${line}...` : line))

/** Places things on a picture of that size; `words` by their base line. */
function easel(width: number, height: number) {
  // `x` and `y` are shares of the picture, while `down` is added in pixels, which keeps line
  // spacing independent of the height.
  const at = (x: number, y: number, down = 0) => ({ position: 'absolute', left: x * width, top: y * height + down })
  // The top lies one font size above the wanted base line: size 26 at y 0.08 of 1068 gives 85.44 -
  // 26 = 59.44. `css` comes last, so it can override the rest.
  const words = (value: unknown, size: number, color: string, x: number, y: number, down = 0, css = {}) =>
    text(value, size, { ...at(x, y, down - size), lineHeight: 1.2, whiteSpace: 'nowrap', color, ...css })
  return { at, words }
}

/**
 * Both posters measure their shares against this size; the certificate makes an easel of its own.
 */
const W = 690
const H = 1068
const { at, words } = easel(W, H)
/**
 * The index is the channel number that the share menu passes, so the order must match its ids: 2
 * is the QQ picture, 3 the Douyin one.
 */
const BADGES = [
  'newLogo.jpg',
  'brand/white-wx.png',
  'ecologyCircle/qq.png',
  'ecologyCircle/douyin.png',
  'brand/pyq.png',
  'ecologyCircle/sina.png',
]
/**
 * Gives a list so that callers can spread it: a channel without a picture then adds no view.
 */
const badge = (channel: number, size: number, x: number, y: number) =>
  BADGES[channel] ? [picture(`/static/images/${BADGES[channel]}`, size, size, at(x, y))] : []

/**
 * The frame both posters share: background, sharer's avatar and name, and the invitation line,
 * followed by the poster's own views.
 */
const sheet = ({ name, avatar }: Sharer, noAvatar: string, ...views: Board[]) =>
  box(
    { width: W, height: H, ...on('/static/images/brand/bg1.png') },
    roundPicture(avatar || noAvatar, 72, at(0.06, 0.05)),
    words(name, 26, '#333', 0.19, 0.08),
    words('向您推荐一个臻野品牌', 20, SOFT, 0.19, 0.11),
    ...views,
  )

export const brandPoster = ({ channel, link, shareTitle, imgUrlS, brandspreadimg }: Poster, sharer: Sharer) =>
  sheet(
    sharer,
    '/static/images/logo.png',
    ...badge(channel, 48, 0.86, 0.06),
    picture(brandspreadimg, 0.88 * W, 0.55 * H, { ...at(0.06, 0.175), borderRadius: 20 }),
    picture('/static/images/brand/brand-velmora.png', 280, 32, at(0.15, 0.65)),
    roundPicture(imgUrlS, 72, at(0.08, 0.78)),
    ...brandTitle(shareTitle).map((line, i) => words(line, 28, '#333', 0.22, 0.78, 40 * (i + 1))),
    qr(link, 140, at(0.71, 0.755)),
    words('长按或扫描了解品牌', 20, SOFT, 0.68, 0.92),
  )

export function brandGoodsPoster(
  {
    channel,
    link,
    shareTitle,
    brandspreadimg,
    price,
    originalPrice,
    priceMoney,
    integral,
    brandsName,
    brandsLogo,
  }: Poster,
  sharer: Sharer,
) {
  // A zero price arrives as the text "¥0.00", which is truthy and has to be ruled out by
  // comparison.
  const hasOriginal = originalPrice && originalPrice !== '¥0.00'
  // Goods of the points mall fall back to the app's own logo and an empty brand name, even if a
  // brand was passed.
  const hasBrand = brandsName && !integral
  // The title takes up to two lines of 12, and anything past 24 characters is dropped without
  // dots. The struck price moves from 0.84 down to 0.88 when an original price needs the upper
  // place.
  return sheet(
    sharer,
    '/static/images/inviteAvatar.png',
    picture(brandspreadimg, 0.88 * W, 0.48 * H, at(0.06, 0.16)),
    ...pieces(shareTitle, 12)
      .slice(0, 2)
      .map((line, i) => words(line, 28, '#333', 0.06, 0.67, 40 * (i + 1))),
    words(priceMoney, 26, '#FD5454', 0.06, 0.8),
    words(hasOriginal ? originalPrice : '', 24, '#FD5454', 0.06, 0.84),
    words(price, 24, SOFT, 0.06, hasOriginal ? 0.88 : 0.84, 0, { textDecoration: 'line-through' }),
    qr(link, 160, { ...at(0.68, 0.67), color: GREEN }),
    words('长按或扫', 20, SOFT, 0.735, 0.86),
    words('描购买', 20, SOFT, 0.75, 0.885),
    box({ ...at(0.06, 0.905), width: 0.88 * W, height: 2, background: '#F6F6F6' }),
    roundPicture(hasBrand ? brandsLogo : '/static/images/download-logo.png', 48, at(0.06, 0.92)),
    words(nameWithBrand(hasBrand ? brandsName : ''), 24, SOFT, 0.15, 0.952),
    ...badge(channel, 52, 0.85, 0.918),
  )
}

export function certificateBoard({ img, name, id }: Certificate) {
  // The height follows from the width, about 984.67 for 700, and the places below are shares of
  // these two.
  const [width, height] = [700, (700 * 211) / 150]
  const paper = easel(width, height)
  const written = (value: unknown, x: number, y: number, down = 0) =>
    paper.words(value, 20, '#333', x, y, down, { fontWeight: 700 })
  return box(
    { width, height, background: '#fff' },
    picture(img, width, height, { objectFit: 'fill' }),
    ...pieces(name, 11).map((line, i) => written(line, 0.26, 0.36, 28 * i)),
    written(id, 0.68, 0.365),
  )
}
