import { hideLoading, showLoading, toast } from '@/platform/messages'
import { showOverlay } from '@/platform/overlay'
import { asOwnWork } from '@/platform/pages'
import type { Board } from '@/platform/painter'
import { pageOf, shareLink, shortLink, type SharedAddress } from './links'
import type { PosterData, PosterName } from './posterBoards'

/** The address is that of the video, where there is one. */
interface PosterShare extends SharedAddress, Partial<Omit<PosterData, 'link'>> {
  type?: PosterName | 'video'
  /** A layout of the caller's own. */
  board?: (data: PosterData) => Board
  /** Where the poster is sent to, if that is known. */
  channel?: number
  /** While the app store looks at this version, it's only saved. */
  isReviewed?: boolean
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
  const [link, { boards }, { paint }] = await asOwnWork(
    Promise.all([
      shortLink(shareLink(pageOf({ href, isUrl }), { by, channel })),
      import('./posterBoards'),
      import('@/platform/painter'),
    ]),
  )
  return (sharePic = params.sharePic) =>
    paint((board ?? boards[type])({ ...more, link, params: { ...params, sharePic } }))
}

/** What the sheet shows; the picture takes a while. */
async function draw({ type, ...options }: PosterShare & { type: PosterName }) {
  showLoading('海报生成中', false)
  try {
    const paintWith = await drawer({ ...options, type })
    return { draw: paintWith, picture: await paintWith() }
  } finally {
    hideLoading()
  }
}

/** A picture with a code that leads to a page, or a video, to be sent or saved. */
export const poster = {
  /** Resolves when the poster has closed. */
  async open({ type = 'poster1', isReviewed, cancel, ...options }: PosterShare) {
    const { sharePic, sharePicList, showCloseBtn } = options.params ?? {}
    const about = { choices: sharePicList, chosen: sharePic, cross: showCloseBtn, isReviewed }
    const shown = type === 'video' ? { video: options.href } : draw({ ...options, type })
    try {
      await showOverlay(
        () => import('./PosterSheet.vue'),
        Promise.resolve(shown).then((known) => ({ ...about, ...known })),
        'clear',
      )
    } catch (failure) {
      // A refused short link has been told.
      if (!(failure instanceof Error)) throw failure
      console.error(failure)
      return toast('海报生成失败')
    }
    cancel?.()
  },
}
