// How much a part payment may be.

/** Why this part can't be paid, `due` being what is left of the order. */
export function refusePart(amount: string, due: string, way: string | undefined) {
  if (!amount) return '请输入付款金额'
  if (!way) return '请选择支付方式'
  if (Number(amount) < 0.01) return '最低付款金额0.01'
  if (Number(amount) > Number(due)) return `最高付款金额${due}`
}

/** Providers take less than 5000 at once. */
export const suggestedPart = (due: string) => (Number(due) > 4999 ? '4999' : due)
