/*
 * Answers the calls about signing up as an agent, applying for a franchise and looking up
 * certificates. A franchise application is stored first as pending; a saved signing for the same
 * person and brand then links itself to it. Lists, details and deletions work on the same two
 * collections in the world, narrowed to the records that concern the current user. Whatever
 * doesn't fit ends in refuse, before anything is stored.
 */
import { getUnSign } from '@/api/brand'
import * as api from '@/api/signing'
import { GRADE } from '@/api/user'
import { hidePhone } from '@/common/phone'
import { DISTRICT_BRAND } from '@/common/project'
import { answer, refuse } from '../answer'
import { brand, brands, gradeName } from '../brands/brands'
import { district, districtPath } from '../brands/districts'
import { certificateOf, gradeOf, standing } from '../brands/standings'
import { paged } from '../paged'
import { timeText } from '../units'
import type { World } from '../world'
import {
  franchises,
  openFranchise,
  signerFor,
  signings,
  signNumber,
  signType,
  signTypes,
  type Signing,
} from './signings'

const { JOIN, SIGN } = api
/**
 * Builds the status filter for both lists. Without a status everything passes, and a status given
 * as text is turned into a number first.
 */
export const having = (status: string | number | undefined) => (one: { status: number }) =>
  status === undefined || one.status === Number(status)

const WAYS = [
  { name: '累积积分升级', isPay: 0 },
  { name: '一次性打款升级', isPay: 1 },
]
/**
 * Belong together: signSave wants all of them for the way with isPay 1 and none for the other.
 */
const PAY_FIELDS = ['payModeName', 'payerName', 'payMoney', 'payAccount', 'payTime', 'payImage'] as const
const NEEDED = [
  'phone',
  'realName',
  'idCard',
  'weixin',
  'emergencyContact',
  'emergencyContactPhone',
  'province',
] as const
const RULES = [
  '签约人须年满十八周岁，具有完全民事行为能力，并保证所填资料真实、准确、完整。',
  '签约前，请确认累积积分已达到所选等级的条件；以打款方式升级的，须上传清晰的付款凭证。',
  '签约表提交后，工作人员将在三个工作日内完成审核，审核期间可能与您电话联系。',
  '签约人应按品牌统一的零售价销售商品，不得低价倾销，不得在未经授权的渠道销售。',
  '介绍商品时应以品牌提供的资料为准，不得夸大功效，不得承诺治疗效果。',
  '签约人应妥善保管客户的个人信息，不得出售、泄露或用于与品牌无关的用途。',
  '代理区域以审核结果为准；确需变更的，应提交申请并经区域负责人同意。',
  '连续十二个月没有订单的，品牌有权收回销售权；重新下单后即可恢复。',
  '违反以上规则的，品牌有权视情节给予警告、暂停或取消代理身份。',
]

answer(api.gradeList, ({ brandId }) => signTypes.filter((one) => one.brandId === brand(brandId).id))
// Agents get all nine rules, since slice with an undefined end runs to the last. Other grades get
// the first three.
answer(api.agentRule, ({ grade }) =>
  RULES.slice(0, Number(grade) === GRADE.agent ? undefined : 3)
    .map((rule, i) => `<p>${i + 1}. ${rule}</p>`)
    .join(''),
)
answer(api.upGradePayMode, ({ brandId }) => ({
  upGradeList: WAYS,
  payModeList: ['银行转账', '支付宝', '微信'].map((name) => ({ name })),
  isAgentDistrict: Number(brandId) === DISTRICT_BRAND ? 0 : 1,
}))
// Looks the signer up for the wanted grade and hands back only what the form needs, not the whole
// user.
answer(api.checkUserid, ({ userId, brandId, grade, vipGrade }, world) => {
  const { id, phone, realName } = signerFor(world, userId, brandId, {
    grade: Number(grade),
    vipGrade: Number(vipGrade),
  })
  return { id, phone, realName }
})

answer(api.signSave, (form, world) => {
  const type = signType(form.signType)
  // The brand comes from the chosen type, not from the form, so that grade and brand can't
  // disagree.
  const signer = signerFor(world, form.signUserId, type.brandId, type)
  const { isPay } = WAYS.find(({ name }) => name === form.upGradeName) ?? refuse('请选择升级方式')
  if (NEEDED.some((key) => !form[key])) refuse('签约资料不完整')
  // Catches both mistakes at once. When paying, an empty field gives true === true; when not
  // paying, a filled one gives false === false. Either refuses.
  if (PAY_FIELDS.some((key) => !form[key] === !!isPay)) refuse('打款信息与升级方式不符')
  if (form.agentDistrictId && !district(form.agentDistrictId)) refuse('代理区域不存在')
  const id = world.next('signing', 3301)
  // Newest first. The fields after the spread replace those of the form, so the payment flag,
  // brand, signer and submitter are the ones worked out here.
  signings(world).unshift({
    id,
    status: SIGN.inReview,
    at: world.now(),
    form: { ...form, isPay, brandId: type.brandId, signUserId: signer.id, submitUserId: world.user.id },
  })
  // An open application of the signer for this brand moves on to signing and remembers the id.
  // Without one the signing stands alone.
  const franchise = openFranchise(world, signer.id, type.brandId)
  if (franchise) Object.assign(franchise, { status: JOIN.signing, signId: id })
})

/**
 * Both the person who submitted the form and the person it signs up see the record.
 */
const mine = (world: World) =>
  signings(world).filter(({ form }) => [form.submitUserId, form.signUserId].includes(world.user.id))
/**
 * Searches only the user's own records, so a stranger's id is refused like an unknown one.
 */
const own = (world: World, id: string | number) =>
  mine(world).find((one) => one.id === Number(id)) ?? refuse('签约记录不存在')
const head = (signing: Signing) => ({
  signTypeName: signType(signing.form.signType).gradeName,
  signNumber: signNumber(signing),
  createTime: timeText(signing.at),
})

// Filtered before it is paged, so that the pages are cut from matching records only.
answer(api.signPage, ({ status, page, limit }, world) =>
  paged(
    mine(world)
      .filter(having(status))
      .map(({ id, status, form }) => ({
        signId: id,
        signType: signType(form.signType).gradeName,
        status,
        brandId: form.brandId,
        brandName: brand(form.brandId).name,
        signUserName: form.realName,
        signUserId: form.signUserId,
        upGradeName: form.upGradeName,
        payModeName: form.payModeName ?? '',
      })),
    page,
    limit,
  ),
)
// The form is spread first, so the record's own id and status win over fields of the same name.
answer(api.signInfo, ({ signId }, world) => {
  const signing = own(world, signId)
  const { id, status, form } = signing
  const { grade, brandName } = signType(form.signType)
  return {
    ...form,
    ...head(signing),
    id,
    status,
    grade,
    brandName,
    agentDistrictName: districtPath(form.agentDistrictId)
      .map(({ name }) => name)
      .join('-'),
  }
})
// Newest first: the decision, if there is one, as 2 for signed or 3 otherwise, then steps 1 and 0.
// Those two share the time of submission, as no other is kept.
answer(api.infoProgress, ({ signId }, world) => {
  const signing = own(world, signId)
  const { status, at, decided } = signing
  const step = (state: number, when: number, reason = '') => ({ status: state, reason, createTime: timeText(when) })
  return {
    ...head(signing),
    signScheduleList: [
      ...(decided ? [step(status === SIGN.signed ? 2 : 3, decided.at, decided.reason)] : []),
      step(1, at),
      step(0, at),
    ],
  }
})
answer(api.deleteSign, ({ signId }, world) => {
  const signing = own(world, signId)
  if (signing.status !== SIGN.failed) refuse('只能删除签约失败的记录')
  // The record found through mine is the same object as in the full list, so indexOf finds its
  // place there.
  signings(world).splice(signings(world).indexOf(signing), 1)
})

// Franchise

answer(getUnSign, ({ brandsId }, world) => {
  // Uses visitor instead of user, because this may be asked without a login; the answer is then
  // null.
  const open = world.visitor && openFranchise(world, world.visitor.id, brandsId)
  return open ? { id: open.id, joinTypeName: signType(open.typeId).gradeName } : null
})
answer(api.submitjoin, ({ joinType, joinUserName, city }, world) => {
  const { user } = world
  const { id: typeId, brandId } = signType(joinType)
  // A lower number is a higher grade, so whoever stands below GRADE.member in this brand is an
  // agent already.
  if (gradeOf(user, brandId) < GRADE.member) refuse('您已是代理商身份，无需提交加盟申请')
  // One open application for each person and brand. signSave depends on it when it picks the
  // application to link.
  if (openFranchise(world, user.id, brandId)) refuse('您有一条加盟申请正在处理中，暂时不能再次提交')
  if (!joinUserName || !city) refuse('申请资料不完整')
  franchises(world).unshift({
    id: world.next('franchise', 3401),
    userId: user.id,
    typeId,
    name: joinUserName,
    city,
    status: JOIN.pending,
    reason: '',
    signId: null,
  })
})
const myFranchises = (world: World) => franchises(world).filter(({ userId }) => userId === world.user.id)
answer(api.joinPage, ({ status, page, limit }, world) =>
  paged(
    myFranchises(world)
      .filter(having(status))
      .map(({ id, typeId, status, name, city, reason, signId }) => {
        // The type supplies the brand and the grade's name, as the application stores only typeId.
        const { brandId, brandName, gradeName: joinType } = signType(typeId)
        return { joinId: id, joinType, status, brandId, brandName, joinUserName: name, city, remark: reason, signId }
      }),
    page,
    limit,
  ),
)
answer(api.deteteJoin, ({ joinId }, world) => {
  const franchise = myFranchises(world).find(({ id }) => id === Number(joinId)) ?? refuse('申请记录不存在')
  // Applications that are pending or being signed must stay, since openFranchise and signSave
  // still work with them.
  if (franchise.status !== JOIN.closed) refuse('只能删除已关闭的申请')
  franchises(world).splice(franchises(world).indexOf(franchise), 1)
})

// Anybody may ask who holds a certificate.
answer(api.agentInquiry, ({ text }, world) => {
  // Tries the text as a user id first, then as a phone number without its leading "86-".
  const user = world.userById(text) ?? world.userByPhone(text.replace(/^86-/, ''))
  // Without a user the list is empty. Somebody who exists but holds no certificate gets the same
  // refusal as an unknown person.
  const held = brands.filter(({ id }) => user && certificateOf(user, id))
  if (!user || !held.length) refuse('未查询到授权信息')
  // A nickname may contain a phone number, and this answer goes to people who aren't logged in as
  // its owner, so hidePhone is applied to it.
  const [realName, nickName] = [user.realName, hidePhone(user.nickName)]
  return {
    agentRealName: realName,
    agentNickName: nickName,
    agentCount: held.length,
    agentBrandList: held.map(({ id, name, logo }) => {
      // The ! relies on the filter above: only brands with a certificate for this user get here.
      const { grade, vipGrade } = standing(user, id)!
      return {
        brandId: id,
        brandLogo: logo,
        brandName: name,
        gradeName: gradeName(grade, vipGrade),
        template: certificateOf(user, id),
        realName,
        nickName,
        agentUserId: user.id,
      }
    }),
  }
})
