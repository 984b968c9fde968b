/*
 * Fills a world with proposals, projects, donations, reports, posts, comments and messages that
 * fit together. Times are counted from the world's clock, so the same projects are still raising
 * whenever the world starts. Each project finds its stored proposal, and its donations are then
 * sized to leave exactly the sum named for it. The later tables refer to projects and posts by
 * fixed ids, which have to match from table to table.
 */
import { ARTICLE, PICTURES, VIDEO } from '@/api/posts'
import { personId, USER } from '../account/users'
import { clip } from '../clips/clips'
import { keepComment } from '../feed/comments'
import { allComments, allPosts } from '../feed/posts'
import { centreMessages, NEWS, PROJECT, tell } from '../messages/tell'
import { DAY, HOUR, picture } from '../units'
import { depositFor, packageById } from './packages'
import {
  allDonations,
  allProjects,
  allProposals,
  allReports,
  chargeOf,
  nameOf,
  picturesOf,
  projectById,
} from './projects'
import { projectPost, reportOn, reportPost } from './reports'

/**
 * Up to 45 different people, since steps of 7 visit every remainder of 45 before repeating.
 * crowd(3, 5100) gives persons 16, 23 and 30.
 */
const crowd = (count: number, from = 0) => Array.from({ length: count }, (_, i) => personId(((from + i * 7) % 45) + 1))

/** `look` is the goods' picture that stands for the sample. */
const PROPOSALS: [
  id: number,
  userId: string,
  status: number,
  daysAgo: number,
  packageId: number,
  brand: string,
  sample: string,
  look: number,
  reason: string,
][] = [
  [5100, USER.member, 0, 0.2, 61, '山涧', '百花蜂蜜', 23, ''],
  [5101, USER.member, 1, 1, 62, '云朵宝贝', '手口湿巾', 44, '宝宝每天都用，想知道有没有荧光剂。'],
  [5102, USER.member, 2, 3, 61, '禾木农场', '燕麦片', 22, '全家的早餐，一周要吃掉一袋。'],
  [5103, USER.member, 3, 9, 63, '沐光', '补水面膜', 13, '见效太快了，反而有点不放心。'],
  [5104, USER.member, 4, 12, 61, '小橡果', '草莓脆', 24, '孩子最爱的零食，草莓的农残让人担心。'],
  [5105, USER.member, 5, 20, 61, '一叶青', '茉莉绿茶', 17, '办公室天天喝。'],
  [5106, USER.member, 6, 24, 61, '南谷粮仓', '长粒香米', 27, '一日三餐都离不开米，想知道镉有没有超标。'],
  [905, USER.vip, 1, 1, 61, '海盐日记', '橄榄油', 26, '给父母买的，想测一测再囤。'],
  [5111, personId(2), 6, 18, 62, '云朵宝贝', '玻璃奶瓶', 46, '奶嘴天天高温消毒，会不会析出塑化剂？'],
  [5112, personId(3), 6, 50, 63, '沐光', '亮肤精华液', 2, '网上很火，身边好几位朋友都在用。'],
  [5113, personId(4), 6, 90, 61, '小橡果', '每日坚果', 21, '坚果最怕黄曲霉毒素，家里老人孩子都在吃。'],
  [5114, USER.vip, 6, 120, 61, '一叶青', '高山乌龙茶', 20, '喝了很多年的口粮茶，想求个心安。'],
  [5115, personId(6), 6, 150, 62, '朵朵熊', '安抚玩偶', 47, '宝宝睡觉时总咬着它。'],
]
allProposals.alsoSeed('projects', (all, world) => {
  for (const [id, userId, status, days, packageId, sampleBrandsName, sampleName, look, reason] of PROPOSALS) {
    const { realName, phone } = world.userById(userId)!
    const at = world.now() - days * DAY
    // Of the 18 voters, those at 0, 6 and 12 vote against, which leaves 15 in favour. Payment way
    // 1 is not stored value, so rejecting such a proposal books nothing to the balance.
    all.push({
      id: String(id),
      userId,
      status,
      packageId,
      sampleBrandsName,
      sampleName,
      reason,
      at,
      sampleBrandsId: '',
      sampleScNumber: `SC1063301${id}`,
      sampleProduceTime: '',
      deposit: depositFor(packageById(world, packageId)),
      contactName: realName,
      contactPhone: phone,
      pictures: ['', '-a', '-b'].map((part) => picture('goods', look, part)),
      video: '',
      paid: status > 1 ? { at, way: 1 } : undefined,
      summary: status === 5 ? '同类样品近期已检测，暂不重复立项' : '',
      votes: new Map(status > 1 ? crowd(18, id).map((voter, i) => [voter, i % 6 ? 1 : 0]) : []),
    })
  }
})

/** With what is left to raise, in cents. */
const PROJECTS: [id: number, proposalId: string, status: number, left: number][] = [
  [6101, '5106', 0, 1200],
  [6102, '5111', 0, 194000],
  [6103, '5112', 1, 0],
  [6104, '5113', 2, 0],
  [6105, '5114', 2, 0],
  [6106, '5115', 2, 0],
]
allProjects.alsoSeed('projects', (all, world) => {
  for (const [id, proposalId, status] of PROJECTS) {
    // The stored object itself is needed, because projectOf compares by identity.
    const proposal = allProposals(world).find((one) => one.id === proposalId)!
    // 5106 was written 24 days ago, so 6101 began 14 days ago and has 16 to run; 5112, at 50 days,
    // gives a project that closed ten days ago.
    const from = proposal.at + 10 * DAY
    all.push({
      id,
      proposal,
      status,
      video: id === 6104 ? clip(6).url : '',
      from,
      until: from + 30 * DAY,
      seen: new Set(),
    })
  }
})

allDonations.alsoSeed('projects', (all, world) => {
  for (const [projectId, , , left] of PROJECTS) {
    const project = projectById(world, projectId)
    // Even project ids also get the member as a giver, which puts those projects among the
    // member's own gifts.
    const givers = [...crowd(22, projectId), ...(projectId % 2 ? [] : [USER.member])]
    // The total that the gifts must reach. Each gift is taken off it, and the last giver in the
    // loop pays the remainder: of 22 givers, 21 give three rounds of 33500 cents, 100500 in all.
    let rest = chargeOf(world, project) - project.proposal.deposit - left
    // The raising time so far, cut into one more part than there are givers, so each gift falls
    // between the start and the end. The loop stores the latest gift first.
    const step = (Math.min(world.now(), project.until) - project.from) / (givers.length + 1)
    for (const [i, userId] of givers.toReversed().entries()) {
      const amount = i === givers.length - 1 ? rest : [2000, 5000, 1000, 10000, 500, 5000, 10000][i % 7]!
      rest -= amount
      all.push({
        id: String(8700001 + all.length),
        userId,
        projectId,
        amount,
        paidAt: project.from + (givers.length - i) * step,
      })
    }
  }
})

/** The posts of the reports, by project; the projects' degrees rise with them. */
const REPORTS = [
  [6104, 4001],
  [6105, 4002],
  [6106, 4003],
] as const
allReports.alsoSeed('projects', (all, world) => {
  // The place in REPORTS is the degree, and only degree 0 gets videos, three of them.
  for (const [degree, [projectId, id]] of REPORTS.entries())
    all.set(id, reportOn(world, projectById(world, projectId), degree, degree ? 0 : 3))
})

const UPDATES = [
  '实验室已签收样品，包装完好，正在登记编号。',
  '样品前处理完成，今天上机。',
  '我们在三家不同的商店匿名买到了同一批次的样品。',
  '感谢每一位支持者，费用明细已整理好，欢迎监督。',
  '第一轮数据已出，正在做平行样复核。',
]
allPosts.alsoSeed('projects', (posts, world) => {
  for (const [projectId, id] of REPORTS) {
    const project = projectById(world, projectId)
    posts.push({
      ...reportPost(project, id, project.until + 20 * DAY),
      likes: new Map(crowd(26).map((one) => [one, project.until])),
    })
  }
  for (const [projectId, first, count] of [
    [6104, 4101, 24],
    [6103, 4201, 3],
    [6101, 4301, 1],
  ] as const) {
    const project = projectById(world, projectId)
    // Three pictures of the sample and then two service ones, so looks[3] below is the first
    // service picture.
    const looks = [...picturesOf(world, project), picture('service', 11), picture('service', 10)]
    for (let i = 0; i < count; i++) {
      const content = project.status ? UPDATES[i % UPDATES.length]! : '项目已立项，费用筹满后我们会马上购样送检。'
      // The kinds take turns by i % 3. The number of pictures varies too: posts 0, 3 and 6 show
      // five, two and four.
      const kind = [
        { type: PICTURES, content, urls: looks.slice(0, 5 - (i % 5)) },
        { type: VIDEO, content, urls: [clip((i % 5) + 1).url] },
        {
          type: ARTICLE,
          title: `${project.proposal.sampleName}是怎样检测的`,
          content: `<p>${content}</p><img src="${looks[3]}"><p>每个项目都做两份平行样，结果一致才会写进报告。</p>`,
          urls: [looks[3]!],
        },
      ][i % 3]
      // Posts step back 26 hours each from fifteen days after the end of raising, or from now if
      // that day is still to come. The 24 posts of 6104 therefore lie before its report, which is
      // dated twenty days after the end.
      const at = Math.min(project.until + 15 * DAY, world.now()) - (i + 1) * 26 * HOUR
      posts.push(
        projectPost(project, {
          id: first + i,
          at,
          ...kind,
          likes: new Map(crowd((i * 5 + 8) % 13).map((one) => [one, at])),
        }),
      )
    }
  }
})

const SAID = [
  '正好家里也在用这个，支持！',
  '过程公开得这么细，很放心。',
  '请问大概多久能出结果？',
  '已经转给家里人了。',
]
allComments.alsoSeed('projects', (_, world) => {
  for (const place of [{ projectId: 6101 }, { projectId: 6104 }, { dynamicId: 4001 }, { dynamicId: 4101 }]) {
    const at = world.now() - 20 * HOUR
    // The third remark is the question that both replies below answer. They come at hours 5 and 6,
    // after the last remark at hour 3.
    const [, , asked] = SAID.map((content, i) =>
      keepComment(world, { ...place, userId: personId(11 + i), content, at: at + i * HOUR }),
    )
    for (const [i, content] of ['一般送检后十五个工作日。', '上一个项目差不多三周。'].entries())
      keepComment(world, {
        ...place,
        userId: personId(21 + i),
        content,
        commentId: asked!.id,
        replyId: asked!.id,
        at: at + (5 + i) * HOUR,
      })
  }
})
allComments.alsoSeed('supporter', (_, world) => {
  // Both threads are dated after the report of 6104, which came out 30 days ago.
  for (const [place, days, asked, answered] of [
    [{ projectId: 6104 }, 28, '家里常买这个，支持一下', '我也是，等报告出来再囤'],
    [{ dynamicId: 4001 }, 26, '看完报告放心多了', '下次一起支持别的项目'],
  ] as const) {
    const at = world.now() - days * DAY
    const { id, likes } = keepComment(world, { ...place, userId: USER.member, content: asked, at })
    likes.set(personId(12), at + HOUR)
    keepComment(world, {
      ...place,
      userId: personId(13),
      content: answered,
      commentId: id,
      replyId: id,
      at: at + 2 * HOUR,
    })
  }
})

centreMessages.alsoSeed('projects', (_, world) => {
  // 14 days ago is when 6101 started from proposal 5106. The second message overrides `at` with 30
  // days, the age of report post 4001.
  const told = { read: true, at: world.now() - 14 * DAY }
  tell(world, { id: USER.member }, PROJECT, NEWS.proposalStep, {
    ...told,
    title: '检测需求进度',
    content: '“长粒香米”的检测需求已立项，快邀请朋友一起支持吧',
    about: { quilloJsonVO: { id: '5106', deleteMark: 0 } },
  })
  tell(world, { id: USER.member }, PROJECT, NEWS.projectReported, {
    ...told,
    at: world.now() - 30 * DAY,
    title: '项目进度更新',
    content: `你支持的“${nameOf(projectById(world, 6104))}”出报告了`,
    about: { dynamicId: 4001 },
  })
})
