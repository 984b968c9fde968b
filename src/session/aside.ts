// A login that ran out is a logout that sets something aside: what can't be loaded anew waits for whoever it was, and for nobody else.
import { seal, unseal } from '@/common/cipher'
import { storage, type Stored } from '@/common/storage'
import { entry, putBack } from '@/platform/history'
import { allKept, keepAgain } from '@/platform/kept'
import type { PageRecord } from '@/platform/openPages'
import { ownerId, takeRemains, type Remains } from '@/platform/owner'
import { currentPages, nav, top } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/smallStorage'
import { tabRoutes } from '@/tabs'
import { isLogin, TABS } from './navigation'
import { pagesAside, readStored } from './saved'
import { logOut, userInfo } from './user'

const LEFT = [
  'drafts',
  'unsentTexts',
  'unsentMessages',
  'unanswered',
  'inquiryPhotos',
  'openPayments',
  'donations',
  'deviceRuns',
  'guestCart',
]
/** Unfinished inquiries lie under a plain key. */
const INQUIRIES = 'ai-detectionid-iq'
type Left = Partial<Stored<unknown[] | object | ''>>
const read = (name: string): Left =>
  name === INQUIRIES ? { value: getStorage<object>(name) } : storage.getByName<object>(name)
const KEY = 'aside'
const WEEK = 7 * 86_400_000

/** `shown`: the page that stands in place of his, or has asked for another login. */
type Aside = Remains & { shown?: string }
/** Each window has its own. */
function setPagesAside(id: string, { kept, pages }: Remains) {
  const open = pages.filter(({ route }) => !isLogin(route))
  // On a tab, or at the app's first pictures, he has left nothing.
  const isEmpty = open.every(({ route }) => /^pages\/adv\//.test(route) || Object.values(TABS).includes(`/${route}`))
  if (!isEmpty) pagesAside.value = seal(id, { kept, pages: open, shown: top.value?.id })
}

/** Ends a login that its user didn't mean to end. */
export function endLogin(end: () => unknown = logOut) {
  const id = String(userInfo.value.id ?? '')
  const left = [...LEFT, INQUIRIES].map((name) => [name, read(name)])
  const pages = allKept()
  end()
  if (!id) return
  storage.setStore({ key: KEY, value: seal(id, left), type: 'sync' })
  setPagesAside(id, pages)
}
/** The same for another login in its place: the page that asks for it stays, alone. */
export async function makeRoom(end?: () => unknown) {
  endLogin(end)
  await nav.closeOthers()
}

/** At each start: so it is where the login ran out in another window. */
export function lookBack() {
  const { value, dateTime = 0 } = storage.getByName(KEY)
  const remains = takeRemains()
  if (value && Date.now() - dateTime > WEEK) {
    storage.removeStore({ key: KEY, type: 'sync' })
    pagesAside.take()
  } else if (remains && unseal(remains.of, value)) setPagesAside(remains.of, remains)
}

/** Where the app leads him then; a link to it is his own choice. */
const isMy = ({ route, inPlace }: PageRecord) => inPlace && `/${route}` === TABS.my
/** He is where only the app has put him: he hasn't gone on elsewhere since. Other tabs he has tapped himself. */
function isStill({ shown }: Aside, now: readonly PageRecord[]) {
  const [first, ...others] = now.filter(({ route }) => !isLogin(route))
  const isPut = (page: PageRecord) => isMy(page) || (page.inPlace && !tabRoutes.includes(page.route))
  return !others.length && (!first || first.id === shown || isPut(first))
}

/** It's known who has logged in: the same person finds his things again, joined with what he has begun since. */
export async function giveBack(id: string) {
  const left = unseal<[name: string, Left][]>(id, storage.getByName(KEY).value) ?? []
  storage.removeStore({ key: KEY, type: 'sync' })
  for (const [name, { value: before, version }] of left) {
    const now = read(name)
    if (!before || (now.value && now.version !== version)) continue
    const value = Array.isArray(before) ? [...((now.value || []) as unknown[]), ...before] : { ...before, ...now.value }
    if (name === INQUIRIES) setStorage(name, value)
    else storage.setStore({ key: name, value, version, type: 'sync' })
    readStored(`orl-${name}`)
  }
  const found = pagesAside.value && unseal<Aside>(id, pagesAside.take())
  if (!found) return
  const now = currentPages()
  if (!isStill(found, now) || now.some(({ query }) => query.to)) return
  keepAgain(found.kept)
  await nav.reopen(found.pages)
}

/** The same before the first page, where he has logged in in another window: this one stands there still. */
export function standAgain() {
  const found = unseal<Aside>(ownerId(), pagesAside.value)
  const now = entry()?.stack
  // Where the login ended in this window, the entries of his pages have gone: giveBack() writes them anew.
  const hasEndedHere = now?.some((page) => isLogin(page.route) || isMy(page))
  if (!found || !now || hasEndedHere || !isStill(found, now)) return
  putBack(found.pages)
  pagesAside.value = ''
  keepAgain(found.kept)
}
