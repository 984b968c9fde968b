// Who owns a late answer: the page that asked. By the time it comes, the user may be somewhere else.
//
//   async function book() {              // tapped on the form, so all of this is the form's work
//     await checkTime(visit)             // only asks: if he goes back now, nothing of what follows happens
//     await saveVisit(visit)             // changes something: if he goes back now, the rest is brought to its end,
//     toast('预约成功')                   //   so he's told wherever he is by then,
//     await nav.replace('/visits/done')  //   but he isn't taken away from there
//   }
//
// An `await` forgets who was at work. `asOwnWork` notes it before the wait and puts it back after. The calls of src/api/
// do that themselves; code that a tap fetches first needs it too: `await asOwnWork(import('…'))`.
import { currentPages, fire, isLeft, top, type Page } from './openPages'
import { askWork, forgetHeld, sameUser } from './owner'

export interface Work {
  /** Nothing: it's no page's own. */
  page: Page | undefined
  /** Something on the server has changed, so it's brought to its end. */
  changes: boolean
  /** It has only begun because something was known to be out of date: a refusal in it starts no further round. */
  again?: boolean
  /** Whether the user for whom it was begun is still here. */
  isHere?: () => boolean
}
let work: Work | undefined
/** What was begun in this very moment, until the browser's next task. When the page closes in it too, it isn't the page's own. */
let justBegun: Work[] = []
function noteBegun(own: Work) {
  if (!justBegun.length) setTimeout(() => (justBegun = []))
  justBegun.push(own)
}
let closing: Page | undefined
askWork(() => work?.isHere?.() === false)
/** The user goes, with all that is held for him. What is under way for him ends without a trace, but for the work that sees him off. */
export function seeOff() {
  forgetHeld()
  if (work) work.isHere = sameUser()
}
/** Whose work this is. Nothing: the user has just tapped, or nobody knows. */
export const asker = () => work?.page
/** Another page shows: what was under way in this moment ends with the one before. */
export function nextWork() {
  work = closing = undefined
}
/** The page is going; what it has begun in this very moment is for those that stay. */
export function closes(page: Page | undefined) {
  closing = page
  for (const own of justBegun) if (own.page === page) own.page = undefined
}
/** Whoever can't wait by `asOwnWork` notes this before, and goes on with it. */
export function workNow(): Work {
  const page = work ? work.page : top.value
  const own: Work = {
    page: page === closing ? undefined : page,
    changes: !!work?.changes,
    again: work?.again,
    isHere: work?.isHere ?? sameUser(),
  }
  noteBegun(own)
  return own
}
/**
 * The code behind an `await` runs some microtasks after the answer is there: a few for each async function that it passes
 * through. `own` stays the work at hand for so many, which is enough for all of them.
 */
const MICROTASKS = 100
/** Cheaper than `queueMicrotask`. */
const NEXT = Promise.resolve()
export function goOnWith(own: Work) {
  work = own
  let left = MICROTASKS
  const wait = () => {
    if (work !== own) return
    if (left--) void NEXT.then(wait)
    else work = undefined
  }
  wait()
}
/** The user went back before the change had arrived: the page he sees has read what was there before. */
function tellChange(from: Page | undefined) {
  let seen = from?.leftFor
  while (seen?.leftFor) seen = seen.leftFor
  if (seen && seen === top.value) readAgain()
}
function begin<T>(own: Work, step: () => T): T {
  const before = work
  work = own
  try {
    return step()
  } finally {
    work = before
  }
}
/** Does what is that page's own, whoever is on top. */
export const forPage = <T>(page: Page, step: () => T) => begin({ page, changes: false }, step)
/** A page that shows again begins work of its own, though what led back to it may still be under way. */
export const showAgain = (page: Page) => forPage(page, () => fire(page, 'show'))
const renew = (page: Page | undefined) => begin({ page, changes: false, again: true }, () => fire(page, 'changed'))
/** What the user sees may no longer hold: the page on top reads again, as after a way back. */
export function readAgain() {
  if (!work?.again) renew(top.value)
}
/** After a change the page below reads again, so that the user comes back to what holds by now, however slow the line. */
export const readBelow = () => Promise.all(renew(currentPages().at(-2)))
/** What follows the promise is still the work of whoever waits for it. */
export async function asOwnWork<T>(coming: Promise<T>, changes = false): Promise<T> {
  const own = workNow()
  own.changes ||= changes
  try {
    const answer = await coming
    if (changes) tellChange(own.page)
    return answer
  } finally {
    goOnWith(own)
  }
}
/** The same of what another page waits for, too: that one goes on first. */
export const behind = <T>(coming: Promise<T>) =>
  asOwnWork(coming.finally(() => new Promise((done) => setTimeout(done))))
/** The page that asked has been left, and nothing was changed: it leads nowhere, says and asks nothing. */
export const isOver = ({ page, changes }: Work = work ?? { page: undefined, changes: false }) =>
  !changes && isLeft(page)

/** Does what is no page's own: wherever the user is by now, it leads on, says and asks. */
export const forApp = <T>(step: () => T) => begin({ page: undefined, changes: true }, step)
/** What he has tapped to save isn't over when he leaves, though the server is asked something before it's told anything. */
export const toItsEnd = <T>(step: () => T) => begin(Object.assign(workNow(), { changes: true }), step)
