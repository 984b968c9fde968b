import { people } from '../../build/pictures/shop'
import { DAY, picture } from '../units'
import { records } from '../subject'

/** What somebody wrote in a circle. Everything that readers did with it is kept as their ids. */
export interface Post {
  id: number
  author: number
  title: string
  content: string
  pictures: string[]
  /** The goods that it speaks of. */
  goods: number[]
  at: number
  comments: number
  likes: Set<string>
  collected: Set<string>
}

type Row = [
  author: number,
  goods: number[],
  content: string,
  title?: string,
  more?: { parts?: string[]; comments?: number },
]

const rows: Row[] = [
  [
    5,
    [501],
    '晒后回来厚厚敷一层，十分钟就不烫了，没有黏腻感。已经空瓶两瓶，准备囤夏天的量。',
    '晒后急救就靠它',
    { parts: ['', '-a', '-b'], comments: 12 },
  ],
  [9, [501, 503], '早晚都用，先水后霜，换季没有再泛红。', '', { parts: [''], comments: 3 }],
  [7, [501], '给妈妈买的，她说味道很淡，喜欢。', '', { comments: 1 }],
  [
    11,
    [529],
    '空腹一条，第三天开始就规律了。蓝莓味酸酸甜甜的，孩子也肯吃。',
    '肠胃小记',
    { parts: ['', '-a'], comments: 8 },
  ],
  [10, [516], '陈皮放得越久越香，冷泡也好喝。', '', { parts: [''], comments: 2 }],
  [8, [540], '刻了女儿的名字，她带去学校，说同学都想要。', '会说话的杯子', { parts: ['', '-c'], comments: 21 }],
  ...Array.from({ length: 11 }, (_, i): Row => [
    3 + (i % 9),
    [507],
    `第${i + 1}次回购，泡沫细腻，洗完脸不紧绷。`,
    '',
    { parts: i % 3 ? [] : [''], comments: i },
  ]),
]

export const makePosts = (now: number): Post[] =>
  rows.map(([author, goods, content, title = '', { parts = [], comments = 0 } = {}], i) => ({
    id: 3001 + i,
    author: ((author - 1) % people.length) + 1,
    title,
    content,
    goods,
    comments,
    at: now - (i + 0.3) * DAY,
    pictures: parts.map((part) => picture('goods', goods[0]! - 500, part)),
    likes: new Set(Array.from({ length: (i * 13) % 40 }, (_, n) => `reader ${n}`)),
    collected: new Set(Array.from({ length: i % 7 }, (_, n) => `reader ${n}`)),
  }))

export const allPosts = records('posts', (world): Post[] => makePosts(world.now()))
/** Who follows whom, as "reader author". */
export const allFollows = records('follows', () => new Set<string>())
