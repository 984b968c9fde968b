// Inside this shop money is whole cents and time is milliseconds; the app gets texts.
export const cents = (yuan: number | string) => Math.round(Number(yuan) * 100)
export const yuan = (amount: number) => (amount / 100).toFixed(2) as `${number}`

export const MINUTE = 60_000
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

/** "YYYY-MM-DD hh:mm:ss" on a clock in China, wherever this runs. */
export const timeText = (ms: number) => new Date(ms + 8 * HOUR).toISOString().slice(0, 19).replace('T', ' ')
export const dayText = (ms: number) => timeText(ms).slice(0, 10)

export const picture = (kind: string, number: number, part = '') =>
  `/static/images/shop/${kind}/${String(number).padStart(2, '0')}${part}.png`

/** Between two days ("2024-05-01") or months ("2024-05"), both included; an empty bound is none. */
export const within = (ms: number, start = '', end = '') =>
  timeText(ms) >= start && timeText(ms).slice(0, end.length) <= end
