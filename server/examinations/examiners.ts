// The people who are examined. One person is one record, whoever holds it.
import * as api from '@/api/examinations'
import { dealPhone } from '@/common/phone'
import { account, sentCodes, useUpCode } from '../account/codes'
import { checkGuess } from '../account/guesses'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { records } from '../subject'
import { DAY, MINUTE, timeText } from '../units'
import type { World } from '../world'

/**
 * Several users can hold the same person, so a change by one is seen by all. With no holders left
 * the record stays, but withDocument passes over it.
 */
interface Held {
  person: api.Examiner
  holders: { userId: string; at: number }[]
}

export const examiners = records('examiners', (world): Held[] => {
  const home = { province: '浙江省', city: '杭州市', area: '西湖区', address: '文三路 90 号 3 幢 502' }
  // Sex and age are read from the document number: in 330106199403120025 the 17th digit is 2,
  // even, so sex is 0, and digits 7 to 10 give the birth year 1994. `more` comes last and
  // overrides the defaults.
  const held = (
    role: string,
    id: number,
    realName: string,
    idCard: string,
    phone: string,
    more: Partial<api.Examiner>,
  ): Held => ({
    person: {
      id,
      realName,
      idCard,
      phone,
      idCardType: 0,
      country: '中国内地',
      idCardPhoto: '',
      sex: Number(idCard[16]) % 2,
      age: new Date(world.now()).getFullYear() - Number(idCard.slice(6, 10)),
      maritalStatus: 1,
      telephone: '',
      email: '',
      province: '',
      city: '',
      area: '',
      address: '',
      emergencyContact: '林晓阳',
      emergencyContactPhone: '13600006300',
      emergencyContactRelation: 1,
      ...more,
    },
    holders: [{ userId: world.users.find((user) => user.role === role)!.id, at: world.now() - 90 * DAY }],
  })
  return [
    held('member', 6301, '林晓月', '330106199403120025', '13800000001', {
      ...home,
      email: 'xiaoyue@example.com',
      maritalStatus: 0,
    }),
    held('member', 6302, '林建平', '33010619650820001X', '13600000102', home),
    held('member', 6303, '周玉兰', '330106196711050045', '13600000103', {}),
    held('vip', 6304, '陈志远', '330106198803150034', '13600006304', home),
  ]
})

const holds = (world: World, { holders }: Held) => holders.some(({ userId }) => userId === world.user.id)
export const examinersOf = (world: World) => examiners(world).filter((one) => holds(world, one))
/**
 * A person held by somebody else gets the same refusal as an id that does not exist.
 */
export const ownExaminer = (world: World, id: string | number) =>
  examinersOf(world).find(({ person }) => person.id === Number(id)) ?? refuse('体检人不存在')
/**
 * Searches everybody's people, not just the user's, since one document must lead to one record.
 * Case is ignored because a number can end in X.
 */
const withDocument = (world: World, { country, idCard }: api.Identity) =>
  examiners(world).find(
    ({ person, holders }) =>
      holders.length && person.country === country && person.idCard.toUpperCase() === idCard.toUpperCase(),
  )

answer(api.stemCellsPhysicalsUserPage, ({ page, limit }, world) =>
  paged(
    examinersOf(world).map(({ person }) => person),
    page,
    limit,
  ),
)
answer(api.getPhysicalsUser, ({ id }, world) => ownExaminer(world, id).person)
answer(api.deletePhysicalsUser, ({ id }, world) => {
  const one = ownExaminer(world, id)
  // Takes this user off the list and leaves the person to the other holders. Once the last one has
  // gone, the same document can be added again as a new record.
  one.holders = one.holders.filter(({ userId }) => userId !== world.user.id)
})

/** Only who has given name and number may guess the phone: "user examiner". */
const identified = records('identifiedExaminers', () => new Set<string>())
answer(api.saveValidData, (sent, world) => {
  const { id: userId } = world.user
  const known = withDocument(world, { ...sent, idCardType: Number(sent.idCardType) })
  // An unknown document gives an empty list, not a refusal.
  if (!known) return []
  if (holds(world, known)) refuse('该体检人已在您的列表中')
  const { id, realName, phone } = known.person
  if (realName !== sent.realName) refuse('姓名与证件号码不符')
  // Reached after document and name have both matched; without this mark the sharing request below
  // refuses.
  identified(world).add(`${userId} ${id}`)
  // One line per holder, with `id` just counting them. The phone is masked, because the full
  // number is what has to be given next.
  return known.holders.map((holder, i) => {
    const { avatar, nickName } = world.userById(holder.userId)!
    return {
      id: i + 1,
      userAvatar: avatar,
      userNickName: nickName,
      userId: holder.userId,
      createTime: timeText(holder.at),
      physicalsUserId: id,
      physicalsUserPhone: dealPhone(phone)!,
    }
  })
})
answer(api.physicalsUserSharePhysicalsUser, ({ physicalsUserId, phone, countryCode }, world) => {
  // The template makes 6304 and '6304' the same key. Whoever skipped the first step cannot tell
  // whether such a person exists.
  if (!identified(world).has(`${world.user.id} ${physicalsUserId}`)) refuse('体检人不存在')
  const one = examiners(world).find(({ person }) => person.id === Number(physicalsUserId))!
  // Wrong tries are counted per examiner, and a wrong phone stops here, before the user becomes a
  // holder.
  checkGuess(world, `examiner ${one.person.id}`, account(phone, countryCode), one.person.phone)
  // Sent again after success, it adds no second entry for the same user.
  if (!holds(world, one)) one.holders.push({ userId: world.user.id, at: world.now() })
  return one.person
})

/** Phones and e-mail addresses whose code somebody has shown, as "user contact". */
const proven = records('provenContacts', () => new Set<string>())
function prove(world: World, mobile: string, countryCode: string, code: string) {
  const { id } = world.user
  // Throws on a wrong code, so the contact is marked as proven after a right one alone.
  useUpCode(world, { mobile, countryCode, code, type: api.EXAMINER_CODE })
  proven(world).add(`${id} ${account(mobile, countryCode)}`)
}
answer(api.replaceMobile, ({ phone, countryCode, code }, world) => prove(world, phone, countryCode, code))
// The address takes the path of a phone with '86'. `account` has to hand it back unchanged, since
// the code is stored, and later looked up in `written`, under the bare address.
answer(api.replaceEmail, ({ email, code }, world) => prove(world, email, '86', code))
answer(api.replaceEmailCode, ({ email }, world) => {
  const code = world.user && String(100000 + Math.floor(Math.random() * 900000))
  // A new code replaces the one before it for the same address and lasts five minutes.
  sentCodes(world).set(`${api.EXAMINER_CODE} ${email}`, { code, until: world.now() + 5 * MINUTE })
  // No mail is sent from here; the console of the main world is where the code can be read.
  if (world.name === 'main') console.log(`[back end] The code for ${email} is ${code}`)
})

type Sent = Omit<api.Examiner, 'id'> & { countryCode: string }
/**
 * Checks what may be stored and puts the phone into its full form; `countryCode` is dropped on the
 * way. `before` is the record being changed, absent for a new person.
 */
function written(world: World, { countryCode, ...sent }: Sent, before?: api.Examiner) {
  const phone = account(sent.phone, countryCode)
  const isProven = (contact: string) => proven(world).has(`${world.user.id} ${contact}`)
  // A phone needs no proof if it is unchanged or is the user's own number.
  if (phone !== before?.phone && phone !== world.user.phone && !isProven(phone)) refuse('请先验证手机号')
  // An empty address passes, so an e-mail can be left out or removed without a code.
  if (sent.email && sent.email !== before?.email && !isProven(sent.email)) refuse('请先验证邮箱')
  return { ...sent, phone }
}
/** Who somebody is never changes. */
function rewrite(world: World, one: Held, sent: Sent) {
  // The identity is taken from the old record and spread last, so whatever was sent for these
  // fields is overwritten.
  const { id, idCardType, country, realName, idCard } = one.person
  one.person = { ...written(world, sent, one.person), id, idCardType, country, realName, idCard }
  return id
}
// A body keeps its numbers.
answer(api.saveAdd, (sent, world) => {
  // Three ways on: a person the user already holds under the same name is rewritten and keeps the
  // id; any other match, by name or holder, is refused; no match makes a new record.
  const known = withDocument(world, sent as Sent)
  // Sent again after a lost answer, it is still one person.
  if (known && holds(world, known) && known.person.realName === sent.realName)
    return rewrite(world, known, sent as Sent)
  if (known) refuse('该体检人已存在')
  // `written` runs before world.next, so a refused phone or e-mail uses up no id.
  const person = { ...written(world, sent as Sent), id: world.next('examiner', 6401) }
  examiners(world).push({ person, holders: [{ userId: world.user.id, at: world.now() }] })
  return person.id
})
// `void` drops the id that `rewrite` returns, so this answers with no data.
answer(api.saveCompleteInfo, (sent, world) => void rewrite(world, ownExaminer(world, sent.id), sent as Sent))
