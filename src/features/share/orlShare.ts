/*
 * Opens the share sheets for two kinds of content: orlShare is handed a finished link, while
 * scoreShare builds its own. Both put their data into one Card, from which the entries for
 * channels and copying are made. Posters take another way: sharePoster leaves its input in the
 * shared `posterData` and then opens the poster page.
 */
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { velmoraName } from '@/common/project'
import { copyText } from '@/platform/clipboard'
import { nav } from '@/platform/pages'
import { userInfo } from '@/session/user'
import { shareLink, shareTo, tellCopied, type Channel } from './links'
import { posterData } from './posterInput'
import { openSheet, type ShareEntry } from './sheet'

interface Card {
  href: string
  title: string
  summary: string
  imageUrl: string
}

const channelsOf = (card: Card, sheet?: 'stays'): ShareEntry[] => {
  const send = (channel: Channel) => () => shareTo(channel, card)
  return [
    { name: '微信好友', picture: '/static/images/weixin.png', run: send(1), sheet },
    { name: '朋友圈', picture: '/static/images/wxcircle.png', run: send(4), sheet },
    { name: 'QQ好友', picture: '/static/images/qqfriends.png', run: send(2), sheet },
  ]
}
/**
 * Takes the card now and returns the function that copies later. The link is copied in full, not
 * shortened.
 */
const copyLinks =
  ({ href }: Card) =>
  async () =>
    tellCopied(await copyText(href), '复制成功')

interface SharedCard {
  title: string
  description?: string
  imgUrl?: string
  /** The whole link, with the sharer in it. */
  url: string
  refereeId?: Id
  /** Of foundation cards. */
  cardType?: Id
}

/** The poster page beside the page on top, by what the link names first. */
function sharePoster({ url, refereeId, cardType }: SharedCard) {
  // The order matters: a link with both goodsId and activityId opens './poster', because goodsId
  // is tried first.
  const pages = {
    goodsId: './poster',
    cardId: './card-poster',
    buyedId: './card-poster',
    activityId: './activity-poster',
  }
  // `new URL` throws on an address without scheme and host, so `url` has to be absolute.
  const query = new URL(url).searchParams
  // An empty value counts as missing: "?goodsId=&cardId=7" gives cardId, and so './card-poster'.
  const key = (Object.keys(pages) as (keyof typeof pages)[]).find((name) => query.get(name))
  // A link with none of these names opens no page and leaves posterData as it was.
  if (!key) return
  // The id is stored under the name it has in the link, as a string. It's set before the page is
  // opened, so it's there from the page's start.
  posterData.value = {
    [key]: query.get(key)!,
    refereeId,
    url,
    ...(pages[key] === './card-poster' && { cardType }),
    shareFrom: 'share',
  }
  return nav.push(pages[key])
}

/** Shares a foundation card, an activity or goods, which have poster pages of their own. */
export const orlShare = {
  open(dataJson: SharedCard) {
    const card = {
      href: dataJson.url,
      title: dataJson.title,
      summary: dataJson.description ?? '',
      imageUrl: dataJson.imgUrl ?? '',
    }
    return openSheet('分享到', [
      ...channelsOf(card),
      { name: '分享海报', picture: '/static/images/poster.png', run: () => sharePoster(dataJson), sheet: 'goes first' },
      { name: '复制链接', picture: '/static/images/copyLinks.png', run: copyLinks(card) },
    ])
  },
}

interface SharedGroup {
  groupId?: Id
  groupName?: string
  shareTitle?: string
  shareRemark?: string
  sharePic?: string
}

/** Invites friends to the points mall, or to one group of its goods. */
export const scoreShare = {
  open({ groupId, groupName = '', shareTitle, shareRemark, sharePic }: SharedGroup = {}) {
    // Without a groupId, or with an empty one, the link leads to the whole mall.
    const path = groupId
      ? pageUrl('score/goods/list', { groupId, groupName, shareFrom: 'share' })
      : pageUrl('score/index', { shareFrom: 'share' })
    // A guest must give `null` here: with undefined, shareLink would fall back to sharer() and put
    // fallbackRefereeId into the link.
    const { id: refereeId } = userInfo.value
    // Empty strings in the group's title, remark and picture get the defaults as well, as `||` is
    // used and not `??`.
    const card = {
      href: shareLink(path, { by: refereeId ? { refereeId } : null }),
      title: shareTitle || `邀请你加入${velmoraName}，注册得积分`,
      summary: shareRemark || `${velmoraName}臻野农场，用心做好每一餐~`,
      imageUrl: sharePic || '/static/images/inviteAvatar.png',
    }
    return openSheet('分享至', [
      ...channelsOf(card, 'stays'),
      { name: '复制链接', picture: '/static/images/score/copy-link.png', run: copyLinks(card) },
    ])
  },
}
