// Rules of the quick purchase in the shop's lists.
import type { PurchaseTerms } from '@/api/cart'
import { SALE, SHELF, type Packing } from '@/api/goods'
import type { Id, Decimal } from '@/common/endpoint'
import { GRADES, userLevelsSwitch } from '@/common/levels'
import { capByStock, MOST } from '@/features/goods/numberBox'
import { packingOf } from '@/features/goods/packing'
import { promotionPrice, promotionState, type Promotion } from '@/features/goods/promotion'
import { limitPeriod, purchaseLimit, type LimitedGoods } from '@/features/goods/purchaseLimit'

export interface QuickGoods extends LimitedGoods, Partial<Packing> {
  id: Id
  name: string
  price: Decimal
  /** The chosen kind. */
  skuCode?: string
  thumPic?: string
  /** The stock. */
  repertoryAmount: number
  /** 2: sold out. */
  repertoryStatus?: number
  /** 2: taken off. */
  status?: number
  ifFoundation?: number
  /** 1: the sale begins at `saleTime`. */
  saleType?: number | null
  saleTime?: string | null
  deliveryMsg?: string
  isLettering?: number
  letterJson?: string
  /** With `purchaseUserLimit` 1 only some grades may buy. */
  isBuy?: boolean
  purchaseUserLimit?: number
  purchaseUserLevels?: string
  purchaseUserLevelsStr?: string
  purchaseMasterLevels?: string
  /** Set by the host for one button in place of two: 1 into the cart, 2 buy. */
  numberAdd?: 1 | 2
  goodsType?: number
  brandsId?: Id
  brandsName?: string
  brandsLogo?: string
  scoresFlag?: number
  oneBuyPromotionVO?:
    | (Promotion & {
        price: Decimal
        /** The same goods at their full price. */
        goodsId?: Id
        /** User types that may take part. */ userTypeList?: string
        isBuy?: number
        isPay?: number
      })
    | null
}

const STATES = { before: '活动未开始', running: '立即购买', over: '活动已结束' }
export const buyButton = ({ oneBuyPromotionVO: promotion }: Partial<QuickGoods>, now?: number) =>
  (promotion?.id && STATES[promotionState(promotion, now) ?? 'running']) || '立即购买'

/** What a typed quantity becomes at once, and why. */
export function typedQuantity(text: string, stock: number): { quantity: number; tip?: string } {
  if (!text.trim()) return { quantity: 1, tip: '件数只能为正整数哦~' }
  if (!(Number(text) >= 1)) return { quantity: 1, tip: '最低购买一件' }
  return capByStock(Number(text), stock)
}

/** No more than there are and the limit leaves, and never less than one. Newcomers' goods come one at a time. */
export function allowedPieces(goods: Partial<QuickGoods>, asked: number): { quantity: number; tip?: string } {
  const { oneBuyPromotionVO, repertoryAmount = MOST } = goods
  const maxAmount = oneBuyPromotionVO?.id ? 1 : Math.min(repertoryAmount, MOST)
  const left = purchaseLimit(goods)?.left ?? Infinity
  const quantity = Math.max(1, Math.min(asked, maxAmount, left))
  if (asked > left && left <= maxAmount) return { quantity, tip: `最多可购买${left}件` }
  return { quantity, tip: asked > maxAmount ? `最多只能购买${maxAmount}件` : undefined }
}

const period = (days: number) => (days === Infinity ? '' : limitPeriod(days))
export function limitText(goods: LimitedGoods) {
  const limit = purchaseLimit(goods)
  return limit && `${period(limit.days)}限购${limit.count}件${limit.bought ? `（已购${limit.bought}件）` : ''}`
}
/** By the server's count, which may be newer than the list's. */
export function overLimit(terms: PurchaseTerms, quantity: number) {
  const limit = purchaseLimit({ ...terms, alreadyBuyNum: terms.alreadyBuyGoodsNum })
  if (limit && quantity > limit.left)
    return `该商品${period(limit.days)}限购${limit.count}件,您已购买${limit.bought}件已超出最大可购买数量`
}

/** Who may buy, by name; general agents by their ranks, where the goods name some. */
export function levelsText({
  purchaseUserLevels = '',
  purchaseUserLevelsStr,
  purchaseMasterLevels,
}: Partial<QuickGoods>) {
  const codes = purchaseUserLevels.split(',')
  const names = purchaseUserLevelsStr ?? codes.map((code) => userLevelsSwitch(code)).join(',')
  if (!codes.includes('1') || !purchaseMasterLevels) return names
  const ranks = ['总代', '导师', '预备导师'].filter((_, rank) => purchaseMasterLevels.includes(String(rank)))
  return [...names.split(',').filter((name) => name && name !== '总代'), ...ranks].join(' , ')
}

type Hindrance = { ask: 'price' | 'payment'; text: string }

/** What to ask before newcomers' goods are bought; nothing when the price holds for this user. */
export function askFirst(
  { oneBuyPromotionVO: promotion }: QuickGoods,
  user: { userType?: Id } | undefined,
  now?: number,
): Hindrance | undefined {
  if (!promotion?.id) return
  const state = promotionState(promotion, now)
  if (state === 'before') return { ask: 'price', text: '活动未开始，如需购买将以商品原价支付' }
  if (state === 'over') return { ask: 'price', text: '本次活动已结束，如需购买将以商品原价支付' }
  const types = (promotion.userTypeList ?? '')
    .split(',')
    .filter(Boolean)
    .sort((a, b) => Number(a) - Number(b))
  if (user && types.length && !types.includes(String(user.userType))) {
    const names = types.length > GRADES.length ? '' : types.map((type) => userLevelsSwitch(type)).join('、')
    return { ask: 'price', text: names && `活动仅对【${names}】开放，如需购买将以商品原价支付` }
  }
  if (user && promotion.isPay === 1) return { ask: 'payment', text: '您有未支付的活动订单，不能重复参与，请先完成支付' }
  if (user && promotion.isBuy === 1) return { ask: 'price', text: '您已参与过活动，再次购买将以商品原价支付' }
}

/** Why these pieces can't be bought; nothing when they can. */
export function purchaseRefusal({ status, repertoryStatus, repertoryAmount }: QuickGoods, amount: number) {
  if (!(amount > 0)) return '购买数量不能为空'
  if (status === SALE.ended) return '该商品已下架,看看其他的吧!'
  if (repertoryStatus === SHELF.soldOut) return '该商品已售罄,看看其他的吧!'
  return amount > repertoryAmount ? '库存不足,请减少数量试试!' : undefined
}

/** The line as the older checkout takes it. */
export function checkoutLine(goods: QuickGoods, amount: number, letter = '') {
  const { id, skuCode, name, scoresFlag, goodsType, brandsId, brandsName, brandsLogo, deliveryMsg } = goods
  return {
    ...packingOf(goods),
    id,
    skuCode,
    name,
    price: promotionPrice(goods),
    amount,
    img: goods.thumPic,
    scoresFlag,
    goodsType,
    brandsId,
    brandsName,
    brandsLogo,
    deliveryMsg,
    ...(goods.isLettering === 1 && { isLettering: 1, letterJson: goods.letterJson, letterdata: { letter } }),
  }
}
