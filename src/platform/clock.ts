// How far the phone's clock is from the server's: people set it by hand, and deadlines go by the server's.
import { ref } from 'vue'

const MINUTE = 60_000
/** By how much the phone's clock was ahead of the last replies, in ms. */
let heard: number[] = []
/** One that took long, or was kept on the way, makes the phone look ahead, so the least counts, but not a single one. */
let ahead = 0
/** The phone's clock less the time that the page has been running: another once somebody has set it, or the phone has slept. */
const offset = () => Date.now() - performance.now()
/** As it was at the last reply. */
let then = 0

/** By how much the phone's clock is ahead, in ms. Clocks that nearly agree count as the same. */
export const clockAhead = () => (Math.abs(ahead) < MINUTE ? 0 : ahead)

/**
 * The server's time in ms, rather early than late, whatever somebody does to the phone's clock. Its machines may disagree:
 * then the slowest one's is the earliest that it may be.
 */
export const serverNow = (clock?: 'slowest') =>
  heard.length ? performance.now() + then - (clock ? Math.max(...heard) : ahead) : Date.now()

/**
 * Now, to be held against what `timeStamp()` tells: a sale opens and an order runs out by the server's clock, to the second,
 * also on a phone that is half a minute off.
 */
export const presentMoment = () => Date.now() - ahead + clockAhead()

/** `date`: when the server wrote its reply. */
export function noteClock(date: string | null, now = Date.now()) {
  if (!date) return
  heard = [now - Date.parse(date), ...(Math.abs(offset() - then) > 1000 ? [] : heard)].slice(0, 8)
  ahead = heard.toSorted((a, b) => a - b)[Math.round(heard.length / 4)]!
  then = offset()
}

/** The server's clock stands at UTC+8, wherever the phone is, and so do all times that the app writes. */
export const ZONE = 8 * 3_600_000
const DAY = 86_400_000
const dayNow = () => Math.floor((Date.now() - clockAhead() + ZONE) / DAY)
const day = ref(dayNow())
/** The phone's time in ms. What is drawn with it is drawn anew when another day begins. */
export function now() {
  void day.value
  return Date.now()
}
/** A page may lie open over midnight, and the phone stops its clocks while nobody looks. */
export function followDays() {
  const look = () => {
    day.value = dayNow()
  }
  setInterval(look, MINUTE / 2)
  document.addEventListener('visibilitychange', look)
}
