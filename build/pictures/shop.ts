// What the local shop's own pictures show. The back end names its goods, stores and people after these lists.
// The first entry of `goods` is /static/images/shop/goods/01.png, its detail pictures are 01-a.png, 01-b.png and 01-c.png.

export type Pack =
  | 'bottle'
  | 'box'
  | 'can'
  | 'dropper'
  | 'flask'
  | 'jar'
  | 'pills'
  | 'pouch'
  | 'pump'
  | 'sachet'
  | 'spray'
  | 'tube'

/**
 * An article as data only. For the drawing, `pack` in packs.ts takes three of these fields: the
 * packaging, the colour and the glyph. The glyph is written without a prefix, 'herb' and not
 * 'emoji:herb', since packs.ts puts 'emoji:' before it. It is a plain string, so the compiler
 * checks the spelling of a packaging but not that of a glyph.
 */
export interface Good {
  /**
   * Holds the size or count too where there is one, as in '150ml' or '10片'; there is no separate
   * field for it. The drawings in packs.ts don't write it. letters.mjs collects from shop.ts only
   * texts that follow `title:` or `line:`, so a new character in a name does not reach
   * letters.json by this list. `write` throws for a character it lacks, so a name has to be
   * covered there before it is drawn as words.
   */
  name: string
  /**
   * The group the article belongs to, not its packaging, although the parameter `kind` of `pack`
   * means the packaging. Any string passes the type check, so a misspelt group quietly becomes a
   * new one. Articles of one group need not stand together: '营养补充' appears before and after the
   * entries of '益生菌', so code that groups them has to compare the values and not rely on
   * neighbours.
   */
  kind: string
  /** The packaging that is drawn; without one the glyph itself is the article. */
  pack?: Pack
  /**
   * One colour gives the whole packaging its look. The body's four stops are made from it, three
   * of them through `lighter`, and so are the small print and the brand's mark on the label. For
   * '#57C4A1' the stop at 0.45 is that very colour, and the others are shades of it. The entries
   * are all written as # with six hex digits; keep to that form, since the value goes both into
   * SVG attributes and into `lighter`.
   */
  colour: string
  /** Glyph on the label and beside the article, from the emoji set. */
  glyph: string
}

/**
 * The place in the list is the article's number, so the order is part of the data. Put something
 * before the third entry and the face cream moves from 03 to 04, with its detail pictures, while
 * whatever still uses the old number shows another article. Add new ones at the end. Four entries
 * have no packaging: the pan, the lunch box, the glass baby bottle and the bear. Glyphs repeat,
 * 'tangerine' stands for three articles, so a glyph can't serve as a key.
 */
export const goods: Good[] = [
  { name: '芦荟舒缓保湿精华水 150ml', kind: '护肤', pack: 'bottle', colour: '#57C4A1', glyph: 'herb' },
  { name: '烟酰胺亮肤精华液 30ml', kind: '护肤', pack: 'dropper', colour: '#F2A65A', glyph: 'tangerine' },
  { name: '玻尿酸补水面霜 50g', kind: '护肤', pack: 'jar', colour: '#69B5E8', glyph: 'droplet' },
  { name: '玫瑰柔润身体乳 300ml', kind: '护肤', pack: 'pump', colour: '#EE8FA5', glyph: 'rose' },
  { name: '维C焕亮眼霜 20g', kind: '护肤', pack: 'tube', colour: '#F3C24B', glyph: 'lemon' },
  { name: '樱花清透防晒乳 50ml', kind: '护肤', pack: 'tube', colour: '#F3A3BE', glyph: 'cherry-blossom' },
  { name: '氨基酸温和洁面乳 120g', kind: '洁面清洁', pack: 'tube', colour: '#7CC7DD', glyph: 'bubbles' },
  { name: '茶树净澈卸妆水 300ml', kind: '洁面清洁', pack: 'pump', colour: '#6DBE82', glyph: 'leafy-green' },
  { name: '燕麦舒缓沐浴露 500ml', kind: '洗护', pack: 'pump', colour: '#D9B382', glyph: 'sheaf-of-rice' },
  { name: '生姜养发洗发水 500ml', kind: '洗护', pack: 'pump', colour: '#C98A55', glyph: 'ginger-root' },
  { name: '椰油滋养护发素 200ml', kind: '洗护', pack: 'tube', colour: '#A58B78', glyph: 'coconut' },
  { name: '蜂蜜滋养面膜 10片', kind: '面膜', pack: 'sachet', colour: '#EFB144', glyph: 'honey-pot' },
  { name: '胶原蛋白补水面膜 10片', kind: '面膜', pack: 'sachet', colour: '#6FA8DC', glyph: 'droplet' },
  { name: '绿豆清洁泥膜 100g', kind: '面膜', pack: 'jar', colour: '#8DBF6A', glyph: 'pea-pod' },
  { name: '蓝莓睡眠面膜 80g', kind: '面膜', pack: 'jar', colour: '#8C8FDB', glyph: 'blueberries' },
  { name: '陈皮白茶 100g', kind: '茶饮', pack: 'can', colour: '#E08B45', glyph: 'tangerine' },
  { name: '茉莉绿茶 80g', kind: '茶饮', pack: 'pouch', colour: '#7DBB8A', glyph: 'white-flower' },
  { name: '菊花枸杞茶 30包', kind: '茶饮', pack: 'pouch', colour: '#E5B94E', glyph: 'blossom' },
  { name: '红糖姜茶 12袋', kind: '茶饮', pack: 'box', colour: '#B5694B', glyph: 'ginger-root' },
  { name: '高山乌龙茶 200g', kind: '茶饮', pack: 'can', colour: '#5C8F73', glyph: 'teapot' },
  { name: '每日坚果 30包', kind: '健康食品', pack: 'box', colour: '#C79A62', glyph: 'peanuts' },
  { name: '有机燕麦片 1kg', kind: '健康食品', pack: 'pouch', colour: '#D2A768', glyph: 'bowl-with-spoon' },
  { name: '百花蜂蜜 500g', kind: '健康食品', pack: 'jar', colour: '#F0AE35', glyph: 'honeybee' },
  { name: '冻干草莓脆 60g', kind: '健康食品', pack: 'pouch', colour: '#EC6F76', glyph: 'strawberry' },
  { name: '五谷代餐粉 500g', kind: '健康食品', pack: 'can', colour: '#DDB047', glyph: 'ear-of-corn' },
  { name: '特级初榨橄榄油 500ml', kind: '健康食品', pack: 'bottle', colour: '#93A54A', glyph: 'olive' },
  { name: '长粒香米 5kg', kind: '健康食品', pack: 'pouch', colour: '#6FB7A9', glyph: 'cooked-rice' },
  { name: '深海鱼油软胶囊 60粒', kind: '营养补充', pack: 'pills', colour: '#4E97C9', glyph: 'fish' },
  { name: '蓝莓益生菌冻干粉 20条', kind: '益生菌', pack: 'box', colour: '#7F86D6', glyph: 'blueberries' },
  { name: '复合益生菌胶囊 60粒', kind: '益生菌', pack: 'pills', colour: '#33C2B4', glyph: 'pill' },
  { name: '果蔬膳食纤维饮 10瓶', kind: '益生菌', pack: 'bottle', colour: '#86C15A', glyph: 'green-apple' },
  { name: '维生素C咀嚼片 90片', kind: '营养补充', pack: 'pills', colour: '#F09A3E', glyph: 'tangerine' },
  { name: '胶原蛋白肽饮 10瓶', kind: '营养补充', pack: 'bottle', colour: '#F29C93', glyph: 'peach' },
  { name: '高钙奶粉 800g', kind: '营养补充', pack: 'can', colour: '#6DAFE0', glyph: 'glass-of-milk' },
  { name: '柠檬浓缩洗洁精 1kg', kind: '家居清洁', pack: 'pump', colour: '#E9C53F', glyph: 'lemon' },
  { name: '向日葵洗衣液 2kg', kind: '家居清洁', pack: 'bottle', colour: '#5AA6D8', glyph: 'sunflower' },
  { name: '竹浆本色抽纸 24包', kind: '家居清洁', pack: 'box', colour: '#A9BC7B', glyph: 'panda' },
  { name: '风信子香薰蜡烛 180g', kind: '家居生活', pack: 'jar', colour: '#A58FD6', glyph: 'hyacinth' },
  { name: '床品除螨喷雾 300ml', kind: '家居清洁', pack: 'spray', colour: '#5FBFC9', glyph: 'sparkles' },
  { name: '不锈钢保温杯 500ml', kind: '厨房', pack: 'flask', colour: '#33A79B', glyph: 'leaf-fluttering-in-wind' },
  { name: '麦饭石不粘煎锅 28cm', kind: '厨房', colour: '#F0B27A', glyph: 'cooking' },
  { name: '日式分格便当盒', kind: '厨房', colour: '#E48A7A', glyph: 'bento-box' },
  { name: '婴儿润肤霜 100g', kind: '母婴', pack: 'tube', colour: '#F5BB8B', glyph: 'baby-bottle' },
  { name: '婴儿手口湿巾 80片', kind: '母婴', pack: 'sachet', colour: '#8CCFC0', glyph: 'baby-chick' },
  { name: '儿童草莓牙膏 60g', kind: '母婴', pack: 'tube', colour: '#F07F8E', glyph: 'strawberry' },
  { name: '宽口径玻璃奶瓶 240ml', kind: '母婴', colour: '#8EC5EA', glyph: 'baby-bottle' },
  { name: '安抚毛绒小熊', kind: '母婴', colour: '#D8A77B', glyph: 'teddy-bear' },
  { name: '儿童坚果奶酪棒 20支', kind: '母婴', pack: 'pouch', colour: '#F2C14E', glyph: 'cheese-wedge' },
]

/** /static/images/shop/service/01.png …: what the stores offer. */
export const services = [
  { name: '面部深层清洁护理', colour: '#8CCFC0', glyph: 'woman-getting-massage-light' },
  { name: '肩颈舒缓调理', colour: '#F0B27A', glyph: 'man-getting-massage-light' },
  { name: '足底草本泡浴', colour: '#9CC97F', glyph: 'foot-light' },
  { name: '艾草温养', colour: '#E2A36A', glyph: 'herb' },
  { name: '头皮养护', colour: '#A9A3E0', glyph: 'hair-pick' },
  { name: '热石全身舒缓', colour: '#D59A86', glyph: 'hot-springs' },
  { name: '瑜伽体态课', colour: '#F3A3BE', glyph: 'woman-in-lotus-position-light' },
  { name: '体质检测与咨询', colour: '#7CB8E2', glyph: 'stethoscope' },
  { name: '微压氧舱', colour: '#7FC4EC', glyph: 'bubbles' },
  { name: '菌群移植', colour: '#9CCB86', glyph: 'microbe' },
  { name: '菌群检测', colour: '#8FB4EA', glyph: 'test-tube' },
  { name: '接机', colour: '#9FB6D9', glyph: 'airplane-arrival' },
  { name: '女性体检', colour: '#F3A3BE', glyph: 'tulip' },
  { name: '心脑血管体检', colour: '#F0A08C', glyph: 'anatomical-heart' },
  { name: '入职体检', colour: '#9CC97F', glyph: 'clipboard' },
]

/** /static/images/shop/card/01.png …: service cards; 01-back.png … are the grounds of their faces. */
export const cards = [
  { colour: '#1B9E91', glyph: 'bubbles' },
  { colour: '#A8834A', glyph: 'crown' },
  { colour: '#CF6A8C', glyph: 'cherry-blossom' },
  { colour: '#D97B43', glyph: 'hot-springs' },
  { colour: '#4A7FC1', glyph: 'lotus' },
  { colour: '#7A6CC4', glyph: 'wrapped-gift' },
]

/** /static/images/shop/meal/01.png …: the stores' kitchen. */
export const meals = [
  { name: '时蔬沙拉碗', colour: '#A5CF7E', glyph: 'green-salad' },
  { name: '菌菇养生汤', colour: '#E2B07A', glyph: 'pot-of-food' },
  { name: '杂粮饭套餐', colour: '#F0C27A', glyph: 'curry-rice' },
  { name: '清炒虾仁', colour: '#F2A58C', glyph: 'fried-shrimp' },
  { name: '手工蒸饺', colour: '#D8C3A5', glyph: 'dumpling' },
  { name: '鲜果酸奶杯', colour: '#F3A9B8', glyph: 'strawberry' },
  { name: '红枣桂圆茶', colour: '#E29A7C', glyph: 'teacup-without-handle' },
  { name: '全麦三明治', colour: '#E9C68B', glyph: 'sandwich' },
]

/** /static/images/shop/store/01.png …: store fronts. */
export const stores = [
  { name: '滨江旗舰店', colour: '#33C2B4' },
  { name: '中山路体验店', colour: '#F2A65A' },
  { name: '湖滨生活馆', colour: '#69B5E8' },
  { name: '高新区服务中心', colour: '#8C8FDB' },
  { name: '老城门店', colour: '#E4807A' },
  { name: '大学城店', colour: '#8DBF6A' },
]

/** /static/images/shop/people/01.png …: avatars. */
export const people = [
  { name: '林晓月', colour: '#FAD4D8', glyph: 'woman-light' },
  { name: '陈志远', colour: '#CFE6F7', glyph: 'man-light' },
  { name: '王雨桐', colour: '#D5F0EB', glyph: 'girl-light' },
  { name: '李建国', colour: '#E6E0F5', glyph: 'old-man-light' },
  { name: '赵佳宁', colour: '#FCE5C8', glyph: 'woman-curly-hair-light' },
  { name: '周明轩', colour: '#D9EED0', glyph: 'boy-light' },
  { name: '吴秀兰', colour: '#F6DCEB', glyph: 'old-woman-light' },
  { name: '郑浩然', colour: '#D4E3F7', glyph: 'man-beard-light' },
  { name: '孙思琪', colour: '#FBE0D2', glyph: 'woman-office-worker-light' },
  { name: '黄子豪', colour: '#DDEFE3', glyph: 'man-student-light' },
  { name: '徐婉清', colour: '#E5E3F8', glyph: 'woman-health-worker-light' },
  { name: '何大勇', colour: '#FBEBC6', glyph: 'man-cook-light' },
]

/** /static/images/shop/banner/01.png …: wide pictures for the home page; 01-plain.png … are the same without words, start/01.png … as tall as a phone. */
export const banners = [
  {
    title: '春日焕肤季',
    line: '温和清洁 水润一整天',
    colours: ['#FFE1E6', '#FFB3C1'],
    ink: '#B8425C',
    glyphs: ['rose', 'cherry-blossom', 'lotion-bottle'],
  },
  {
    title: '肠道好朋友',
    line: '益生菌与膳食纤维',
    colours: ['#D2F4EF', '#86DACF'],
    ink: '#14776C',
    glyphs: ['green-apple', 'glass-of-milk', 'blueberries'],
  },
  {
    title: '新茶上市',
    line: '一杯好茶 慢慢生活',
    colours: ['#EAF5D8', '#B5D98D'],
    ink: '#4C7A22',
    glyphs: ['teapot', 'leafy-green', 'teacup-without-handle'],
  },
  {
    title: '会员日',
    line: '好礼相迎 天天有惊喜',
    colours: ['#FFEBC7', '#FFC46E'],
    ink: '#A4590B',
    glyphs: ['wrapped-gift', 'shopping-bags', 'party-popper'],
  },
  {
    title: '母婴专场',
    line: '温柔呵护每一天',
    colours: ['#E1EDFF', '#A9C9F7'],
    ink: '#2F5FA8',
    glyphs: ['baby-bottle', 'teddy-bear', 'balloon'],
  },
  {
    title: '门店体验',
    line: '体质检测 健康更懂你',
    colours: ['#EEE7FC', '#C3B1EE'],
    ink: '#5F47A0',
    glyphs: ['lotus', 'candle', 'stethoscope'],
  },
  {
    title: '公益检测',
    line: '结果公开 用品更安心',
    colours: ['#DDF3FB', '#9AD5EC'],
    ink: '#1C6A8A',
    glyphs: ['microscope', 'test-tube', 'sheaf-of-rice'],
  },
]

/** /static/images/shop/news/01.png …: covers of articles and posts. */
export const news = [
  { name: '换季护肤的五个小习惯', colour: '#F7B7C2', glyph: 'blossom' },
  { name: '一杯好茶的正确泡法', colour: '#BFDD9E', glyph: 'teapot' },
  { name: '早餐怎么吃更有营养', colour: '#FBD38B', glyph: 'pancakes' },
  { name: '睡得好，精神才好', colour: '#AEB6EA', glyph: 'crescent-moon' },
  { name: '每天走一万步有用吗', colour: '#9FDCD0', glyph: 'running-shoe' },
  { name: '认识你的肠道朋友', colour: '#F3C39F', glyph: 'green-salad' },
  { name: '周末去郊外看花', colour: '#A9D4F3', glyph: 'sunflower' },
  { name: '新店开业，好礼相迎', colour: '#F7A99A', glyph: 'party-popper' },
]

/** /static/images/shop/menu/01.png …: the icon menu of the home page. */
export const menu = [
  { name: '领券中心', colour: '#FDE0DC', glyph: 'admission-tickets' },
  { name: '积分商城', colour: '#FFF0C9', glyph: 'coin' },
  { name: '门店服务', colour: '#D5F0EB', glyph: 'convenience-store' },
  { name: '健康圈子', colour: '#DDEBFF', glyph: 'people-hugging' },
  { name: '公益检测', colour: '#EAE2FB', glyph: 'microscope' },
  { name: '会员升级', colour: '#FFE9C2', glyph: 'crown' },
  { name: '碧泠', colour: '#D4EEF8', glyph: 'droplet' },
  { name: '赤岩', colour: '#F9DACB', glyph: 'mountain' },
  { name: '新人专享', colour: '#FFE1E6', glyph: 'hatching-chick' },
  { name: '臻野农场', colour: '#E0F3D3', glyph: 'seedling' },
]

/** /static/images/shop/brand/01.png …: logos. */
export const brands = [
  { name: '碧泠', colour: '#3FA9D6', glyph: 'droplet-half-2-filled' },
  { name: '赤岩', colour: '#D9694A', glyph: 'mountain' },
  { name: '泓屿门店', colour: '#2C8FC4', glyph: 'own:halden' },
]
