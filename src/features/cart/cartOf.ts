// All that the phone knows of a cart lies in one record.
import { computed, shallowRef, type Ref } from 'vue'
import type { CartChange, CartLine } from '@/api/cart'
import type { Id } from '@/common/endpoint'
import { latest } from '@/common/latest'
import { ofWindow, personal, saved } from '@/session/saved'
import { ownerKey, sameOwner, type CartOwner } from './cartOwner'
import { sortCart, type BrandLine, type CartGroup } from './cartRules'

/** The user's own cart, for the first frame: the server has it. Version 0 held groups of lines. */
const ownContent = saved<BrandLine[]>('brandCartList', [], { version: 1 })

/** By SKU: no more of a line than the user has changed. */
export type Changes = Map<string, Partial<BrandLine>>
/** What the user has changed, on its way to the server. */
export interface Edits {
  /** The cart as the server last confirmed it. */
  confirmed: BrandLine[]
  changes: Changes
  /** The cart as it stands, asked while the changes wait: whoever shares it has changed it, too. */
  standing?: Promise<CartLine[] | void>
  timer?: ReturnType<typeof setTimeout>
  saving?: Promise<void>
}
export type TillLines = CartChange['shoppingCarList']
interface Till {
  owner: CartOwner
  lines: TillLines
  /** What has been said for the order, by name or by SKU: it goes with the goods. */
  said?: Readonly<Record<string, string>>
}
const tills = ofWindow<Record<string, Till>>('tills', {})

interface Cart {
  owner: CartOwner
  /** All its lines, as last loaded and changed since; the lists that pages show are worked out from it. */
  content: Ref<BrandLine[]>
  brandCartList: Readonly<Ref<CartGroup[]>>
  brandSaleList: Readonly<Ref<BrandLine[]>>
  brandInvalidList: Readonly<Ref<BrandLine[]>>
  /** Of all groups. */
  lines: Readonly<Ref<BrandLine[]>>
  /** Of overlapping loads the last one counts; what the user changes on the screen is newer than any under way. */
  startLoad: ReturnType<typeof latest>
  /** The latest load, while it's under way. */
  loading?: Promise<CartGroup[]>
  edits?: Edits
  /** What this window's till has rung up, where a store's staff order; the server keeps one cart for all tills. */
  till: Ref<TillLines | undefined>
  said: Ref<Till['said']>
}

function begin(owner: CartOwner): Cart {
  const [isOwn, isTill, key] = [sameOwner(owner, {}), owner.subUserId && owner.storeId, ownerKey(owner)]
  const content = isOwn ? ownContent : shallowRef<BrandLine[]>([])
  const sorted = computed(() => sortCart(content.value))
  return {
    owner,
    content,
    brandCartList: computed(() => sorted.value.brandCartList),
    brandSaleList: computed(() => sorted.value.brandSaleList),
    brandInvalidList: computed(() => sorted.value.brandInvalidList),
    lines: computed(() => sorted.value.brandCartList.flatMap((group) => group.shoppingCarVOlist)),
    startLoad: latest(),
    till: computed({
      get: () => (isTill ? (tills.value[key]?.lines ?? []) : undefined),
      set(lines = []) {
        tills.value = {
          ...tills.value,
          [key]: { owner, lines, said: lines.length ? tills.value[key]?.said : undefined },
        }
      },
    }),
    said: computed({
      get: () => tills.value[key]?.said,
      set(said) {
        const till = tills.value[key]
        if (till?.lines.length) tills.value = { ...tills.value, [key]: { ...till, said } }
      },
    }),
  }
}
const carts = personal(() => new Map<string, Cart>())
export const allCarts = () => [...carts.value.values()]

/** Each owner has a record of their own, so no page can show or settle another's lines. */
export function cartOf(owner: CartOwner = {}) {
  const key = ownerKey(owner)
  const cart = carts.value.get(key) ?? begin(owner)
  carts.value.set(key, cart)
  return cart
}

/** What this window's tills have rung up, by cart: for one buyer, or for all. What makes up a paid order is no new one. */
export const rungUpFor = (buyer?: Id) =>
  Object.values(tills.value).filter(
    ({ owner, lines }) => lines.length && !owner.replenish && (buyer ?? owner.subUserId) === owner.subUserId,
  )
