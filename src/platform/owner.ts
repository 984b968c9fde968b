// Whose this window is. All windows of a browser share what is stored, so somebody else may have logged in elsewhere: then
// nothing here is theirs. What is kept of the former user isn't there for them, and this window stores nothing more.
export const KEY = 'owner'

function read(storage: () => Storage) {
  try {
    return storage().getItem(KEY) ?? ''
  } catch {
    return ''
  }
}
const stored = () => read(() => localStorage)
const former = read(() => sessionStorage)
/** In place of an id: a login ran out. Other windows stay as they are until it's known who logs in, for it may be the same person. */
export const RAN_OUT = '?'
let owner = stored() === RAN_OUT ? former : stored()

/** The user's id; "" while nobody is logged in. What a guest has begun belongs to whoever logs in. */
export const ownerId = () => owner
export const isOurs = () => [owner, RAN_OUT].includes(stored())
/** The login of this window's user ran out elsewhere, and nobody is known to have logged in since. */
export const waitsForOwner = () => !!owner && stored() === RAN_OUT
let gone = 0
export const countGone = () => void gone++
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
export const isElses = (of: string | undefined) => !!of && of !== owner

/** What is stored from now on is theirs, and so is this window. */
export function belongTo(id: string) {
  if (stored() !== id)
    try {
      localStorage.setItem(KEY, id)
    } catch {
      /* full or forbidden */
    }
  owner = stored() === RAN_OUT ? '' : stored()
  if (id !== RAN_OUT) markWindow()
}
/** Whoever had it hasn't come back. */
export function belongToNobody() {
  owner = ''
  markWindow()
}

function markWindow() {
  try {
    sessionStorage.setItem(KEY, owner)
  } catch {
    /* forbidden: nothing is kept there */
  }
}

/** The phone may have thrown this window away before somebody else logged in. */
if (isElses(former)) sessionStorage.clear()
markWindow()

/** Takes the former user's things off the screen at once, and starts anew where the window stands. */
function startOver() {
  if (isOurs()) return
  document.documentElement.inert = true
  document.documentElement.style.visibility = 'hidden'
  location.reload()
}
export function followOwner() {
  addEventListener('storage', startOver)
  addEventListener('pageshow', startOver)
  document.addEventListener('visibilitychange', startOver)
}
