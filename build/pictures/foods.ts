// The encyclopedia's foods in the local back end, and their pictures.
import { backdrop, put, type Table } from './shapes.ts'

/** `as`: how it can be had. */
type Food = [name: string, glyph: string, remark: string, as?: 'ordinary' | 'organic']

/**
 * Group, then kind, then foods. The two colours of `ground` are handed to `backdrop` for every
 * food of the group. A food's glyph also names its picture files, so no glyph may stand twice in
 * the whole list: the later food's pictures would silently replace the earlier ones, on another
 * ground if the groups differ.
 */
export const foodGroups: { name: string; ground: [string, string]; groups: Record<string, Food[]> }[] = [
  {
    name: '新鲜蔬菜',
    ground: ['#F1FAEA', '#D5EEC3'],
    groups: {
      叶菜类: [
        ['小白菜', 'leafy-green', '质地脆嫩，含钙和维生素C。急火快炒，营养留得更多。'],
        ['西兰花', 'broccoli', '富含膳食纤维和叶酸。淡盐水浸泡后焯水一分钟，口感最好。'],
        ['香菜', 'herb', '香气浓郁，出锅前再放，用来提味。', 'ordinary'],
      ],
      根茎类: [
        ['胡萝卜', 'carrot', '富含胡萝卜素，和油脂一起烹调更易吸收。'],
        ['土豆', 'potato', '可以代替部分主食。发芽或变绿的不要吃。', 'ordinary'],
        ['红薯', 'roasted-sweet-potato', '香甜软糯，饱腹感强，蒸着吃最清淡。', 'organic'],
      ],
      瓜茄类: [
        ['番茄', 'tomato', '酸甜多汁，做熟后番茄红素更易吸收。'],
        ['黄瓜', 'cucumber', '含水量高、热量低，适合凉拌。'],
        ['茄子', 'eggplant', '带皮蒸熟再拌，比油炒清爽。', 'ordinary'],
      ],
      菌菇类: [['香菇', 'brown-mushroom', '味道鲜美，干品用温水泡发，适合炖汤。']],
    },
  },
  {
    name: '时令水果',
    ground: ['#FFF5EA', '#FFDDBD'],
    groups: {
      仁果类: [
        ['苹果', 'red-apple', '果胶丰富，洗净后可以带皮吃。'],
        ['秋月梨', 'pear', '清甜多汁，秋冬可与银耳同炖。'],
      ],
      浆果类: [
        ['蓝莓', 'blueberries', '富含花青素。表面的白霜是果粉，吃之前再洗。', 'organic'],
        ['草莓', 'strawberry', '维生素C含量高，不耐存放，现买现吃。'],
        ['葡萄', 'grapes', '糖分较高，一次一小串即可。', 'ordinary'],
      ],
      柑橘类: [
        ['蜜橘', 'tangerine', '皮薄易剥，白色的橘络也可以吃。'],
        ['柠檬', 'lemon', '切片后用温水冲泡，清香不涩。', 'ordinary'],
      ],
      瓜果类: [['西瓜', 'watermelon', '消暑解渴，切开后冷藏并尽快吃完。', 'ordinary']],
    },
  },
  {
    name: '粮油蛋奶',
    ground: ['#FFFBE8', '#F8E9B4'],
    groups: {
      谷物类: [
        ['糙米', 'sheaf-of-rice', '保留了米糠和胚芽，煮之前先浸泡两小时。', 'organic'],
        ['玉米', 'ear-of-corn', '粗粮中的常客，带一层苞叶煮更香。'],
      ],
      坚果类: [
        ['花生', 'peanuts', '每天一小把。放在干燥处，发霉的不能吃。'],
        ['板栗', 'chestnut', '淀粉含量高，吃了可以少吃些主食。', 'ordinary'],
      ],
      蛋奶类: [
        ['鸡蛋', 'egg', '优质蛋白的来源，水煮最容易消化。'],
        ['牛奶', 'glass-of-milk', '补钙的好选择，每天约300毫升。'],
      ],
    },
  },
]

/**
 * Two pictures for each food, under paths made from its glyph: `carrot` gives `foods/carrot.png`
 * with one glyph and `foods/carrot-2.png` with two of different sizes, both 600 by 600. The 24
 * foods above thus make 48 entries. Kinds and remarks play no part here, so they can change
 * freely, while another glyph changes the paths, and whatever names the old ones has to follow.
 */
export const foodPictures: Table = Object.fromEntries(
  foodGroups.flatMap(({ ground, groups }) =>
    Object.values(groups)
      .flat()
      .flatMap(([, glyph]) => [
        [`foods/${glyph}.png`, backdrop(600, 600, ...ground, () => put(`emoji:${glyph}`, 300, 310, 340))],
        [
          `foods/${glyph}-2.png`,
          backdrop(
            600,
            600,
            ...ground,
            () => put(`emoji:${glyph}`, 200, 270, 230) + put(`emoji:${glyph}`, 390, 360, 280),
          ),
        ],
      ]),
  ),
)
