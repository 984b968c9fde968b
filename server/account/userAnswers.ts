import { areaList } from '@vant/area-data'
import { getFindUserById } from '@/api/serviceCards'
import * as api from '@/api/user'
import { FORMER, GRADE } from '@/api/user'
import { splitPhone } from '@/common/phone'
import { answer, refuse } from '../answer'
import { mayServe, phoneFor } from '../booking/rights'
import { brand, gradeName } from '../brands/brands'
import { district, managedBy } from '../brands/districts'
import { leads } from '../brands/standings'
import { opensCards } from '../cards/customers'
import { takesUploads } from '../files'
import { paged } from '../paged'
import { isFollowed, noteOn } from '../team/people'
import { dayText, DAY } from '../units'
import { mayOrderAt } from '../valet/rights'
import type { World } from '../world'
import { account, hasProved, prove, useUpCode } from './codes'
import type { User } from './users'

export function userVo(world: World, user: User): api.UserVo {
  const managed = managedBy(world, user)
  const managedAt = (brandId: number, level: number) =>
    managed.find((one) => one.brandId === brandId && district(one.districtId)?.level === level)?.districtId
  const { id, nickName, realName, avatar, birthday, phone, privacyType, openIds, openNames } = user
  const [weixin, qq, apple] = ['1', '2', '3'].map((origin) => openIds[origin])
  const nameAt = (origin: string) => openNames[origin] ?? nickName
  return {
    id,
    nickName,
    userName: phone,
    realName,
    avatar,
    birthday,
    phone,
    privacyType,
    userType: Math.min(3, ...user.standings.map(({ grade }) => grade)),
    certificated: user.idCard ? 1 : 0,
    password: !!user.password,
    paymentPassword: !!user.payPassword,
    isRegionalManager: managed.length ? 1 : 0,
    userBrandInfos: user.standings.map(({ brandId, grade, vipGrade, master }) => ({
      brandId,
      grade,
      vipGrade,
      master,
      brandName: brand(brandId).name,
      gradeName: gradeName(grade, vipGrade),
      manageLargeDistrictId: managedAt(brandId, 1),
      manageMiddleDistrictId: managedAt(brandId, 2),
      manageSmallDistrictId: managedAt(brandId, 3),
    })),
    wxOpenId: weixin,
    wxOpenName: weixin && nameAt('1'),
    qqOpenId: qq,
    qqOpenName: qq && nameAt('2'),
    appleOpenId: apple,
    appleOpenName: apple && nameAt('3'),
  }
}

takesUploads(api.uploadAvatar)
answer(api.getSummary, (_, world) => ({
  userVo: userVo(world, world.user),
}))
answer(getFindUserById, ({ userId }, world) => {
  const user = world.userById(userId)
  if (!user || !(mayServe(world, user) || opensCards(world.user) || mayOrderAt(world))) refuse('用户不存在')
  return { id: user.id, phone: phoneFor(world, user), userBrandInfos: userVo(world, user).userBrandInfos }
})

/** Of others only what everybody may see, and a little more within a team. */
answer(api.getUserInfo, ({ id: whose }, world) => {
  const own = !whose || String(whose) === world.user.id
  const user = own ? world.user : (world.userById(whose) ?? refuse('用户不存在'))
  const { id, nickName, avatar, sex, summary, realName } = user
  const idCard = own ? user.idCard : ''
  const isNear = !own && (isFollowed(world, user) || leads(world, user, world.user))
  // Whom an agent has just registered is in nobody's team yet.
  const isKnown = own || isNear || user.refereeId === world.user.id
  const { birthday, weixin, mail, region } = isKnown ? user : { birthday: '', weixin: '', mail: '', region: [] }
  const [province = '', city = '', area = ''] = region
  return {
    user: {
      id,
      nickName,
      avatar,
      sex,
      birthday,
      summary,
      weixin,
      mail,
      province,
      city,
      area,
      realName: idCard || isNear ? realName : '',
      idCard,
      ...(isNear && { phone: user.phone, ...noteOn(world, user) }),
    },
    userCertifications: idCard ? { id: `${id}1`, idCardUser: avatar, idCardFront: avatar, idCardBack: avatar } : null,
  }
})

function changeProfile(
  user: User,
  {
    nickName,
    avatar,
    sex,
    birthday,
    summary,
    weixin,
    mail,
    province,
    city,
    area,
  }: Omit<api.ProfileChange, 'sex'> & { sex?: string | number },
) {
  if (nickName !== undefined && !nickName.trim()) refuse('昵称不能为空')
  Object.assign(
    user,
    given({ nickName, avatar, birthday, summary, weixin, mail, sex: sex === undefined ? sex : Number(sex) }),
  )
  if (province !== undefined) user.region = [province, city ?? '', area ?? '']
}
answer(api.keepPersonalData, (change, { user }) => changeProfile(user, change))
answer(api.userAgentJoinInfo, ({ id, ...change }, world) => {
  const customer = world.userById(id)
  if (customer?.refereeId !== world.user.id) refuse('只能修改您代注册的客户')
  changeProfile(customer, change)
})
const given = (record: Record<string, unknown>) =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined))

answer(api.changeShowName, ({ type }, { user }) => (user.privacyType = String(type) === '1' ? '1' : '0'))

answer(api.setLoginPwd, ({ pwd, phone, mobile = phone, countryCode, code }, world) => {
  const user = mobile ? (world.userByPhone(account(mobile, countryCode)) ?? refuse('用户不存在')) : world.user
  const own = splitPhone(user.phone)
  useUpCode(world, { mobile: own.phone, countryCode: own.countryCode, code, type: 'login_pwd' })
  user.password = pwd
})

answer(api.certification, ({ realName, idCard }, { user }) => {
  if (realName) user.realName = realName
  user.idCard = idCard ?? '110101199003070000'
})

/** Area codes have six digits: two for the province, two for the city, two for the area. */
function regions(): api.AreaNode[] {
  const below = (
    list: Record<string, string>,
    start: string,
    levelType: number,
    children?: (code: string) => api.AreaNode[],
  ) =>
    Object.entries(list)
      .filter(([code]) => code.startsWith(start))
      .map(([code, label]): api.AreaNode => ({ label, levelType, children: children?.(code) }))
  const areas = (city: string) => below(areaList.county_list, city.slice(0, 4), 3)
  const cities = (province: string) => below(areaList.city_list, province.slice(0, 2), 2, areas)
  return [{ label: '中国', levelType: 0, children: below(areaList.province_list, '', 1, cities) }]
}
let tree: api.AreaNode[] | undefined
answer(api.jsData, () => (tree ??= regions()))

const UPGRADE_ZONE = 31
/** By `expireWarn`. The my tab tells of all; the home page interrupts only from the second on. */
const DAYS_LEFT = [0, 20, 3, -15]
const runningOut = ({ user }: World, from: number) =>
  user.standings.flatMap(({ expireWarn = 0, ...own }) =>
    expireWarn >= from ? [{ ...own, expireWarn, daysLeft: DAYS_LEFT[expireWarn]! }] : [],
  )
answer(api.showExpireWarn, (_, world) => ({
  userShowExpireWarns: runningOut(world, 1).map(({ brandId, grade, vipGrade, expireWarn, daysLeft }) => ({
    brandName: brand(brandId).name,
    oldGrade: grade === GRADE.agent ? FORMER.agent : vipGrade ? FORMER.vip : FORMER.prospect,
    showExpireWarn: expireWarn,
    expireDate: dayText(world.now() + daysLeft * DAY),
  })),
  agentUpgradeConfigId: UPGRADE_ZONE,
}))
answer(api.checkValidityOfUserBrands, (_, world) =>
  runningOut(world, 2).map(({ brandId, grade, vipGrade, daysLeft }) => ({
    id: brandId,
    brandsName: brand(brandId).name,
    grade,
    vipGrade,
    gradeName: gradeName(grade, vipGrade),
    exportDate: daysLeft,
    upGradeConfigId: UPGRADE_ZONE,
  })),
)
answer(api.getPersonCenterButtonAuthorization, (_, { visitor }) => {
  const own = visitor?.standings.filter(({ grade }) => grade < GRADE.member) ?? []
  const ids = own.map(({ brandId }) => brandId).join(',')
  return {
    proxyJoinBrandsId: ids,
    proxyJoinBrandsName: own.map(({ brandId }) => brand(brandId).name).join(','),
    proxyOrderBrandsId: ids,
  }
})

function changePayPassword(pwd: string, world: World) {
  // By a code, or by the old password. It isn't used up: the app sends the new one again when the answer got lost.
  if (!hasProved(world, 'pay', world.user.phone)) refuse('请先完成身份认证')
  if (!/^\d{6}$/.test(pwd)) refuse('支付密码为六位数字')
  world.user.payPassword = pwd
}
answer(api.setPayPwd, ({ pwd }, world) => {
  if (world.user.payPassword) refuse('您已设置过支付密码')
  changePayPassword(pwd, world)
})
answer(api.modifyPayPwd, ({ pwd }, world) => changePayPassword(pwd, world))
answer(api.verifyPayPwd, ({ pwd }, world) => {
  if (world.user.payPassword !== String(pwd)) refuse('支付密码错误')
  prove(world, 'pay', world.user.phone)
})

answer(api.fetchBankcardList, ({ page, limit }, { user }) => paged(user.bankCards, page, limit))
answer(api.bindBandcardV2, ({ bankcardno, name, branchName }, { user, next }) => {
  if (user.bankCards.some((card) => card.bankAccount === bankcardno)) refuse('该银行卡已绑定')
  user.bankCards.push({
    id: next('bankCard', 4001),
    userId: user.id,
    realName: name,
    bankAccount: bankcardno,
    bankName: '本地测试银行',
    bankLogo: '/static/images/bank.png',
    branchName,
  })
})
answer(api.removeBandcard, ({ id, pwd }, { user }) => {
  if (user.payPassword !== String(pwd)) refuse('支付密码错误')
  user.bankCards = user.bankCards.filter((card) => String(card.id) !== String(id))
})
