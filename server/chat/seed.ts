/*
 * Adds sample chat data to the stores of users, circles, notifications and platform notices, each
 * through its alsoSeed hook. The circles come from found, which builds one and hands back helpers
 * that write messages and notices into it. Messages go through keep and not say, so seeding pushes
 * nothing to members. All times are counted back or forward from world.now(), so the data keeps
 * its age relative to the clock. The notifications look up circles 100012 and 100352, which the
 * circle seed must therefore contain.
 */
import { KIND, type MessageBody } from '@/api/chat'
import { AT_ONCE, SCHEDULED } from '@/api/chatPlatform'
import { ADMIN, OWNER } from '@/api/circleAdmin'
import { AGREED, CAME, INVITATION, LEFT, OUTCOME } from '@/api/circleNotify'
import { brandLines, mainBrand } from '@/common/project'
import { allUsers, person, personId } from '../account/users'
import { brand } from '../brands/brands'
import { clip } from '../clips/clips'
import { named } from '../messages/push'
import { DAY, HOUR, MINUTE, picture } from '../units'
import type { World } from '../world'
import { addMember, allCircles, circleById, memberOf, type Circle } from './circles'
import { apply, keeperIds, notifications, notify } from './joining'
import { keep, text } from './messages'
import { announcing } from './notices'
import { platformNotices } from './platform'

/** Whose circles there are: in the store chain's app its own and those of a store. */
const mainName = mainBrand.name
const secondName = brandLines[1]?.name ?? '老城门店'

// These two own the official circles below, where they are named as person401 and person402.
allUsers.alsoSeed('chat', (users) =>
  users.push(
    person(401, { nickName: `${mainName}小助手`, avatar: brand(10001).logo }),
    person(402, { nickName: `${secondName}小助手`, avatar: brand(10035).logo }),
  ),
)

/**
 * Both ends are included: crowd(1, 3) gives person1, person2 and person3.
 */
const crowd = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => `person${from + i}`)
/**
 * The URL serves as the shown text and as the property URL. "more" is spread last, so it can
 * replace any of the fields before it.
 */
const media = (
  sendMsgType: number,
  msgPropertyType: string,
  url: string,
  more?: Partial<MessageBody>,
): MessageBody => ({ sendMsgType, msgPropertyType, showContext: url, msgPropertyUrl: url, ...more })
const photo = (number: number) => media(KIND.IMAGE, 'image', picture('news', number))
const video = (number: number) =>
  media(KIND.VIDEO, 'video', clip(number).url, { videoTime: 5, videoWidth: 540, videoHeight: 960 })
/**
 * The length is part of the path, and the route makes a sound of that many seconds. It accepts one
 * or two digits, so the length must be a whole number below 100.
 */
const voice = (voiceTime: number) => media(KIND.VOICE, 'radio', `/dev/chat/voice/${voiceTime}`, { voiceTime })
/**
 * The name is encoded because it holds Chinese characters, and its ending decides whether the
 * route sends a PDF. fileSize is only the figure shown; the document served has a single line.
 */
const file = (fileName: string, kind: string, fileSize: number) =>
  media(KIND.FILE, kind, `/dev/chat/documents/${encodeURIComponent(fileName)}`, { fileName, fileSize })

const SMALL_TALK = [
  '早上好呀，今天降温了，大家注意保暖',
  '最近脸有点干，有什么推荐吗？',
  '我一直用保湿精华，晚上多涂一层就好很多',
  '同感，再配一片面膜',
  '面膜一周用几次比较合适？',
  '两到三次就够了，不用天天敷',
  '收到，谢谢～',
  '昨天下的单今天就到了，好快',
  '有人去过滨江店吗？停车方便不',
  '方便的，地下车库免两小时',
  '上周去做了护理，很放松 😊',
  '下次一起约呀',
  '积分月底前记得去兑换',
  '差点忘了，多谢提醒 👍',
  '敏感肌可以用新出的那款吗',
  '建议先在耳后试一下，我用着没问题',
  '今天也早睡打卡',
  '晚安各位 🌙',
  '礼盒装送长辈挺合适的',
]

/**
 * The id without its last digit is the brand: 100012 gives 10001. "about" is spread after the
 * defaults, so a circle states only what differs, such as groupType 0 for an official one. The
 * last argument names the owner, the admins and the plain members.
 */
function found(
  world: World,
  id: number,
  about: Pick<Circle, 'groupName' | 'groupLogoPic' | 'introduction'> & Partial<Circle>,
  [owner, admins, members]: [string, string[], string[]],
) {
  const circle: Circle = {
    id,
    brandId: brand(Math.floor(id / 10)).id,
    groupType: 1,
    capacity: 500,
    adminCount: 3,
    userAddAuto: 1,
    joinApply: 0,
    groupLimit: 0,
    prohibited: [],
    readOnce: [],
    members: [],
    messages: [],
    notices: [],
    ...about,
  }
  const old = { joinedAt: world.now() - 120 * DAY, entered: true }
  addMember(world, circle, named(world, owner).id, { ...old, isMaster: OWNER })
  // isMaster becomes 1 for a role listed among the admins and 0 for the others.
  for (const role of [...admins, ...members])
    addMember(world, circle, named(world, role).id, { ...old, isMaster: Number(admins.includes(role)) })
  addMember(world, circle, named(world, 'manager').id, { ...old, isMaster: ADMIN, unlisted: true })
  allCircles(world).push(circle)

  // "ago" is in milliseconds. Ids are drawn in the order of the calls, whatever the time given, so
  // the calls should run from oldest to newest.
  const says = (role: string, ago: number, body: MessageBody | string) =>
    keep(world, circle, named(world, role).id, typeof body === 'string' ? text(body) : body, world.now() - ago)
  return {
    circle,
    says,
    // Stores the notice and its chat message with the same age. The notice id is given by hand;
    // 601 and 602 lie below the 611 that createNotice passes to its counter.
    announces(role: string, ago: number, noticeId: number, html: string, isTop = 0) {
      const notice = {
        id: noticeId,
        authorId: named(world, role).id,
        html,
        isTop,
        at: world.now() - ago,
        changedAt: world.now() - ago,
      }
      circle.notices.push(notice)
      says(role, ago, announcing(notice))
    },
    // Moves every member's mark to the last message so far, so what is said afterwards counts as
    // unread. The circle must have a message already, or reading its id throws.
    allHaveRead() {
      for (const member of circle.members) member.readUpTo = circle.messages.at(-1)!.id
    },
  }
}

function friends(world: World) {
  const { circle, says, announces, allHaveRead } = found(
    world,
    100012,
    {
      groupName: `${mainName}同城好友`,
      groupLogoPic: picture('news', 1),
      introduction: '杭州的朋友们在这里交流护肤心得，约线下活动',
      prohibited: ['加微信', '代购'],
      readOnce: ['门禁密码'],
    },
    ['agent', ['vip'], ['member', ...crowd(1, 27)]],
  )
  // One post every five days, from 82 days ago down to 12. The fourth of each five (i = 3, 8, 13)
  // is a video, the others are photos numbered 1 to 8.
  for (let i = 0; i < 15; i++) says(`person${i + 1}`, (82 - 5 * i) * DAY, i % 5 === 3 ? video(i) : photo((i % 8) + 1))
  says('agent', 9 * DAY, file('会员权益说明.docx', 'doc', 48_300))
  announces(
    'agent',
    6.5 * DAY,
    601,
    `<p>欢迎加入${mainName}同城好友！</p><p>请友善交流，不发广告和无关链接。订单问题可以直接找管理员。</p>`,
    1,
  )
  // Blocks of 19 messages, one block a day and two minutes between messages. As SMALL_TALK has 19
  // lines, each block starts again at the first. Message 0 is 6 days old; message 107 falls in
  // block 5 at position 12, so it is 24 minutes short of a day old.
  for (let i = 0; i < 108; i++)
    says(
      i % 9 === 4 ? 'member' : `person${((i * 7) % 26) + 1}`,
      (6 - Math.floor(i / 19)) * DAY - (i % 19) * 2 * MINUTE,
      SMALL_TALK[i % SMALL_TALK.length]!,
    )
  says(
    'agent',
    5 * HOUR,
    '本周六下午两点在滨江店办秋冬护肤沙龙，有皮肤检测、手作香囊和下午茶，名额二十位。想来的朋友请在周四之前在圈子里接龙报名，可以带一位家人；当天请素颜或淡妆到店，地下车库可以免费停车两小时，到前台登记车牌就行。',
  ).pinned = true
  announces(
    'vip',
    4 * HOUR,
    602,
    `<h2 style="color: #117d73">周六沙龙的流程已经定好啦</h2><p>14:00 签到，14:30 开始。</p><p><img src="${picture('banner', 1)}" width="240"></p>`,
  )
  says('vip', 3 * HOUR, file('沙龙活动流程.pdf', 'pdf', 1_234_567))
  says('vip', 3 * HOUR - MINUTE, file('报名统计.xlsx', 'excel', 18_400))
  says('person3', 2 * HOUR, video(2))
  // Setting recalledAt makes present replace the text with the recall sentence, worded for each
  // reader.
  says('person5', 2 * HOUR - MINUTE, text('', KIND.INFORM)).recalledAt = world.now() - 2 * HOUR + MINUTE
  says('person5', 50 * MINUTE, photo(3))
  says('person2', 48 * MINUTE, voice(4))
  says('member', 46 * MINUTE, '我报名，周六见！')
  // Must stand before the last two messages, which stay unread. Since unreadOf skips a member's
  // own, vip and agent each have one unread and the others two.
  allHaveRead()
  says('vip', 12 * MINUTE, text('周六从侧门进，门禁密码 2468', KIND.READDEL))
  says('agent', 10 * MINUTE, '还剩最后三个名额，想来的抓紧哦')
  // Person 27 is the last of the crowd given above, so memberOf finds an entry here; a shorter
  // crowd would break this line.
  memberOf(circle, personId(27))!.mutedUntil = world.now() + 3 * DAY
}

allCircles.alsoSeed('chat', (_, world) => {
  const official = { groupType: 0, introduction: '新品、活动和使用心得' }
  const first = found(world, 100011, { ...official, groupName: `${mainName}官方圈`, groupLogoPic: brand(10001).logo }, [
    'person401',
    [],
    ['member', 'vip', 'agent', ...crowd(1, 40)],
  ])
  first.says('person401', 27 * HOUR, photo(2))
  first.says('person401', 26 * HOUR, '秋冬保湿系列已经上架，欢迎大家来聊聊使用感受')
  first.allHaveRead()
  friends(world)
  // The owner and persons 1 to 19 make 20, equal to the capacity, not counting the unlisted
  // manager.
  found(
    world,
    100013,
    {
      groupType: 0,
      groupName: `${mainName}新品体验官`,
      groupLogoPic: picture('news', 4),
      introduction: '每季招募，新品抢先试用',
      capacity: 20,
    },
    ['person401', [], crowd(1, 19)],
  )

  const second = found(
    world,
    100351,
    { ...official, groupName: `${secondName}官方圈`, groupLogoPic: brand(10035).logo },
    ['person402', [], ['member', 'vip', 'agent', ...crowd(10, 45)]],
  )
  second.says('person402', 3 * DAY, '今年的高山新茶到仓了，下周起陆续发货')
  second.allHaveRead()
  // With joinApply set to 1, unlike the default 0, this is the circle that the seeded applications
  // are addressed to.
  const reviewed = found(
    world,
    100352,
    { groupName: `${secondName}同城好友`, groupLogoPic: picture('news', 5), introduction: '', joinApply: 1 },
    ['agent', ['vip'], crowd(1, 8)],
  )
  reviewed.says('person4', 2 * DAY, '周末有一起去爬山的吗？')
  reviewed.allHaveRead()
  // Filled to its capacity as well: person8 and persons 1 to 7 make 8, again without the manager.
  found(
    world,
    100353,
    { groupName: '早起喝茶小分队', groupLogoPic: picture('news', 6), introduction: '每天七点，一杯茶', capacity: 8 },
    ['person8', [], crowd(1, 7)],
  )
})

notifications.alsoSeed('chat', (_, world) => {
  const [friendly, reviewed] = [circleById(world, 100012), circleById(world, 100352)]
  const [member, agent] = [named(world, 'member'), named(world, 'agent')]
  // The empty unread list marks a notification as read by everyone it went to.
  const seen = (ago: number) => ({ at: world.now() - ago, unread: [] })
  const nameOf = (number: number) => named(world, `person${number}`).nickName
  // Dated 120 days ago, like the joinedAt that found gives to members, so the invitation agrees
  // with the membership.
  notify(world, friendly, INVITATION, {
    ...seen(120 * DAY),
    userId: member.id,
    byId: agent.id,
    to: [member.id],
    status: AGREED,
    context: `邀请你加入${friendly.groupName}`,
  })
  notify(world, friendly, OUTCOME, {
    ...seen(120 * DAY),
    userId: member.id,
    byId: member.id,
    to: [agent.id],
    context: `${member.nickName}接受了你的邀请`,
  })
  // Has no status, unlike the agreed one above: person 28 is not in this circle, whose crowd ends
  // at 27.
  notify(world, friendly, INVITATION, {
    ...seen(3 * DAY),
    userId: personId(28),
    byId: agent.id,
    to: [personId(28)],
    context: `邀请你加入${friendly.groupName}`,
  })
  // Thirteen applications by persons 30 to 42, four hours apart, from 60 hours ago to 12. None of
  // them is among the circle's members.
  for (let i = 0; i < 13; i++) apply(world, reviewed, personId(30 + i), seen((60 - 4 * i) * HOUR))
  // Person 29 is outside the crowd of this circle, as someone who has left must be.
  notify(world, friendly, LEFT, {
    ...seen(9 * HOUR),
    userId: personId(29),
    to: keeperIds(friendly),
    context: `${nameOf(29)}退出了圈子`,
  })
  notify(world, reviewed, CAME, {
    ...seen(8 * HOUR),
    userId: personId(8),
    to: keeperIds(reviewed),
    context: `${nameOf(8)}加入了圈子`,
  })
})

// "from" and "until" are days from now, negative for the past. Each call puts its notice in front,
// so the calls go from oldest to newest. changedAt is at least a day back: a start 5 days ahead
// gives min(5, -1) = -1, not a change in the future.
platformNotices.alsoSeed('chat', (all, world) => {
  const notice = (id: number, title: string, words: string, from: number, until: number) =>
    all.unshift({
      id,
      title,
      html: `<p>${words}</p>`,
      from: world.now() + from * DAY,
      until: world.now() + until * DAY,
      publishType: from > 0 ? SCHEDULED : AT_ONCE,
      targets: [mainBrand.id * 10, mainBrand.id * 10 + 1, 100350],
      authorId: named(world, 'manager').id,
      changedAt: world.now() + Math.min(from, -1) * DAY,
    })
  // The three notices cover the three statuses: this one ended 15 days ago, 702 is showing, and
  // 703 begins in 5 days.
  notice(701, '系统升级通知', '圈子将于周三凌晨 2:00 至 3:00 升级，其间暂时无法收发消息。', -20, -15)
  notice(
    702,
    '谨防冒充客服的诈骗',
    '平台不会在圈子里索要密码，也不会要求向个人账户转账。遇到可疑情况请联系官方客服。',
    -2,
    30,
  )
  notice(703, '会员日活动预告', '下月 8 日会员日，全场积分加倍，敬请期待。', 5, 12)
})
