/*
 * Fills a shop's feed with accounts, posts, comments, drafts and follows. The posts start as plain
 * rows, to which numbered gives ids and ages; the seeder of allPosts then dates each one back from
 * the world's clock and adds likes and collections. Comments are made from the same rows and look
 * up the finished posts, so the posts must be there first. Ids and counts follow from the position
 * of a row, not from chance, so tests and links can name them.
 */
import { ARTICLE, ESSENCE, NOTICE, VIDEO } from '@/api/posts'
import { allUsers, person, personId, USER } from '../account/users'
import { clip } from '../clips/clips'
import { DAY, HOUR, MINUTE, picture } from '../units'
import { topicFollows } from './circles'
import { keepComment } from './comments'
import { attachments } from './documents'
import { allComments, allDrafts, allFollows, allPosts, newPost, postById, type Marks, type Post } from './posts'

const REGULARS = 25
/**
 * The i % 9 below is the length of this list: were the list shorter, some posts would have an
 * undefined author.
 */
const NEIGHBOURS = [
  USER.vip,
  USER.agent,
  USER.locked,
  USER.abroad,
  USER.customer,
  USER.vipCustomer,
  USER.staff,
  USER.clerk,
  USER.otherStaff,
]
/**
 * Wraps round: regular(26) is person 302 again. The number must not be negative, as regular(-1)
 * would give person 300, the official account.
 */
const regular = (number: number) => personId(301 + (number % REGULARS))
export const OFFICIAL = personId(300)

const summaries = ['两个孩子的妈妈，成分党', '每天一杯茶', '', '跑步第三年', '认真吃早餐的上班族', '']
allUsers.alsoSeed('feed', (users) => {
  users.push(
    person(300, {
      role: 'official',
      nickName: '官方小助手',
      avatar: picture('news', 8),
      summary: '这里是官方账号。新品、门店活动和公益检测的进展都会第一时间发布，有任何问题欢迎在评论区告诉我们。',
    }),
    ...Array.from({ length: REGULARS }, (_, i) => person(301 + i, { summary: summaries[i % summaries.length]! })),
  )
})

type Row = Partial<Post> & Pick<Post, 'userId' | 'content'> & { comments?: number }
/**
 * Goods ids run 500 ahead of their picture numbers: goodsPictures(503, '-a') asks for
 * picture('goods', 3, '-a').
 */
const goodsPictures = (id: number, ...parts: string[]) => parts.map((part) => picture('goods', id - 500, part))

/**
 * Position gives the id: these rows become 3001 to 3017. Links, tests and the member's collection
 * name some of them by number, so a new row belongs at the end.
 */
const aboutGoods: Row[] = [
  {
    userId: USER.locked,
    goods: [501],
    topicId: 101,
    title: '晒后急救就靠它',
    content: '晒后回来厚厚敷一层，十分钟就不烫了，没有黏腻感。已经空瓶两瓶，准备囤夏天的量。',
    urls: goodsPictures(501, '', '-a', '-b'),
    comments: 12,
  },
  {
    userId: USER.staff,
    goods: [501, 503],
    topicId: 101,
    content: '早晚都用，先水后霜，换季没有再泛红。',
    urls: goodsPictures(501, ''),
    comments: 3,
  },
  { userId: USER.customer, goods: [501], topicId: 106, content: '给妈妈买的，她说味道很淡，喜欢。', comments: 1 },
  {
    userId: USER.otherStaff,
    goods: [529],
    circleId: 2,
    topicId: 109,
    dynamicType: ESSENCE,
    title: '肠胃小记',
    content: '空腹一条，第三天开始就规律了。蓝莓味酸酸甜甜的，孩子也肯吃。',
    urls: goodsPictures(529, '', '-a'),
    comments: 8,
  },
  {
    userId: USER.clerk,
    goods: [516],
    circleId: 2,
    topicId: 107,
    content: '陈皮放得越久越香，冷泡也好喝。',
    urls: goodsPictures(516, ''),
    comments: 2,
  },
  {
    userId: USER.vipCustomer,
    goods: [540],
    topicId: 103,
    dynamicType: ESSENCE,
    title: '会说话的杯子',
    content: '刻了女儿的名字，她带去学校，说同学都想要。',
    urls: goodsPictures(540, '', '-c'),
    comments: 21,
  },
  ...Array.from({ length: 11 }, (_, i): Row => ({
    userId: NEIGHBOURS[i % 9]!,
    goods: [507],
    topicId: 102,
    content: `第${i + 1}次回购，泡沫细腻，洗完脸不紧绷。`,
    urls: i % 3 ? [] : goodsPictures(507, ''),
    comments: i,
  })),
]

const links = [
  { type: 1, url: 'https://example.com/skin-care?season=spring&part=1', linkName: '皮肤科医生的换季建议' },
  { type: 1, url: 'https://example.org/', linkName: '' },
  { type: 2, linkDynamicId: 3001, linkName: '晒后急救就靠它' },
  { type: 2, linkDynamicId: 3002, linkName: '' },
]
/** Has everything that a post can have. */
const GUIDE = 3101
/**
 * Pinned in all three places, it heads the square, circle 1 and topic 101 although it is two days
 * old. Its 25 comments are set where the comments are seeded.
 */
const guide: Row = {
  userId: regular(0),
  topicId: 101,
  dynamicType: ESSENCE,
  pinned: ['square', 'circle', 'topic'],
  goods: [503, 513],
  links,
  files: attachments,
  title: '敏感肌换季指南，照着做就行',
  content:
    '<p>每年三月和十月脸都会闹一次，摸索了五年，总结成三句话：</p><p><b>少洗、厚涂、别折腾。</b></p><p>早上只用清水，晚上精华水之后厚厚一层面霜，一周两次补水面膜。清单和记录表放在下面了。</p>',
  urls: [...goodsPictures(503, '', '-a'), ...goodsPictures(513, '')],
}
/**
 * The row comes last, so it can override these defaults. Without a count of its own, video 3 gets
 * 4 comments.
 */
const video = (number: number, row: Row): Row => ({
  type: VIDEO,
  urls: [clip(number).url],
  comments: number + 1,
  ...row,
})
const videos = [
  video(1, {
    userId: regular(1),
    topicId: 101,
    title: '三步做好晒后修护',
    content: '先冷敷降温，再补水，最后用面霜锁住。三步一共十分钟，第二天起来就不会脱皮，海边回来的朋友一定要试试看。',
    goods: [503],
    links,
    files: attachments,
  }),
  video(2, {
    userId: regular(2),
    circleId: 2,
    topicId: 107,
    title: '冷泡一壶陈皮白茶',
    content: '睡前放进冰箱，早上正好带走。',
    goods: [517],
  }),
  video(3, {
    userId: USER.member,
    circleId: 2,
    topicId: 110,
    title: '五分钟轻食午餐',
    content: '血糖<6.1，心率>60，继续保持。',
  }),
  video(4, { userId: regular(1), circleId: 3, title: '睡前舒展十分钟', content: '肩颈不舒服的一起来。' }),
  video(5, { userId: regular(4), circleId: 2, title: '走进检测实验室', content: '原来一份样品要过这么多道关。' }),
  video(6, { userId: regular(5), title: '周末来门店坐坐', content: '新店很亮堂，茶也好喝。' }),
]
const official = (row: Omit<Row, 'userId'>): Row => ({
  userId: OFFICIAL,
  type: ARTICLE,
  circleId: 4,
  comments: 4,
  ...row,
})
const news = [
  official({
    topicId: 112,
    title: '滨江旗舰店周末开放日',
    content: '<p>本周六、周日，到店即可免费体验体质检测，还有新茶可以品尝。</p>',
    urls: [picture('news', 8)],
  }),
  official({
    topicId: 113,
    title: '春茶到了：今年的茉莉绿茶有什么不同',
    content: '<p>五窨一提，花香更足，回甘更久。</p>',
    urls: [picture('news', 2)],
  }),
  official({
    circleId: 1,
    dynamicType: NOTICE,
    title: '好物分享圈发帖须知',
    content: '<p>请分享真实的使用感受，不发广告，不作疗效承诺。</p>',
    urls: [picture('news', 1)],
  }),
  official({ circleId: 1, dynamicType: NOTICE, content: '本月精华动态评选开始啦，入选即得200积分。' }),
  official({
    circleId: 2,
    dynamicType: NOTICE,
    title: '21天早餐打卡开始报名',
    content: '<p>每天一张早餐照片，坚持21天。</p>',
  }),
]
const everyday: [circleId: number, topicId: number | undefined, content: string, pictures: string[]][] = [
  [2, 108, '全麦三明治加一杯酸奶，十分钟出门。', [picture('meal', 8), picture('meal', 6)]],
  [3, undefined, '晨跑五公里打卡，江边的风太舒服了。', [picture('news', 5)]],
  [2, 110, '今天的午餐：时蔬沙拉、虾仁和一小碗杂粮饭。', [1, 4, 3].map((n) => picture('meal', n))],
  [1, 104, '睡前点一会儿香薰，手机放到客厅，这周每天都睡够了七小时。', [picture('news', 4)]],
  [2, 111, '降温了，炖一锅菌菇汤，全家都多吃了半碗饭。', [picture('meal', 2)]],
  [3, undefined, '瑜伽课打卡，终于能摸到脚尖了。', []],
  [1, 105, '这口煎锅真的不粘，煎蛋只要一点点油。', goodsPictures(541, '', '-a')],
  [2, 107, '下午三点的红枣桂圆茶，比奶茶踏实。', [picture('meal', 7)]],
]
/**
 * Eight rows told four times over, with i running back in time: 0 to 7 stay as written, 8 to 15
 * read 第4周 and 24 to 31 read 第2周, so the weeks count up toward today. The member writes rows 2, 12
 * and 22.
 */
const daily = Array.from({ length: 32 }, (_, i): Row => {
  const [circleId, topicId, content, urls] = everyday[i % everyday.length]!
  const week = Math.floor(i / everyday.length)
  return {
    userId: i % 10 === 2 ? USER.member : regular(i + 6),
    circleId,
    topicId,
    urls,
    content: week ? `坚持的第${5 - week}周。${content}` : content,
    comments: i % 4,
  }
})
/**
 * One deleted and one banned post, which become 3501 and 3502. They belong in no list, but the
 * member has collected both.
 */
const gone: Row[] = [
  { userId: regular(7), content: '出一箱临期坚果', deleted: true },
  { userId: regular(8), content: '加我领内部价', urls: goodsPictures(529, ''), banned: true },
]

/** The regulars first, then people who have no account in this shop. */
const marks = (count: number, at: number): Marks =>
  new Map(Array.from({ length: count }, (_, n) => [n < REGULARS ? regular(n) : `reader ${n}`, at + (n % 60) * MINUTE]))
const numbered = (rows: Row[], firstId: number, age: (i: number) => number) =>
  rows.map((row, i) => ({ ...row, id: firstId + i, age: age(i) }))
/**
 * The blocks start a hundred apart, so one that grows past 100 rows runs into the ids of the next.
 * The index across the whole list sets likes and collections, so a row added early shifts the
 * counts of those after it.
 */
const rows = [
  ...numbered(aboutGoods, 3001, (i) => (i + 0.3) * DAY),
  ...numbered([guide], GUIDE, () => 2 * DAY),
  ...numbered(videos, 3201, (i) => 3 * HOUR + i * 1.1 * DAY),
  ...numbered(news, 3301, (i) => (i + 1.5) * DAY),
  ...numbered(daily, 3401, (i) => 2 * HOUR + i * 0.9 * DAY),
  ...numbered(gone, 3501, () => 9 * DAY),
]

allPosts.alsoSeed('feed', (posts, world) => {
  rows.forEach(({ age, ...row }, i) => {
    const at = world.now() - age
    // Likes stay between 0 and 39 for ordinary rows: index 3 gets 39, index 4 gets 12. The guide's
    // 12,345 go to the 25 regulars first and then to readers without accounts.
    const post = newPost({
      ...row,
      at,
      likes: marks(row.id === GUIDE ? 12_345 : (i * 13) % 40, at),
      collected: marks(i % 7, at),
    })
    // Nobody likes their own post: the guide is by regular(0), so 12,344 likes remain.
    post.likes.delete(post.userId)
    // Gives the member a collection of two live posts, one deleted and one banned.
    if ([3004, 3202, 3501, 3502].includes(post.id)) post.collected.set(USER.member, at + HOUR)
    posts.push(post)
  })
})

const remarks = [
  '看着就不错，已经加购了',
  '同款！我也用了很久',
  '谢谢分享，正好需要',
  '请问孕期可以吗？',
  '收藏了，周末试试',
  '坚持得真好',
  '照片拍得好好看',
  '跟着做了一周，确实有用',
]
const answers = ['可以的，我一直在用', '我也想问这个', '建议先问问医生']

allComments.alsoSeed('feed', (_, world) => {
  // The guide's own row carries no count and falls back to 0, so its comments are not made twice.
  for (const { id, comments = 0 } of [{ id: GUIDE, comments: 25 }, ...rows]) {
    const post = postById(world, id)!
    for (let n = 0; n < comments; n++) {
      const at = post.at + (n + 1) * 4 * MINUTE
      /** How far down the guide's page it stands. */
      const place = id === GUIDE ? comments - n : 0
      // Place counts back from the last comment made, which is 1; on other posts it is 0, so the
      // special cases touch the guide alone. Place 1 takes remarks[3], the question that the
      // answers fit. Place 2 is the member's, 4 is deleted and 5 is banned.
      const comment = keepComment(world, {
        dynamicId: id,
        at,
        userId: place === 2 ? USER.member : regular(id + n),
        content: remarks[(place ? place + 2 : id + n) % remarks.length]!,
        likes: marks((n * 5) % 9, at),
        deleted: place === 4,
        banned: place === 5,
      })
      let replyId = comment.id
      for (const [turn, content] of answers.slice(0, place === 1 ? 3 : place === 2 ? 1 : 0).entries()) {
        // Each answer replies to the one before it, while commentId keeps them all under the same
        // comment. They follow it by one to three minutes, inside the four-minute gap to the next
        // comment.
        replyId = keepComment(world, {
          dynamicId: id,
          at: at + (turn + 1) * MINUTE,
          userId: regular(turn + 3),
          content: place === 2 ? '一起打卡呀' : content,
          commentId: comment.id,
          replyId,
        }).id
      }
    }
  }
})

// The second draft must state circleId 0, as newPost would otherwise put it in circle 1. New
// drafts are numbered from 9101, clear of these two.
allDrafts.alsoSeed('feed', (drafts, world) => {
  drafts.push(
    newPost({
      id: 9001,
      userId: USER.member,
      at: world.now() - HOUR,
      circleId: 2,
      topicId: 107,
      title: '我的办公室茶单',
      content: '上午乌龙，下午菊花枸杞。',
      urls: [...goodsPictures(520, ''), ...goodsPictures(518, '')],
    }),
    newPost({
      id: 9002,
      userId: USER.member,
      at: world.now() - DAY,
      circleId: 0,
      content: '还没想好发到哪里：这周的运动小结',
    }),
  )
})
allFollows.alsoSeed('feed', (pairs) => {
  for (let n = 0; n < REGULARS; n++) pairs.add(`${regular(n)} ${USER.member}`).add(`${regular(n)} ${OFFICIAL}`)
  // The member and regular(0) follow the same five regulars, persons 306, 307, 308, 310 and 311;
  // the vip follows the one after each.
  for (const n of [5, 6, 7, 9, 10])
    pairs
      .add(`${USER.member} ${regular(n)}`)
      .add(`${USER.vip} ${regular(n + 1)}`)
      .add(`${regular(0)} ${regular(n)}`)
})
topicFollows.alsoSeed('feed', (pairs) =>
  pairs
    .add(`${USER.member} 107`)
    .add(`${USER.member} 104`)
    .add(`${regular(0)} 101`),
)
