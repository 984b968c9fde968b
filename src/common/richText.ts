// Texts with HTML from the server and from other users. Import this where they are shown, so that no other page loads it.
import DOMPurify from 'dompurify'

const FITS = {
  img: 'max-width:100%;height:auto;display:block;',
  video: 'width:100%;height:auto;',
  iframe: 'width:100%;outline:none;',
}

const settings = {
  USE_PROFILES: { html: true },
  ADD_TAGS: ['iframe'],
  // Forms ask for passwords; styles and class names reach the app around the text.
  FORBID_TAGS: ['style', 'form', 'input', 'textarea', 'select', 'button', 'dialog'],
  FORBID_ATTR: ['class', 'id', 'name'],
  ALLOWED_URI_REGEXP: /^(?:https?:|tel:|[^a-z]|[a-z+.-]+(?:[^a-z+.\-:]|$))/i,
  RETURN_DOM: true as const,
}

/** A frame becomes a video: a page inside the page could pass itself off as the app. */
function videoOf(frame: Element) {
  const video = frame.ownerDocument.createElement('video')
  for (const { name, value } of frame.attributes) video.setAttribute(name, value)
  frame.replaceWith(video)
  return video
}

/** The text without anything that could act in the reader's name, its pictures, videos and frames fitted to the screen. */
export function dealRichText(html: string | null | undefined, { muted = false } = {}) {
  const body = DOMPurify.sanitize(html ?? '', settings)
  if (!body) return ''
  for (const picture of body.querySelectorAll('img')) {
    picture.setAttribute('style', FITS.img)
    // Who can't see it would hear its address.
    picture.setAttribute('alt', picture.alt)
  }
  for (const video of body.querySelectorAll('video')) video.setAttribute('style', FITS.video)
  for (const frame of body.querySelectorAll('iframe')) videoOf(frame).setAttribute('style', FITS.iframe)
  for (const video of body.querySelectorAll('video')) {
    // Without them nobody could start it.
    video.setAttribute('controls', 'controls')
    // Somebody else's host hears of the reader when he starts it, not before.
    video.setAttribute('preload', 'none')
    video.removeAttribute('autoplay')
    if (muted) video.setAttribute('muted', 'muted')
  }
  for (const link of body.querySelectorAll('a')) {
    link.setAttribute('target', '_blank')
    link.setAttribute('rel', 'noopener noreferrer')
  }
  return body.innerHTML
}

/** Only the formatting of a text, without links, pictures or attributes: for what other members may have written. */
export const plainFormatting = (html: string) =>
  DOMPurify.sanitize(html, { ALLOWED_TAGS: ['b', 'strong', 'i', 'em', 'u', 'mark', 'span'], ALLOWED_ATTR: [] })

/** A text without its pictures, and their addresses. A link without words says its address. */
export function takePictures(html: string) {
  const body = DOMPurify.sanitize(html, settings)
  if (!body) return { html: '', pictures: [] }
  const images = [...body.querySelectorAll('img')]
  for (const image of images) image.remove()
  for (const link of body.querySelectorAll('a'))
    if (!link.textContent.trim()) link.textContent = link.getAttribute('href')
  const pictures = images.flatMap((image) => image.getAttribute('src')?.replace(/^\/\//, 'https://') || [])
  return { html: body.innerHTML, pictures }
}
