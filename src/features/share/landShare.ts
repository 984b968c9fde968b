import type { Id } from '@/common/endpoint'
import { fallbackRefereeId, velmoraName } from '@/common/project'
import { copyText } from '@/platform/clipboard'
import { underReview } from '@/session/common'
import { hasLogin } from '@/session/user'
import { copyShortLink, PRODUCTION, shareLink, shareTo, tellCopied, type Channel } from './links'
import { openSheet, sharerNotice } from './sheet'

/** A page of the app as others see it. */
export interface SharedPage {
  shareTitle: string
  shareContent?: string
  imgUrlS?: string
  /** Page and query, without a slash in front. */
  fullPath: string
  /** The coupon centre: its link travels in a sentence, and it has a poster. */
  isCoupons?: boolean
}
interface Sharer {
  /** 1: the user may no longer earn by selling this brand. */
  saleOpen?: Id
  /** The link is nobody's. */
  useDefaultRefereeId?: boolean
  toPoster?: () => unknown
}

/** Shares a page by a card or its link. Some pages call it commonShare. */
export const landShare = {
  async open(
    { shareTitle, shareContent, imgUrlS, fullPath, isCoupons }: SharedPage,
    { saleOpen, useDefaultRefereeId, toPoster }: Sharer = {},
  ) {
    const link = () =>
      shareLink(fullPath, {
        by: useDefaultRefereeId ? { refereeId: fallbackRefereeId } : undefined,
        host: PRODUCTION,
      })
    const card = { title: shareTitle, summary: shareContent, imageUrl: imgUrlS || '/static/images/newLogo.jpg' }
    const send = (channel: Channel) => () => shareTo(channel, { ...card, href: link() })
    const copyLink = async () =>
      isCoupons
        ? tellCopied(
            await copyShortLink(link(), (short) => `${velmoraName}免费发券啦，快来领取，点击下方链接即可进入:${short}`),
            '复制成功',
          )
        : tellCopied(await copyText(link()), '链接复制成功~快去分享吧')

    const direct = hasLogin.value && !underReview()
    await openSheet(
      '分享至',
      [
        direct && { name: '微信', picture: '/static/images/icon_wx@2x.png', run: send(1) },
        direct && { name: '朋友圈', picture: '/static/images/ecologyCircle/friendquan.png', run: send(4) },
        direct && { name: 'QQ', picture: '/static/images/icon_qq@2x.png', run: send(2) },
        { name: '复制链接', picture: '/static/images/icon_link@2x.png', run: copyLink },
        hasLogin.value &&
          isCoupons &&
          toPoster && { name: '分享海报', picture: '/static/images/land/poster.png', run: toPoster, sheet: 'stays' },
      ],
      sharerNotice(saleOpen, '注意：您尚未登录，若继续分享将会失去锁粉权益'),
    )
  },
}
