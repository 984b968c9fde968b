// Links to pages of the app that say who sent them, and the ways they take to somebody else.
import { shortUrlGenerate } from '@/api/config'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { toQuery } from '@/common/pageUrl'
import { fallbackRefereeId, orlData } from '@/common/project'
import { getHost } from '@/common/util'
import { copyText } from '@/platform/clipboard'
import { top } from '@/platform/pages'
import { share, type ShareCard } from '@/platform/share'
import { userInfo } from '@/session/user'

/** Whom a purchase or a registration by a shared link is credited to. */
export interface Sender {
  refereeId: Id
  /** The referee is a store. */
  shareType?: 1
}
/** Whoever uses the app; a guest's links credit nobody. */
export const sharer = (): Sender => ({ refereeId: userInfo.value.id ?? fallbackRefereeId })

interface Sent {
  /** `null`: nobody. */
  by?: Sender | null
  /** Where it's sent to. */
  channel?: number
  /** The start of the app takes a link's sender for the referee only if the link has this; `null`: it hasn't. */
  time?: number | null
  host?: string
}
/** The address of the public pages, whichever server this start talks to. */
export const PRODUCTION = `${orlData.url}/`

/**
 * The link by which others open a page: its address, and who sent it, by which channel and when, in place of what was
 * said there before. So whoever passes a link on becomes its referee.
 */
export function shareLink(page: string, { by = sharer(), channel, time = Date.now(), host = getHost() }: Sent = {}) {
  const [route, query = ''] = page.replace(/^\//, '').split(/\?(.*)/s)
  const sent = toQuery({ ...by, type: channel, time })
  const nameOf = (pair: string) => pair.split('=')[0]
  const said = sent.split('&').map(nameOf)
  const kept = query.split('&').filter((pair) => pair && !said.includes(nameOf(pair)))
  const whole = [...kept, sent].filter(Boolean).join('&')
  return `${host}${route}${whole && '?'}${whole}`
}

/** Its page remembers the inviter, once the server knows him. */
export const invitationLink = (inviter: Id) =>
  shareLink('pages/register/H5-invite-register', { by: { refereeId: inviter }, time: null })

/** A page as the sheets are told of it. */
export interface SharedAddress {
  /** The query of a link to the page on top, or with `isUrl` the page and its query. */
  href: string
  isUrl?: boolean
  /** Whom the link credits, if not the user. */
  by?: Sender | null
}
export const pageOf = ({ href, isUrl }: SharedAddress) => (isUrl ? href : `${top.value!.route}?${href}`)

/** A few letters that lead to the same page; the link as it is where the server shortens none. */
export const shortLink = async (url: string) => (await shortUrlGenerate({ longUrl: url })).data || url

/** Copies the short form of a link. When the request fails, nothing is copied and its failure comes through. */
export const copyShortLink = async (url: string, around = (short: string) => short) =>
  copyText(shortLink(url).then(around))

/** `copied` or a refusal in words. */
export const tellCopied = (done: boolean, copied = '链接复制成功，快去分享吧~') => msg.toast(done ? copied : '复制失败')

/** The places where something can be shared, by the numbers that shared links carry as `type`. */
const channels = {
  1: { provider: 'weixin', scene: 'WXSceneSession', type: 0 },
  2: { provider: 'qq', scene: 'WXSceneSession', type: 1 },
  4: { provider: 'weixin', scene: 'WXSenceTimeline', type: 0 },
  5: { provider: 'sinaweibo', scene: '', type: 0 },
} as const
export type Channel = keyof typeof channels

/** Hands a card, or with `type` 2 pictures, to one of these places. */
export const shareTo = (channel: Channel, card: ShareCard) => share({ ...channels[channel], ...card })
