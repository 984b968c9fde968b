// The cart as the server holds it, checked and sorted for the pages: the user's own, a customer's, or a store's.
import { shallowRef, type Ref } from 'vue'
import {
  getShoppingCartStr,
  getStoreShoppingCartStr,
  type BrandReferee,
  type CheckedGroup,
  type CheckedLines,
  type CheckLine,
} from '@/api/cart'
import * as proxy from '@/api/proxyOrder'
import { GRADE } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { latest } from '@/common/latest'
import { getlevel, rankName } from '@/common/levels'
import { msg } from '@/common/msg'
import { dealBrandsId, DISTRICT_BRAND } from '@/common/project'
import { linesToCheck, pieces } from '@/features/goods/cartLines'
import { loadUser } from '@/session/login'
import { personal, saved } from '@/session/saved'
import { hasLogin, userInfo } from '@/session/user'
import { haldenLen, len } from './cartCount'
import { CHAIN_CART, ownerKey, requireBuyer, sameOwner, type CartOwner } from './cartOwner'
import { markCartLine, sortCart, type BrandLine, type CartGroup, type Marks, type WantedLine } from './cartRules'
import { customer } from './replace'
import { readCart } from './serverCart'
import { clearTillCarts } from './tillCart'

export { haldenLen, len }
export type { BrandLine, CartGroup }

/** The user's own cart. Lines that can be bought, by brand or upgrade offer. */
export const brandCartList = saved<CartGroup[]>('brandCartList', [])
/** Lines that aren't on sale yet, and lines that can't be bought. */
export const brandSaleList = personal<BrandLine[]>(() => [])
export const brandInvalidList = personal<BrandLine[]>(() => [])

/** One owner's cart, as last loaded. */
export interface HeldCart {
  groups: Ref<CartGroup[]>
  sale: Ref<BrandLine[]>
  invalid: Ref<BrandLine[]>
  /** Of overlapping loads the last one counts; what the user changes on the screen is newer than any under way. */
  startLoad: ReturnType<typeof latest>
  /** The latest load, while it's under way. */
  loading?: Promise<CartGroup[]>
}
const ownCart: HeldCart = { groups: brandCartList, sale: brandSaleList, invalid: brandInvalidList, startLoad: latest() }
const otherCarts = personal(() => new Map<string, HeldCart>())

/** Each owner has lists of their own, so no page can show or settle another's lines. */
export function cartOf(owner: CartOwner = {}): HeldCart {
  if (sameOwner(owner, {})) return ownCart
  const key = ownerKey(owner)
  const cart = otherCarts.value.get(key) ?? {
    groups: shallowRef([]),
    sale: shallowRef([]),
    invalid: shallowRef([]),
    startLoad: latest(),
  }
  otherCarts.value.set(key, cart)
  return cart
}

const referees = personal((): BrandReferee[] => [])
/** Who brought the buyer to each brand, by the last check. */
export const rememberedRefereeList = () => referees.value

/** Keeps a cart and counts it. Hand over new records: a change inside one isn't seen. */
export function setCart(groups: CartGroup[], owner: CartOwner = {}) {
  cartOf(owner).groups.value = groups
  const count = pieces(groups.flatMap((group) => group.shoppingCarVOlist))
  if (sameOwner(owner, {})) len.value = count
  if (sameOwner(owner, CHAIN_CART)) haldenLen.value = count
}

/** Forgets what was loaded of customers' and stores' carts, and what this till has rung up. */
export function clearCartData() {
  otherCarts.value = new Map()
  clearTillCarts()
}

/** What the buyer is in a brand: the customer when the user orders for that one, else the user. */
export function cartGradeName(brandId: Id, subUserId?: Id) {
  if (subUserId) {
    const { userGrade, vipGrade } = subUserId === customer.value.id ? customer.value : {}
    return rankName(userGrade, vipGrade)
  }
  const grades = userInfo.value.userBrandInfos ?? []
  const brand = Number(dealBrandsId(brandId))
  // The second brand's agents have names by region, which say nothing about who may buy.
  const isAgent =
    brand === DISTRICT_BRAND &&
    grades.some((entry) => Number(entry.brandId) === brand && Number(entry.grade) === GRADE.agent)
  return isAgent ? '总代' : getlevel(brandId, grades) || '普通会员'
}

/** Marks goods of a list by how they stand. */
export const markGoods = <T extends Marks & object>(goods: T) => markCartLine(goods, cartGradeName)

interface Check {
  /** Whose limits and prices count; without it the user's. */
  buyer?: { id?: Id; userType?: number }
  /** The customer for whom the user orders. */
  subUserId?: Id
  /** 1 sends every line as ticked. */
  isSelect?: 1
  comboRefereeId?: Id
}

const entriesOf = (
  lines: readonly WantedLine[],
  { buyer = userInfo.value, subUserId, isSelect, comboRefereeId }: Check,
) =>
  linesToCheck(
    lines,
    { id: buyer.id ?? '', userType: buyer.userType ?? 3 },
    subUserId,
    isSelect,
    comboRefereeId,
  ) as CheckLine[]

function remembered<Group extends CheckedLines>(groups: Group[]) {
  if (groups.length) referees.value = groups[0]!.brandsRefereeList ?? []
  return groups
}
function mark(groups: readonly CheckedLines<BrandLine>[], { subUserId }: Check, isHaldenStore = false) {
  for (const group of groups) {
    const { haveCoupon, maxDiscountCoupon, upgradeConfigId, goodsFullReduction, type, upgradeFlag, targetUser } = group
    for (const line of group.shoppingCarVOlist) {
      Object.assign(
        line,
        { name: line.name || line.goodsName || '', haveCoupon, maxDiscountCoupon },
        upgradeConfigId && { upgradeConfigId, goodsFullReduction, type, upgradeFlag, targetUser },
        isHaldenStore && { isHaldenStore },
      )
      markCartLine(line, (brandId) => cartGradeName(brandId, subUserId))
    }
  }
}

/** Lines as they stand on the server now, with what could be taken off. They needn't be in the cart. */
export async function checkCartLines(
  lines: readonly WantedLine[],
  check: Check = {},
): Promise<CheckedGroup<BrandLine>[]> {
  const { subUserId: customerId } = check
  const entries = entriesOf(lines, check)
  const { data } = customerId
    ? await proxy.goodsProxyShoppingCar({ customerId, lines: entries })
    : await getShoppingCartStr(entries)
  const groups = remembered<CheckedGroup<BrandLine>>(data)
  mark(groups, check)
  return groups
}

/** The same for a store's own meals and goods, in the server's words alone. */
export async function checkStoreLines(lines: readonly WantedLine[], check: Check) {
  const { subUserId: customerId } = check
  const entries = entriesOf(lines, check)
  const { data } = customerId
    ? await proxy.goodsProxyShoppingCarHalden({ customerId, lines: entries })
    : await getStoreShoppingCartStr(entries)
  return remembered(data)
}
async function checkOfStore(lines: readonly WantedLine[], check: Check): Promise<CheckedLines<BrandLine>[]> {
  const groups = await checkStoreLines(lines, check)
  mark(groups, check, true)
  return groups
}

/** Loads a cart anew. When the server can't be asked it rejects, and everything stays as it was. */
export function loadCart(owner: CartOwner = {}): Promise<CartGroup[]> {
  const held = cartOf(owner)
  const load = read(owner, held)
  held.loading = load
  const end = () => {
    if (held.loading === load) held.loading = undefined
  }
  load.then(end, end)
  return load
}
/** What lies in a cart, also what was put in a moment ago and doesn't show yet. */
export async function linesNow(owner: CartOwner): Promise<BrandLine[]> {
  const held = cartOf(owner)
  while (held.loading) await held.loading
  return held.groups.value.flatMap((group) => group.shoppingCarVOlist)
}

async function read(owner: CartOwner, held: HeldCart) {
  requireBuyer(owner)
  const isLatest = held.startLoad()
  const { subUserId, storeId, isHaldenStore } = owner
  try {
    // The login may stand although the server couldn't say then who it is.
    if (hasLogin.value && !userInfo.value.id) await loadUser()
    const lines = userInfo.value.id ? await readCart(owner) : []
    const check = subUserId && !storeId ? { buyer: customer.value, subUserId } : { subUserId }
    const groups = lines.length ? await (isHaldenStore ? checkOfStore : checkCartLines)(lines, check) : []
    if (!isLatest()) return held.groups.value
    // An offer's lines stand together under its name, whatever their brands.
    const cart = sortCart(
      groups.flatMap(({ upgradeConfigId, brandsName, shoppingCarVOlist: own }) =>
        upgradeConfigId ? own.map((line) => ({ ...line, brandsName })) : own,
      ),
    )
    held.sale.value = cart.sale
    held.invalid.value = cart.invalid
    setCart(cart.groups, owner)
    return cart.groups
  } finally {
    msg.hideLoading()
  }
}
