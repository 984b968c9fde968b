// Applying for a refund or an exchange: what a line admits, what comes back, and what is sent.
import type { Address } from '@/api/address'
import type { AfterSaleGoods, AfterSaleRequest } from '@/api/afterSale'
import type { OrderDetail, OrderGoods } from '@/api/orders'
import type { Id } from '@/common/endpoint'
import { add, div, money, mul, orDash, round, sub, type Amount } from '@/common/money'
import { cardGoods, cardWorth, linesOf } from '@/features/order/orderModel'
import type { ChosenExchange } from './exchange'

/** The page's `index`: what is asked for. */
export const ASK = { refund: 1, return: 2, exchange: 3, wholeOrder: 4 } as const
export type Kind = (typeof ASK)[keyof typeof ASK]
export const titles: Record<Kind, string> = {
  [ASK.refund]: '申请退款',
  [ASK.return]: '申请退货退款',
  [ASK.exchange]: '申请换货',
  [ASK.wholeOrder]: '批量退款',
}

type Served = Pick<AfterSaleGoods, 'ifAfterSale' | 'ifNotDeliver' | 'promotionId' | 'setMealId'>
/** The refunds that a line admits. `status` is the line's. An exchange is asked for with the order. */
export function offeredKinds({ ifAfterSale, ifNotDeliver, promotionId, setMealId }: Served, status: Id): Kind[] {
  if (!ifAfterSale) return []
  const refundOnly = ifNotDeliver || promotionId || (setMealId && Number(status) === 1)
  const flags = refundOnly ? '1' : ifAfterSale
  const [refund, sendBack] = flags.split(',')
  return [...(refund === '1' ? [ASK.refund] : []), ...(sendBack === '1' ? [ASK.return] : [])]
}

export const IN_SERVICE = '该商品已在售后中'
/** Why these goods can't be applied for now; a closed request, or a reload, may lead here all the same. */
export function hindrance(lines: readonly (RefundedLine & Partial<Pick<OrderGoods, 'ifAfter' | 'canAfterSale'>>)[]) {
  const barred = lines.find((line) => leftOf(line) < 1 || !Number(line.canAfterSale ?? 1))
  return !barred ? '' : barred.ifAfter === 1 ? IN_SERVICE : '该商品不能再申请售后'
}

// Money, in yuan

interface RefundedLine {
  price: Amount
  count: number
  saleSuccessCount?: number
  discountMoney?: Amount
  scoreAmount?: number | null
  /** Pieces that a foundation card has paid for. */
  byCard?: number
}

export function piecesByCard(
  { useFCardGoodsListJson }: Pick<OrderDetail, 'useFCardGoodsListJson'>,
  { goodsId }: { goodsId: Id },
) {
  const card = cardGoods(useFCardGoodsListJson)
  return String(card?.goodsId) === String(goodsId) ? Number(card!.usedAmount) || 0 : 0
}

/** What is left of a line after former refunds. */
export const leftOf = ({ count, saleSuccessCount = 0 }: RefundedLine) => Number(count) - Number(saleSuccessCount)

const paidLeft = (line: RefundedLine) => Math.max(0, leftOf(line) - (line.byCard ?? 0))
/** How many of the pieces go back onto the foundation card. Those paid with money go first, as if fewer had been ordered. */
export const backToCard = (line: RefundedLine, pieces = leftOf(line)) => Math.max(0, pieces - paidLeft(line))

/** What was paid for so many pieces. The last ones take what the rounding has left. */
function lineRefund(line: RefundedLine, pieces: number) {
  if (!paidLeft(line)) return 0
  const { price, saleSuccessCount = 0, byCard = 0 } = line
  const count = line.count - byCard
  const off = line.discountMoney || 0
  const piece = sub(price, round(div(off, count)))
  return pieces >= paidLeft(line) ? sub(sub(mul(price, count), off), mul(piece, saleSuccessCount)) : mul(piece, pieces)
}

/** What a piece has cost: "¥42.00", "300积分" or "300积分+ ¥9.90". */
export const piecePrice = ({ scoreAmount, price }: { scoreAmount?: number | null; price?: Amount }) =>
  scoreAmount ? `${scoreAmount}积分${Number(price) ? `+ ¥${price}` : ''}` : `¥${orDash(price)}`

/** "¥84.00", and for goods that took points "600积分 + ¥ 9.90". */
export function refundOf(line: RefundedLine, pieces = leftOf(line), freight: Amount = 0) {
  if (!line.scoreAmount) return `¥${money(add(lineRefund(line, pieces), freight))}`
  const paid = add(mul(line.price, pieces), freight)
  return `${line.scoreAmount * pieces}积分${paid ? ` + ¥ ${money(paid)}` : ''}`
}

/** The freight of a brand's goods that haven't left: it comes back with the last of them. */
export function freightBack({ orderGoodsBrandsVO }: Pick<OrderDetail, 'orderGoodsBrandsVO'>, lineId: Id) {
  const parcel = orderGoodsBrandsVO.find(({ orderGoods }) => orderGoods.some(({ id }) => id === lineId))
  const others = parcel?.orderGoods.filter((line) => line.id !== lineId && leftOf(line) > (line.saleAmount || 0))
  return others?.length || !Number(parcel?.expressFee) ? 0 : parcel!.expressFee
}

/** What was paid for a whole order, its freight included. */
export function orderRefund(
  order: Pick<OrderDetail, 'orderGoodsBrandsVO' | 'expressFee' | 'discountMoney' | 'useFCardGoodsListJson'>,
) {
  const lines = linesOf(order)
  const goods = lines.reduce((sum, { price, count }) => add(sum, mul(price, count)), 0)
  return money(
    sub(
      add(goods, order.expressFee || 0),
      add(order.discountMoney || 0, cardWorth(order.useFCardGoodsListJson, lines)),
    ),
  )
}

/** The same in words, with the points that were paid: "600积分 + ¥9.90", or only what there is of it. */
export function orderPrice(order: Parameters<typeof orderRefund>[0]) {
  const points = linesOf(order).reduce((sum, { scoreAmount, count }) => sum + (scoreAmount ?? 0) * count, 0)
  const paid = orderRefund(order)
  return [points && `${points}积分`, (Number(paid) || !points) && `¥${paid}`].filter(Boolean).join(' + ')
}

// Where exchange goods go

interface ExchangeAddress {
  customerLinkman: string
  customerPhone: string
  customerProvince: string
  customerCity: string
  customerArea: string
  customerAddress: string
  customerPostcode: string
  /** The address abroad that the one above forwards to. */
  afterAddress?: { name: string; mobile: string; province: string; address: string }
}
type Place = Partial<
  Pick<Address, 'name' | 'mobile' | 'country' | 'province' | 'city' | 'area' | 'address' | 'postcode' | 'userAddress'>
>

export function exchangeAddress(place: Place): ExchangeAddress {
  const { name = '', mobile = '', country, address = '', userAddress } = place
  const forwarded = country && userAddress
  const at: Place = forwarded ? { ...userAddress, country: '' } : place
  const known = at.province || at.country
  return {
    customerLinkman: at.name ?? '',
    customerPhone: at.mobile ?? '',
    customerAddress: at.address ?? '',
    customerPostcode: at.postcode ?? '',
    customerProvince: (known ? at.country || at.province : '湖北省') ?? '',
    customerCity: (known ? at.city : '武汉市') ?? '',
    customerArea: (known && at.area) || '',
    ...(forwarded && { afterAddress: { name, mobile, province: country, address } }),
  }
}
export const receiverOf = (order: OrderDetail) =>
  exchangeAddress({
    name: order.receiverName,
    mobile: order.receiverMobile,
    country: order.receiverCountry,
    province: order.receiverProvince,
    city: order.receiverCity,
    area: order.receiverArea,
    address: order.receiverAddress,
    postcode: order.receiverPostcode,
  })
export const addressText = ({ customerProvince, customerCity, customerArea, customerAddress }: ExchangeAddress) =>
  customerProvince + customerCity + customerArea + customerAddress

// What is sent

export interface Form {
  reason: string
  /** "1" not received yet, "2" received; asked for goods that have left. */
  orderStatus: '' | '1' | '2'
  pieces: number
  description: string
  pictures: string[]
}

interface Application {
  kind: Kind
  form: Form
  line?: AfterSaleGoods
  choice?: ChosenExchange
  address?: ExchangeAddress
}

/** Goods that have left: the customer says whether they have come, and how many go back. */
export const asksMore = (kind: Kind, line?: Pick<AfterSaleGoods, 'ifNotDeliver'>) =>
  kind < ASK.exchange && !!line && !line.ifNotDeliver

/** What is still missing, in words for the customer. */
export function missing({ kind, form, line, choice, address }: Application) {
  if (!form.reason) return `请选择${kind === ASK.exchange ? '换货' : '退款'}原因`
  if (asksMore(kind, line) && !form.orderStatus) return '请选择发货状态'
  if (kind !== ASK.exchange) return ''
  if (!choice) return '请选择换货商品'
  return address?.customerAddress ? '' : '请选择换货地址'
}

/** The words and pictures of every kind. */
export const said = ({ reason, description, pictures }: Form) => ({
  reason,
  description: description.trim(),
  resourcePic: pictures.join(),
})

export function lineRequest(
  orderGoodsId: Id,
  { kind, form, line, choice, address }: Application & { line: AfterSaleGoods },
): AfterSaleRequest {
  const more = asksMore(kind, line)
  return {
    afterSaleGoodsDTO: {
      orderGoodsId,
      num: choice?.inputValue ?? (more ? form.pieces : leftOf(line)),
      skuCode: choice?.skuCode,
    },
    afterSale: {
      ...said(form),
      type: kind - 1,
      ...(more && { orderStatus: form.orderStatus }),
      ...(choice && { letteringMsg: choice.letteringMsg, ...address }),
    },
  }
}
