// How far the phone's clock is from the server's: people set it by hand, and deadlines go by the server's.

const MINUTE = 60_000
let least = Infinity

/** By how much the phone's clock is ahead, in ms. Clocks that nearly agree count as the same. */
export const clockAhead = () => (Math.abs(least) < MINUTE || least === Infinity ? 0 : least)

/** The server's time in ms, a moment early rather than late. */
export const serverNow = () => Date.now() - (least === Infinity ? 0 : least)

/** `date`: when the server wrote its reply. One that took long, or was kept on the way, makes the phone look ahead, so the least counts. */
export function noteClock(date: string | null, now = Date.now()) {
  const ahead = now - Date.parse(date ?? '')
  if (ahead < least) least = ahead
}
