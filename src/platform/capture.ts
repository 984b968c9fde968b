import { keepFile, toDataUrl } from './files'
import { asOwnWork } from './work'

const NO_PICTURE = '/static/images/defaultImg/indexPro.png'

/** A picture that can't be read, since its host forbids it for example, is replaced by a neutral one. */
export const safePicture = (path: string) => toDataUrl(path).catch(() => toDataUrl(NO_PICTURE))

const fetchFn = (url: string) => safePicture(url).catch(() => false as const)

/** An element as a picture file, twice its size. */
export async function toPicture(element: Element) {
  const { domToBlob } = await asOwnWork(import('modern-screenshot'))
  const picture = await domToBlob(element, { scale: 2, type: 'image/png', font: false, fetchFn })
  return keepFile(new File([picture], 'picture.png', { type: 'image/png' }))
}
