/*
 * Answers the calls about a store's goods and about the carts filled with them, both for users who
 * buy for themselves and for staff who act for a customer. A customer's id goes through buyerAt or
 * seenBy, so that prices and limits are the customer's, while the cart stays filed under the user
 * at hand. A stored cart line is little more than a code and an amount, and line() builds what a
 * page shows from the goods on every read. Placing an order empties the same storeCart, so both
 * sides must name a cart by the same four values.
 */
import * as cart from '@/api/cart'
import { SALE } from '@/api/goods'
import * as proxy from '@/api/proxyOrder'
import * as mall from '@/api/storeMall'
import * as api from '@/api/storeOrders'
import { brandsIdCloud } from '@/common/project'
import type { User } from '../account/users'
import { answer, refuse } from '../answer'
import { brand } from '../brands/brands'
import { allCarts, cartAt } from '../cart/carts'
import { cartLine, goodsDetail, goodsRecord, skuRecord } from '../goods/present'
import { priceFor } from '../goods/prices'
import { storeById } from '../stores/stores'
import { yuan } from '../units'
import { valetCartsOf } from '../valet/carts'
import type { World } from '../world'
import { storeGoodById, storeGoods, storeSku, type StoreGood } from './goods'
import { boughtOf, buyerAt, limitOf, tooMany, warnings } from './orders'

type Key = string | number
const STORE_CHANNEL = 4
/**
 * Any other addType makes change() take the line out of the cart.
 */
const [ADD, SET] = [1, 2]

/** The world as the buyer sees it. */
const seenBy = (world: World, storeId: Key | undefined, customerId?: Key) =>
  customerId ? world.as(buyerAt(world, storeId, customerId).id) : world

/**
 * A limitAmount of 0 means no limit, and isLimit follows from it. Without a visitor the good's own
 * limit is shown and alreadyBuyNum is 0, since no order has an undefined buyer.
 */
function terms(view: World, good: StoreGood) {
  const limitAmount = limitOf(view.visitor, good)
  return {
    saleChannel: STORE_CHANNEL,
    isLimit: limitAmount ? 1 : 0,
    limitAmount,
    alreadyBuyNum: boughtOf(view, view.visitor, good),
  }
}

/**
 * With content left at '' the name test lets every good through. Ended goods are dropped before
 * the grouping, so a group whose goods have all ended does not show up at all.
 */
function grouped(view: World, storeId: Key, goodsType: Key, content = '') {
  const goods = storeGoods(view).filter(
    (good) =>
      good.storeId === Number(storeId) &&
      good.goodsType === Number(goodsType) &&
      good.status !== SALE.ended &&
      good.name.includes(content),
  )
  // A Set keeps the order of first appearance, so goods of groups A, B, A give A as 1 with two
  // goods and B as 2. The id is just that position and shifts when the filter lets other goods
  // through.
  return [...new Set(goods.map(({ groupName }) => groupName))].map((groupName, i) => ({
    id: i + 1,
    groupName,
    data: goods
      .filter((good) => good.groupName === groupName)
      .map((good) => {
        const record = goodsRecord(view, good)
        return {
          ...record,
          saleChannel: STORE_CHANNEL,
          description: good.remark,
          displayPic: good.picture,
          // The SKU that its page opens with.
          skuPrice: yuan(priceFor(view.visitor, good, good.skus[0]!)),
        }
      }),
  }))
}
/**
 * The spreads come first so that the fields after them win. Both the terms and the SKU prices are
 * worked out for the view's visitor, so callers must pass the customer's view when staff are
 * looking.
 */
const detail = (view: World, good: StoreGood): api.StoreGoodsDetail & { saleType: number } => ({
  ...goodsDetail(view, good),
  ...terms(view, good),
  description: good.remark,
  detailRichText: `<p>${good.remark}。${good.goodsType === api.MEALS ? '下单后现做，凭取餐码到店取餐。' : '下单后凭提货码到店自提。'}</p>${good.details.map((src) => `<img src="${src}">`).join('')}`,
  integral: 0,
  scores: '0',
  haldenStore: storeById(good.storeId),
  goodsSkuStockList: good.skus.map((sku) => ({
    ...skuRecord(good, sku),
    saleType: good.saleType,
    price: yuan(priceFor(view.visitor, good, sku)),
  })),
})

answer(api.getStoreProductList, ({ storeId, goodsType }, world) => grouped(world, storeId, goodsType))
answer(mall.haldenStoreGoods, ({ storeId, userId, goodsType, content }, world) =>
  grouped(seenBy(world, storeId, userId), storeId, goodsType, content),
)
answer(api.takeFoodDetail, ({ goodsId }, world) => detail(world, storeGoodById(world, goodsId)))
answer(mall.getGoodsDetails, ({ id, subUserId }, world) => {
  // The request names no store, so the good is fetched first and its store decides on whose behalf
  // subUserId may be seen.
  const good = storeGoodById(world, id)
  return detail(seenBy(world, good.storeId, subUserId), good)
})
answer(api.takegoodsDetailPrice, ({ skuCode }, world) => {
  const { good, sku } = storeSku(world, skuCode)
  const price = priceFor(world.visitor, good, sku)
  // costPrice is the SKU's ordinary price, given only when the visitor pays less: 1900 against
  // 2200 gives 2200 cents, while 2200 against 2200 gives 0.
  return {
    price: yuan(price),
    costPrice: yuan(price < sku.price ? sku.price : 0),
    exchangePrice: yuan(0),
    integralAmount: 0,
    remark: '',
    firstCanBuyFlag: 1,
  }
})
answer(mall.haldenStoreGoodsDetailPrice, ({ skuCode, userId }, world) => {
  const { good, sku } = storeSku(world, skuCode)
  return { price: yuan(priceFor(buyerAt(world, good.storeId, userId), good, sku)) }
})

// A cart belongs to the user who fills it, its buyer, a store and a kind of goods.

const cartsOf = (world: World, storeId: Key | undefined) => `store ${storeId} ${world.user.id} `
/**
 * A key reads like "store 3005 u1 c7 0": store, user at hand, buyer, kind of goods. In a user's
 * own cart the two ids are the same. Callers change the returned array in place, so they must not
 * swap it for a new one.
 */
export const storeCart = (world: World, buyer: User, storeId: Key | undefined, goodsType: Key | undefined) =>
  cartAt(world, `${cartsOf(world, storeId)}${buyer.id} ${goodsType}`)

/**
 * Takes just the code and the amount, so a stored cart line and a line sent for checking both fit.
 * The amount may come as text, hence the Number().
 */
function line(view: World, { skuCode, amount }: { skuCode: string; amount: Key }): cart.StoreCartLine {
  const { good, sku } = storeSku(view, skuCode)
  const count = Number(amount)
  const record = cartLine(
    view,
    { good, sku, count, lettering: '' },
    { amount: count, isSelect: 1, refereeId: '', addedAt: view.now() },
  )
  return { ...record, ...terms(view, good), thumPic: '', storeId: good.storeId }
}

type Whose = { storeId?: Key; goodsType?: Key; subUserId?: Key }
/**
 * The cart is looked up with world and not with the customer's view, because change() files it
 * under world.user; the view serves for the prices in each line.
 */
const read = ({ storeId, goodsType, subUserId }: Whose, world: World) =>
  storeCart(world, buyerAt(world, storeId, subUserId), storeId, goodsType).map((one) =>
    line(seenBy(world, storeId, subUserId), one),
  )

function change(
  {
    storeId,
    goodsType,
    subUserId,
    addType,
    shoppingCarList,
  }: Whose & Pick<cart.CartChange, 'shoppingCarList'> & { addType: Key },
  world: World,
) {
  const buyer = buyerAt(world, storeId, subUserId)
  const lines = storeCart(world, buyer, storeId, goodsType)
  for (const { skuCode, amount: asked } of shoppingCarList) {
    const { good, sku } = storeSku(world, skuCode)
    // A cart holds one store and one kind, which newStoreOrder also demands of an order. A missing
    // storeId or goodsType becomes NaN, equals nothing and is refused here too.
    if (good.storeId !== Number(storeId) || good.goodsType !== Number(goodsType)) {
      world.complain(`Goods ${good.id} were put into the cart of store ${storeId}, kind ${goodsType}`)
      refuse('该门店没有此商品')
    }
    const held = lines.find((one) => one.skuCode === sku.code)
    // Removal comes before the amount is checked, so the amount sent with it does not matter.
    // Removing a line that is not in the cart changes nothing.
    if (addType !== ADD && addType !== SET) {
      if (held) lines.splice(lines.indexOf(held), 1)
      continue
    }
    if (addType === SET && !held) refuse('购物车里没有该商品')
    if (!Number.isInteger(Number(asked)) || asked < 1) refuse('请输入正确的数量')
    // ADD counts on top of what is held, SET replaces it: with 2 held, a 3 gives 5 or 3.
    const amount = Number(asked) + (addType === ADD ? (held?.amount ?? 0) : 0)
    // Limit and stock are tested only when the amount grows. With 5 held and 2 left in stock,
    // setting 4 still passes, so a buyer can always step down. place() tests the lines of an order
    // together later.
    const [over] = amount > (held?.amount ?? 0) ? tooMany(world, buyer, [{ skuCode: sku.code, count: amount }]) : []
    if (over) refuse(`${good.name}${over.tipList[0]}`)
    if (held) held.amount = amount
    else
      lines.unshift({
        goodId: good.id,
        skuCode: sku.code,
        amount,
        isSelect: 1,
        lettering: '',
        refereeId: '',
        addedAt: world.now(),
      })
  }
  return {}
}

function check(world: World, lines: cart.CheckLine[], customerId?: Key): cart.CheckedLines<cart.StoreCartLine>[] {
  // The store is read off the first line, so an empty list has to be refused before that.
  if (!lines.length) refuse('', 2, 200, true)
  const view = seenBy(world, storeSku(world, lines[0]!.skuCode).good.storeId, customerId)
  return [
    {
      brandsName: brand(brandsIdCloud).name,
      shoppingCarVOlist: lines.map((one) => line(view, one)),
      haveCoupon: false,
      maxDiscountCoupon: null,
      brandsRefereeList: [{ brandsId: brandsIdCloud, refereeId: view.user.refereeId }],
    },
  ]
}

answer(cart.getStoreCartList, ({ storeId, goodsType }, world) => read({ storeId, goodsType }, world))
answer(proxy.goodsProxyCarHalden, read)
// Blanking subUserId makes buyerAt return the user, so this call reaches the user's own cart even
// if a customer's id was sent along.
answer(cart.addToStoreCart, (sent, world) => change({ ...sent, subUserId: undefined }, world))
answer(proxy.goodsProxyCarAddhaldens, change)
answer(cart.getStoreShoppingCartStr, (lines, world) => check(world, lines))
answer(proxy.goodsProxyShoppingCarHalden, ({ customerId, lines }, world) => check(world, lines, customerId))
// The user's own carts stay.
answer(cart.clearProxyShoppingCar, ({ storeId }, world) => {
  // The prefix holds store and user, as in "store 3005 u1 ", so carts at other stores and carts
  // filled by other users do not match it.
  const prefix = cartsOf(world, storeId)
  for (const [key, lines] of Object.entries(allCarts(world)))
    if (
      (key.startsWith(prefix) && !key.startsWith(prefix + world.user.id)) ||
      key.startsWith(valetCartsOf(world, storeId))
    )
      lines.splice(0)
})

/**
 * Codes and counts are matched by position: "30050031,30050041" with "1,2" asks for one of the
 * first and two of the second.
 */
const asked = ({ skuCodes, counts }: { skuCodes: string; counts: string }) =>
  skuCodes.split(',').map((skuCode, i) => ({ skuCode, count: Number(counts.split(',')[i]) }))
// An empty list means that nothing stands in the way of the purchase.
answer(cart.storeProductBuyCount, (input, world) =>
  tooMany(world, buyerAt(world, input.storeId, input.userId), asked(input)),
)
answer(cart.storeProductshoppingCarCheck, (input, world) => warnings(world, asked(input)))
