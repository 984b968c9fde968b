// The user's standing in one brand, as its member centre shows it.
import { reactive } from 'vue'
import {
  checkBrandsMemberStatus,
  getContentPage,
  getshowSignpopup,
  getUserGradeInterests,
  type Announcement,
  type UserGradeInterests,
} from '@/api/brand'
import { orderAllGetAllAccountIncome, userPropertySummary, type AccountIncome, type BrandSummary } from '@/api/finance'
import { INTERESTS_OF, userInterest, type Interest } from '@/api/gradeApi'
import { auditPage } from '@/api/referrer'
import { getRightToSell, GRADE } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { dealBrandsId } from '@/common/project'
import { bear } from '@/common/request'
import { saysItself, type Lost } from '@/platform/refusal'
import { chosenBrand } from '@/session/chosenBrand'
import { loadUser } from '@/session/login'
import { standingIn } from '@/session/user'

export function useMembership(brandsId: Id) {
  const state = reactive({
    /** Unknown until the server has said it. */
    memberStatus: undefined as number | undefined,
    failed: undefined as Lost | undefined,
    card: undefined as UserGradeInterests | undefined,
    /** What a grade can bring in any brand. */
    interests: [] as Interest[],
    announcements: [] as Announcement[],
    summary: undefined as BrandSummary | undefined,
    income: undefined as AccountIncome | undefined,
    /** 1: the right to sell has been withdrawn. */
    saleOpen: 0,
    /** Applications that wait for the user's review. */
    teamTotal: 0,
    /** The kind of a signing that has just been approved. */
    approved: '',
  })

  async function loadSummary() {
    const brand = dealBrandsId(brandsId)
    const { data } = await userPropertySummary({ brandsId: brand })
    const summary = data.find(({ brandId }) => Number(brandId) === Number(brand))
    state.summary = summary
    // The older team and order pages take their brand from there.
    chosenBrand.value = summary ?? {}
  }

  async function loadStanding() {
    state.failed = undefined
    try {
      await readStanding()
    } catch (failure) {
      state.failed = saysItself(failure, state.memberStatus === undefined)
      if (failure instanceof Error) throw failure
    }
  }
  async function readStanding() {
    const { data } = await checkBrandsMemberStatus({ brandsId })
    const memberStatus = data.memberStatus ?? Number(!!standingIn(brandsId))
    if (memberStatus === 1) [state.card] = await Promise.all([readCard(), loadInterests()])
    state.memberStatus = memberStatus
    if (memberStatus !== 1) return
    // What stands around the card: the brand stays open without it.
    await Promise.all([
      getContentPage({ brandsId, page: 1, limit: 5 })
        .then(({ data }) => (state.announcements = data.records))
        .catch(bear),
      getshowSignpopup({ brandId: brandsId })
        .then(({ data }) => data.popup && (state.approved = data.signType))
        .catch(bear),
      loadSummary().catch(bear),
    ])
  }
  const loadInterests = () =>
    userInterest({ type: INTERESTS_OF.brandGrade })
      .then(({ data }) => (state.interests = data))
      .catch(bear)
  /** The card only draws what the stored user is. Where it says something else, he has been given another grade meanwhile. */
  async function readCard() {
    const card = (await getUserGradeInterests({ brandsId })).data
    const { grade, vipGrade } = standingIn(brandsId) ?? {}
    if (Number(grade) !== card.userGrade || (card.userGrade === GRADE.vip && Number(vipGrade) !== card.vipGrade))
      await loadUser().catch(bear)
    return card
  }

  const loadCentre = () =>
    Promise.all([
      orderAllGetAllAccountIncome({ brandId: String(brandsId), type: 1 })
        .then(({ data }) => (state.income = data))
        .catch(bear),
      getRightToSell({ brandsId })
        .then(({ data }) => (state.saleOpen = data))
        .catch(bear),
      auditPage({ page: 1, limit: 1, type: 0, brandsId })
        .then(({ data }) => (state.teamTotal = data.total))
        .catch(bear),
    ])

  return { state, loadStanding, loadCentre }
}
export type Membership = ReturnType<typeof useMembership>['state']
