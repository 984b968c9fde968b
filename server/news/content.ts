/*
 * Holds the starting notices, articles and account messages that answers.ts serves. Ages are given
 * in days and turned into times by the world's clock, so the content stays equally recent whenever
 * a world begins. Articles are built from the list of news pictures, with summaries matched by
 * position.
 */
import { velmoraName } from '@/common/project'
import { news } from '../../build/pictures/shop'
import { records } from '../subject'
import { DAY, picture, timeText } from '../units'

/**
 * Written newest first, since nothing sorts them later. The days field is dropped once it has
 * become publishTime.
 */
export const notices = records('notices', (world) =>
  [
    {
      id: 1,
      title: '会员日全场满减，领券更优惠',
      content: '<p>每月 8 日为会员日，全场商品可与会员日折扣券同时享受。</p><p>优惠券请在领券中心领取。</p>',
      days: 1,
    },
    {
      id: 2,
      title: '节假日发货安排',
      content: '<p>法定节假日期间仓库轮休，订单将在假期后第一个工作日按付款顺序发出。</p>',
      days: 4,
    },
    {
      id: 3,
      title: '滨江旗舰店开业，到店体验免费检测',
      content: '<p>新店开业期间，到店可免费体验一次体质检测。</p>',
      days: 9,
    },
    {
      id: 4,
      title: '会员生日礼遇说明',
      content: '<p>生日当月，会员可在领券中心领取一张生日券。</p>',
      days: 12,
      forMembers: true,
    },
  ].map(({ days, ...notice }) => ({ ...notice, publishTime: timeText(world.now() - days * DAY) })),
)

/** What the shop tells a user about the account. */
export const makeMessages = (now: number, users: readonly { id: string }[]) =>
  users.flatMap(({ id: userId }, i) =>
    [
      {
        title: '您的账号在新设备上登录',
        content: '<p>如果不是您本人操作，请尽快<b>修改登录密码</b>。</p>',
        days: 1,
        haveRead: 0,
      },
      { title: '积分到账提醒', content: '<p>您最近一笔订单的积分已到账，可在积分商城使用。</p>', days: 3, haveRead: 0 },
      { title: `欢迎加入${velmoraName}`, content: '<p>感谢您的加入，祝您购物愉快。</p>', days: 40, haveRead: 1 },
    ].map(({ days, ...message }, j) => ({
      ...message,
      id: 100 * (i + 1) + j,
      userId,
      createTime: timeText(now - days * DAY),
    })),
  )

/**
 * In the order of the news list; an article beyond the end gets an empty summary.
 */
const summaries = [
  '温和清洁、及时保湿、少即是多，换季也能稳住状态。',
  '水温、投茶量、出汤时间，三件小事决定一杯茶的味道。',
  '碳水、蛋白和蔬果各占一份，精神一上午。',
  '睡前一小时放下手机，比什么都管用。',
  '走路的好处，从第一周就能感受到。',
  '它们住在你的肚子里，喜欢膳食纤维。',
  '三条适合全家的赏花路线。',
  '门店服务全面升级，欢迎来坐坐。',
]

/** As the shop's editors write it: pictures beside the text, one cut into slices, a small one. */
const story = (summary: string, pictures: [string, string]) => `
  <p>${summary}</p>
  <p><img src="${pictures[0]}"></p>
  <h3>从一件小事开始</h3>
  <p>改变不必一次到位。选一件今天就能做到的小事，连续做上一周，再添下一件。身体适应得慢，却记得很牢：<strong>规律比强度更重要</strong>。</p>
  <ul><li>固定一个时间，比如早餐之后</li><li>把需要的东西放在看得见的地方</li><li>漏了一天也没关系，第二天接着来</li></ul>
  <blockquote>真正的习惯，是不用提醒也会去做的事。</blockquote>
  <p><img src="${pictures[1]}"></p><p><img src="${pictures[1]}"></p>
  <h3>听听自己的感受</h3>
  <p>每个人的节奏都不一样。留意睡眠、胃口和精神的变化，觉得舒服就继续，觉得勉强就放慢一点。如有不适，请及时咨询医生。</p>
  <p><img src="/static/images/shop/menu/01.png" width="60"></p>`

/**
 * Articles are 1, 4, 7 and so on days old, so the newest come first and the home page can take the
 * first four. Banner pictures repeat after six: the seventh article has banner 1 again.
 */
export const articles = records('articles', (world) =>
  news.map(({ name }, i) => ({
    id: i + 1,
    title: name,
    description: summaries[i] ?? '',
    coverPic: picture('news', i + 1),
    publishTime: timeText(world.now() - (i * 3 + 1) * DAY),
    content: story(summaries[i] ?? '', [picture('news', i + 1), picture('banner', (i % 6) + 1, '-plain')]),
  })),
)

/**
 * Ids step by 100 per user: the first has 100 to 102, the second 200 to 202. They stay unique as
 * long as a user starts with no more than 100 messages.
 */
export const accountMessages = records('accountMessages', (world) => makeMessages(world.now(), world.users))
