// Sharing a brand or its goods, channel by channel: directly, as a short link, or on a poster.
import type { Id } from '@/common/endpoint'
import { pageUrl, type PageName } from '@/common/pageUrl'
import { firstBrand } from '@/common/project'
import { copyShortLink, shareLink, shareTo, tellCopied } from '@/features/share/links'
import { openSheet, sharerNotice, type Offered, type ShareAction, type ShareEntry } from '@/features/share/sheet'
import { nav } from '@/platform/pages'
import { hasLogin } from '@/session/user'
import type { GoodsFacts, Poster } from './posters'

const QQ = 2
const canal = [
  { id: 1, name: '微信好友', picture: '/static/images/ecologyCircle/wechat.png' },
  { id: 4, name: '朋友圈', picture: '/static/images/ecologyCircle/friendquan.png' },
  { id: QQ, name: 'QQ好友', picture: '/static/images/ecologyCircle/qq.png' },
  { id: 5, name: '微博好友', picture: '/static/images/ecologyCircle/sina.png' },
  { id: 3, name: '抖音好友', picture: '/static/images/ecologyCircle/douyin.png' },
] as const

interface ShareData {
  shareTitle: string
  shareContent: string
  /** The thumbnail, and the poster's large picture. */
  imgUrlS: string
  brandspreadimg: string
  /** The page's address. */
  shareHref: string
}
type GoodsShareData = ShareData & GoodsFacts & { proType?: Id }

/** Names the sharer and the channel, and the time by which the app knows a shared link; `proType` 1 stands in for that. */
const channelLink = ({ shareHref, proType }: Pick<GoodsShareData, 'shareHref' | 'proType'>, channel: number) =>
  Number(proType) === 1
    ? shareLink(`${shareHref}&proType=1`, { channel, time: null })
    : shareLink(shareHref, { channel })

/** The poster goes in memory: an address could put any code on it. */
export function openPoster(route: PageName, data: ShareData & Partial<GoodsShareData>, channel: number) {
  return nav.push(pageUrl(route), {
    hand: { ...data, channel, link: channelLink(data, channel) } satisfies Poster,
  })
}

export function channelRows(
  data: ShareData & Partial<GoodsShareData>,
  { ofGoods = false, afterSharing }: { ofGoods?: boolean; afterSharing?: 'stays' } = {},
) {
  const allWays = !ofGoods || hasLogin.value
  const card = { title: data.shareTitle, summary: data.shareContent, imageUrl: data.imgUrlS }
  return canal
    .filter(({ id }) => id !== QQ || !ofGoods || firstBrand)
    .map(({ id, name, picture }) => {
      const actions: Offered<ShareAction>[] = [
        allWays &&
          id !== 3 &&
          id !== 5 && {
            name: '直接分享',
            run: () => shareTo(id, { ...card, href: channelLink(data, id) }),
            sheet: afterSharing,
          },
        { name: '发送短链', run: async () => tellCopied(await copyShortLink(channelLink(data, id))), sheet: 'stays' },
        allWays && {
          name: '发送海报',
          run: () => openPoster(ofGoods ? 'cleanser/billSharegoods' : 'cleanser/billShare', data, id),
          sheet: 'goes first',
        },
      ]
      return { name, picture, actions }
    })
}

/** With `afterSharing` "stays" only "取消" closes it. */
export const shareBrand = (data: ShareData, afterSharing?: 'stays') =>
  openSheet('分享至', channelRows(data, { afterSharing }))
export const shareGoods = (data: GoodsShareData, saleOpen?: number, more: ShareEntry[] = []) =>
  openSheet(
    '分享至',
    [...channelRows(data, { ofGoods: true }), ...more],
    sharerNotice(saleOpen, '注意：您尚未登录，若继续分享将会失去锁粉权益'),
  )
