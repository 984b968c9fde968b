// The shop: home, goods, points, coupons, signing.
import * as c from '../colours.ts'
import { write } from '../letters.ts'
import { all, channels, grade, logo, within } from '../motifs.ts'
import {
  arrow,
  backdrop,
  chip,
  corner,
  cover,
  disc,
  emoji,
  line,
  picture,
  placeholder,
  put,
  result,
  scene,
  shade,
  stamp,
  tile,
  type Picture,
  type Table,
} from '../shapes.ts'

/**
 * Draws the shop's icons, labels, banners and empty states and joins them in the table shopping,
 * keyed by path. One table stands for one folder and holds bare file names; the folder is added
 * where they are joined. Most entries are a glyph and a colour handed to a shared builder, while
 * banners and proofs of payment write their SVG in a body function. The tables are filled while
 * the module loads: button has to stand above score, whereas paper and sortMark are hoisted
 * functions and may come after their use.
 */
const home: Table = {
  'inform@2x.png': line('bell', c.ink),
  'share@2x.png': line('share-2', c.ink),
  ...all('scan@2x saoyisao', line('scan', c.ink)),
  'bag@2x.png': line('shopping-bag', c.green),
  'points@2x.png': emoji('wrapped-gift', 200),
  'coupon@2x.png': emoji('admission-tickets', 200),
  'upgrade@2x.png': emoji('trophy', 200),
  'back_top@2x.png': line('arrow-bar-to-up', c.green),
  'blueBg.png': backdrop(690, 280, '#D9E9FD', '#A9CDF8'),
  'greenBg.png': backdrop(690, 280, '#D3F3EF', '#96DFD6'),
  'purpleBg.png': backdrop(690, 280, '#E8E2FB', '#C6BBF3'),
}

/**
 * The two eyes and the question mark use c.onGreen, the ink that the sign banner sets its words in
 * on green. They are meant for such a ground and not for a pale one.
 */
const index: Table = {
  'back_img.png': arrow('left', c.ink),
  'openEye.png': line('eye', c.onGreen),
  'closeEye.png': line('eye-closed', c.onGreen),
  'doubt.png': line('help-circle', c.onGreen),
  'dingdang.png': line('bell', c.ink),
  'shezhi.png': line('settings', c.ink),
  'edit.png': line('edit', c.soft),
  'link.png': line('link', c.green),
  'check.png': line('check', c.green),
  'success.png': result('check'),
  'shop_cart.png': disc('shopping-cart', c.green, 96),
}

/** A wide button that is a picture. */
const button = (words: string, from: string, to: string): Picture =>
  picture(
    690,
    108,
    () => `
  ${shade('ground', from, to, 0)}<rect width="690" height="108" rx="54" fill="url(#ground)"/>
    ${write(words, 42, 'text', 6).at(345, 54, c.white)}`,
  )

/**
 * The three sale states appear twice, as a corner label and as a wide button, with the same pair
 * of colours: notBegin.png matches oneyuanNotbegin.png, buyNow.png matches oneyuanBuying.png, and
 * hasEnd.png matches oneyuanEnded.png. Change a colour in both places. The plus and minus signs
 * come in pairs too, with one glyph that turns from grey to ink when active.
 */
const score: Table = {
  'score_search_b.png': line('search', c.ink),
  'score_share_b.png': line('share-2', c.ink),
  'score_share_c.png': line('share-3', c.soft),
  'copy-link.png': disc('link', c.violet),
  'minus.png': line('minus', c.grey),
  'minus-active.png': line('minus', c.ink),
  'plus.png': line('plus', c.grey),
  'plus-active.png': line('plus', c.ink),
  'zhiding.png': picture(
    144,
    144,
    () => `<circle cx="72" cy="72" r="70" fill="#fff" stroke="${c.line}" stroke-width="2"/>
    ${put('arrow-bar-to-up', 72, 72, 76, c.green)}`,
  ),
  'task-shopping.png': tile('shopping-bag', c.green),
  'task-birthday.png': tile('cake', c.pink),
  'task-register.png': tile('user-plus', c.blue),
  'soldout.png': cover('售罄'),
  'soldout1.png': cover('售罄'),
  'oneyuanNotbegin.png': corner('即将开始', '#C4621D', '#A9480B'),
  'oneyuanBuying.png': corner('抢购中', '#DB3B30', '#BF261E'),
  'oneyuanEnded.png': corner('已结束', '#727984', '#5C6370'),
  'notBegin.png': button('即将开始', '#C4621D', '#A9480B'),
  'buyNow.png': button('立即抢购', '#DB3B30', '#BF261E'),
  'hasEnd.png': button('活动已结束', '#727984', '#5C6370'),
  'cry.png': emoji('loudly-crying-face', 200),
  'light.png': {
    width: 480,
    height: 300,
    photo: true,
    // This entry is a plain Picture object, with its size beside the body. A radial gradient is
    // fitted to the box of the shape it fills, so it stretches with the ellipse and reaches zero
    // opacity exactly at the rim. The glow therefore fades out without a visible edge.
    body: () => `<radialGradient id="light">
    <stop stop-color="#FFE9A8" stop-opacity=".9"/><stop offset="1" stop-color="#FFE9A8" stop-opacity="0"/></radialGradient>
    <ellipse cx="240" cy="150" rx="240" ry="150" fill="url(#light)"/>`,
  },
}

/**
 * Two names in one call to all share a stamp, so used and expired coupons look alike wherever they
 * are shown. In couponsShareMain.png the white panel runs from 36 to 584, but its words are
 * centred on 190, in the left half. They ask for a long press, and the right half is left empty;
 * text that grows longer would run into that space.
 */
const coupon: Table = {
  'skimage.png': line('ticket', c.green),
  ...all('expired_icon guoqi', stamp('已过期')),
  ...all('has_used_icon shiyong', stamp('已使用')),
  'shixiao.png': stamp('已失效'),
  'yijieshu.png': stamp('已结束'),
  'yiqiangguang.png': stamp('已抢光', c.orange),
  'received.png': stamp('已领取', c.red),
  'couponsShareMain.png': backdrop(
    620,
    928,
    '#FF9A6B',
    '#F0563E',
    () => `
    ${write('好券天天领', 76, 'text', 6).at(310, 150, c.white)}${write('满减券 折扣券 兑换券', 34).at(310, 236, '#FFE3D6')}
      ${put('emoji:admission-tickets', 310, 430, 300)}
    <rect x="36" y="636" width="548" height="256" rx="28" fill="#fff"/>${write('长按识别', 34).at(190, 736, c.ink)}
      ${write('进入领券中心', 28).at(190, 792, c.soft)}`,
    90,
  ),
}

/**
 * These end up under product, not under a folder called goods. The two share icons are white and
 * draw no ground here, so they need a dark one behind them.
 */
const goods: Table = {
  'time_green_icon.png': line('clock', c.green),
  'shareImg.png': line('photo-edit', c.white),
  'shareColse.png': line('photo-x', c.white),
  'health_icon.png': logo('app'),
}

/** What stands where a goods picture is still to come. */
const missing: Table = {
  'indexBanner.png': placeholder(750, 320),
  ...all('indexPro mallPro scorePro expressPro', placeholder(320)),
}

/**
 * Some drawings here belong together. The dots of leftdian.png and rightdian.png mirror each other
 * by x to 96 - x, so 84, 54 and 30 become 12, 42 and 66, with the largest dot on the inner side.
 * The signing and nosigning arrows have the same path and differ in stroke colour. In signline.png
 * dashes of 1 with round caps turn into dots, one each 13 units, nine along the line of 108.
 */
const sign: Table = {
  'btnclose.png': line('circle-x', c.white),
  'del.png': line('circle-x-filled', c.grey),
  'iconedit.png': line('edit', c.green),
  'more01.png': tile('plant-2', '#6DBB5C'),
  'more02.png': tile('message-question', c.blue),
  'more03.png': tile('signature', c.violet),
  'more05.png': tile('mail', c.pink),
  'more07.png': tile('gift', c.yellow),
  'cardWallet.png': tile('wallet', c.orange),
  'couponEntrance.png': tile('ticket', c.red),
  'more_share_icon.png': tile('share-2', c.green),
  'share-wx.png': channels.chat,
  'friendquan.png': channels.moments,
  'down.png': disc('download'),
  'leftdian.png': picture(
    96,
    24,
    () => `<g fill="${c.green}"><circle cx="84" cy="12" r="9"/><circle cx="54" cy="12" r="6" opacity=".6"/>
    <circle cx="30" cy="12" r="4" opacity=".35"/></g>`,
  ),
  'rightdian.png': picture(
    96,
    24,
    () => `<g fill="${c.green}"><circle cx="12" cy="12" r="9"/><circle cx="42" cy="12" r="6" opacity=".6"/>
    <circle cx="66" cy="12" r="4" opacity=".35"/></g>`,
  ),
  'shengray.png': line('circle-dot', c.grey),
  'shenggrayon.png': line('circle-check-filled', c.grey),
  'icon_signing.png': picture(
    120,
    24,
    () => `
    <path d="M4 12h96m-10-8 10 8-10 8" fill="none" stroke="${c.green}" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>`,
  ),
  'icon_nosigning.png': picture(
    120,
    24,
    () => `
    <path d="M4 12h96m-10-8 10 8-10 8" fill="none" stroke="#D5DADF" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>`,
  ),
  'signline.png': picture(
    120,
    24,
    () => `
    <path d="M6 12h108" stroke="${c.green}" stroke-width="4" stroke-linecap="round" stroke-dasharray="1 12" opacity=".7"/>`,
  ),
  'sign01.png': chip('coins', c.yellow),
  'sign02.png': chip('file-pencil', c.blue),
  'sign03.png': chip('file-search', c.violet),
  'sign04.png': chip('id-badge-2'),
  'signbanner.png': backdrop(
    690,
    280,
    '#5AD1C5',
    c.green,
    () => `
    ${write('签约合作 共享成长', 46, 'text', 3).at(244, 116, c.onGreen)}${write('四步开通身份', 30).at(244, 182, c.onGreen)}
      ${put('emoji:handshake', 560, 140, 190)}`,
  ),
  'shouquan.png': backdrop(
    750,
    300,
    '#8FA6F2',
    '#6A7FE0',
    () => `${write('授权查询', 56, 'text', 4).at(220, 150, c.white)}
    ${put('emoji:identification-card', 590, 150, 170)}`,
  ),
  'letterbg.png': backdrop(750, 1334, '#FDF3E3', '#F7E0BC', () => `${put('emoji:love-letter', 375, 210, 200)}`, 90),
  // How the proof of a payment should look
  'dialog1.jpg': paper('转账成功', () => put('emoji:credit-card', 455, 214, 110)),
  'dialog2.png': paper('付款成功', () => put('emoji:receipt', 455, 214, 100)),
}

/**
 * The sample slip for the two payment dialogs. The picture on the slip comes as a function and is
 * called inside the body, after the sheet and its bars, so it is drawn on top of them.
 */
function paper(name: string, more: () => string): Picture {
  // The grey bars stand for lines of text: two are 250 wide and end at 346, the last is 180, as a
  // closing line would be. That leaves the right side free for the extra picture at 455, which at
  // size 110 starts at 400 and stays inside the sheet's edge at 552. The advice about whole
  // corners and clear text stands below the sheet, which ends at 316.
  return picture(
    600,
    400,
    () => `<rect width="600" height="400" fill="#F3F5F6"/>
    <rect x="48" y="28" width="504" height="288" rx="18" fill="#fff" stroke="#DDE3E8" stroke-width="3"/>
    ${write(name, 32, 'text', 4).at(300, 104, c.soft)}
      ${[180, 214, 248].map((y) => `<rect x="96" y="${y}" width="${y === 248 ? 180 : 250}" height="14" rx="7" fill="#E6EAEE"/>`).join('')}
    ${more()}${write('四角完整 文字清晰', 28).at(300, 358, c.greenDeep)}`,
  )
}

/**
 * Glyph names are given to scene without the emoji: prefix, unlike those for put. The keys mix
 * capitals and small letters, and object keys tell them apart, so Default.png and default.png
 * would be two entries.
 */
const emptyLists: Table = {
  'Default.png': scene('open-file-folder', 'magnifying-glass-tilted-left'),
  'ServiceList.png': scene('lotus', 'sparkles'),
  'GoodsList.png': scene('shopping-bags', 'sparkles'),
  'Card.png': scene('credit-card', 'sparkles'),
  'report.png': scene('clipboard', 'stethoscope'),
  'device.png': scene('mobile-phone', 'electric-plug'),
  'NoResults.png': scene('magnifying-glass-tilted-left', 'thinking-face'),
  'User.png': scene('busts-in-silhouette', 'magnifying-glass-tilted-left'),
  'Store.png': scene('convenience-store', 'round-pushpin'),
  'position.png': scene('world-map', 'round-pushpin'),
  'TiYanJiLu.png': scene('memo', 'sparkles'),
  'Shopping.png': scene('shopping-cart', 'leafy-green'),
  'PinPaiQianYue.png': scene('handshake', 'fountain-pen'),
  'Food.png': scene('bento-box', 'chopsticks'),
  'Coupon.png': scene('admission-tickets', 'sparkles'),
}

/**
 * Folders with many pictures come in through within; single ones carry their whole path in the
 * key. Mind that coupon and coupons are two folders, and that the last group starts with a slash.
 * Later entries replace earlier ones with the same path. Of the sort marks, 1 is grey on both
 * sides, 2 has the upper triangle green and 3 the lower one, so the number tells the direction.
 */
export const shopping: Table = {
  ...within('home', home),
  ...within('index', index),
  ...within('score', score),
  ...within('coupon', coupon),
  ...within('product', goods),
  ...within('defaultImg', missing),
  ...within('sign', sign),
  ...within('empty', emptyLists),
  'coupons/couponsShare.png': backdrop(
    500,
    400,
    '#FF9A6B',
    '#F0563E',
    () => `${put('emoji:admission-tickets', 250, 150, 180)}
    ${write('免费好券等你抢', 40).at(250, 320, c.white)}`,
  ),

  'grand/vip1.png': grade('总代'),
  'grand/vip20.png': grade('预备总代'),
  'grand/vip21.png': grade('VIP客户'),
  'grand/vip3.png': grade('普通会员'),

  'refund/under1.png': result('hourglass', c.yellow),
  'refund/success1.png': result('check'),
  'refund/fail1.png': result('x', c.red),

  // Sort marks, and arrows to be turned
  'commonIcon/1.png': sortMark(c.grey, c.grey),
  'commonIcon/2.png': sortMark(c.green, c.grey),
  'commonIcon/3.png': sortMark(c.grey, c.green),
  'commonIcon/4.png': picture(
    45,
    90,
    () => `
    <path d="M12 18l20 27-20 27" fill="none" stroke="${c.faint}" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/>`,
  ),
  'commonIcon/5.png': picture(
    64,
    96,
    () => `
    <path d="M16 20 50 48 16 76Z" fill="${c.faint}" stroke="${c.faint}" stroke-width="8" stroke-linejoin="round"/>`,
  ),

  'icon/icon2.png': chip('file-search', c.blue),
  'icon/icon4.png': chip('droplet-up', c.pink),
  'icon/icon7.png': chip('cash', c.yellow),
  'icon/icon8.png': chip('file-search', c.blue),

  ...within('honest', {
    'bindWx.png': channels.chat,
    'bindQQ.png': channels.friends,
    'apple.png': disc('device-mobile', '#3B4048'),
    'fastLogin-log.png': logo('app'),
  }),
  'myPage/team.png': line('users', c.green),
  'myPage/teacher.png': line('school', c.green),
  'project/cry.png': emoji('loudly-crying-face', 200),

  ...within('/pages/score/img', {
    'inviteAvatar.png': logo('app', 0),
    'noPeople.png': scene('busts-in-silhouette', 'magnifying-glass-tilted-left'),
    'orl.png': logo('halden'),
  }),
}

/**
 * Takes one colour for the upper triangle and one for the lower, so a single drawing covers the
 * unsorted state and both directions.
 */
function sortMark(up: string, down: string): Picture {
  // The stroke has the colour of the fill and round joins, which softens the corners and makes
  // each triangle 3 units larger all round. The gap between 40 and 58 therefore looks 12 wide, not
  // 18.
  return picture(
    64,
    96,
    () => `<g stroke-width="6" stroke-linejoin="round"><path d="M14 40 32 16l18 24Z" fill="${up}" stroke="${up}"/>
    <path d="M14 58l18 24 18-24Z" fill="${down}" stroke="${down}"/></g>`,
  )
}
