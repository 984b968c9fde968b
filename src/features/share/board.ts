// The pieces that posters are built of. Numbers are 750ths of the screen's width.
import type { Board } from '@/platform/painter'

type Css = NonNullable<Board['css']>

export const GREEN = '#33c2b4'
export const ON_GREEN = '#06332e'
export const SOFT = '#5c6370'
const AVATAR = '/static/images/personPic.png'

/**
 * Null and undefined become empty text, while 0 is still drawn as "0". The caller's css is spread
 * last, so it can replace the size and line height given here.
 */
export const text = (value: unknown, fontSize: number, css: Css = {}): Board => ({
  text: String(value ?? ''),
  css: { fontSize, lineHeight: 1.45, ...css },
})
export const line = (value: unknown, fontSize: number, css: Css = {}) => text(value, fontSize, { lineClamp: 1, ...css })
/**
 * An empty string gets the default picture too, which `??` would let through.
 */
export const picture = (src: unknown, width: number | string, height: number, css: Css = {}): Board => ({
  src: String(src || '/static/images/defaultImg/indexPro.png'),
  css: { width, height, ...css },
})
/**
 * The avatar is filled in before picture() sees the source, so that one's own default never shows
 * here. Without `flex: 'none'` a tight row could squeeze the circle into an oval.
 */
export const roundPicture = (src: unknown, size: number, css: Css = {}) =>
  picture(src || AVATAR, size, size, { borderRadius: '50%', flex: 'none', ...css })
export const box = (css: Css, ...views: Board[]): Board => ({ css, views })
export const row = (css: Css, ...views: Board[]) => box({ display: 'flex', alignItems: 'center', ...css }, ...views)
export const column = (css: Css, ...views: Board[]) =>
  box({ display: 'flex', flexDirection: 'column', ...css }, ...views)
/**
 * The css passes through column to box, and at each step the caller's values win: centred({
 * alignItems: 'flex-start' }) is a column that isn't centred.
 */
export const centred = (css: Css, ...views: Board[]) => column({ alignItems: 'center', ...css }, ...views)
export const qr = (code: string, size: number, css: Css = {}, icon?: string): Board => ({
  code,
  icon,
  css: { width: size, height: size, flex: 'none', ...css },
})
/**
 * Css to spread into a box's own. The picture is stretched to the box's full width and height,
 * whatever its proportions.
 */
export const on = (src: string): Css => ({ backgroundImage: `url("${src}")`, backgroundSize: '100% 100%' })

/** A banner, who invites to what, and the code. */
export const invitation = (
  link: string,
  { banner, face, name, says }: { banner: Board; face: unknown; name: string; says: string },
) =>
  column(
    { width: 630, background: '#fff' },
    banner,
    centred(
      { padding: '44px 40px 48px' },
      roundPicture(face, 112),
      line(name, 32, { marginTop: 16, fontWeight: 600 }),
      text(says, 26, { marginTop: 4, color: SOFT }),
      qr(link, 280, { marginTop: 36 }),
      text('长按或扫描二维码查看', 24, { marginTop: 16, color: SOFT }),
    ),
  )
