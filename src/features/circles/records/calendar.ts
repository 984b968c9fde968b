/** The months that hold one of these days, and today's; each with its days, and the week day of its first, Sunday being 0. */
export function historyDate(days: string[], today: string) {
  if (!days.length) return []
  return [...new Set([...days, today].map((day) => day.slice(0, 7)))].sort().map((name) => {
    const [year = 0, month = 0] = name.split('-').map(Number)
    return {
      title: `${year}年${month}月`,
      startsOn: new Date(year, month - 1, 1).getDay(),
      days: Array.from(
        { length: new Date(year, month, 0).getDate() },
        (_, i) => `${name}-${String(i + 1).padStart(2, '0')}`,
      ),
    }
  })
}
