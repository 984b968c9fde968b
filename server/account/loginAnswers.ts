import * as api from '@/api/login'
import { POINTS } from '@/api/points'
import * as tokens from '@/api/tokens'
import { GRADE } from '@/api/user'
import { dealPhone } from '@/common/phone'
import { answer, refuse } from '../answer'
import { brand } from '../brands/brands'
import { joinBrand } from '../brands/standings'
import { noteVisit } from '../brands/visits'
import { decipher, fields } from '../cipher'
import { book } from '../wallet/ledger'
import type { World } from '../world'
import { account, checkCode, hasProved, keepForLogin, sendCode, sentCodes, useUpCode } from './codes'
import { newUser, type User } from './users'

function letIn(world: World, user: User | undefined) {
  if (!user) refuse('用户不存在', 1, 401)
  if (user.locked) refuse('用户已锁定', 1, 401)
  return world.logIn(user)
}

// One address for both ways: with a code, or with the enciphered password.
const WELCOME_POINTS = 500

answer(tokens.loginByMobile, ({ mobile, code, countryCode, ...more }, world) => {
  const user = world.userByPhone(account(mobile, countryCode))
  const { passwd } = more as { passwd?: string }
  if (passwd === undefined) {
    useUpCode(world, { mobile, code, type: 'login', countryCode })
    return letIn(world, user)
  }
  if (user && !user.password) refuse('密码登录异常，请使用短信验证码登录', 1, 401)
  if (user && decipher(passwd) !== user.password) refuse('手机号或密码错误', 1, 401)
  return letIn(world, user)
})

answer(api.openIdToken, ({ origin, openId, sign }, world) => {
  const signed = fields(decipher(sign))
  if (signed.openId !== openId || signed.origin !== String(origin)) refuse('签名错误', 1, 400)
  return letIn(
    world,
    Number(origin) === 0 ? world.userByPhone(openId) : world.users.find((user) => user.openIds[origin] === openId),
  )
})

answer(api.freshToken, ({ refresh_token }, world) => {
  const user = world.bearer(refresh_token, 'refresh') ?? refuse('无效的令牌', 1, 401)
  world.spent.add(refresh_token)
  return letIn(world, user)
})

answer(tokens.loginout, (_, world) => {
  if (world.user) world.end(world.token)
})

answer(api.getValidateCode, (input, world) => sendCode(world, input))
answer(api.signedCode, (input, world) => {
  // Asked for without a signature too, by the address's other caller.
  if (input.sourceCode !== undefined) {
    const signed = fields(decipher(input.sourceCode))
    if (signed.mobile !== input.mobile || signed.type !== input.type || signed.timeStr !== String(input.timeStr))
      refuse('签名错误', 1, 400)
  }
  return sendCode(world, input)
})
answer(api.getNewPhoneCode, (input, world) => {
  if (world.userByPhone(account(input.mobile, input.countryCode))) refuse('该手机号已存在')
  sendCode(world, input)
  return true
})

answer(api.checkMobilCode, (input, world) => checkCode(world, input))
answer(api.checkCode, (input, world) => {
  checkCode(world, input)
  return true
})

answer(api.phoneRegister, ({ accountPhone }, world) => (world.userByPhone(accountPhone) ? 1 : 0))
answer(api.phoneRegisterAgent, ({ accountPhone }, world) => (world.userByPhone(accountPhone) ? 1 : 0))

answer(
  api.loginToReferee,
  ({ mobile, code = '', countryCode, fastLogin, refereeId, origin, openId, pic, nikeName }, world) => {
    const phone = account(mobile, countryCode)
    if (world.userByPhone(phone)) refuse('该手机号已存在')
    if (refereeId && !world.userById(refereeId)) refuse('推荐人不存在')
    if (!fastLogin) {
      const type = sentCodes(world).has(`register ${phone}`) ? 'register' : 'login'
      keepForLogin(world, { mobile, code, type, countryCode })
    }
    const user = newUser(world.next('user', 600020001), phone, String(refereeId ?? ''))
    user.registeredAt = world.now()
    if (nikeName) user.nickName = nikeName
    if (pic) user.avatar = pic
    if (openId) user.openIds[String(origin)] = openId
    world.users.push(user)
    book(world, user, 'points', WELCOME_POINTS, POINTS.welcome)
  },
)

answer(api.phoneToWx, ({ mobile, code, countryCode, openId, origin, fastLogin }, world) => {
  const user = world.userByPhone(account(mobile, countryCode))
  // A code stays good for the registration that follows when the phone has no account.
  if (!fastLogin) checkCode(world, { mobile, code, type: user ? 'login' : 'register', countryCode })
  if (!user) return 0
  user.openIds[origin] = openId
  return 1
})
answer(api.changeBind, ({ openId, origin, nikeName }, world) => {
  if (world.users.some((user) => user !== world.user && user.openIds[origin] === openId)) refuse('该账号已绑定其他用户')
  world.user.openIds[origin] = openId
  world.user.openNames[origin] = nikeName
})
answer(api.delBind, ({ origin }, world) => {
  delete world.user.openIds[origin]
})

answer(api.fixPhone, ({ mobile, countryCode, code }, world) => {
  const phone = account(mobile, countryCode)
  if (world.userByPhone(phone)) refuse('该手机号已存在')
  // Else whoever has got hold of a login takes the account, and all the money in it.
  if (!hasProved(world, 'phone', world.user.phone)) refuse('请先验证当前手机号')
  useUpCode(world, { mobile, code, type: 'phone', countryCode })
  world.user.phone = phone
})

function inviter(world: World, id: string | number): api.Inviter | null {
  const user = world.userById(id)
  if (!user) return null
  const { nickName, realName, phone, avatar, privacyType } = user
  // Anybody can ask this: the full name only if it may be shown, and never the whole number, which proves a registrant.
  return {
    id: user.id,
    nickName,
    realName: privacyType === '1' ? realName : '',
    phone: dealPhone(phone)!,
    avatar,
    privacyType,
  }
}
answer(api.inviterId, ({ id }, world) => inviter(world, id))
answer(api.inviterIdBrandsid, ({ id }, world) => {
  const user = world.userById(id)
  return { refereeeId: user?.id, refereeeNickName: user?.nickName }
})

answer(api.replaceCerify, ({ brandId }, world) => {
  const mine = world.user.standings.find((one) => one.brandId === Number(brandId))
  return mine && mine.grade < GRADE.member ? 0 : 1
})
answer(api.replaceRegister, ({ phone, brandsId, countryCode }, world) => {
  const full = account(phone, countryCode)
  if (world.userByPhone(full)) refuse('该手机号已注册，无法代注册', 2)
  if (!hasProved(world, 'AGENTREGISTER', full)) refuse('请先验证客户的手机号')
  const user = newUser(world.next('user', 600020001), full, world.user.id)
  world.users.push(user)
  joinBrand(world, user, brandsId)
  noteVisit(world, user, brandsId, world.user.id)
  return {
    phone: full,
    userId: user.id,
    nickName: user.nickName,
    userName: full,
    agentJoinType: 1,
    proxyOrderButton: 1,
    brandsList: [{ id: brandsId, brandsName: brand(brandsId).name, brandsLogo: brand(brandsId).logo }],
  }
})
answer(
  api.getBrandAgentExplain,
  ({ brandId }) =>
    `<p>代注册后，客户将成为您在${brand(brandId).name}的客户，并收到短信通知。</p><p>客户首次登录时可自行设置密码。</p>`,
)
