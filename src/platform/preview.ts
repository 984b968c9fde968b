export interface Preview {
  list: string[]
  /** Where to begin: a position or one of the addresses. */
  current?: number | string
  /** What a long press offers, and what is done with the picture at that position. */
  menu?: string[]
  onMenu?: (entry: number, position: number) => void
}

/** Pictures over the whole screen, to swipe and to zoom, until the user closes them. */
export async function previewPictures({ list, current = 0, menu, onMenu }: Preview) {
  const [{ showOverlay }, { default: Viewer }] = await Promise.all([import('./overlay'), import('./Viewer.vue')])
  const start = Math.max(0, typeof current === 'number' ? current : list.indexOf(current))
  await showOverlay(Viewer, { list, start, menu, onMenu }, 'screen')
}
