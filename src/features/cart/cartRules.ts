// What a cart's lines say about themselves, and how the cart shows them: plain rules, without server or storage.
import type { CartLine, CheckedGroup, CustomerCartLine, StoreCartLine, UpgradeOffer } from '@/api/cart'
import { SALE, SENT } from '@/api/goods'
import { timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { add, money, sub } from '@/common/money'
import { goodsMoney, pieces } from '@/features/goods/cartLines'
import { presaleDelivery, isPresale } from '@/features/goods/delivery'
import { promotionState } from '@/features/goods/promotion'
import { limitReason, purchaseLimit } from '@/features/goods/purchaseLimit'
import { presentMoment } from '@/platform/clock'

/** What the app adds to goods or a line to show how they stand. */
export interface Marks {
  /** The newcomers' promotion. */
  openStatus1?: string
  openColor1?: string
  /** Not yet on sale. */
  openStatus2?: string
  openColor2?: string
  /** Sold ahead of delivery. */
  openStatus3?: string
  openColor3?: string
  isPredict?: boolean | string
  disabled?: boolean
  sellOut?: boolean
  invalidStatus?: boolean
  /** Why it can't be bought, in few words. */
  invalidIntro?: string
  isError1?: boolean
  isError2?: boolean
  errorMessage?: string
}

/** A line of the cart as the pages show it. */
export interface BrandLine
  extends
    CartLine,
    Marks,
    Partial<UpgradeOffer>,
    Partial<Pick<CustomerCartLine, 'scoresActivityVO'>>,
    Partial<Pick<StoreCartLine, 'goodsSkuStockList' | 'displayPic'>> {
  /** Ticked. */
  radio?: boolean
  /** Price of a piece after the discount; "0.00" while the line isn't ticked. */
  discountPrice?: string
  haveCoupon?: boolean
  maxDiscountCoupon?: CheckedGroup['maxDiscountCoupon']
  /** The former SKU, while the line changes its own. */
  removeSkuCode?: string
  isHaldenStore?: boolean
}

/** What is known of any line, also of goods that are bought at once and lie in no cart. */
export type WantedLine = Partial<BrandLine> &
  Pick<BrandLine, 'id' | 'name' | 'thumPic' | 'price' | 'amount' | 'skuCode'>

export interface CartGroup extends Partial<UpgradeOffer> {
  brandsId: Id
  brandsName: string
  haveCoupon: boolean
  maxDiscountCoupon: CheckedGroup['maxDiscountCoupon']
  /** Every line is ticked. */
  radio: boolean
  shoppingCarVOlist: BrandLine[]
}

const PROMOTION = {
  before: ['未开始', '#F29582'],
  running: ['抢购中', '#DD1624'],
  over: ['已结束', '#999'],
} as const
const RED = '#FF4C4E'

type Markable = Marks & Partial<CartLine> & Pick<BrandLine, 'isHaldenStore'>

/** Marks one line, or goods of a list, in place. `gradeOf` names what the buyer is in a brand. */
export function markCartLine<T extends Markable>(line: T, gradeOf: (brandId: Id) => string): T {
  const now = presentMoment()
  if (line.status === SALE.toCome && line.saleTime && timeStamp(line.saleTime) <= now) line.status = SALE.open
  const promotion = promotionState(line.oneBuyPromotionVO, now)
  if (promotion) [line.openStatus1, line.openColor1] = PROMOTION[promotion]
  if (line.status === SALE.toCome)
    Object.assign(line, { openStatus2: '即将开售', openColor2: RED, isPredict: true, disabled: true })
  if (isPresale(line)) {
    Object.assign(line, { openStatus3: '预售', openColor3: RED })
    line.isPredict = line.deliveryTimeType === SENT.byDate ? presaleDelivery(line) : String(line.deliveryMsg ?? '')
  }
  return Object.assign(line, hindrance(line, gradeOf))
}

/** The first reason why a line can't be bought now. */
function hindrance(line: Markable, gradeOf: (brandId: Id) => string): Marks {
  if (line.delFlag === 1) return { invalidIntro: '规格不存在' }
  if (line.status === SALE.ended) return { invalidIntro: '商品已下架' }
  if (line.stocks === 0 && line.prepareStocks === 0)
    return { invalidStatus: false, sellOut: true, disabled: true, invalidIntro: '商品已抢光' }
  if (line.skuStatus === 0 || line.skuDelFlag === 1) return { invalidIntro: '规格不存在' }
  // What is in a promotion is bought at once. A store sells its own goods through its cart alone.
  if (line.oneBuyPromotionVO && !line.isHaldenStore) return { invalidIntro: '价格已失效' }
  if (line.isBuy && line.status !== SALE.toCome && (line.isLimit ?? null) === null) {
    const grade = gradeOf(line.brandsId ?? '')
    return {
      isError1: true,
      errorMessage: `该商品仅限特定人群购买，您当前为${grade}暂不支持`,
      invalidIntro: `暂不支持${grade}购买`,
    }
  }
  const limit = limitReached(line)
  return limit ? { isError2: true, errorMessage: limit, invalidIntro: '已购数量已达限购上限' } : {}
}

/** The limit's text when nothing more may be bought. Stores count by a number of their own. */
function limitReached(line: Markable) {
  const { isHaldenStore, isLimit, limitAmount, alreadyBuyNum } = line
  if (isHaldenStore && isLimit === 1) {
    const bought = Number(alreadyBuyNum ?? 0)
    return Number(limitAmount ?? 0) <= bought && `限购${limitAmount ?? 0}件${bought ? `(已购${bought}件)` : ''}`
  }
  return isLimit !== 1 && purchaseLimit(line)?.left === 0 && limitReason(line)
}

interface SortedCart {
  brandCartList: CartGroup[]
  /** Not on sale yet. */
  brandSaleList: BrandLine[]
  brandInvalidList: BrandLine[]
}

/** What the ticked lines cost after their discounts, what those are, and how many pieces there are. */
export function cartTotals(lines: readonly BrandLine[]) {
  const ticked = lines.filter(({ radio }) => radio)
  const off = ticked.reduce((sum, { discountMoney }) => add(sum, discountMoney ?? 0), 0)
  return { productMoney: money(sub(goodsMoney(ticked), off)), discountMoney: money(off), productNum: pieces(ticked) }
}

const isForSale = ({ invalidIntro, status }: BrandLine) => !invalidIntro && status !== SALE.toCome
/** A line as it comes from the server: what is for sale has a tick, and a price after the discount. */
export const withTick = (line: BrandLine): BrandLine =>
  isForSale(line) ? { ...line, radio: !!line.isSelect, discountPrice: line.isSelect ? discounted(line) : '0.00' } : line

/** What can be bought, by brand or upgrade offer; what isn't on sale yet; and what can't be bought. */
export function sortCart(lines: readonly BrandLine[]): SortedCart {
  const cart: SortedCart = { brandCartList: [], brandSaleList: [], brandInvalidList: [] }
  for (const line of lines) {
    if (isForSale(line)) join(cart.brandCartList, line)
    else (line.invalidIntro ? cart.brandInvalidList : cart.brandSaleList).push(line)
  }
  return cart
}

function join(groups: CartGroup[], line: BrandLine) {
  const { upgradeConfigId, brandsId, brandsName, haveCoupon = false, maxDiscountCoupon = null } = line
  const group = groups.find((one) =>
    one.upgradeConfigId ? one.upgradeConfigId === upgradeConfigId : one.brandsName === brandsName,
  )
  if (group) {
    group.shoppingCarVOlist.push(line)
    group.radio &&= !!line.radio
    group.brandsId = brandsId
    return
  }
  const { goodsFullReduction, type, upgradeFlag, targetUser } = line
  groups.push({
    brandsId,
    brandsName,
    haveCoupon,
    maxDiscountCoupon,
    radio: !!line.radio,
    shoppingCarVOlist: [line],
    ...(upgradeConfigId && { upgradeConfigId, goodsFullReduction, type, upgradeFlag, targetUser }),
  })
}

/** Price of a piece once the line's discount is spread over them. */
function discounted({ price, amount, discountMoney }: BrandLine) {
  const off = Number(discountMoney ?? 0)
  // Taken off whole, there's no price left to show.
  return off === Number(price) * amount ? '0.00' : money(Number(price) - off / amount)
}
