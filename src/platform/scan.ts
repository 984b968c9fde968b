import { showOverlay } from './overlay'
import { asOwnWork } from './work'

/** What a code says, and its kind: "QR_CODE", "EAN_13", "CODE_128" … */
export interface ScannedCode {
  result: string
  scanType: string
}

/** Scans a QR or bar code with the camera or from a picture of the album; undefined when the user leaves. */
export const scanCode = ({ onlyFromCamera = false } = {}) =>
  showOverlay<ScannedCode>(() => import('./Scanner.vue'), { onlyFromCamera }, 'screen')

/** Reads the code in a picture; undefined when there is none. */
export async function readCode(path: string) {
  const [{ findCode }, { loadPicture }] = await asOwnWork(Promise.all([import('./detector'), import('./media')]))
  return findCode(await loadPicture(path))
}
