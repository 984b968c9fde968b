// A team comes in groups by grade; each group is a list of its own.
import { userV7MyTeam, type TeamCustomer, type TeamGroup, type TeamQuery } from '@/api/teamCustomers'
import { GRADE } from '@/api/user'
import type { Page, Reply } from '@/common/endpoint'
import { searchHistory } from '@/kit/lists/earlier'

export const [teamSearchRecord, GET_TEAMSEARCHRECORD] = searchHistory('teamSearchRecord')

type Grade = Pick<TeamGroup, 'grade' | 'vipGrade'>
const isSame = (one: Grade, other: Grade) =>
  one.grade === other.grade && (one.grade !== GRADE.vip || one.vipGrade === other.vipGrade)
export const pageKeys = (grade: number, page: number, limit: number) => ({
  [`grade${grade}Page`]: page,
  [`grade${grade}Limit`]: limit,
})

/** All groups, each with its first page. */
export async function loadGroups(query: TeamQuery, limit: number) {
  const keys = [GRADE.agent, GRADE.vip, GRADE.member].flatMap((grade) => Object.entries(pageKeys(grade, 1, limit)))
  return (await userV7MyTeam({ ...query, ...Object.fromEntries(keys) })).data.teams
}

/**
 * The pages of one group, as a paged list asks for them. `askedWith` is the query that brought `group`: under it the
 * first page is there already.
 */
export const groupPages =
  (group: TeamGroup, askedWith: TeamQuery) =>
  async ({
    page,
    limit,
    ...query
  }: TeamQuery & { page: number; limit: number }): Promise<Reply<Page<TeamCustomer>>> => {
    const found =
      page === 1 && JSON.stringify(query) === JSON.stringify(askedWith)
        ? group
        : (await userV7MyTeam({ ...query, ...pageKeys(group.grade, page, limit) })).data.teams.find((one) =>
            isSame(one, group),
          )
    return { code: 0, msg: '', data: { records: found?.teams ?? [], total: found?.count ?? 0 } }
  }

/** After a tap on the order filter's control `position`: 0 the default, 1 the amount (1, 2), 2 the number of purchases (3, 4). */
export function nextSortType(sortType: number, position: number) {
  const first = 2 * position - 1
  return position === 0 ? 0 : sortType === first ? first + 1 : first
}
