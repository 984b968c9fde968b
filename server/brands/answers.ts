/*
 * Answers what the app asks about a brand: its name and pictures, its home page, its goods, its
 * settings, and the visitor's grade and rights in it. Brand ids go through brand(), which falls
 * back to the first brand for an unknown id. Goods come from the shelf, and what depends on the
 * person is read from their standing in the brand. Somebody without a standing is answered as an
 * ordinary member.
 */
import * as api from '@/api/brand'
import { checkBrandHomeContent } from '@/api/goodsGroups'
import { getLastSaleGoods } from '@/api/referrer'
import { GRADE, rightToSell } from '@/api/user'
import { answer, refuse } from '../answer'
import { shelf } from '../goods/answers'
import { groups } from '../goods/goods'
import { goodsRecord, shelfRecord } from '../goods/present'
import { picture } from '../units'
import type { World } from '../world'
import { brand, brands, remarkOf } from './brands'
import { district } from './districts'
import { brandRights } from './rights'
import { certificateOf, standing } from './standings'

/**
 * Compares with the id of the brand that was found, so an unknown id gives the first brand's goods
 * instead of none.
 */
const goodsOf = (world: World, brandsId: number | string) =>
  shelf(world).filter((good) => good.brandId === brand(brandsId).id)

answer(api.brandsInfo, ({ brandsId }) => {
  const { id, name, logo } = brand(brandsId)
  return {
    brandsName: name,
    brandsLogo: logo,
    brandsBackGroundImage: picture('banner', id === 10001 ? 1 : 3, '-plain'),
    remark: remarkOf(id),
  }
})
answer(api.brandsList, (_, world) =>
  brands.map(({ id, name, logo }) => ({
    id,
    brandsName: name,
    brandsLogo: logo,
    goodsList: shelf(world)
      .filter((good) => good.brandId === id)
      .slice(0, 10)
      .map((good) => shelfRecord(world, good)),
  })),
)
// The first brand shows its groups and one article; the others open on their goods.
answer(api.brandHomeContent, ({ brandsId }, world) => {
  if (brand(brandsId).id !== 10001) return { brandHomeFlag: 0, storeClassificationFlag: 1, brandHomeContents: [] }
  // The article is the second of the brand's goods on the shelf, so at least two must be there or
  // this fails.
  const { id, picture: brandLogo } = goodsOf(world, brandsId)[1]!
  // A group's entry has jumpType 1 and the group's id as paramValue; the article's has 0 and the
  // id of the good.
  const shown = groups
    .slice(0, 3)
    .map((group) => ({ id: group.id, brandLogo: picture('banner', group.banner), jumpType: 1, paramValue: group.id }))
  return {
    brandHomeFlag: 1,
    storeClassificationFlag: 1,
    brandHomeContents: [...shown, { id, brandLogo, jumpType: 0, paramValue: id }],
  }
})
answer(checkBrandHomeContent, ({ id }, world) => {
  // The id may be that of a group or of a good, as both appear on the home page. It may come as
  // text, hence Number.
  if (![...groups, ...shelf(world)].some((one) => one.id === Number(id))) refuse('该内容已下架')
})
answer(api.getBrandConfig, ({ brandsId }) => {
  // The id is taken from the brand that was found, not from the request, so that pictures and
  // remark belong to the same brand as the name.
  const { id, name } = brand(brandsId)
  return {
    brandId: id,
    joinIntroduction: `<img src="${picture('banner', 1)}" width="1500" height="600"><h3>为什么加盟${name}</h3><p>商品经第三方检测，报告公开可查；总部统一发货与售后，无需囤货。</p><h3>加盟支持</h3><p>一对一顾问带教，每月线上培训，区域活动物料由品牌提供。</p><h3>如何加盟</h3><p>提交申请后，专员会在两个工作日内与您联系，确认后即可在线签约。</p>`,
    userMemberCenterBelow: `<p>加入${name}并完成首单，即可激活会员身份，享受积分回馈、生日礼遇和专属顾问服务。</p>`,
    memberCenterBelow: `<img src="${picture('banner', 4)}">`,
    proxyOrderUserType: [GRADE.agent, GRADE.vip],
    proxyOrderUserMaster: [],
    proxyOrderSwitch: 0,
    shareImg: picture('banner', 4),
    brandSpreadImg: picture('goods', id === 10001 ? 2 : 26),
    openJoinEntrance: 0,
    shareDescribe: remarkOf(id),
    sharePoster: picture('goods', id === 10001 ? 2 : 26),
    inviterPage: `<img src="${picture('banner', 4)}"><p>把${name}分享给朋友：好友通过您的链接入会并完成首单，即成为您的客户。</p>`,
    inviteesPage: `<img src="${picture('banner', id === 10001 ? 1 : 3)}"><p>${remarkOf(id)}。加入${name}，享受积分回馈、生日礼遇和专属顾问服务。</p>`,
  }
})
answer(getLastSaleGoods, ({ brandsId }, world) =>
  goodsOf(world, brandsId)
    .slice(0, 10)
    .map((good) => {
      // The promotion is taken out and put back under two names, oneBuyPromotionVO and
      // oneBuyPromotion, both holding the same value.
      const { oneBuyPromotionVO, ...goods } = goodsRecord(world, good)
      return { ...goods, brandIds: good.brandId, oneBuyPromotionVO, oneBuyPromotion: oneBuyPromotionVO }
    }),
)
// Gives 1 for a standing that has lapsed, and 0 otherwise, also for somebody who has no standing
// at all.
answer(rightToSell, ({ brandsId }, { visitor }) => (standing(visitor, brandsId)?.lapsed ? 1 : 0))
answer(api.getUserGradeInterests, ({ brandsId }, { visitor }) => {
  // Without a standing this is undefined, and each field below falls back to its own default.
  const own = standing(visitor, brandsId)
  const userGrade = own?.grade ?? GRADE.member
  // A smaller grade number holds more rights: a right with `from` 2 goes to grades 1 and 2 but not
  // to 3. The last list shows this for the three grades side by side, whatever the visitor's own
  // is.
  return {
    userGrade,
    vipGrade: own?.vipGrade ?? 0,
    showExpireWarn: own?.expireWarn ?? 0,
    agentDistrict: own?.districtId ?? null,
    agentDistrictName: district(own?.districtId)?.name ?? '',
    brandsDivideCommission: own?.noCommission ? 1 : 0,
    certificate: visitor ? certificateOf(visitor, brandsId) : '',
    userInterestsVOS: brandRights.map(({ id }) => ({ id })),
    brandUserGradeInterestsVOS: [GRADE.member, GRADE.vip, GRADE.agent].map((grade) => ({
      userInterestsVOS: brandRights.map(({ id, from }) => ({ id, isGet: grade <= from })),
    })),
  }
})
