// The classes of the message centre: what each is called, its picture and its screen.
import {
  ASSETS,
  INTERACTION,
  LOGISTICS,
  OPERATION,
  PROJECT,
  SIGNING,
  STORE_SERVICE,
  SYSTEM,
  TEAM,
  WORK_ORDER,
} from '@/api/messageClasses'
import type { Id } from '@/common/endpoint'
import { pageUrl, type PageIn } from '@/common/pageUrl'
import { velmoraName } from '@/common/project'

export * from '@/api/messageClasses'

export const COMMUNITY_NAME = '蔻朵公社'
export const FARM_NAME = '臻野农场'
export const NO_AVATAR = '/static/images/inviteAvatar.png'

/**
 * Keyed by the root class of a message. `screen` is the last part of an address under
 * systemMessage, which `screenOf` completes. The type admits undefined because a number from the
 * server may not be in the table, so whoever reads an entry has to allow for that.
 */
export const classes: Record<number, { title: string; avatar: string; screen: PageIn<'systemMessage'> } | undefined> = {
  [OPERATION]: { title: '运营消息', avatar: '/static/images/yunying.png', screen: 'operationMessage' },
  [WORK_ORDER]: { title: '工单反馈', avatar: '/static/images/ecologyCircle/feedback.png', screen: 'feedback' },
  [SIGNING]: { title: '签约消息', avatar: '/static/images/qianyue.png', screen: 'signingMessage' },
  [TEAM]: { title: '团队消息', avatar: '/static/images/tuandui.png', screen: 'teamNews' },
  [PROJECT]: { title: COMMUNITY_NAME, avatar: '/static/images/poppetTest/quillo_news.png', screen: 'poppetTestNews' },
  [LOGISTICS]: { title: '订单物流', avatar: '/static/images/wuliu.png', screen: 'orderLogistics' },
  [SYSTEM]: { title: '系统消息', avatar: '/static/images/xitong.png', screen: 'systemNotice' },
  [ASSETS]: { title: '资产消息', avatar: '/static/images/zichan.png', screen: 'assetMessage' },
  [INTERACTION]: {
    title: '互动消息',
    avatar: '/static/images/ecologyCircle/hudong_log.png',
    screen: 'interactiveMessage',
  },
  [STORE_SERVICE]: { title: velmoraName, avatar: '/static/images/yuyue.png', screen: 'cardOpeningAppointment' },
}

/** The others are called, and counted, as their rows say. */
export const hasOwnLook = (rootClass: number) =>
  [OPERATION, PROJECT, LOGISTICS, SYSTEM, ASSETS, STORE_SERVICE].includes(rootClass)

/** The screen of a class, or of the chat with somebody. */
export function screenOf(rootClass: number, fromUserId?: Id) {
  // A class in the table wins over the sender: its own screen opens even when `fromUserId` is
  // given.
  const screen = classes[rootClass]?.screen
  if (screen) return pageUrl(`systemMessage/${screen}`)
  // Only a class that isn't in the table gets here, and its messages are taken as a chat with the
  // sender. Without a sender, which includes an id of 0 or an empty one, there is no screen, and
  // the caller has to cope with undefined.
  return fromUserId ? pageUrl('systemMessage/chatToOther', { fromUserId }) : undefined
}

/**
 * 99 is still written out, 100 becomes '99+'.
 */
export const countText = (count: number) => (count > 99 ? '99+' : String(count))
