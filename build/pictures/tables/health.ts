// Stores, services, cards, health checks and the farm: stemCells/, detection/, vespersea/, land/, organic/ …
import * as c from '../colours.ts'
import { foodPictures } from '../foods.ts'
import { write } from '../letters.ts'
import { all, grade, logo, phone, within } from '../motifs.ts'
import {
  arrow,
  backdrop,
  chip,
  corner,
  disc,
  line,
  picture,
  put,
  result,
  scene,
  stamp,
  tag,
  tile,
  type Picture,
  type Table,
} from '../shapes.ts'
import { detection, draw } from './detection.ts'

/**
 * Builds the pictures for stores, bookings, health checks, the farm and a few smaller folders, and
 * merges them into the one table health. Small builders such as figure, entry, scan, palm, steps
 * and landscape return a Picture whose body is a function giving SVG text; the tables call them
 * with words, glyphs and colours. The tables are filled while the module loads, so a builder
 * written as a const has to stand above the table that calls it. Pairs of hands come from one
 * drawing, flipped for the right side.
 */
const figure = (name: string, chosen: boolean): Picture =>
  picture(
    240,
    240,
    () => `
  <circle cx="120" cy="120" r="${chosen ? 112 : 118}" fill="${chosen ? '#D9F3F0' : '#EEF0F2'}" ${chosen ? `stroke="${c.green}" stroke-width="8"` : ''}/>
  <g opacity="${chosen ? 1 : 0.6}">${put(`emoji:${name}`, 120, 124, 168)}</g>`,
  )

/**
 * Starts words at x 40 whatever their length. The at method takes the middle of the text, so half
 * the measured width is added: words 200 wide get their middle at 140 and run from 40 to 240. Both
 * lines of an entry go through here and so share a left edge.
 */
function fromLeft(words: string, size: number, y: number, ink: string) {
  // Written first without a place, because the width is known only from this result and depends on
  // both the words and the size.
  const text = write(words, size)
  return text.at(40 + text.width / 2, y, ink)
}
/** A wide door on the hub's first tab. */
const entry = (title: string, about: string, glyph: string, ground: string, ink: string): Picture =>
  picture(
    702,
    180,
    () => `<rect width="702" height="180" rx="16" fill="${ground}"/><circle cx="600" cy="90" r="120" fill="#fff" opacity="0.45"/>
  ${put(`emoji:${glyph}`, 596, 90, 116)}${fromLeft(title, 44, 66, ink)}${fromLeft(about, 26, 124, ink)}`,
  )

/**
 * Keys are file names and get their folder in health at the end, so a changed spelling is a
 * different path. A list of names separated by spaces shares one picture through all. In demo.jpg
 * the rows mix text and numbers in one array, which TypeScript widens to string or number, hence
 * String and Number at the point of use. In the reports the bar length is 150 plus a remainder
 * below 110, so it looks uneven but is the same on each build: row 1 gives 203 on page 1 and 256
 * on page 2, and no bar reaches the second column at 430.
 */
const stores: Table = {
  'entry-doctor.png': entry('在线问诊', '合作推荐专区', 'stethoscope', '#E1EDFF', '#2F5FA8'),
  'entry-detection.png': entry('体质检测', '健康更懂你', 'lotus', '#EEE7FC', '#5F47A0'),
  'entry-flora.png': entry('肠道检测', '肠道好朋友', 'microscope', '#D2F4EF', '#14776C'),
  ...all('Unchecked makeAnAppointment_select makeAnAppointment_select-1', line('circle', c.grey)),
  ...all('check check1 select_active', line('circle-check-filled', c.green)),
  'close_icon.png': line('circle-x-filled', c.grey),
  'select_close_icon.png': line('x', c.faint),
  'select_icon.png': line('filter', c.soft),
  'halden_back_ionc.png': arrow('left', c.ink),
  'topAndbottom1.png': line('caret-up-down-filled', c.grey, 64),
  'topAndbottom.png': line('caret-up-down-filled', c.green, 64),

  'id_icon.png': line('id', c.green),
  'tel_icon.png': line('phone', c.green),
  'phone_icon.png': line('phone-call', c.green),
  'address_icon.png': line('navigation', c.green),
  'notice.png': line('speakerphone', c.orange),
  'payment_method.png': line('wallet', c.green),
  'cart.png': disc('shopping-cart', c.green, 96),
  'ddyz_icon.png': line('building-store', c.green),
  'zjyz_icon.png': line('home', c.green),
  'gfmz_icon.png': line('building-hospital', c.green),
  'zxmz_icon.png': line('device-mobile-message', c.green),
  'storeHome_icon.png': chip('calendar-event'),

  'zd_icon.png': grade('总代'),
  'ybzd_icon.png': grade('预备总代'),
  'vip_icon.png': grade('VIP客户'),
  'pthy_icon.png': grade('普通会员'),
  'valtePlaceAnOrder.png': tag('代客下单', ['#4FCFC2', c.green, c.onGreen]),
  'valetAppointment.png': tag('代客预约', ['#7FB7F2', '#4C8FE0']),
  'customer.png': tag('客户', ['#7FB7F2', '#4C8FE0']),
  'kaika_icon.png': tag('开卡', ['#4FCFC2', c.green, c.onGreen]),
  'zzb_icon.png': tag('权益包', ['#FFB877', '#F58A4B']),
  'zixuan.png': tag('自选', ['#7FB7F2', '#4C8FE0']),
  'tuijian.png': tag('推荐', ['#FFB877', '#F58A4B']),
  'no_activity.png': tag('未激活', ['#E9ECEF', '#DDE1E6', c.soft]),

  'cardState1.png': stamp('已过期'),
  'cardState2.png': stamp('已失效'),
  'cardState3.png': stamp('已退款', c.red),
  'cardState4.png': stamp('待付款', c.orange),
  'cardState5.png': stamp('已用完'),
  'ytk_icon.png': stamp('已退款', c.red),
  'ygq_icon.png': stamp('已过期'),

  // Entries and states of bookings
  'process4.png': chip('circle-check'),
  'process5.png': chip('wallet', c.orange),
  'userContent7.png': chip('circle-check'),
  'userContent14.png': chip('file-search', c.blue),
  'cellReservation1.png': chip('wallet', c.orange),
  'cellReservation4.png': chip('circle-check'),
  'waitGood.png': chip('package-export'),
  'flora2.png': chip('hourglass', c.yellow),
  'flora4.png': chip('test-pipe', c.violet),
  'state_completed_icon.png': disc('check'),
  'dfh_icon.png': disc('package-export', c.blue),
  ...all('success_icon_big addSuccess', result('check')),
  'large_amount_pay.png': tile('cash-banknote', c.orange),
  'zhizhi.png': chip('file-text', c.orange),
  'dianzi.png': chip('mail', c.blue),
  'physicalhalden.png': chip('refresh'),

  'boy_big_icon01.png': figure('man-light', false),
  'boy_big_icon02.png': figure('man-light', true),
  'girl_big_icon01.png': figure('woman-light', false),
  'girl_big_icon02.png': figure('woman-light', true),
  'defaultStorePic.png': logo('halden'),

  // Shadows at both edges of a card
  'shadow_card.png': picture(72, 72, () => `<path d="M72 0v72A72 72 0 0 1 0 0Z" fill="#1F2329" opacity=".1"/>`),
  'shadow_card1.png': picture(72, 72, () => `<path d="M0 0v72A72 72 0 0 0 72 0Z" fill="#1F2329" opacity=".1"/>`),
  'concession_card_blue_bg.png': backdrop(558, 370, '#3F73C4', '#2F5AA8'),
  'schemeBanner.png': backdrop(
    690,
    320,
    '#D2F4EF',
    '#86DACF',
    () =>
      `${write('吃出易瘦体质', 54, 'text', 4).at(220, 132, '#12665E')}${write('免费定制养成方案', 30, 'text', 4).at(220, 202, '#1E8277')}
      ${put('emoji:green-salad', 550, 155, 210)}${put('emoji:green-apple', 462, 235, 84)}`,
  ),
  'seePlan.png': disc('clipboard-list', c.orange),
  'schemeGenerationBg.png': backdrop(750, 1334, '#C9F0EB', '#F7FCFB', '', 90),
  'Group.png': backdrop(
    690,
    140,
    '#DDF5F2',
    '#A9E5DD',
    () => `${write('预约服务 到店享用', 36, 'text', 2).at(250, 70, c.greenDeep)}
    ${put('emoji:lotus', 590, 72, 104)}`,
  ),

  // Samples to look at
  'demo.jpg': phone(
    600,
    800,
    () => `${put('circle-check-filled', 300, 170, 110, c.green)}${write('转账成功', 40).at(300, 268, c.ink)}
    ${write('¥ 5,000.00', 56).at(300, 360, c.ink)}
    ${[
      ['收款户名', 450],
      ['收款账号', 520],
      ['转账时间', 590],
    ]
      .map(
        ([words, y]) => `${write(String(words), 26).at(200, Number(y), c.faint)}
      <rect x="300" y="${Number(y) - 9}" width="170" height="18" rx="9" fill="#E6EAEE"/>`,
      )
      .join('')}
    ${write('示例', 90, 'text', 20).at(300, 700, '#E9F6F4')}`,
  ),
  ...Object.fromEntries(
    [1, 2].map((page) => [
      `report-${page}.png`,
      picture(
        600,
        800,
        () => `<rect width="600" height="800" fill="#EEF3F5"/><rect x="30" y="30" width="540" height="740" rx="12" fill="#fff"/>
    ${write('体检', 44, 'text', 12).at(300, 110, c.greenDeep)}
    ${[0, 1, 2, 3, 4, 5, 6].map((row) => `<rect x="80" y="${190 + row * 64}" width="${150 + ((row * page * 53) % 110)}" height="18" rx="9" fill="#DDE3E8"/><rect x="430" y="${190 + row * 64}" width="90" height="18" rx="9" fill="#A9E5DD"/>`).join('')}
    ${write('示例', 80, 'text', 20).at(300, 690, '#DDF5F2')}`,
      ),
    ]),
  ),
  'manual.png': picture(
    690,
    420,
    () => `<rect width="690" height="420" rx="24" fill="#2D3A45"/>
    <rect x="40" y="40" width="610" height="200" rx="16" fill="#BFEDE6"/>
    ${write('请输入使用码', 36).at(345, 100, c.greenDeep)}
      ${[0, 1, 2, 3, 4, 5].map((i) => `<rect x="${129 + i * 74}" y="140" width="60" height="68" rx="10" fill="#fff"/>`).join('')}
    ${['1', '2', '3', '4', '5', '6']
      .map(
        (n, i) => `<circle cx="${110 + i * 94}" cy="324" r="38" fill="#43525F"/>
      ${write(n, 34).at(110 + i * 94, 324, c.white)}`,
      )
      .join('')}`,
  ),
}

/**
 * Goes through draw and not put, so that the bare word tongue works beside names with the emoji:
 * prefix. The four corner brackets form a square from 84 to 396 around the middle at 240, and a
 * glyph of 250 fits inside it. The caption at 424 lies below the brackets, where the circle is
 * only about 295 wide, so it has to stay short.
 */
const scan = (name: string, words: string): Picture =>
  picture(
    480,
    480,
    () => `<circle cx="240" cy="240" r="236" fill="#E1F6F3"/>
  ${draw(name, 240, 240, 250)}
  <g fill="none" stroke="${c.green}" stroke-width="8" stroke-linecap="round">
    <path d="M84 150v-36a30 30 0 0 1 30-30h36M330 84h36a30 30 0 0 1 30 30v36M396 330v36a30 30 0 0 1-30 30h-36M150 396h-36a30 30 0 0 1-30-30v-36"/></g>
  ${write(words, 30, 'text', 2).at(240, 424, c.greenDeep)}`,
  )

/** An open palm with one of its lines marked. */
const palm = (left: boolean, lines: string[], faded = ''): Picture =>
  picture(
    320,
    320,
    () => `
  <rect width="320" height="320" rx="24" fill="#FFF6EE"/>
  <g transform="${left ? '' : 'translate(320 0) scale(-1 1)'}">${put('emoji:hand-with-fingers-splayed-light', 160, 164, 270)}
  <g fill="none" stroke-width="6" stroke-linecap="round">
    <path d="${faded}" stroke="#C98A63" opacity=".35"/>${lines.map((d) => `<path d="${d}" stroke="${c.red}"/>`).join('')}</g></g>`,
  )
/**
 * Both palm lines are given in the coordinates of the left hand, on the 320 square. They are drawn
 * inside the same group as the emoji, so for a right hand they flip with it: this one starts at x
 * 150 on the left palm and at 170 on the right. Moving or resizing the emoji in palm means fitting
 * both paths again.
 */
const life = 'M150 196c26 10 40 34 38 74'
/**
 * The ming and san pictures use the same two paths with their roles swapped: one goes in the list
 * and turns red, the other is passed as faded and stays a pale brown. The faded path is drawn
 * first, so the red one lies on top where they come close.
 */
const head = 'M132 206c34-8 62 2 88 26'

/**
 * Some names here also occur in stores, such as select_icon.png with a different picture; the
 * folder added in health keeps them apart. handFrame is called here before its declaration, which
 * works because function declarations are hoisted. As a const it would throw while the module
 * loads. The cover for loading paints just the upper half of its 640 square: a green veil that
 * grows from nothing to .55 opacity, closed by a bright line from 316 to 321. The rest stays
 * transparent.
 */
const checks: Table = {
  'close.png': line('x', c.faint),
  'nan.png': line('gender-male', c.blue),
  'nv.png': line('gender-female', c.pink),
  'select_icon.png': line('circle', c.grey),
  'select_icon_act.png': line('circle-check-filled', c.green),
  'three_corner_icon.png': picture(
    48,
    32,
    () => `
    <path d="M6 28 24 6l18 22Z" fill="#fff" stroke="#fff" stroke-width="4" stroke-linejoin="round"/>`,
  ),
  'success_icon_big.png': result('check'),
  'detection_order_icon01.png': disc('wallet', c.orange),
  'detection_order_icon02.png': disc('check'),
  'detection_order_icon03.png': disc('x', c.grey),
  'ai-loading-cover.png': picture(
    640,
    640,
    () => `<linearGradient id="ray" x2="0" y2="1"><stop stop-color="${c.green}" stop-opacity="0"/>
    <stop offset="1" stop-color="${c.green}" stop-opacity=".55"/></linearGradient>
    <rect width="640" height="320" fill="url(#ray)"/><rect y="316" width="640" height="5" fill="#8FF0E4"/>`,
  ),
  'ai-loading-tongue.png': scan('tongue', '舌象识别'),
  'ai-loading-face.png': scan('emoji:slightly-smiling-face', '面象识别'),
  'ai-loading-hand.png': scan('emoji:hand-with-fingers-splayed-light', '手象识别'),
  'handLeft.png': handFrame(true),
  'handRight.png': handFrame(false),
  'ming_left.png': palm(true, [life], head),
  'ming_right.png': palm(false, [life], head),
  'san_left.png': palm(true, [head], life),
  'san_right.png': palm(false, [head], life),
}

/** The outline that a hand is held into before the camera. */
function handFrame(left: boolean): Picture {
  // Only the hand is inside the flipped group. The words stay outside, since they would otherwise
  // read backwards for the right hand. The flip maps x to 600 - x, so the hand keeps its middle at
  // 300. No ground is drawn: hand and words are white and need something darker behind them.
  return picture(
    600,
    720,
    () => `<g transform="${left ? '' : 'translate(600 0) scale(-1 1)'}">
    ${put('hand-stop', 300, 350, 620, c.white, 0.5)}</g>
    ${write(left ? '请对准左手' : '请对准右手', 36, 'text', 2).at(300, 680, c.white)}`,
  )
}

/**
 * The second and fourth labels, for goods that have run out and for an offer that has ended, share
 * one pair of greys and differ in their words alone. The two others have colours of their own, so
 * a state can be told before it is read.
 */
const farm: Table = {
  'icon_close.png': line('circle-x', c.white),
  'manure-wenhao.png': line('help-circle', c.faint),
  'poster.png': disc('photo-scan', c.orange),
  'videoisPlay.png': disc('player-play-filled', c.green),
  'getlandstatus1.png': corner('可兑换', '#8BCF6B', '#5FAF47'),
  'getlandstatus2.png': corner('已兑完', '#C3C8CF', '#A3A9B2'),
  'getlandstatus3.png': corner('即将开始', '#FFB95E', c.orange),
  'getlandstatus4.png': corner('已结束', '#C3C8CF', '#A3A9B2'),
}

/** Steps that rise from left to right. */
const steps = (names: [glyph: string, words: string][]): Picture =>
  picture(
    690,
    410,
    () => `
  <rect width="690" height="410" rx="24" fill="#F2FAF9"/>
  ${names
    .map(([name, words], i) => {
      const top = 290 - i * 56
      return `<rect x="${48 + i * 152}" y="${top}" width="138" height="${380 - top}" rx="14" fill="${c.green}" opacity="${0.3 + i * 0.2}"/>
      ${put(`emoji:${name}`, 117 + i * 152, top - 52, 92)}${write(words, 22).at(117 + i * 152, 350, c.onGreen)}`
    })
    .join('')}`,
  )

/** Landscapes with enough in them that a piece can be put back into its place. */
const landscape = (
  sky: [string, string],
  hills: [string, string],
  things: [name: string, x: number, y: number, size: number][],
): Picture =>
  backdrop(
    620,
    360,
    ...sky,
    () => `<path d="M0 236c90-70 180-60 270-18s210 6 350-44v186H0Z" fill="${hills[0]}"/>
    <path d="M0 288c140-50 250-6 350 0s190-40 270-30v102H0Z" fill="${hills[1]}"/>
    ${things.map(([name, x, y, size]) => put(`emoji:${name}`, x, y, size)).join('')}`,
    90,
  )
/**
 * The place in this list gives the file number: the first landscape becomes slideVerify/1.jpg and
 * the fifth slideVerify/5.jpg, so inserting one in the middle renumbers those after it. Things are
 * placed by their middle on a 620 by 360 ground and drawn in list order over the hills, so a later
 * one covers an earlier one, as with the two evergreens at 350 and 430. Keep a thing's whole box
 * on the ground: the palm tree at 510 with size 170 reaches 595.
 */
const puzzles = [
  landscape(
    ['#BFE6FF', '#F4FBFF'],
    ['#A6DDB4', '#6CC18A'],
    [
      ['sun', 90, 80, 90],
      ['deciduous-tree', 200, 232, 130],
      ['house-with-garden', 370, 222, 150],
      ['sheaf-of-rice', 520, 282, 90],
      ['cloud', 430, 74, 100],
    ],
  ),
  landscape(
    ['#FFD9B8', '#FFF3E6'],
    ['#F3B58C', '#E38E6E'],
    [
      ['sun-with-face', 110, 92, 110],
      ['sailboat', 300, 222, 130],
      ['palm-tree', 510, 214, 170],
      ['cloud', 350, 70, 90],
    ],
  ),
  landscape(
    ['#CFE0FF', '#F5F8FF'],
    ['#DCE7F5', '#B9CDE8'],
    [
      ['snow-capped-mountain', 180, 196, 190],
      ['evergreen-tree', 350, 232, 130],
      ['evergreen-tree', 430, 250, 100],
      ['snowman', 540, 262, 110],
      ['snowflake', 330, 70, 64],
    ],
  ),
  landscape(
    ['#FBD5E3', '#FFF5F9'],
    ['#F5B8CE', '#9FD3A4'],
    [
      ['cherry-blossom', 100, 100, 110],
      ['tulip', 190, 268, 110],
      ['bicycle', 330, 252, 150],
      ['butterfly', 460, 110, 90],
      ['sunflower', 530, 256, 130],
    ],
  ),
  landscape(
    ['#C6F0EA', '#F4FDFB'],
    ['#94D8C9', '#4FB3A2'],
    [
      ['balloon', 120, 120, 120],
      ['tent', 260, 250, 150],
      ['bear', 400, 254, 110],
      ['mountain', 520, 190, 150],
      ['kite', 390, 84, 90],
    ],
  ),
]

/**
 * Later spreads win if two tables hold the same key. The detection folder is filled from two sides
 * without a clash: checks has plain file names, while the imported table has subfolders. The
 * stairs under organic fit four steps: their tops rise by 56 from 290 to 122, the last ends at 642
 * of 690, and a fifth would leave the picture. The placeholder numbers follow the order of the
 * names, eye being 1 and slightly-smiling-face 8. There figure adds the emoji: prefix itself, so
 * tongue means the emoji and not the drawing from detection.ts.
 */
export const health: Table = {
  ...within('stemCells', stores),
  ...within('detection', checks),
  ...detection,
  ...foodPictures,
  ...within('land', farm),
  ...within('vespersea', {
    'one.png': tile('leaf', '#6DBB5C'),
    'two.png': tile('stethoscope', c.blue),
    'three.png': tile('book', c.orange),
    'four.png': tile('heart-handshake', c.violet),
    'therapy.png': backdrop(
      690,
      240,
      '#7CC48A',
      '#3F9463',
      () =>
        `${write('三因疗法', 50, 'text', 4).at(200, 98, c.white)}${write('治病养心 乐享健康', 28).at(200, 160, '#DFF3E4')}${put('emoji:teapot', 560, 118, 170)}`,
    ),
    'onLine.png': backdrop(
      690,
      240,
      '#8C83DB',
      '#5A4FB0',
      () => `${write('在线诊疗', 50, 'text', 4).at(200, 98, c.white)}
      ${write('在线预约 快捷诊疗', 28).at(200, 160, '#DDD9F7')}${put('emoji:hospital', 560, 118, 170)}`,
    ),
  }),
  ...within('organic', {
    'status.png': scene('clipboard', 'herb'),
    'wuchanpin@2x.png': scene('basket', 'herb'),
    'pic1.png': steps([
      ['seedling', '普通农民'],
      ['herb', '一级大使'],
      ['potted-plant', '二级大使'],
      ['deciduous-tree', '三级大使'],
    ]),
    'chengzhangzhishuoming.png': steps([
      ['shopping-bags', '购买商品'],
      ['coin', '积累成长值'],
      ['chart-increasing', '提升等级'],
      ['wrapped-gift', '享受权益'],
    ]),
  }),
  ...within('organicEncyclopedia', {
    'ordinary.png': tag('普通', ['#E9ECEF', '#DDE1E6', c.soft]),
    'organic.png': tag('有机', ['#8BCF6B', '#5FAF47'], 'leaf'),
    'tab_active.png': picture(
      96,
      24,
      () => `
      <path d="M8 6c26 14 54 14 80 0" fill="none" stroke="${c.green}" stroke-width="8" stroke-linecap="round"/>`,
    ),
  }),
  ...Object.fromEntries(puzzles.map((one, i) => [`slideVerify/${i + 1}.jpg`, one])),
  // On the object store, which is the app's own unless set: parts of a report that has no picture yet
  ...Object.fromEntries(
    ['eye', 'eyes', 'nose', 'tongue', 'ear', 'mouth', 'tooth', 'slightly-smiling-face'].map((name, i) => [
      `/halden/placeholder/${i + 1}.png`,
      figure(name, false),
    ]),
  ),
}
