/*
 * Answers the app's questions about promotions: which goods are on offer, how one promotion looks,
 * whether a good can still be had and which friends have been brought along. Nearly all of it
 * starts from promotedGoods, which joins each good with its promotionRecord, so the status is
 * worked out from the clock at each request. The friend counts come from invitation and the
 * purchase allowance from promotionRecord.
 */
import { PHASE } from '@/api/goods'
import * as api from '@/api/promotion'
import { answer, refuse } from '../answer'
import { brand } from '../brands/brands'
import { paged } from '../paged'
import { picture, timeText, yuan } from '../units'
import { viewFor } from '../valet/rights'
import type { World } from '../world'
import { allGoods, allPromotions, goodById } from './goods'
import { FRIENDS_A_PIECE, invitation } from './invitations'
import { promotionRecord } from './present'
import { goodsStatus } from './prices'

const TITLE = '新人一元购'

const isListed = (world: World, id: number) => !allPromotions(world).find((one) => one.id === id)?.unlisted

/**
 * Without an id this lists the goods of all promotions not marked unlisted. With an id the mark is
 * ignored, so an unlisted promotion can still be opened by whoever names it.
 */
const promotedGoods = (world: World, id?: string | number): api.PromotionGoods[] =>
  allGoods(world)
    .filter(
      (good) =>
        good.promotionId && (id === undefined ? isListed(world, good.promotionId) : good.promotionId === Number(id)),
    )
    .map((good) => {
      const { id: promotionId, status, startTime, endTime, price } = promotionRecord(world, good)!
      return {
        id: promotionId,
        promotionId,
        goodsId: good.id,
        goodsName: good.name,
        goodsPic: good.picture,
        brandName: brand(good.brandId).name,
        title: TITLE,
        showType: 1,
        pic: picture('banner', 4),
        price,
        marketPrice: yuan(good.skus[0]!.price),
        status,
        startTime,
        endTime,
        goodsStatus: goodsStatus(good),
      }
    })

answer(api.oneBuyPromotion, (_, world) => promotedGoods(world))
answer(api.brandsOneBuyPromotion, (_, world) => [
  { brandsId: brand(10001).id, brandOneBuyPromotionList: promotedGoods(world) },
])

function detail(world: World, id: string | number): api.PromotionDetail {
  // The first good stands for the whole promotion and lends its picture. A promotion without goods
  // is refused just like an unknown one.
  const [first] = promotedGoods(world, id)
  if (!first) refuse('活动不存在')
  const { visitor } = world
  return {
    title: TITLE,
    description: '<p>新注册的普通会员每人限购一件，售完即止。</p>',
    shareDescribe: '一元带走人气好物',
    sharePic: first.goodsPic,
    brandsId: brand(10001).id,
    brandsName: brand(10001).name,
    brandsLogo: brand(10001).logo,
    userScope: JSON.stringify({ grade: '3', mentor: '' }),
    inviteUserInfoList: invitation(world, id).friends.map(({ avatar, nickName }) => ({ avatar, nickName })),
    currentUserAvatar: visitor?.avatar ?? '',
    currentUserNickName: visitor?.nickName ?? '',
    goodsList: promotedGoods(world, id).map(({ goodsId }) => ({ goodsId })),
  }
}
answer(api.oneBuyPromotionDetail, ({ promotionId }, world) => detail(world, promotionId))
answer(api.oneBuyPromotionGetStatus, ({ promotionId }, world) => promotedGoods(world, promotionId)[0]?.status ?? 3)
answer(api.checkGoodsExist, ({ promotionId, goodsId }, world) => {
  // Both ids are compared as strings, since the request may carry either a number or a string.
  const goods = promotedGoods(world, promotionId).find((one) => String(one.goodsId) === String(goodsId))
  if (!goods) refuse('活动已不存在', 0, 200, 30)
  // The message depends on the code for a promotion yet to come being falsy; any other code that
  // isn't running reads as ended.
  if (goods.status !== PHASE.running) refuse(goods.status ? '活动已结束' : '活动尚未开始', 0, 200, 20)
  return 10
})
answer(api.oneBuyPromotionCheckOneBuyPromotion, ({ goodsId, customerId }, caller) => {
  // Grade check and counts are reckoned for the customer in this view, not for the caller who
  // asks.
  const world = viewFor(caller, customerId)
  const { identityCheck, allNum, alreadyNum } = promotionRecord(world, goodById(world, goodsId)) ?? refuse('活动不存在')
  return { identityCheck, allNum, alreadyNum }
})

answer(api.oneBuyPromotionInvite, ({ page, limit, type, promotionId }, world) => {
  // The counters are the same on each row. inviteUserNum is how many more buyers bring the next
  // piece: 7 buyers leave 3 - 1 = 2, and 6 leave 3, never 0.
  const { friends, buyers, further } = invitation(world, promotionId)
  return paged(
    (Number(type) === 1 ? friends : buyers).map(({ avatar, nickName, registeredAt, firstOrder }) => ({
      avatar,
      nickName,
      createTime: timeText(registeredAt!),
      payTime: firstOrder ? timeText(firstOrder.createdAt) : null,
      reInviteUserNum: friends.length,
      suInviteUserNum: buyers.length,
      inviteUserNum: FRIENDS_A_PIECE - (buyers.length % FRIENDS_A_PIECE),
      extraBuyChance: further,
      showFlag: 0,
    })),
    page,
    limit,
  )
})
