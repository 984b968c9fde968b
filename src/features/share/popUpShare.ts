import { getRightToSell } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { hasLogin } from '@/session/user'
import { copyShortLink, pageOf, shareLink, shareTo, tellCopied, type Channel, type SharedAddress } from './links'
import { openSheet, sharerNotice, type Offered, type ShareEntry } from './sheet'

export interface ChosenChannel {
  mainId?: Channel | 3
  icon: string
}

export interface LinkShare extends SharedAddress {
  /** 1: a row for each channel, which the link remembers as `type`; 2: a grid. */
  type?: 1 | 2
  title?: string
  summary?: string
  imageUrl?: string
  /** Draws the poster; without it none is offered. */
  toPoster?: (channel: ChosenChannel) => unknown
  /** Warns whoever may no longer earn by selling this brand. */
  brandsId?: Id
  poptitle?: string
  /** While the app store looks at this version, the grid sends nothing to anybody by itself. */
  isReviewed?: boolean
  /** What the page adds to the grid. */
  more?: ShareEntry[]
  /** After the sheet has closed. */
  cancel?: () => unknown
}

const rows: { mainId: Channel | 3; name: string; icon: string }[] = [
  { mainId: 1, name: '微信好友', icon: '/static/images/ecologyCircle/wechat.png' },
  { mainId: 4, name: '朋友圈', icon: '/static/images/ecologyCircle/friendquan.png' },
  { mainId: 5, name: '微博好友', icon: '/static/images/ecologyCircle/sina.png' },
  { mainId: 3, name: '抖音好友', icon: '/static/images/ecologyCircle/douyin.png' },
]

/** Most pages share themselves by this sheet. */
export const popUpShare = {
  async open({
    type = 1,
    href,
    isUrl,
    by,
    toPoster,
    brandsId,
    poptitle = '邀请方式',
    isReviewed,
    more = [],
    cancel,
    ...card
  }: LinkShare) {
    const page = pageOf({ href, isUrl })
    const link = (channel?: number) => shareLink(page, { by, channel })
    const send = (channel: Channel, url: string) => shareTo(channel, { ...card, href: url })
    const copy = async (channel?: number) => tellCopied(await copyShortLink(link(channel)))

    const list = (): Offered[] =>
      rows.map(({ mainId, name, icon }) => ({
        name,
        picture: icon,
        actions: [
          (mainId === 1 || mainId === 4) && { name: '直接分享', run: () => send(mainId, link(mainId)), sheet: 'stays' },
          { name: '发送短链', run: () => copy(mainId), sheet: 'stays' },
          toPoster && { name: '发送海报', run: () => toPoster({ mainId, icon }), sheet: 'stays' },
        ],
      }))
    const poster = '/static/images/land/poster.png'
    const grid = (): Offered[] => [
      !isReviewed && {
        name: '微信',
        picture: '/static/images/icon_wx@2x.png',
        run: () => send(1, link()),
        sheet: 'stays',
      },
      !isReviewed && {
        name: '朋友圈',
        picture: '/static/images/ecologyCircle/friendquan.png',
        run: () => send(4, link()),
        sheet: 'stays',
      },
      { name: '复制链接', picture: '/static/images/icon_link@2x.png', run: () => copy(), sheet: 'stays' },
      toPoster && { name: '分享海报', picture: poster, run: () => toPoster({ icon: poster }), sheet: 'stays' },
      ...more,
    ]

    const right =
      hasLogin.value && brandsId
        ? getRightToSell({ brandsId }).then(
            ({ data }) => data,
            () => 0,
          )
        : Promise.resolve(0)
    await openSheet(
      poptitle,
      type === 1 ? list() : grid(),
      right.then((saleOpen) => sharerNotice(saleOpen, '注意：您尚未登录，若继续分享将会失去锁粉')),
    )
    cancel?.()
  },
}
