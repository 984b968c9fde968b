// The shelves as a customer's agent or store sees them: with that customer's prices and limits.
import * as api from '@/api/proxyOrder'
import * as storeMall from '@/api/storeMall'
import { getHalDenRecommendGoods, getStoreGoodsList, type StoreClass } from '@/api/storeOrders'
import { brandsIdCloud } from '@/common/project'
import { answer, refuse } from '../answer'
import { cardTypes } from '../cards/cardTypes'
import { soldAt } from '../cards/orders'
import { cardTypeRecord } from '../cards/present'
import { shelf } from '../goods/answers'
import { allGoods, allPromotions, goodById, groups, type Good } from '../goods/goods'
import { goodsDetail, goodsRecord } from '../goods/present'
import { mayBuy, priceFor } from '../goods/prices'
import { upgradeOffers } from '../goods/upgrades'
import { yuan } from '../units'
import type { World } from '../world'
import { shelfOf } from './counterGoods'
import { shelvesFor, viewFor } from './rights'

type Key = string | number

/**
 * Prices come from the view, so the same good can cost another customer something else. The
 * picture and the price go out under further names as well.
 */
function tile(view: World, good: Good) {
  const record = goodsRecord(view, good)
  const offer = upgradeOffers.find(({ id }) => id === good.upgradeConfigId)
  return {
    ...record,
    mainPicture: good.picture,
    displayPic: good.picture,
    description: good.remark,
    skuPrice: record.discountPrice,
    agentUpgradeConfig: offer ? { name: offer.name } : null,
  }
}

/**
 * Builds the groups of one brand. A good in two groups stands in both, an empty search text fits
 * any name, and groups left without goods are dropped.
 */
const ofBrand = (view: World, brandId: Key, text = '') =>
  groups
    .map(({ id, name }) => ({
      id,
      groupName: name,
      data: shelf(view)
        .filter((good) => good.groups.includes(id) && good.brandId === Number(brandId) && good.name.includes(text))
        .map((good) => tile(view, good)),
    }))
    .filter(({ data }) => data.length)

// A customer can't follow a link to a promotion, so its goods stand on their shelf.
answer(api.brandsGoods, ({ brandsId, userId }, world) => {
  // `shelvesFor` and not `viewFor`: before a customer is chosen these must be a guest's prices,
  // not the agent's own.
  const view = shelvesFor(world, userId)
  // Nothing is listed for a view without a visitor, so the extra group at the end is then left
  // out.
  const listed = allPromotions(world).filter(({ unlisted }) => !unlisted && view.visitor)
  const data = allGoods(world)
    .filter((good) => good.brandId === Number(brandsId) && listed.some(({ id }) => id === good.promotionId))
    .map((good) => tile(view, good))
  return [...ofBrand(view, brandsId), ...(data.length ? [{ id: 10, groupName: '新人专享', data }] : [])]
})
// `viewFor` also checks the right to order for this customer and refuses where there is none.
answer(api.getGoodsDetails, ({ id, subUserId }, world) => goodsDetail(viewFor(world, subUserId), goodById(world, id)))
answer(api.goodsDetailPrice, ({ userId, goodsId, skuCode }, world) => {
  const good = goodById(world, goodsId)
  // Codes are texts, so a number that is sent for one is turned into text before the comparison.
  const sku = good.skus.find(({ code }) => code === String(skuCode)) ?? refuse('规格不存在')
  const { visitor } = viewFor(world, userId)
  const price = priceFor(visitor, good, sku)
  // `costPrice` is filled when the customer pays less than the sku's price: 9900 against 12800
  // gives "99.00" and "128.00". At the full price it is "0.00".
  return {
    price: yuan(price),
    costPrice: yuan(price < sku.price ? sku.price : 0),
    remark: '',
    firstCanBuyFlag: mayBuy(visitor, good) ? 1 : 0,
  }
})

/** The chain's goods, and the cards that the store sells. */
function ofChain({ storeId, subUserId, query = '' }: { storeId: Key; subUserId?: Key; query?: string }, world: World) {
  // With a customer named, the user must be staff of this store who may order for others. Without
  // one the user's own view serves.
  const view = viewFor(world, subUserId, { storeId })
  const cards = cardTypes.filter(
    (type) => type.className && !type.withdrawn && soldAt(type, storeId) && type.name.includes(query),
  )
  // Goods and cards stay in separate groups with the other list empty, so both fields can be read
  // in either kind. Card groups are numbered from 100 in the order in which their names first
  // appear.
  return [
    ...ofBrand(view, brandsIdCloud, query).map(({ id, groupName, data }): StoreClass => ({
      classifyId: id,
      groupName,
      data,
      cardList: [],
    })),
    ...[...new Set(cards.map(({ className }) => className!))].map((groupName, at) => ({
      classifyId: 100 + at,
      groupName,
      data: [],
      cardList: cards
        .filter(({ className }) => className === groupName)
        .map((type) => cardTypeRecord(world, type, view.visitor)),
    })),
  ]
}
// Here the groups have no names.
answer(getHalDenRecommendGoods, (query, world) =>
  ofChain(query, world).map((group) => ({ ...group, groupName: undefined })),
)
// The same groups under a second call, here with their names.
answer(storeMall.getHalDenRecommendGoods, ofChain)

answer(getStoreGoodsList, ({ storeId, userId }, world) => {
  const view = viewFor(world, userId, { storeId })
  const goods = allGoods(world).filter((good) => good.storeId === Number(storeId))
  // `shelfOf` works from the id, so goods with a `storeId` must be numbered the way the counter
  // goods are.
  return [...new Set(goods.map(shelfOf))].map((groupName, at) => ({
    id: at + 1,
    groupName,
    data: goods.filter((good) => shelfOf(good) === groupName).map((good) => tile(view, good)),
  }))
})
