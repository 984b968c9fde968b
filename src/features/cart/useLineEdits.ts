// What can be done with one line, in a cart or in the order being confirmed: another amount, and its engraving.
import type { ShallowRef } from 'vue'
import { msg } from '@/common/msg'
import type { ConfirmOptions } from '@/kit/dialogs/confirm'
import { sheetFor } from '@/kit/dialogs/sheetFor'
import { nextAmount, typedAmount } from './cartAmounts'
import type { WantedLine } from './cartRules'

/** The page's dialog. */
export type Dialog = Readonly<ShallowRef<{ confirm(options: ConfirmOptions): void; close(): void } | null>>

export const isSameLine = (a: WantedLine, b: WantedLine) => a.skuCode === b.skuCode && String(a.id) === String(b.id)

/** `save` is the cart's or the order's own way to keep a change. */
export function useLineEdits(confirm: Dialog, save: (line: WantedLine, change: Partial<WantedLine>) => unknown) {
  async function changeAmount(line: WantedLine, by: 1 | -1) {
    const { amount, tip } = nextAmount(line, by)
    if (amount !== Number(line.amount)) await save(line, { amount })
    if (tip) msg.toast(tip)
  }

  const askAmount = (line: WantedLine) =>
    confirm.value!.confirm({
      type: 'input',
      title: '修改购买数量',
      about: line.name,
      isNumber: true,
      input: String(line.amount),
      btnCancel: '取消',
      btnSubmit: '确定',
      async submit(text) {
        const { amount, tip } = typedAmount(line, String(text))
        if (tip) {
          msg.toast(tip)
          return false
        }
        confirm.value!.close()
        await save(line, { amount })
      },
    })

  /** The line whose engraving is written. */
  const engraving = sheetFor<WantedLine>()
  const engrave = (text: string) => save(engraving.of!, { letteringMsg: text })
  async function removeEngraving(line: WantedLine) {
    const content = '注:取消刻字后可重新定制'
    const isSure = (await msg.showModal({ title: '是否取消刻字', about: line.name, content })).confirm
    if (isSure) await save(line, { letteringMsg: '' })
  }

  return { changeAmount, askAmount, engraving, engrave, removeEngraving }
}
