/*
 * Defines the circles of the feed, the topics inside them and who may post where. Circles carry
 * fixed ids, and a topic points to its circle through circleId. Following a topic is kept apart
 * from the topics, as text pairs in one set. A closed circle takes posts from official accounts
 * only, which mayPostIn decides.
 */
import type { User } from '../account/users'
import { records } from '../subject'
import { picture } from '../units'

export interface Circle {
  id: number
  name: string
  introduction: string
  logoPic: string
  coverPic: string
  /** Only official accounts post here. */
  closed?: boolean
}
export interface Topic {
  id: number
  circleId: number
  name: string
  introduction: string
  topicPic: string
  top?: boolean
}

const circle = (
  id: number,
  name: string,
  introduction: string,
  logo: number,
  cover: number,
  closed = false,
): Circle => ({
  id,
  name,
  introduction,
  closed,
  logoPic: picture('news', logo),
  coverPic: picture('news', cover),
})
export const allCircles = records('feedCircles', (): Circle[] => [
  circle(1, '好物分享', '用过才敢说：晒晒你的空瓶、回购和踩过的坑。', 1, 7),
  circle(2, '健康饮食', '一日三餐，吃得明白。食谱、茶饮和肠道小知识都在这里。', 3, 6),
  circle(3, '运动打卡', '每天动一动，互相做个伴。', 5, 5),
  circle(4, '官方资讯', '新品、门店活动和检测进展，第一时间告诉你。', 8, 8, true),
])

/**
 * The first number is a circle's id and must be one of those above. Circle 3 has no topics.
 */
const topics: [circleId: number, name: string, introduction: string, picture: number, top?: boolean][] = [
  [1, '换季护肤', '天气一变就泛红起皮？聊聊你的换季办法。', 1, true],
  [1, '空瓶记', '用到见底的才是真爱。', 7, true],
  [1, '带娃好物', '省心的小东西，让爸妈多睡十分钟。', 8],
  [1, '睡个好觉', '香薰、枕头和睡前的小习惯。', 4],
  [1, '厨房小帮手', '顺手的锅碗瓢盆。', 3],
  [1, '送给妈妈', '她嘴上说不要，其实天天在用。', 7],
  [2, '今天喝什么茶', '冷泡热泡都可以，晒出你的那一杯。', 2, true],
  [2, '十分钟早餐', '再忙也要好好吃早饭。', 3],
  [2, '肠道好朋友', '益生菌、膳食纤维和你的真实感受。', 6],
  [2, '轻食午餐', '带饭上班的第N天。', 6],
  [2, '节气食养', '跟着节气吃饭。', 7],
  [4, '门店活动', '周末来店里坐坐。', 8],
  [4, '新品上市', '先看先试。', 1],
  [4, '公益检测', '大家一起送检，结果全部公开。', 5],
]
/**
 * Ids come from the position, starting at 101, so 今天喝什么茶 in seventh place is 107. Add new topics
 * at the end: a row put in between would shift the ids after it and misdirect stored follows.
 */
export const allTopics = records('feedTopics', (): Topic[] =>
  topics.map(([circleId, name, introduction, number, top], i) => ({
    id: 101 + i,
    circleId,
    name,
    introduction,
    top,
    topicPic: picture('news', number),
  })),
)
/** Who follows which topic, as "reader topic". */
export const topicFollows = records('topicFollows', () => new Set<string>())

/**
 * Takes a missing user too and answers false for it.
 */
export const isOfficial = (user?: User) => user?.role === 'official'
export const mayPostIn = (user: User, { closed }: Circle) => !closed || isOfficial(user)
