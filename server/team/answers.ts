import * as api from '@/api/team'
import { answer } from '../answer'
import { standing } from '../goods/prices'
import { brand, gradeName } from '../brands/brands'
import type { User } from '../account/users'
import type { World } from '../world'
import { customers } from '../valet/answers'

const member = (world: World, { id, nickName, avatar, standings }: User): api.TeamMember => ({
  userId: id,
  name: nickName,
  avatar,
  userType: standings[0]!.grade,
  createTime: '2024-03-01 10:00:00',
  teamMember: world.users.filter(({ refereeId }) => refereeId === id).length,
})

/** By the first letter of the name: here only family names of the local people. */
const initials: Record<string, string> = { 林: 'L', 陈: 'C', 王: 'W', 李: 'L', 赵: 'Z', 周: 'Z', 吴: 'W', 郑: 'Z' }
function team(world: World, name = ''): api.TeamList {
  const groups = new Map<string, api.TeamMember[]>()
  for (const user of customers(world)) {
    if (!user.nickName.includes(name)) continue
    const letter = initials[user.nickName[0]!] ?? '#'
    groups.set(letter, [...(groups.get(letter) ?? []), member(world, user)])
  }
  return {
    userTeamVOList: [...groups]
      .sort(([a], [b]) => a.localeCompare(b))
      .map(([letter, userTeamVOList]) => ({ initials: letter, userTeamVOList })),
  }
}

answer(api.getTeam, (_, world) => {
  const superior = world.userById(world.user.refereeId)
  const { id = '', realName = '', nickName = '', phone = '', weixin = '' } = superior ?? {}
  return {
    superAccount: superior ? '' : '1',
    superior: superior ? { id, realName, nickName, phone, weixin } : null,
    myTeam: customers(world).map((user) => ({
      id: user.id,
      realName: user.realName,
      nickName: user.nickName,
      phone: user.phone,
      userType: user.standings[0]!.grade,
      status: 1,
    })),
  }
})
answer(api.getTeamList, (_, world) => team(world))
answer(api.getTeamListV3, ({ name }, world) => team(world, name))
answer(api.getPotential, () => ({ userTeamVOList: [] }))
answer(api.getBrandsNum, (_, world) => customers(world).length)
answer(api.refereeRecord, () => {})
answer(api.saveOrUpdatePotential, () => {})
answer(api.userAgentJoin, (_, { user }) =>
  user.standings
    .filter(({ grade }) => grade < 3)
    .map(({ brandId }) => {
      const { id, name, logo } = brand(brandId)
      return { id, brandsId: id, brandsName: name, brandsLogo: logo, agentBrandsName: name }
    }),
)
answer(api.memberInquiry, ({ params, brandId }, world) => {
  const user = world.userByPhone(params)
  if (!user) return []
  const { id: brandsId, name } = brand(brandId ?? 10001)
  const { grade, vipGrade } = standing(user, brandsId)!
  return [
    {
      id: user.id,
      nickName: user.nickName,
      avatar: user.avatar,
      phone: user.phone,
      gradeName: gradeName(grade, vipGrade),
      brandsId,
      brandsName: name,
    },
  ]
})
