// The applicant, who has a record of every kind in every state, and three customers.
import { JOIN, SIGN, type SignForm } from '@/api/signing'
import { GRADE, VIP_GRADE } from '@/api/user'
import { allUsers, everywhere, person, personId } from '../account/users'
import { centreMessages } from '../messages/tell'
import { DAY, dayText, HOUR, picture } from '../units'
import type { World } from '../world'
import { letters } from './letters'
import { franchises, signings, signTypes, tellOfSigning } from './signings'

export const APPLICANT = personId(811)
// The applicant is a plain member everywhere except in brand 10046, where the grade is already VIP
// customer. That agrees with signing 3203 below, which is of type 100463 and has been passed. The
// three customers name the applicant as referee.
allUsers.alsoSeed('signing', (users) =>
  users.push(
    person(811, {
      role: 'applicant',
      standings: everywhere(GRADE.member).map((one) =>
        one.brandId === 10046 ? { ...one, grade: GRADE.vip, vipGrade: VIP_GRADE.customer } : one,
      ),
    }),
    ...[812, 813, 814].map((n) => person(n, { refereeId: APPLICANT })),
  ),
)

/** The store chain's own shop has one brand only. */
const ifSold = <T>(typeId: number, record: T) => (signTypes.some(({ id }) => id === typeId) ? [record] : [])

/**
 * The brand comes from the type by dropping its last digit: 100353 gives 10035. `more` is spread
 * last, so it overrides the defaults, such as the upgrade name and `isPay`. The signer must
 * already be among the seeded users, since the lookup is not checked.
 */
function form(world: World, signer: number, signType: number, more: Partial<SignForm> = {}): SignForm {
  const { id, phone, realName } = world.userById(personId(signer))!
  return {
    brandId: Math.trunc(signType / 10),
    submitUserId: APPLICANT,
    signUserId: id,
    signType,
    phone,
    realName,
    idCard: '330106199001010000',
    weixin: `wx_${signer}`,
    mail: '',
    upGradeName: '累积积分升级',
    isPay: 0,
    emergencyContact: '周建华',
    emergencyContactPhone: '852-61230000',
    province: '浙江省',
    city: '杭州市',
    area: '西湖区',
    remark: '',
    agentDistrictIds: '',
    ...more,
  }
}

signings.alsoSeed('signing', (all, world) => {
  const ago = (days: number) => world.now() - days * DAY
  // The payment is dated ten days back, one day before signing 3202 that uses it was handed in.
  const paid = {
    upGradeName: '一次性打款升级',
    isPay: 1,
    payModeName: '银行转账',
    payerName: '周建华',
    payMoney: '9800',
    payAccount: '6222020000000000',
    payTime: dayText(ago(10)),
    payImage: '/static/images/sign/dialog2.png',
  }
  // Entries go from the newest to the oldest, the order the list keeps. The first two drop out
  // when their type is not sold, while 3203 is pushed in any case.
  all.push(
    ...ifSold(100012, { id: 3201, form: form(world, 811, 100012), status: SIGN.inReview, at: ago(1) }),
    ...ifSold(100353, {
      id: 3202,
      form: form(world, 812, 100353, { ...paid, agentDistrictId: 111, agentDistrictIds: '100,110,111' }),
      status: SIGN.failed,
      at: ago(9),
      decided: { at: ago(8), reason: '打款截图不清晰，请重新上传' },
    }),
    {
      id: 3203,
      form: form(world, 811, 100463),
      status: SIGN.signed,
      at: ago(40),
      decided: { at: ago(39), reason: '' },
    },
  )
})
// Past decisions get their messages here, dated to the decision and already read. The strict `<`
// leaves out a decision made at this very moment, because the control that makes it sends its own
// message.
centreMessages.alsoSeed('signing', (_, world) => {
  for (const signing of signings(world))
    if (signing.decided && signing.form.submitUserId === APPLICANT && signing.decided.at < world.now())
      tellOfSigning(world, signing, { at: signing.decided.at, read: true })
})

franchises.alsoSeed('signing', (all, world) => {
  // Gives a list of one record, or an empty one where the type is not sold, hence the spreads
  // below. `more` overrides the empty reason and the null `signId`.
  const one = (id: number, user: number, typeId: number, status: number, more = {}) =>
    ifSold(typeId, {
      id,
      userId: personId(user),
      typeId,
      name: world.userById(personId(user))!.realName,
      city: '浙江省-杭州市-西湖区',
      status,
      reason: '',
      signId: null,
      ...more,
    })
  // 3212 and 3213 point at signings 3201 and 3203 above, so their ids and states have to change
  // together.
  all.push(
    ...one(3211, 811, 100352, JOIN.toSign),
    ...one(3212, 811, 100012, JOIN.signing, { signId: 3201 }),
    ...one(3213, 811, 100463, JOIN.done, { signId: 3203 }),
    ...one(3214, 811, 100351, JOIN.closed, { reason: '多次电话联系未接通' }),
    ...one(3215, 813, 100013, JOIN.pending),
  )
})

letters.alsoSeed('signing', (all, world) => {
  const { realName, phone } = world.userById(APPLICANT)!
  const from = {
    realName,
    phone,
    email: 'hello@example.com',
    feedbackTypeId: 1,
    feedbackTypeName: '产品建议',
    image: '',
  }
  // The waiting letter is 30 hours old, which puts it outside the one-day window of the limit, so
  // the applicant can still send three letters.
  all.push(
    {
      id: 3221,
      userId: APPLICANT,
      status: 0,
      at: world.now() - 30 * HOUR,
      letter: { ...from, feedbackContent: '洁面乳很好用，希望能出一款旅行装，出差的时候带着方便。' },
    },
    {
      id: 3222,
      userId: APPLICANT,
      status: 1,
      at: world.now() - 12 * DAY,
      letter: {
        ...from,
        feedbackContent: '茶叶的外包装有些过度，一盒茶拆出三层纸盒。能不能换成更环保的简装？价格也可以再实惠一些。',
        image: picture('goods', 16),
      },
      reply: { text: '谢谢您的来信。简装版已经在打样，下个季度上架，到时第一时间通知您。', at: world.now() - 10 * DAY },
    },
  )
})
