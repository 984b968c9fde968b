import { computed, ref } from 'vue'
import { msg } from '@/common/msg'
import type Stepper from '@/kit/fields/Stepper.vue'

interface Judged {
  quantity: number
  /** Why it isn't what was asked for. */
  tip?: string
}

/**
 * The quantity of a purchase, for a `<Stepper v-bind="….field.value" />`. What isn't allowed is lowered and told. `read`:
 * what a typed text asks for; an emptied field is read when it's left. `whileTyping`: whether a typed number is judged at
 * once, or when the field is left.
 */
export function useQuantity(
  allow: (asked: number) => Judged,
  read = (text: string): Judged => (text ? { quantity: Number(text) } : { quantity: 1, tip: '件数只能为正整数哦~' }),
  whileTyping = () => true,
) {
  const shown = ref<number | ''>(1)
  const count = computed(() => Number(shown.value))
  /** A kind that has fewer lowers it only for as long as it's chosen. */
  let wanted = 1
  let stepper: InstanceType<typeof Stepper> | null = null

  function fit(asked: number) {
    const { quantity, tip } = allow(asked)
    shown.value = quantity
    stepper?.show(quantity)
    return tip
  }
  /** Answers why it was lowered. */
  function set(asked: number) {
    const tip = fit(asked)
    wanted = count.value
    return tip
  }
  const tell = (tip?: string) => void (tip && msg.toast(tip))
  function take(text: string) {
    const { quantity, tip } = read(text)
    tell(set(quantity) ?? tip)
  }
  /** Another kind is chosen, or the field is left with what was judged. */
  const refit = () => void fit(wanted || 1)
  const field = computed(() => ({
    ref: (drawn: unknown) => void (stepper = drawn as typeof stepper),
    look: 'pill' as const,
    editable: true,
    quantity: shown.value,
    minusOff: count.value <= 1,
    plusOff: allow(count.value + 1).quantity <= count.value,
    onStep: (by: 1 | -1) => tell(count.value + by < 1 ? '最低购买一件' : set(count.value + by)),
    onTyped(text: string) {
      if (text && whileTyping()) return take(text)
      wanted = Number(text)
      shown.value = text && wanted
    },
    onLeave: () => (shown.value && whileTyping() ? refit() : take(String(shown.value || ''))),
  }))
  return { count, set, refit, field }
}
