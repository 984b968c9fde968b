// The one share sheet. What a subject offers is a list of entries, written by the files beside this one.
import type { Id } from '@/common/endpoint'
import { showOverlay } from '@/platform/overlay'
import { nav } from '@/platform/pages'
import { fastLogin } from '@/session/login'
import { hasLogin } from '@/session/user'

export interface ShareAction {
  name: string
  run: () => unknown
  /** It closes afterwards, unless something else is said. */
  sheet?: 'stays' | 'goes first'
}
/** A tile, or with `actions` a row that offers several ways. */
export type ShareEntry = { picture: string } & (
  | (ShareAction & { actions?: undefined })
  | { name: string; actions: Offered<ShareAction>[] }
)
/** What isn't for this user, or not now, stands in the list as nothing. */
export type Offered<T = ShareEntry> = T | false | undefined
export const offered = <T>(list: Offered<T>[]) => list.filter((one) => Boolean(one)) as T[]

/** Something to know before sharing, and where to change it. */
export interface ShareNotice {
  text: string
  link: ShareAction
}

/** Resolves when the sheet has closed. */
export async function openSheet(
  title: string,
  entries: Offered[],
  notice?: ShareNotice | Promise<ShareNotice | undefined>,
) {
  await showOverlay(() => import('./ShareSheet.vue'), { title, entries, notice: Promise.resolve(notice) })
}

/** What a guest, or somebody who may no longer earn by this brand, should know. `saleOpen` 1: the right was taken back. */
export function sharerNotice(saleOpen: Id | undefined, guest: string): ShareNotice | undefined {
  if (!hasLogin.value) return { text: guest, link: { name: '前去登录', run: () => fastLogin(), sheet: 'goes first' } }
  if (Number(saleOpen) !== 1) return
  const ask = () => nav.push('/pages/ecologyCircle/helpFeedback/submitFrom')
  return {
    text: '注意：销售权已收回，继续分享无销售收益',
    link: { name: '联系客服处理', run: ask, sheet: 'goes first' },
  }
}
