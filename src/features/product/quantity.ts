import { computed, ref } from 'vue'
import { msg } from '@/common/msg'
import { bounded, type Bounds } from '@/features/goods/purchase'
import type Stepper from '@/kit/fields/Stepper.vue'

/** The quantity of a purchase, for a `<Stepper v-bind="….field.value" />`. What the bounds don't allow is lowered and told. */
export function useQuantity(
  bounds: () => Bounds & { /** Checked when the field is left, and not while typing. */ later?: boolean },
) {
  const inputValue = ref<number | ''>(1)
  /** A kind that has fewer lowers it only for as long as it's chosen. */
  let wanted = 1
  let stepper: InstanceType<typeof Stepper> | null = null

  function fit(asked: number) {
    const { quantity, tip } = bounded(asked, bounds())
    inputValue.value = quantity
    stepper?.show(quantity)
    return { quantity, tip }
  }
  function set(asked: number, silent = false) {
    const { quantity, tip } = fit(asked)
    wanted = quantity
    if (tip && !silent) msg.toast(tip)
  }
  /** Another kind is chosen, or the field is left. */
  const refit = () => void fit(wanted || 1)
  const field = computed(() => ({
    ref: (drawn: unknown) => void (stepper = drawn as typeof stepper),
    look: 'pill' as const,
    editable: true,
    quantity: inputValue.value,
    minusOff: Number(inputValue.value) <= 1,
    plusOff: Number(inputValue.value) >= Math.min(bounds().stock, bounds().quota ?? Infinity),
    onStep: (by: 1 | -1) =>
      Number(inputValue.value) + by < 1 ? msg.toast('最低购买一件') : set(Number(inputValue.value) + by),
    onTyped(text: string) {
      if (text !== '' && !bounds().later) return set(Number(text))
      wanted = Number(text)
      inputValue.value = text === '' ? '' : wanted
    },
    onLeave: refit,
  }))
  return { inputValue, set, refit, field }
}
