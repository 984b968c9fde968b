const MONTHS = 12

/** The days that an answer names, however it is built and however it writes them: "2026-3-05T08:00", [2026,3,5]. */
export const daysIn = (answer: unknown) =>
  Array.from(JSON.stringify(answer ?? '').matchAll(/\b(20\d\d)\D(\d\d?)\D(\d\d?)(?!\d)/g), ([, ...parts]) =>
    parts.map((part) => part.padStart(2, '0')).join('-'),
  )

/** The last twelve months, or more where a day lies further back; each with its days, and the week day of its first, Sunday being 0. */
export function historyDate(days: string[], today: string) {
  const [year = 0, month = 0] = today.split('-').map(Number)
  const nameOf = (back: number) => new Date(Date.UTC(year, month - 1 - back)).toISOString().slice(0, 7)
  const earliest = [...days].sort()[0]?.slice(0, 7) ?? today
  const names: string[] = []
  while (names.length < MONTHS || names[0]! > earliest) names.unshift(nameOf(names.length))
  return names.map((name) => {
    const [its = 0, own = 0] = name.split('-').map(Number)
    return {
      title: `${its}年${own}月`,
      startsOn: new Date(its, own - 1, 1).getDay(),
      days: Array.from(
        { length: new Date(its, own, 0).getDate() },
        (_, i) => `${name}-${String(i + 1).padStart(2, '0')}`,
      ),
    }
  })
}
