// What the platform itself has told its members. Messages about other subjects' records are seeded there.
import type { ClassMessage, SystemAbout } from '@/api/messages'
import { brands } from '../brands/brands'
import { allCircles } from '../feed/circles'
import { allComments, isGone } from '../feed/posts'
import { DAY, HOUR } from '../units'
import { ASSETS, centreMessages, INTERACTION, NEWS, NOTICE_FROM, OPERATION, SYSTEM, TEAM, tell } from './tell'

/**
 * Roles are separated by spaces, and ago counts back from the world's present.
 */
type Past = [
  roles: string,
  rootClass: number,
  secondClass: number,
  ago: number,
  title: string,
  content: string,
  about?: Partial<ClassMessage>,
]

/**
 * Read once when the module loads, so there must be at least one brand.
 */
const { id: brandId, name: brandName, logo: brandLogo } = brands[0]!
const ofBrand = { origin: 3, brandId, brandName, brandLogo }

/**
 * The order here is free, because tell sorts by time.
 */
const past: Past[] = [
  [
    'member vip agent',
    OPERATION,
    0,
    20 * HOUR,
    '客服通知',
    '节日期间订单量较大，部分地区的包裹可能晚到 1 至 2 天，感谢您的理解与耐心。',
  ],
  [
    'member vip agent',
    OPERATION,
    0,
    12 * DAY,
    '客服通知',
    '平台客服不会向您索要验证码或支付密码，请勿向任何人转账，谨防诈骗。',
  ],
  [
    'member vip agent',
    SYSTEM,
    NEWS.memberDay,
    6 * DAY,
    '会员日来了',
    '本月会员日已开启，精选好物限时加赠积分，快去首页看看吧。',
    { systemJsonVO: { ...ofBrand, contentType: 3 } },
  ],
  [
    'vip',
    SYSTEM,
    NEWS.gradeRose,
    30 * DAY,
    '会员等级提升',
    `恭喜您成为${brandName}VIP客户，会员价已生效。`,
    { systemJsonVO: { ...ofBrand, contentType: 3 } },
  ],
  ['member', ASSETS, NEWS.couponCame, 4 * DAY, '优惠券到账', '您有新的优惠券已放入卡包，请在有效期内使用。'],
  [
    'agent',
    TEAM,
    NEWS.newCustomer,
    3 * HOUR,
    '新客户加入',
    '刘欣怡通过您的邀请加入了团队。',
    { teamNewsVO: { brandId, brandName, brandLogo } },
  ],
  [
    'agent',
    TEAM,
    NEWS.customerRose,
    5 * DAY,
    '客户升级',
    '您的客户朱宇航已升级为VIP客户。',
    { teamNewsVO: { brandId, brandName, brandLogo } },
  ],
]

// Each user with a listed role gets a message of their own. Because a time is given, tell stores
// it without announcing it, so seeding pushes nothing.
centreMessages.alsoSeed('platform', (_, world) => {
  // The about object is cloned for each user, since later changes such as an appeal are written
  // into it and would otherwise show for everyone. Messages older than a day start read: the one
  // from 20 hours ago is unread, the one from 4 days ago is read.
  for (const [roles, rootClass, secondClass, ago, title, content, about = {}] of past)
    for (const user of world.users.filter(({ role }) => roles.split(' ').includes(role)))
      tell(world, user, rootClass, secondClass, {
        title,
        content,
        about: structuredClone(about),
        at: world.now() - ago,
        read: ago > DAY,
      })
})

centreMessages.alsoSeed('circles', (_, world) => {
  // Needs a user with the role member and at least one circle; the non-null assertions only quiet
  // the type checker.
  const member = world.users.find(({ role }) => role === 'member')!
  const { id: circleId, name: circleName, logoPic: circleLogoPic } = allCircles(world)[0]!
  // The given about is spread last, so it can replace the circle's defaults, origin included.
  const notice = (secondClass: number, days: number, title: string, content: string, about: SystemAbout) =>
    tell(world, member, SYSTEM, secondClass, {
      title,
      content,
      at: world.now() - days * DAY,
      read: true,
      about: { systemJsonVO: { origin: NOTICE_FROM.circle, circleId, circleName, circleLogoPic, ...about } },
    })
  // With contentType 1 and processType 0, this notice can be appealed.
  notice(NEWS.commentBanned, 8, '评论违规通知', '你的评论“想拼单的加我”已被管理员封禁。', {
    contentType: 1,
    processType: 0,
    reportTypes: '垃圾广告信息，站外引流',
  })
  // Its processType of 2 counts as decided, so appealNotice refuses it.
  notice(NEWS.postRefused, 21, '动态审核未通过', '你发布的动态“周末茶席”未通过审核。', {
    contentType: 2,
    processType: 2,
    reason: '图片中含有二维码',
  })

  const comments = allComments(world)
  // Collected first, so that each reply is matched by one lookup instead of another pass over the
  // comments.
  const own = new Set(comments.filter(({ userId }) => userId === member.id).map(({ id }) => id))
  // A comment that answers nothing looks up 0, which relies on no comment having that id. Comments
  // that are gone or dated later than now are passed over.
  for (const reply of comments.filter((one) => own.has(one.replyId ?? 0) && !isGone(one) && one.at < world.now()))
    tell(world, member, INTERACTION, NEWS.replied, {
      title: `${world.userById(reply.userId)?.nickName}回复了你的评论`,
      content: reply.content,
      at: reply.at,
      read: reply.at < world.now() - 7 * DAY,
    })
})
