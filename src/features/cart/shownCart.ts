// The cart as the server holds it, checked and sorted for the pages: the user's own, a customer's, or a store's.
import { getShoppingCartStr, getStoreShoppingCartStr, type CheckedGroup, type CheckedLines } from '@/api/cart'
import * as proxy from '@/api/proxyOrder'
import { GRADE } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { getlevel, rankName } from '@/common/levels'
import { dealBrandsId, DISTRICT_BRAND } from '@/common/project'
import { linesToCheck, pieces, type Check } from '@/features/goods/cartLines'
import { loadUser } from '@/session/login'
import { hasLogin, userInfo } from '@/session/user'
import { haldenLen, len } from './cartCount'
import { cartOf } from './cartOf'
import { CHAIN_CART, requireBuyer, sameOwner, type CartOwner } from './cartOwner'
import { markCartLine, type BrandLine, type CartGroup, type Marks, type WantedLine, withTick } from './cartRules'
import { brandEntered, customer, type ChosenCustomer } from './chosenCustomer'
import { readCart } from './serverCart'

/** Shows a cart, and counts it. Hand over new records: a change inside one isn't seen. */
export function showCart(content: BrandLine[], owner: CartOwner = {}) {
  const cart = cartOf(owner)
  cart.startLoad()
  cart.content.value = content
  const count = pieces(cart.lines.value)
  if (sameOwner(owner, {})) len.value = count
  if (sameOwner(owner, CHAIN_CART)) haldenLen.value = count
}

/** A store's default buyer is nobody who was chosen: only the id is known. */
const buyerOf = (subUserId: Id): ChosenCustomer =>
  subUserId === customer.value.id ? customer.value : { id: subUserId }

/** What the buyer is in a brand: the customer when the user orders for that one, else the user. */
function cartGradeName(brandId: Id, subUserId?: Id) {
  if (subUserId) {
    const { userGrade, vipGrade } = buyerOf(subUserId)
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

async function entriesOf(lines: readonly WantedLine[], check: Check) {
  if (!check.subUserId) return linesToCheck(lines, check)
  await brandEntered()
  return linesToCheck(lines, check, buyerOf(check.subUserId))
}

/** Lines as they stand on the server now, with what could be taken off. They needn't be in the cart. */
export async function checkCartLines(
  lines: readonly WantedLine[],
  check: Check = {},
): Promise<CheckedGroup<BrandLine>[]> {
  const { subUserId: customerId } = check
  const entries = await entriesOf(lines, check)
  const { data: groups }: { data: CheckedGroup<BrandLine>[] } = customerId
    ? await proxy.goodsProxyShoppingCar({ customerId, lines: entries })
    : await getShoppingCartStr(entries)
  mark(groups, check)
  return groups
}

/** The same for a store's own meals and goods, in the server's words alone. */
export async function checkStoreLines(lines: readonly WantedLine[], check: Check) {
  const { subUserId: customerId } = check
  const entries = await entriesOf(lines, check)
  const { data } = customerId
    ? await proxy.goodsProxyShoppingCarHalden({ customerId, lines: entries })
    : await getStoreShoppingCartStr(entries)
  return data
}
async function checkOfStore(lines: readonly WantedLine[], check: Check): Promise<CheckedLines<BrandLine>[]> {
  const groups = await checkStoreLines(lines, check)
  mark(groups, check, true)
  return groups
}

/** Loads a cart anew. When the server can't be asked it rejects, and everything stays as it was. */
export function loadCart(owner: CartOwner = {}): Promise<CartGroup[]> {
  const cart = cartOf(owner)
  const load = showAnew(owner)
  cart.loading = load
  const end = () => {
    if (cart.loading === load) cart.loading = undefined
  }
  load.then(end, end)
  return load
}
/** What lies in a cart, also what was put in a moment ago and doesn't show yet. */
export async function linesNow(owner: CartOwner): Promise<BrandLine[]> {
  const cart = cartOf(owner)
  while (cart.loading) await cart.loading
  return cart.lines.value
}

async function showAnew(owner: CartOwner) {
  requireBuyer(owner)
  const isLatest = cartOf(owner).startLoad()
  const { subUserId, isHaldenStore } = owner
  // The login may stand although the server couldn't say then who it is.
  if (hasLogin.value && !userInfo.value.id) await loadUser()
  const lines = userInfo.value.id ? await readCart(owner) : []
  const groups = lines.length ? await (isHaldenStore ? checkOfStore : checkCartLines)(lines, { subUserId }) : []
  // An offer's lines stand together under its name, whatever their brands.
  const content = groups.flatMap(({ upgradeConfigId, brandsName, shoppingCarVOlist: own }) =>
    own.map((line) => withTick(upgradeConfigId ? { ...line, brandsName } : line)),
  )
  if (isLatest()) showCart(content, owner)
  return cartOf(owner).brandCartList.value
}
