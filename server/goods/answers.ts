/*
 * Answers the shop's calls about goods: shelves, search, details, prices, freight and
 * recommendations. Goods come either from allGoods or from shelf, which holds back what is off
 * sale or in no group, and the helpers from present turn them into records. Prices are worked out
 * in cents for world.visitor and pass through yuan only on their way out. Searches run on the
 * world that viewFor returns, which may differ from the caller's.
 */
import { goodsRecommend } from '@/api/cart'
import * as api from '@/api/goods'
import { FREE_BY_MONEY, SALE, STOCK } from '@/api/goods'
import { DISTRICT_BRAND } from '@/common/project'
import { answer, refuse } from '../answer'
import { brand } from '../brands/brands'
import { cardTypeById, cardTypes } from '../cards/cardTypes'
import { cardTypeRecord } from '../cards/present'
import { travelsFree } from '../order/parcels'
import { paged } from '../paged'
import { noteBrowsed } from '../team/people'
import { yuan } from '../units'
import { viewFor } from '../valet/rights'
import type { World } from '../world'
import { allGoods, goodById, groups, type Good } from './goods'
import { goodsDetail, goodsRecord, shelfRecord } from './present'
import { goodsStatus, mayBuy, priceFor } from './prices'
import { upgradeFlag, upgradeOffers } from './upgrades'

/** What the shelves show: not what was taken off, nor the newcomers' article. */
export const shelf = (world: World) =>
  allGoods(world).filter(({ status, groups }) => status !== SALE.ended && groups.length)
const records = (world: World, goods: Good[]) => goods.map((good) => goodsRecord(world, good))

/**
 * Reads allGoods, because the articles made for points have no groups and shelf would leave them
 * out.
 */
export const pointsGoods = (world: World) =>
  records(
    world,
    allGoods(world).filter(({ exchange }) => exchange),
  )

/** Goods that go with this one: of its group first, then what sells best. */
export function recommended(world: World, good?: Good, count = 6) {
  // Compared by identity, which works because goodById hands out the same objects that shelf
  // filters.
  const others = shelf(world).filter((other) => other !== good && goodsStatus(other) === STOCK.there)
  // A shared group adds 1000 to the pieces sold: a relative with 5 sold scores 1005 and beats a
  // stranger with 399. This puts the group first only while sales stay below 1000.
  const near = (other: Good) => (good && other.groups.some((id) => good.groups.includes(id)) ? 1000 : 0) + other.sold
  return records(world, others.sort((a, b) => near(b) - near(a)).slice(0, count))
}

// A classId that is missing, 0 or not a number shows the whole shelf. The picture goes out as
// displayPic here, not as thumPic.
answer(api.getGoodsList, ({ classId }, world) =>
  records(
    world,
    shelf(world).filter((good) => !Number(classId) || good.groups.includes(Number(classId))),
  ).map(({ thumPic, ...goods }) => ({ ...goods, displayPic: thumPic })),
)
// An article with several groups appears under each of them, and groups left empty by the brand
// filter are dropped.
answer(api.getAllGoodsList, ({ brandsId }, world) =>
  groups
    .map(({ id, name }) => ({
      className: name,
      data: shelf(world)
        .filter((good) => good.groups.includes(id) && (!brandsId || good.brandId === brand(brandsId).id))
        .map((good) => shelfRecord(world, good)),
    }))
    .filter(({ data }) => data.length),
)

answer(api.searchGoodsList, ({ q, page, limit, brandsId, groupId, storeId, userId }, caller) => {
  // Everything below has to use this world and not caller, or the search would ignore whom it is
  // made for.
  const world = viewFor(caller, userId, { storeId })
  const text = q.trim()
  // With a storeId only that store's own goods are searched, whatever their status or groups. An
  // empty text matches everything.
  const found = (storeId ? allGoods(world).filter((good) => good.storeId === Number(storeId)) : shelf(world)).filter(
    (good) =>
      (good.name + good.remark).includes(text) &&
      (!brandsId || good.brandId === brand(brandsId).id) &&
      (!groupId || good.groups.includes(Number(groupId))),
  )
  // One price goes out and the other is removed: skuPrice when a userId or storeId is given,
  // otherwise discountPrice.
  const named = records(world, found).map(({ discountPrice, skuPrice, ...goods }) => ({
    ...goods,
    ...(userId || storeId ? { skuPrice } : { discountPrice }),
  }))
  return paged(named, page, limit)
})
answer(api.searchRecommendGoods, (_, world) => recommended(world))

answer(api.goodsDetails, ({ goodsId }, world) => {
  // Looked up first, so that an unknown id is refused before anything is noted as browsed.
  const good = goodById(world, goodsId)
  noteBrowsed(world, good.id)
  return goodsDetail(world, good)
})
answer(api.goodsDetailPrice, ({ goodsId, skuCode }, world) => {
  const good = goodById(world, goodsId)
  // Codes are stored as text, while the query may carry a number.
  const sku = good.skus.find(({ code }) => code === String(skuCode)) ?? refuse('规格不存在')
  const price = priceFor(world.visitor, good, sku)
  // costPrice is the list price, but only if the visitor pays less: at 11520 cents against 12800
  // it is made from 12800, at equal prices from 0.
  return {
    price: yuan(price),
    exchangePrice: yuan(good.exchange?.money ?? 0),
    integralAmount: good.exchange?.points ?? 0,
    costPrice: yuan(price < sku.price ? sku.price : 0),
    remark: '',
    firstCanBuyFlag: mayBuy(world.visitor, good) ? 1 : 0,
    fertilizerNums: '',
    scores: String(world.visitor?.points ?? 0),
    memberPrice: yuan(sku.price),
    memberExchangePrice: yuan(good.exchange?.money ?? 0),
    memberIntegralAmount: good.exchange?.points ?? 0,
  }
})
// One article shows what its price is made of.
answer(api.goodsPrice_public, ({ goodsId, skuCode }, world) => {
  const good = goodById(world, goodsId)
  // An unknown skuCode falls back to the first sku here, where goodsDetailPrice refuses it.
  const price = priceFor(world.visitor, good, good.skus.find(({ code }) => code === String(skuCode)) ?? good.skus[0]!)
  // Each share is rounded to whole cents by itself: 46 percent of 12800 is 5888. The four parts
  // and zqPrice make up 100 percent, but after rounding their sum can miss the price by a few
  // cents.
  const share = (percent: number) => yuan(Math.round((price * percent) / 100))
  return {
    typePublics: [
      ['原料与生产', 46],
      ['质量检测', 8],
      ['仓储物流', 12],
      ['门店与服务', 33],
    ].map(([name, percent]) => ({ name: String(name), price: share(Number(percent)) })),
    zqPrice: share(1),
  }
})
answer(api.goodsPrice_zq, ({ goodsId }, world) => ({
  zqPrice: goodById(world, goodsId).brandId === DISTRICT_BRAND ? yuan(100) : '0',
}))

// An article that travels free is expressed as a threshold of 0.00; the others need 99.00.
answer(api.goodsDetailFreight, ({ goodsId }, world) => ({
  freeType: FREE_BY_MONEY,
  freeMoney: travelsFree(goodById(world, goodsId)) ? '0.00' : '99.00',
  freeAmount: 0,
  continuousFreight: '0.00',
}))
answer(api.goodsLogistics, ({ province, city }) => ({
  express: '云达快递',
  address: `${province}${city}`,
  days: '预计2-3天送达',
}))
answer(api.goodsDetailRecommend, ({ goodsId }, world) => recommended(world, goodById(world, goodsId)))
// Without an article to compare with, the group bonus falls away and sales alone decide the order.
answer(goodsRecommend, (_, world) => recommended(world, undefined, 8))
answer(api.getUnLettering, ({ id }, world) => (goodById(world, id).lettering.length ? 1 : 0))
answer(api.selectShareInfo, ({ goodsId }, world) => {
  const { name, picture, remark } = goodById(world, goodsId)
  return { name, displayPic: picture, shareRemark: remark }
})

// A card type is listed if it or one of its specs belongs to the offer. The className test keeps
// out types without one, and the inner type hides the offer's own field of that name.
answer(api.agentUpgradeConfigList, (_, world) =>
  upgradeOffers.map(({ id, name, illustrate, type, targetUser, from }) => ({
    id,
    name,
    illustrate,
    type,
    targetUser,
    upgradeFlag: upgradeFlag(world.visitor),
    goodsFullReduction: yuan(from),
    upgradeGoodsVOList: allGoods(world)
      .filter((good) => good.upgradeConfigId === id)
      .map((good) => goodsRecord(world, good)),
    cardList: cardTypes
      .filter(
        (type) => type.className && [type, ...type.specIds.map(cardTypeById)].some((one) => one.upgradeOfferId === id),
      )
      .map((type) => cardTypeRecord(world, type)),
  })),
)
