// The choice among a brand's reasons: any of the presets, or one's own alone.
import type { Reason } from '@/api/referrer'

export const MOST_CHARACTERS = 1500
/**
 * Counts after trimming, so surrounding spaces are free: 1500 characters pass, 1501 do not.
 */
export const lengthProblem = (text: string) => (text.trim().length > MOST_CHARACTERS ? '文字数量不得超过1500字' : '')

export type ReasonItem = Reason & { checked: boolean }
const OWN = { reason: '以上理由都不是', sort: null }
/**
 * One's own reason is put last, and the functions below recognise it by that place alone, so the
 * list must not be reordered.
 */
export const toReasonList = (presets: readonly Reason[]): ReasonItem[] =>
  [...presets, OWN].map((one) => ({ ...one, checked: false }))
export const isOwn = (list: readonly ReasonItem[]) => Boolean(list.at(-1)?.checked)

/**
 * Flips the tapped row. Tapping the last row clears the presets, and tapping a preset clears the
 * last row. With two presets, taps on 0, 1, 2 leave only row 2; a further tap on 1 leaves only row
 * 1.
 */
export function chooseReason(list: readonly ReasonItem[], index: number) {
  const last = list.length - 1
  return list.map((one, i) => ({
    ...one,
    checked: i === index ? !one.checked : one.checked && i !== last && index !== last,
  }))
}

export function reasonProblem(list: readonly ReasonItem[], own: string) {
  if (!list.some(({ checked }) => checked)) return '请选择修改理由'
  if (!isOwn(list)) return ''
  return own.trim() ? lengthProblem(own) : '请补充完整修改理由'
}

export const reasonFields = (list: readonly ReasonItem[], own: string) =>
  isOwn(list)
    ? { customModifyReason: own, fixedModifyReason: '' }
    : {
        customModifyReason: '',
        fixedModifyReason: JSON.stringify(
          list.filter(({ checked }) => checked).map(({ reason, sort }) => ({ reason, sort })),
        ),
      }
