// What a page with lines of the cart, or of the order being confirmed, can do with them.
import type { ShallowRef } from 'vue'
import { CHANNEL } from '@/api/goods'
import { msg } from '@/common/msg'
import { preventRepeat } from '@/common/util'
import { mealPart } from '@/features/cart/checkout/orderGroups'
import {
  brandOrderList,
  prepareCheckout,
  orderOwner,
  prepareAgain,
  type OrderGroup,
} from '@/features/cart/checkout/orderPreparation'
import type { ConfirmOptions } from '@/kit/dialogs/confirm'
import { sheetFor } from '@/kit/dialogs/sheetFor'
import { loadCart } from './brandCart'
import { allowedSets, nextAmount, typedAmount } from './cartAmounts'
import { changeLine, deleteLines, editCart, type CartPlace } from './cartEdits'
import type { BrandLine, WantedLine } from './cartRules'

/** `pageType`: the lines lie in a cart, or stand in the order being confirmed. */
export const LINES_IN = { cart: 1, order: 2 } as const
/** What happens to an engraving; the first two ask for its text. */
export const LETTER = { order: 1, change: 2, remove: 3 } as const
export interface CartHost {
  pageType: 1 | 2
  /** The page's dialog. */
  confirm: Readonly<ShallowRef<{ confirm(options: ConfirmOptions): void; close(): void } | null>>
  /** Whose cart it is, when it isn't the user's own. */
  place?: () => CartPlace | undefined
  /** The order came out of the cart, whose lines then follow its changes; what is bought at once lies in no cart. */
  fromCart?: () => boolean
}

/** What a quantity box asks for. */
export const MINUS = 1
export const PLUS = 2
export const TYPED = 3

export type Cart = ReturnType<typeof useCart>

export function useCart({ pageType, confirm, place = () => undefined, fromCart = () => true }: CartHost) {
  /** Prepares an order, with the page held meanwhile. */
  async function whileHeld(prepare: () => Promise<true>) {
    msg.dataLoading()
    try {
      return await prepare()
    } finally {
      msg.hideLoading()
    }
  }

  /** Ticks or unticks the lines of a cart, all of them or only some. What isn't on sale yet has no tick. */
  const choose = (on: boolean, which: (line: BrandLine) => boolean = () => true) =>
    editCart((line) => (which(line) && line.radio === !on ? { radio: on, isSelect: Number(on) } : undefined), place())

  async function save(line: WantedLine, change: Partial<WantedLine>) {
    const same = ({ skuCode, id }: WantedLine) => skuCode === line.skuCode && String(id) === String(line.id)
    if (pageType === LINES_IN.cart) return editCart((one) => (same(one) ? change : undefined), place())
    await whileHeld(async () => {
      if (line.saleChannel === CHANNEL.mall && fromCart()) await changeLine(line, change, orderOwner.value)
      return prepareAgain({
        lines: brandOrderList.value
          .flatMap((group) => group.shopData)
          .map((one) => (same(one) ? { ...one, ...change } : one)),
      })
    })
  }

  /** A tap on "-" or "+", or on the number itself. */
  async function changeAmount(line: WantedLine, operation: number) {
    if (operation === TYPED) {
      confirm.value!.confirm({
        type: 'input',
        title: '修改购买数量',
        about: line.name,
        isNumber: true,
        input: String(line.amount),
        btnCancel: '取消',
        btnSubmit: '确定',
        submit: (text) => setTyped(line, String(text)),
      })
      return
    }
    const { amount, tip } = nextAmount(line, operation === PLUS ? 1 : -1, place()?.isHaldenStore)
    if (tip) msg.toast(tip)
    await save(line, { amount })
  }

  async function setTyped(line: WantedLine, text: string) {
    const { amount, tip } = typedAmount(line, text)
    if (tip) {
      msg.toast(tip)
      return false
    }
    confirm.value!.close()
    await save(line, { amount })
  }

  /** The line whose engraving is written. */
  const engraving = sheetFor<WantedLine>()
  const engrave = (text: string) => save(engraving.of!, { letteringMsg: text })
  function openLetter(kind: number, line: WantedLine) {
    if (kind !== LETTER.remove) engraving.open(line)
    else
      confirm.value!.confirm({
        type: 'message',
        title: '是否取消刻字',
        about: line.name,
        tips: '注:取消刻字后可重新定制',
        btnCancel: '取消',
        btnSubmit: '确定',
        submit: () => save(line, { letteringMsg: '' }),
      })
  }

  const setCount = (group: OrderGroup, count: number) =>
    prepareAgain({
      lines: group.shopData.map((line) => ({ ...line, amount: count * (mealPart(line)?.goodsNum || 1) })),
    })

  /** Sets of a meal: stock and limits are looked at before, and again as the server then names them. */
  const changeSets = preventRepeat(async (group: OrderGroup, step: number) => {
    const count = group.comboCount ?? 1
    if (count + step < 1) return msg.toast('不能再减少了哦')
    const allowed = allowedSets(group.shopData[0]!.setMealInfoVO ?? {}, count, count + step)
    if (allowed.tip) msg.toast(allowed.tip)
    if (allowed.count === count) return
    await whileHeld(async () => {
      await setCount(group, allowed.count)
      const now = brandOrderList.value[0]!
      const fresh = allowedSets(now.shopData[0]!.setMealInfoVO ?? {}, allowed.count, allowed.count)
      if (!fresh.tip) return true
      msg.toast(fresh.tip)
      return setCount(now, fresh.count)
    })
  })
  const addComboCount = (group: OrderGroup, step = 1) => changeSets(group, step)
  const reduceComboCount = (group: OrderGroup, step = 1) => changeSets(group, -step)
  const resetSets = (group: OrderGroup) => whileHeld(() => setCount(group, 1))

  return {
    engraving,
    engrave,
    openLetter,
    changeAmount,
    choose,
    load: () => loadCart(place()),
    prepareCheckout: (lines: readonly WantedLine[]) => whileHeld(() => prepareCheckout(lines, place())),
    prepareAgain: (changes?: Parameters<typeof prepareAgain>[0]) => whileHeld(() => prepareAgain(changes)),
    deleteLines: (lines: readonly WantedLine[]) => deleteLines(lines, place()),
    addComboCount,
    reduceComboCount,
    resetSets,
  }
}
