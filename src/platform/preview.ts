import { showOverlay } from './overlay'

export interface Preview {
  list: string[]
  /** Where to begin: a position or one of the addresses. */
  current?: number | string
  /** Lets the user keep a picture, by a button or a long press. */
  save?: boolean
  /** What he reads when that comes to nothing. */
  failed?: string
  /** A picture that lies all over the others. */
  watermark?: string
}

/** Pictures over the whole screen, to swipe and to zoom, until the user closes them. */
export async function previewPictures({ current = 0, ...shown }: Preview) {
  const { list } = shown
  if (!list.length) return
  const start = Math.max(0, typeof current === 'number' ? current : list.indexOf(current))
  await showOverlay(() => import('./Viewer.vue'), { ...shown, start }, 'screen')
}

/** A video over the whole screen; with `save` the user can keep it. */
export const previewVideo = (src: string, given: Pick<Preview, 'save' | 'failed'> = {}) =>
  showOverlay<void>(() => import('./VideoPlayer.vue'), { src, ...given }, 'screen')
