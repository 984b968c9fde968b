// The people for whom an agent may order in a brand, tab by tab.
import { queryPotentialUser, userV7MyTeam, type TeamCustomer, type TeamGroup } from '@/api/teamCustomers'
import type { Id, Page, Reply } from '@/common/endpoint'
import { pageKeys } from '@/features/team/groups'

export type Tab = Pick<TeamGroup, 'grade' | 'vipGrade' | 'gradeName'>
/**
 * Everything beyond the four picked fields is optional because prospects carry only those;
 * `userGrade` holds the grade under which the person is listed.
 */
export type Choice = Pick<TeamCustomer, 'id' | 'nickName' | 'avatar' | 'phone'> &
  Partial<TeamCustomer> &
  Omit<Tab, 'grade'> & { userGrade: number }
/**
 * `customersOf` recognises this tab by its grade alone, so no team's tab may share the 5.
 */
export const PROSPECTS: Tab = { grade: 5, vipGrade: 0, gradeName: '意向客户' }

/**
 * The prospects come last, and are the one tab left when the brand has no teams.
 */
export async function tabsOf(brandId: Id): Promise<Tab[]> {
  const { teams } = (await userV7MyTeam({ brandId })).data
  return [...teams.map(({ grade, vipGrade, gradeName }) => ({ grade, vipGrade, gradeName })), PROSPECTS]
}

export async function customersOf({
  brandId,
  tab,
  q,
  page,
  limit,
}: {
  brandId: Id
  tab: Tab
  q: string
  page: number
  limit: number
}): Promise<Reply<Page<Choice>>> {
  const { grade, vipGrade, gradeName } = tab
  if (grade === PROSPECTS.grade) {
    const reply = await queryPotentialUser({ brandId, pageNum: page, pageSize: limit, searchStr: q })
    // Prospects don't keep their tab's grade: one picked under grade 5 comes out with `userGrade`
    // 3 and the matching name.
    const records = reply.data.records.map((one) => ({
      id: one.potentialUserId,
      avatar: one.potentialUserAvatar,
      nickName: one.potentialUserNickName,
      phone: one.potentialUserPhone,
      gradeName: '普通会员',
      userGrade: 3,
      vipGrade,
    }))
    return { ...reply, data: { ...reply.data, records } }
  }
  const reply = await userV7MyTeam({ brandId, q, ...pageKeys(grade, page, limit) })
  // Grade alone doesn't identify a group, so `vipGrade` must match too; without a match the page
  // is empty with total 0.
  const team = reply.data.teams.find((one) => one.grade === grade && one.vipGrade === vipGrade)
  const records = team?.teams.map((one) => ({ ...one, userGrade: grade, vipGrade, gradeName })) ?? []
  return { ...reply, data: { records, total: team?.count ?? 0 } }
}
