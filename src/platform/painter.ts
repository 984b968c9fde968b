import { safePicture, toPicture } from './capture'
import { qrCode } from './qrcode'

/** A box with what stands in it: a text, a picture, a QR code or further boxes. */
export interface Board {
  /** Styles as in CSS; numbers and "rpx" are 750ths of the screen's width. `lineClamp` cuts a text after so many lines. */
  css?: Record<string, string | number>
  text?: string | number
  src?: string
  /** What a QR code says; its colour is the box's, `icon` stands in its middle. */
  code?: string
  icon?: string
  views?: Board[]
}

const PLAIN_NUMBERS = /^(lineClamp|lineHeight|opacity|zIndex|order|flex|flexGrow|flexShrink|fontWeight)$/

async function build({ css = {}, text, src, code, icon, views = [] }: Board) {
  const box = document.createElement(src || code ? 'img' : 'div')
  for (const [name, value] of Object.entries(css)) {
    const written =
      typeof value === 'number' && !PLAIN_NUMBERS.test(name) ? `${value}px` : String(value).replaceAll('rpx', 'px')
    box.style.setProperty(
      name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`),
      written,
    )
  }
  if (css.lineClamp) {
    box.className = 'clamped'
    box.style.cssText += `; display: -webkit-box; -webkit-box-orient: vertical; -webkit-line-clamp: ${css.lineClamp}; overflow: hidden`
  }
  if (box instanceof HTMLImageElement) {
    box.style.objectFit ||= 'cover'
    box.src = code ? await qrCode(code, { color: String(css.color ?? '#000'), icon }) : await safePicture(src!)
    await box.decode().catch(() => {})
  } else if (text !== undefined) {
    box.textContent = String(text)
  }
  box.append(...(await Promise.all(views.map(build))))
  return box
}

/** The browser's own ellipsis doesn't get into the picture. */
function shorten(box: Element) {
  const letters = [...box.textContent]
  while (box.scrollHeight > box.clientHeight && letters.pop()) box.textContent = `${letters.join('')}…`
}

/** Draws a board into a picture file. Pictures that can't be loaded are replaced, and don't stop it. */
export async function paint(board: Board) {
  const easel = document.createElement('div')
  easel.inert = true
  easel.style.cssText =
    'position: fixed; left: 200vw; top: 0; font-size: 28px; white-space: pre-line; overflow-wrap: anywhere'
  const picture = await build(board)
  // Holds what is placed by its edges.
  picture.style.position ||= 'relative'
  easel.append(picture)
  document.body.append(easel)
  for (const box of easel.querySelectorAll('.clamped')) shorten(box)
  try {
    const made = new Image()
    made.src = await toPicture(picture)
    // Whoever shows it then knows its size at once, so nothing jumps.
    await made.decode().catch(() => {})
    return made.src
  } finally {
    easel.remove()
  }
}
