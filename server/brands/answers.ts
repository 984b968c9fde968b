import * as api from '@/api/brand'
import * as circles from '@/api/circle'
import { answer } from '../answer'
import { fromText } from '../fromText'
import { shelfRecord } from '../goods/present'
import { rightToSell } from '@/api/user'
import { district } from './districts'
import { brandRights } from './rights'
import { AGENT, certificateOf, MEMBER, standing, VIP } from './standings'
import { joinedCircles, brand, brands, dealBrand, gradeName, type Brand } from './brands'
import { picture } from '../units'
import type { World } from '../world'
import { shelf } from '../goods/answers'

const remarks: Record<number, string> = {
  10001: '温和、干净、刚刚好的日常护理',
  10035: '来自高山的食养之道',
  10046: '家门口的健康生活馆',
}

answer(api.brandsInfo, ({ brandsId }) => {
  const { id, name, logo } = brand(brandsId)
  return {
    id,
    brandsName: name,
    brandsLogo: logo,
    brandsBackGroundImage: picture('banner', id === 10001 ? 1 : 3, '-plain'),
    remark: remarks[id]!,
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
answer(api.brandHomeContent, () => ({ brandHomeFlag: 1, storeClassificationFlag: 1 }))
answer(api.getBrandConfig, ({ brandsId }) => {
  const { id, name } = brand(brandsId)
  return {
    brandId: id,
    joinIntroduction: `<p>成为${name}会员，享受会员价与专属服务。</p>`,
    userMemberCenterBelow: '',
    memberCenterBelow: '',
    proxyOrderUserType: '1,2',
    proxyOrderUserMaster: '',
    proxyOrderSwitch: 0,
    shareImg: picture('banner', 4),
    brandSpreadImg: picture('banner', 1),
    openJoinEntrance: 0,
    shareDescribe: remarks[id]!,
    sharePoster: picture('banner', 4),
    inviterPage: `<img src="${picture('banner', 4)}"><p>把${name}分享给朋友：好友通过您的链接入会并完成首单，即成为您的客户。</p>`,
    inviteesPage: `<img src="${picture('banner', id === 10001 ? 1 : 3)}"><p>${remarks[id]}。加入${name}，享受积分回馈、生日礼遇和专属顾问服务。</p>`,
  }
})
answer(api.checkBrandsGrade, ({ brandsId }, { visitor }) => ({
  memberFlag: standing(visitor, brandsId) ? 1 : 0,
  refereeId: visitor?.refereeId,
}))
answer(api.authorizeBrandid, ({ brandsId }, { user }) => {
  if (!standing(user, brandsId)) user.standings.push({ brandId: dealBrand(brandsId), grade: 3, vipGrade: 0, master: 0 })
  return 1
})
answer(rightToSell, ({ brandsId }, { visitor }) => (standing(visitor, brandsId)?.lapsed ? 1 : 0))
answer(api.getUserGradeInterests, ({ brandsId }, { visitor }) => {
  const own = standing(visitor, brandsId)
  const userGrade = own?.grade ?? MEMBER
  const rightsOf = (grade: number) =>
    brandRights.map(({ id, showName, icon, from }) => ({ id, showName, icon, isGet: grade <= from }))
  return {
    userGrade,
    vipGrade: own?.vipGrade ?? 0,
    showExpireWarn: own?.expireWarn ?? 0,
    agentUpgradeConfigId: 31,
    agentDistrict: own?.districtId ?? null,
    agentDistrictName: district(own?.districtId)?.name ?? '',
    brandsDivideCommission: own?.noCommission ? 1 : 0,
    certificate: visitor ? certificateOf(visitor, brandsId) : '',
    userInterestsVOS: rightsOf(userGrade),
    brandUserGradeInterestsVOS: [MEMBER, VIP, AGENT].map((grade) => ({
      gradeName: gradeName(grade),
      userInterestsVOS: rightsOf(grade),
    })),
  }
})
answer(api.getUnSign, () => null)
answer(api.getCooperationConfig, () => ({ cooperateSwitch: 0 }))
answer(api.getJoinUsConfig, () => ({ recruitSwitch: 0 }))

answer(circles.isShowGroupRole, () => ({
  showGroupRole: true,
  notReadMsg: 2,
  qbNotReadMsg: 0,
  orlNotReadMsg: 2,
  isPlatformManager: false,
}))
/** An official circle that everybody is in, and one that can be joined. */
const circlesOf = (world: World, { id, name, logo }: Brand): circles.Circle[] => [
  {
    id: id * 10 + 1,
    groupLogoPic: logo,
    groupName: `${name}官方圈`,
    groupType: 0,
    owner: false,
    introduction: '新品、活动和使用心得',
    join: true,
  },
  {
    id: id * 10 + 2,
    groupLogoPic: logo,
    groupName: `${name}同城好友`,
    groupType: 1,
    owner: false,
    introduction: '',
    join: joinedCircles(world).has(`${id * 10 + 2} ${world.visitor?.id}`),
  },
]
answer(circles.getBrandListGroup, ({ brandIds }, world) => {
  const wanted = fromText<(string | number)[]>(brandIds ?? '[]').map(Number)
  return Object.fromEntries(
    brands.filter(({ id }) => !wanted.length || wanted.includes(id)).map((one) => [one.id, circlesOf(world, one)]),
  )
})
answer(circles.getNotReadMsg, () => Object.fromEntries(brands.map(({ id }) => [id, 0])))
answer(circles.joinCircle, ({ chatGroupId }, world) => {
  joinedCircles(world).add(`${chatGroupId} ${world.user.id}`)
  return { code: 0, msg: '加入成功' }
})
