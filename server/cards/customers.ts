// Whom a card may be opened for.
import { chooseUser, UNREGISTERED } from '@/api/customers'
import { getRightToStemCellsCard } from '@/api/serviceCards'
import { GRADE, VIP_GRADE } from '@/api/user'
import { brandsIdCloud } from '@/common/project'
import type { User } from '../account/users'
import { answer, refuse } from '../answer'
import { workplaceOf } from '../booking/places'
import { mayServe, phoneFor, servedBy } from '../booking/rights'
import { brand } from '../brands/brands'
import { isActive, refereeOf, standing } from '../brands/standings'
import { mayOrderAt } from '../valet/rights'
import type { World } from '../world'

/** General agents of the chain, and those on their way there. */
export function opensCards(user: User | undefined) {
  // Without a standing in this brand both grades are undefined, both comparisons fail and the
  // answer is false.
  const { grade, vipGrade } = standing(user, brandsIdCloud) ?? {}
  return grade === GRADE.agent || (grade === GRADE.vip && vipGrade === VIP_GRADE.prospect)
}

/** Whoever opens cards, or orders for a store, may pay for a stranger's too; everything else is for one's own customers. */
export const cardCustomer = (world: World, id?: string | number | null) =>
  ((opensCards(world.user) || mayOrderAt(world)) && id && world.userById(id)) || servedBy(world, id)

// `void` drops the result, so whoever has the right gets an empty answer and anyone else the
// refusal.
answer(getRightToStemCellsCard, (_, world) => void (opensCards(world.user) || refuse('暂无开卡权限')))

answer(chooseUser, ({ value }, world) => {
  // Only the prefix 86- is dropped: 86-13900000001 is looked up as 13900000001, while numbers with
  // another country code keep theirs.
  const text = String(value).replace(/^86-/, '')
  // The text is tried as a user id first and as a phone number only if that finds nobody.
  const found = world.user && (world.userById(text) ?? world.userByPhone(text))
  // Eleven digits, or digits on both sides of a hyphen, read as a phone number and get the
  // `UNREGISTERED` code; other text is simply an unknown user.
  if (!found) return /^(\d{11}|\d+-\d+)$/.test(text) ? refuse('此用户尚未注册', UNREGISTERED) : refuse('用户不存在')
  // The user is already found, but going through `cardCustomer` applies the same rule here as when
  // an order for them is priced.
  const { id, avatar, nickName } = cardCustomer(world, found.id)
  // Someone without a standing counts as grade 3 and `vipGrade` 0, the same defaults that `priced`
  // puts on an order.
  const { grade = 3, vipGrade = 0 } = standing(found, brandsIdCloud) ?? {}
  const referee = refereeOf(world, found, brandsIdCloud)
  const { name, logo } = brand(brandsIdCloud)
  return {
    id,
    avatar,
    nickName,
    grade,
    userGrade: grade,
    vipGrade,
    phone: phoneFor(world, found, text),
    isProxyable: Number(mayServe(world, found)),
    isStoreAppUser: Number(!!workplaceOf(world, found)),
    memberStatus: Number(isActive(found, brandsIdCloud)),
    haldenLogo: logo,
    haldenName: name,
    refereeAvatar: referee?.avatar ?? '',
    refereeNickName: referee?.nickName ?? '无',
  }
})
