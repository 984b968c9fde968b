// How far the phone's clock is from the server's: people set it by hand, and deadlines go by the server's.
import { ref } from 'vue'

const MINUTE = 60_000
let least = Infinity
/** The phone's clock less the time that the page has been running: another once somebody has set it, or the phone has slept. */
const offset = () => Date.now() - performance.now()
/** As it was when `least` was learnt. */
let then = 0

/** By how much the phone's clock is ahead, in ms. Clocks that nearly agree count as the same. */
export const clockAhead = () => (Math.abs(least) < MINUTE || least === Infinity ? 0 : least)

/** The server's time in ms, rather early than late, whatever somebody does to the phone's clock. */
export const serverNow = () => (least === Infinity ? Date.now() : performance.now() + then - least)

/**
 * Now, to be held against what `timeStamp()` tells: a sale opens and an order runs out by the server's clock, to the second,
 * also on a phone that is half a minute off.
 */
export const presentMoment = () => Date.now() - (least === Infinity ? 0 : least) + clockAhead()

/** `date`: when the server wrote its reply. One that took long, or was kept on the way, makes the phone look ahead, so the least counts. */
export function noteClock(date: string | null, now = Date.now()) {
  const ahead = now - Date.parse(date ?? '')
  const isSet = Math.abs(offset() - then) > 1000
  if (ahead < (isSet ? Infinity : least)) [least, then] = [ahead, offset()]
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
