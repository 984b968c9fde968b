// What a report says, as its card, its page and its poster need it.
import type { Dynamic, Report } from '@/api/projects'

const COLOURS = [
  { from: '#C8F292', to: '#33c2b4', tile: '#F9FCFA', ink: '#117d73', pale: '#e8f8f6' },
  { from: '#E2FEE9', to: '#D6F5EE', tile: '#F6F6F6', ink: '#333333', pale: '#f5f6f8' },
  { from: '#FFBA91', to: '#FF7172', tile: '#FFF4F4', ink: '#d33029', pale: '#FFF4F4' },
]
export const coloursOf = (safeDegree?: number) => COLOURS[safeDegree ?? 1] ?? COLOURS[1]!

/** One or two, each a text or a picture. */
export const headlines = (report: Partial<Report>) =>
  (['one', 'two'] as const).flatMap((which) => {
    const item = report[`${which}ResultItem`]
    const asText = Number(report[`${which}ResultDisplayType`]) === 1
    return item
      ? {
          item,
          text: asText ? report[`${which}Result`] : undefined,
          icon: asText ? undefined : report[`${which}ResultIcon`],
        }
      : []
  })

export function reportVideos({ reportVideoInfos }: Partial<Report>) {
  try {
    return (JSON.parse(reportVideoInfos ?? '') as { video?: string }[]).flatMap(({ video }) => video || [])
  } catch {
    return []
  }
}

/** The report once for each of its videos; the chosen one and the first change places. */
export function videoEntries<D extends Pick<Dynamic, 'reportVideoInfos'>>(report: D, current: number) {
  const urls = reportVideos(report)
  if (urls[current]) [urls[0], urls[current]] = [urls[current], urls[0]!]
  return urls.map((url) => ({ ...report, dynamicResourcesList: [{ url }] }))
}
