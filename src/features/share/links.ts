// Links to pages of the app that say who sent them, and the ways they take to somebody else.
import { shortUrlGenerate } from '@/api/config'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { fallbackRefereeId } from '@/common/project'
import { getHost } from '@/common/util'
import { copyText } from '@/platform/device'
import { share, type ShareCard } from '@/platform/share'
import { userInfo } from '@/session/user'

/** Whom a purchase or a registration by a shared link is credited to. */
export const refereeId = () => userInfo.value.id ?? fallbackRefereeId

/**
 * The address of a page with these values in its query, in place of older ones: whoever passes a link on becomes its
 * referee, and `time` marks it as shared just now.
 */
export function shareLink(base: string, path: string, values: { refereeId?: Id; type?: Id; time?: number } = {}) {
  const [route, query = ''] = path.replace(/^\//, '').split(/\?(.*)/s)
  const added = Object.entries(values).filter(([, value]) => value !== undefined)
  const kept = query.split('&').filter((pair) => pair && !added.some(([name]) => name === pair.split('=')[0]))
  const whole = [...kept, ...added.map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)].join('&')
  return `${base}${route}${whole && '?'}${whole}`
}

/** A link to this page by which its sender becomes the referee of whoever opens it. */
export const ownLink = (path: string) =>
  shareLink(getHost(), `${path}&refereeId=${refereeId()}&shareFrom=share`, { time: Date.now() })

/** A few letters that lead to the same page. */
export const shortLink = async (url: string) => (await shortUrlGenerate({ longUrl: url })).data

/** Copies the short form of a link. When there is none, nothing is copied and the request's failure comes through. */
export const copyShortLink = async (url: string, around = (short: string) => short) =>
  copyText(shortLink(url).then(around))

/** `copied` or a refusal in words. */
export const tellCopied = (done: boolean, copied = '链接复制成功，快去分享吧~') => msg.toast(done ? copied : '复制失败')

/** The places where something can be shared, by the numbers that shared links carry as `type`. */
export const channels = {
  1: { provider: 'weixin', scene: 'WXSceneSession', type: 0 },
  2: { provider: 'qq', scene: 'WXSceneSession', type: 1 },
  4: { provider: 'weixin', scene: 'WXSenceTimeline', type: 0 },
  5: { provider: 'sinaweibo', scene: '', type: 0 },
} as const
export type Channel = keyof typeof channels

/** Hands a card, or with `type` 2 pictures, to one of these places. */
export const shareTo = (channel: Channel, card: ShareCard) => share({ ...channels[channel], ...card })
