import { latest } from '@/common/latest'
import { hideLoading, showLoading, toast } from '@/platform/messages'
import { top } from '@/platform/pages'
import type { Board } from '@/platform/painter'
import { pageOf, shareLink, shortLink, type SharedAddress } from './links'
import type { PosterData, PosterName } from './posterBoards'

/** The address is that of the video, where there is one. */
export interface PosterShare extends SharedAddress, Partial<Omit<PosterData, 'link'>> {
  type?: PosterName | 'video'
  /** A layout of the caller's own. */
  board?: (data: PosterData) => Board
  /** Where the poster is sent to, if that is known. */
  channel?: number
  /** After the poster has closed. */
  cancel?: () => unknown
}

async function drawer({
  type,
  board,
  href,
  isUrl,
  by,
  channel,
  params = {},
  ...more
}: PosterShare & { type: PosterName }) {
  const [link, { boards }, { paint }] = await Promise.all([
    shortLink(shareLink(pageOf({ href, isUrl }), { by, channel })),
    import('./posterBoards'),
    import('@/platform/painter'),
  ])
  return (sharePic = params.sharePic) =>
    paint((board ?? boards[type])({ ...more, link, params: { ...params, sharePic } }))
}

const start = latest()

/** A picture with a code that leads to a page, or a video, to be sent or saved. */
export const poster = {
  /** Resolves when the poster has closed. */
  async open({ type = 'poster1', cancel, ...options }: PosterShare) {
    const page = top.value
    const isLatest = start()
    const { sharePic, sharePicList, showCloseBtn } = options.params ?? {}
    const shown = { choices: sharePicList, chosen: sharePic, cross: showCloseBtn }
    if (type === 'video') Object.assign(shown, { video: options.href })
    else {
      showLoading('海报生成中', false)
      try {
        const draw = await drawer({ ...options, type })
        Object.assign(shown, { draw, picture: await draw() })
      } catch (failure) {
        // A refused short link has been told.
        if (!(failure instanceof Error)) throw failure
        console.error(failure)
        return toast('海报生成失败')
      } finally {
        hideLoading()
      }
    }
    // Nobody gets a poster who has asked for another one or gone elsewhere in the meantime.
    if (!isLatest() || page !== top.value) return
    const [{ showOverlay }, { default: PosterSheet }] = await Promise.all([
      import('@/platform/overlay'),
      import('./PosterSheet.vue'),
    ])
    await showOverlay(PosterSheet, shown, 'clear')
    cancel?.()
  },
}
