/*
 * Offers two ways to invite people into a circle and opens the matching share window, both with
 * the same link.
 */
import { ADMIN, type CircleDetail, type Me } from '@/api/circleAdmin'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { popUpShare } from '@/features/share/popUpShare'
import { poster } from '@/features/share/poster'
import { choose } from '@/platform/choose'

/** By a poster or a link, which lead to the circle's door. */
export async function invite({ id, groupName, groupLogoPic }: CircleDetail, me: Me) {
  // Only `ADMIN` is turned away, before the choice is offered.
  if (me.isMaster === ADMIN) return msg.toast('暂不支持管理员邀请')
  const link = {
    href: pageUrl('pages_circle/circleManagement/joinClub', { id }),
    isUrl: true,
  }
  const way = await choose(['海报邀请', '链接邀请'])
  // An answer other than 0 or 1 opens neither window. `||` gives the default picture for an empty
  // `groupLogoPic` too.
  if (way === 0)
    await poster.open({
      ...link,
      type: 'poster7',
      params: { groupName, groupLogoPic: groupLogoPic || '/static/images/personPic.png' },
    })
  if (way === 1)
    await popUpShare.open({
      ...link,
      title: '邀请你加入圈子',
      summary: `“${me.userClientIdBindResp.nickName}”邀请你加入“${groupName}”，进入可查看详情。`,
    })
}
