// The three stages of every scheme, and the bags that are sold for them.
export interface StageBag {
  name: string
  remark: string
  /** Pieces by goods. */
  goods?: Record<number, number>
  /** The kind of card, and how many of its packages go with it. */
  card?: [id: number, packages: number]
}
interface Stage {
  /**
   * Requests look a stage up by this number, so it has to be unique.
   */
  stageId: number
  stageName: string
  info: string
  bags: StageBag[]
}

/**
 * Builds HTML and inserts the texts unescaped, so a "<" in them would act as markup. The meals are
 * matched by position and must be three: breakfast, lunch, dinner. A missing one would print as
 * "undefined".
 */
const info = (aim: string, meals: string[], habits: string[]) =>
  `<p>${aim}</p><h3>一日三餐</h3>${['早餐', '午餐', '晚餐'].map((meal, i) => `<p><b>${meal}</b>　${meals[i]}</p>`).join('')}` +
  `<h3>每天做到</h3>${habits.map((habit, i) => `<p>${i + 1}. ${habit}</p>`).join('')}`

/**
 * Goods ids must be known to goodById, or fastBuyGoodsDetail refuses the whole stage. Number-like
 * keys are enumerated in rising order, so { 522: 2, 521: 1 } is listed with 521 first, however it
 * is written.
 */
export const stages: Stage[] = [
  {
    stageId: 1,
    stageName: '清理期',
    info: info(
      '第 1 至 2 周。先给肠道减负，不必急着看体重。',
      ['燕麦粥一碗，水煮蛋一个', '杂粮饭一拳，清蒸鱼一掌，绿叶菜两捧', '菌菇豆腐汤，凉拌时蔬'],
      ['喝足 1500 毫升温水，不喝含糖饮料', '晚上八点以后不再进食', '饭后散步二十分钟', '十一点前入睡'],
    ),
    bags: [
      { name: '肠道清理包', remark: '一份可用两周', goods: { 529: 1, 531: 2 } },
      { name: '到店温养', remark: '每周一次，帮助放松', card: [4204, 0] },
    ],
  },
  {
    stageId: 2,
    stageName: '调理期',
    info: info(
      '第 3 至 8 周。补足膳食纤维，把有益菌养起来。',
      ['无糖酸奶，全麦面包，一小把坚果', '荞麦面，鸡胸肉，三种颜色的蔬菜', '蒸红薯，虾仁西兰花'],
      ['每天吃够十二种食物', '先吃菜，再吃肉，最后吃主食', '每周快走或游泳三次，每次四十分钟', '每周固定一天早晨称重'],
    ),
    bags: [
      { name: '高纤早餐包', remark: '一份可用一个月', goods: { 522: 2, 521: 1 } },
      { name: '全年调理', remark: '年卡加两份权益包', card: [4202, 2] },
    ],
  },
  {
    stageId: 3,
    stageName: '巩固期',
    info: info(
      '第 9 至 12 周。把新的吃法变成习惯，再做一次菌群检测。',
      ['五谷粉一杯，时令水果', '家常菜七分饱，主食一半换成粗粮', '杂豆粥，清炒时蔬'],
      ['每周可以有一顿随心餐', '加入两次力量练习', '第十二周复查肠道菌群'],
    ),
    bags: [{ name: '巩固复查包', remark: '代餐、零食和复检采样盒', goods: { 525: 1, 524: 2, 662: 1 } }],
  },
]
