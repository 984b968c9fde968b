// Signings for a higher grade, and the franchise applications that lead to them.
import { JOIN, SIGN, type SignForm } from '@/api/signing'
import { GRADE, VIP_GRADE } from '@/api/user'
import type { Standing, User } from '../account/users'
import { brand, brands, gradeName, signPopups } from '../brands/brands'
import { joinBrand, leads, standing } from '../brands/standings'
import { NEWS, SIGNING, tell } from '../messages/tell'
import { refuse } from '../refusal'
import { control, records } from '../subject'
import { dayText } from '../units'
import type { World } from '../world'

type Grade = Pick<Standing, 'grade' | 'vipGrade'>
/**
 * The position decides the last digit of a type's id. Brand 10035 gets 100351 for agent, 100352
 * for VIP prospect and 100353 for VIP customer, so a new grade belongs at the end, or stored ids
 * would change their meaning.
 */
const GRADES: Grade[] = [
  { grade: GRADE.agent, vipGrade: VIP_GRADE.prospect },
  { grade: GRADE.vip, vipGrade: VIP_GRADE.prospect },
  { grade: GRADE.vip, vipGrade: VIP_GRADE.customer },
]
/** An id is the brand's with one more digit. */
export const signTypes = brands.flatMap(({ id: brandId, name: brandName }) =>
  GRADES.map((one, i) => ({
    ...one,
    id: brandId * 10 + i + 1,
    brandId,
    brandName,
    gradeName: gradeName(one.grade, one.vipGrade),
  })),
)
export const signType = (id: string | number) =>
  signTypes.find((one) => one.id === Number(id)) ?? refuse('签约类型不存在')

/**
 * `decided` is absent until a decision falls, and its reason is empty when the signing was passed.
 */
export interface Signing {
  id: number
  form: SignForm
  status: number
  at: number
  decided?: { at: number; reason: string }
}
export interface Franchise {
  id: number
  userId: string
  typeId: number
  name: string
  city: string
  status: number
  reason: string
  signId: number | null
}

/** The newest first. */
export const signings = records('signings', (): Signing[] => [])
export const franchises = records('franchises', (): Franchise[] => [])

/**
 * Joins "QY", the day of submission without its dashes, and the id. The id keeps two signings of
 * one day apart.
 */
export const signNumber = ({ id, at }: Signing) => `QY${dayText(at).replaceAll('-', '')}${id}`
/**
 * Relies on the numeric order of `JOIN`: whatever lies below `done` still counts as open. The
 * brand is found through the type, so an application for any grade of that brand matches.
 */
export const openFranchise = (world: World, userId: string | number, brandId: string | number) =>
  franchises(world).find(
    (one) =>
      one.userId === String(userId) && signType(one.typeId).brandId === brand(brandId).id && one.status < JOIN.done,
  )

/** 0 is the highest. */
const rank = ({ grade, vipGrade }: Grade) => (grade === GRADE.agent ? 0 : grade === GRADE.vip ? (vipGrade ? 2 : 1) : 3)

/** The person who may be signed for this grade by the one who is logged in. */
export function signerFor(world: World, userId: string | number, brandId: string | number, wanted: Grade): User {
  // The checks run in order: the account exists, it is the caller or somebody the caller leads, it
  // stands lower than the wanted grade, and nothing of that brand is in review for it. Each
  // failure refuses with its own message.
  const { user } = world
  const signer = world.userById(userId) ?? refuse('该账号不存在，请核对账号 ID')
  if (signer !== user && !leads(world, user, signer, brandId)) refuse('只能为本人或团队成员签约')
  const own = standing(signer, brandId)
  // A smaller rank is a higher grade. Someone of rank 1 who wants rank 2 is refused, since 1 <= 2;
  // someone of rank 2 who wants rank 1 goes on. Without a standing in the brand there is nothing
  // to compare.
  if (own && rank(own) <= rank(wanted)) refuse('该账号已达到此等级，无需签约')
  if (
    signings(world).some(
      ({ form, status }) =>
        form.signUserId === signer.id && Number(form.brandId) === brand(brandId).id && status === SIGN.inReview,
    )
  )
    refuse('该账号已有审核中的签约，请耐心等待')
  return signer
}

/**
 * Whoever signs for themselves is both submitter and signer; the set of string ids then leaves one
 * message instead of two. `seeded` is spread last so that a seed can set its own time and read
 * mark.
 */
export function tellOfSigning(world: World, signing: Signing, seeded?: { at: number; read: boolean }) {
  const { form, status, decided } = signing
  const { id: brandsId, name: brandName, logo: brandsLogo } = brand(form.brandId)
  const passed = status === SIGN.signed
  for (const id of new Set([form.submitUserId, form.signUserId].map(String)))
    tell(world, { id }, SIGNING, passed ? NEWS.signed : NEWS.signingFailed, {
      title: passed ? '签约成功' : '签约失败',
      content: `${brandName}${signType(form.signType).gradeName}签约${passed ? '已通过审核，身份已开通' : '未通过审核，可修改后重新提交'}。`,
      about: {
        sign: {
          signUserName: form.realName,
          signNumber: signNumber(signing),
          reason: decided?.reason ?? '',
          brandsId,
          brandName,
          brandsLogo,
        },
      },
      ...seeded,
    })
}

/** With a `refusal` it says no; without an `id` to the latest that waits. */
export interface Decision {
  id?: string | number
  refusal?: string
}
/**
 * Hands out the stored record itself, so callers change the list by changing the result. Status 0
 * has to mean waiting in signings, franchises and letters alike. As new letters go to the front,
 * the first match without an id is the latest.
 */
export const waiting = <T extends { id: number; status: number }>(list: T[], id: Decision['id']) =>
  list.find((one) => one.status === 0 && (!id || one.id === Number(id))) ?? refuse('nothing waits for a decision')

// An empty `refusal` means yes; any text means no and becomes the reason shown to the people
// concerned.
control('signing', ({ id, refusal = '' }: Decision, world) => {
  const signing = waiting(signings(world), id)
  signing.status = refusal ? SIGN.failed : SIGN.signed
  signing.decided = { at: world.now(), reason: refusal }
  const { signUserId, signType: typeId, agentDistrictId } = signing.form
  const { brandId, grade, vipGrade, gradeName: name } = signType(typeId)
  const franchise = openFranchise(world, signUserId, brandId)
  // After a refusal the application goes back to the state before signing, so the person can try
  // again; a pass completes it.
  if (franchise) franchise.status = refusal ? JOIN.toSign : JOIN.done
  if (!refusal) {
    const own = joinBrand(world, world.userById(signUserId)!, brandId)
    // The signer may have risen higher in the meantime.
    if (rank({ grade, vipGrade }) < rank(own)) Object.assign(own, { grade, vipGrade })
    // A form without a district turns into NaN or 0 here, and the district held so far stays.
    own.districtId = Number(agentDistrictId) || own.districtId
    // The first activation keeps its time; a later upgrade does not move it.
    if (own.activeAt === null) own.activeAt = world.now()
    // The key is person and brand, so a second pass in the same brand replaces the name kept from
    // the first.
    signPopups(world).set(`${signUserId} ${brandId}`, name)
  }
  tellOfSigning(world, signing)
  return { id: signing.id }
})
// A yes only opens the way to signing. The application is done when the signing control passes the
// signing itself.
control('franchise', ({ id, refusal = '' }: Decision, world) => {
  const franchise = waiting(franchises(world), id)
  Object.assign(franchise, { status: refusal ? JOIN.closed : JOIN.toSign, reason: refusal })
  return { id: franchise.id }
})
