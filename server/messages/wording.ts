/*
 * Shortens a moment to a label relative to the world's clock, and escapes text for HTML.
 */
import { DAY, dayText, timeText } from '../units'
import type { World } from '../world'

/** "09:05" today, then "昨天", "03-05", and in other years the whole day. */
export function timeStr(world: World, at: number) {
  const [day, today] = [dayText(at), dayText(world.now())]
  if (day === today) return timeText(at).slice(11, 16)
  if (day === dayText(world.now() - DAY)) return '昨天'
  return day.slice(0, 4) === today.slice(0, 4) ? day.slice(5) : day
}

/**
 * The ampersand goes first, or those of the new entities would be escaped again.
 */
export const escaped = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;')
