// Whose this window is. All windows of a browser share what is stored, so the login may end elsewhere, or become somebody
// else's: then nothing here is theirs, and this window starts anew and stores nothing more until then.
import type { PageRecord } from './openPages'

const KEY = 'owner'

function read(storage: () => Storage) {
  try {
    return storage().getItem(KEY) ?? ''
  } catch {
    return ''
  }
}
const stored = () => read(() => localStorage)
let owner = stored()

/** The user's id; "" while nobody is logged in. What a guest has begun belongs to whoever logs in. */
export const ownerId = () => owner
export const isOurs = () => owner === stored()
export const isElses = (of: string | undefined) => !!of && of !== owner

/** What is held in memory for the user, by how it's emptied. */
const held: (() => void)[] = []
export const whenGone = (empty: () => void) => void held.push(empty)
let gone = 0
export function forgetHeld() {
  gone++
  for (const empty of held) empty()
}
/** `const isHere = sameUser()` before a wait; after it, `isHere()` tells whether the user is still the same. */
export function sameUser() {
  const before = gone
  return () => before === gone
}
/** Whether the code that runs was begun for somebody who has gone since: work.ts knows it. */
let isLate = () => false
export function askWork(asked: () => boolean) {
  isLate = asked
}
/** What was under way for somebody who has gone keeps nothing more. */
export const mayKeep = () => !isLate()

function mark(storage: () => Storage, id: string) {
  try {
    if (read(storage) !== id) storage().setItem(KEY, id)
  } catch {
    /* full or forbidden */
  }
}
/** What is stored from now on is theirs, and so is this window. */
export function belongTo(id: string) {
  mark(() => localStorage, id)
  owner = stored()
  mark(() => sessionStorage, owner)
}

/** What a window holds of its user's: what its pages keep, and which are open. */
export interface Remains {
  of: string
  kept: [key: string, text: string][]
  pages: PageRecord[]
}
export function holdings(of = owner): Remains {
  const { stack = [] } = (history.state ?? {}) as { stack?: PageRecord[] }
  try {
    return { of, kept: Object.entries(sessionStorage), pages: stack }
  } catch {
    return { of, kept: [], pages: stack }
  }
}
let remains: Remains | undefined
/** What was here of somebody who has gone while the window was shut, or has started anew for that. */
export function takeRemains() {
  const found = remains
  remains = undefined
  return found
}

/** Takes the former user's things off the screen at once, and starts anew where the window stands. */
function startOver() {
  if (isOurs()) return
  document.documentElement.inert = true
  document.documentElement.style.visibility = 'hidden'
  location.reload()
}
export function followOwner(id = owner) {
  const former = read(() => sessionStorage)
  belongTo(id)
  if (isElses(former)) {
    remains = holdings(former)
    forgetHeld()
    belongTo(owner)
  }
  addEventListener('storage', startOver)
  addEventListener('pageshow', startOver)
  document.addEventListener('visibilitychange', startOver)
}
