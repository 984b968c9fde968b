// How far the phone's clock is from the server's: people set it by hand, and deadlines go by the server's.
import { ref } from 'vue'

/** By how much the phone's clock was ahead of the last replies, in ms. */
let heard: number[] = []
/** One that took long, or was kept on the way, makes the phone look ahead, so the least counts, but not a single one. */
let ahead = 0
/** The phone's clock less the time that the page has been running: another once somebody has set it, or the phone has slept. */
const offset = () => Date.now() - performance.now()
/** As it was at the last reply. */
let then = 0

/** The server's time in ms, rather early than late, whatever somebody does to the phone's clock. */
export const serverNow = () => (heard.length ? performance.now() + then - ahead : Date.now())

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
const dayNow = () => Math.floor((Date.now() - ahead + ZONE) / DAY)
const day = ref(dayNow())
/** Now by the server's clock, in ms, also after the phone has slept. What is drawn with it is drawn anew when another day begins. */
export function presentMoment() {
  void day.value
  return Date.now() - ahead
}
/** A page may lie open over midnight, and the phone stops its clocks while nobody looks. */
export function followDays() {
  const look = () => {
    day.value = dayNow()
  }
  setInterval(look, 30_000)
  document.addEventListener('visibilitychange', look)
}
