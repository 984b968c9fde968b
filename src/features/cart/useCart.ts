// What a cart's page can do with its lines.
import { loadCart } from './brandCart'
import { deleteLines, editCart } from './cartEdits'
import type { CartOwner } from './cartOwner'
import type { BrandLine, WantedLine } from './cartRules'
import { prepareCheckout } from './checkout/orderPreparation'
import { isSameLine, useLineEdits, whileHeld, type Dialog } from './useLineEdits'

export type Cart = ReturnType<typeof useCart>

/** `place`: whose cart it is, when it isn't the user's own. */
export function useCart(confirm: Dialog, place: () => CartOwner | undefined) {
  const save = (line: WantedLine, change: Partial<WantedLine>) =>
    editCart((one) => (isSameLine(one, line) ? change : undefined), place())

  return {
    ...useLineEdits(confirm, save),
    /** Ticks or unticks the lines, all of them or only some. What isn't on sale yet has no tick. */
    choose: (on: boolean, which: (line: BrandLine) => boolean = () => true) =>
      editCart(
        (line) => (which(line) && line.radio === !on ? { radio: on, isSelect: Number(on) } : undefined),
        place(),
      ),
    load: () => loadCart(place()),
    deleteLines: (lines: readonly WantedLine[]) => deleteLines(lines, place()),
    prepareCheckout: (lines: readonly WantedLine[]) => whileHeld(() => prepareCheckout(lines, place())),
  }
}
