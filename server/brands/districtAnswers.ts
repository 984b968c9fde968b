/*
 * Answers the district pickers, the districts that the user manages, and the agents within one of
 * them. The pickers go down the tree one level at a time by parent id. The list of agents is
 * refused unless the user manages that district or one that holds it.
 */
import { queryRegionalAgentPage } from '@/api/brand'
import * as api from '@/api/districts'
import { GRADE } from '@/api/user'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { timeText } from '../units'
import { gradeName } from './brands'
import { districtPath, districts, liesIn, managedBy, manages } from './districts'
import { joinedAt, standing } from './standings'

/**
 * The top regions have parentId 0; a city has nothing below it and gives an empty list.
 */
const below = (parentId: number | string) =>
  districts.filter((one) => one.parentId === Number(parentId)).map(({ id, name }) => ({ id, name }))

answer(api.zeroLevelDistrict, () => below(0))
answer(api.firstLevelDistrict, ({ parentId }) => below(parentId))
answer(api.twoLevelDistrict, ({ parentId }) => below(parentId))
answer(api.manageDistrictData, ({ brandId }, world) =>
  managedBy(world, world.user)
    .filter((one) => one.brandId === Number(brandId))
    .map(({ districtId }) => {
      const names = districtPath(districtId).map(({ name }) => name)
      // Reversed, the path of 杭州 is 杭州, 浙江, 华东大区, which fills the three names in turn. A region
      // has just its own name, and the other two stay empty.
      const [name = '', upDistrictName = '', upUpDistrictName = ''] = names.toReversed()
      return {
        id: districtId,
        name,
        districtType: names.length - 1,
        districtName: name,
        upDistrictName,
        upUpDistrictName,
      }
    }),
)

answer(queryRegionalAgentPage, ({ page, limit, brandsId, districtId, type, content = '' }, world) => {
  if (!manages(world, world.user, districtId)) refuse('您不是该区域的负责人')
  const agents = world.users.flatMap((user) => {
    const own = standing(user, brandsId)
    const { id, avatar, nickName, realName, phone } = user
    // Ordinary members are left out, and so are agents without a district, whose empty path lies
    // in nothing.
    if (!own || own.grade === GRADE.member || !liesIn(own.districtId, districtId)) return []
    // A type of 0 lets both other grades through. The search text may be part of the id, phone or
    // either name, and an empty one matches everybody.
    if (
      (Number(type) && own.grade !== Number(type)) ||
      !`${id} ${phone} ${realName} ${nickName}`.includes(content.trim())
    )
      return []
    return {
      userId: id,
      avatar,
      nickName,
      realName,
      phone,
      level: gradeName(own.grade, own.vipGrade),
      becomeTime: timeText(joinedAt(user, brandsId)),
      agentDistrictName: districtPath(own.districtId)
        .map(({ name }) => name)
        .join('-'),
    }
  })
  return paged(agents, page, limit)
})
