// What a cart's page can do with its lines.
import { pageUrl } from '@/common/pageUrl'
import { nav } from '@/platform/pages'
import { deleteLines, editCart } from './cartEdits'
import type { CartOwner } from './cartOwner'
import type { BrandLine, WantedLine } from './cartRules'
import { isSameLine, useLineEdits, type Dialog } from './useLineEdits'

export type CartActions = ReturnType<typeof useCart>

export function useCart(confirm: Dialog, owner?: CartOwner) {
  const save = (line: WantedLine, change: Partial<WantedLine>) =>
    editCart((one) => (isSameLine(one, line) ? change : undefined), owner)

  return {
    ...useLineEdits(confirm, save),
    /** Ticks or unticks the lines, all of them or only some. What isn't on sale yet has no tick. */
    choose: (on: boolean, which: (line: BrandLine) => boolean = () => true) =>
      editCart((line) => (which(line) && line.radio === !on ? { radio: on, isSelect: Number(on) } : undefined), owner),
    /** The goods' page starts with what the cart knows of them. What the line costs by its coupons isn't their price. */
    toDetail(line: BrandLine) {
      const { id, brandsId, upgradeConfigId } = line
      const hand = { ...line, discountPrice: undefined }
      void nav.push(pageUrl('product/proDetails', { goodsId: id, classId: brandsId, upgradeConfigId }), { hand })
    },
    deleteLines: (lines: readonly WantedLine[]) => deleteLines(lines, owner),
  }
}
