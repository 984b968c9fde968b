// Pictures that lie directly under /static/images/.
import * as c from '../colours.ts'
import { write } from '../letters.ts'
import { all, avatar, channels, grade, lettering, logo, phone, productName } from '../motifs.ts'
import {
  arrow,
  backdrop,
  chip,
  cover,
  disc,
  emoji,
  line,
  placeholder,
  put,
  qr,
  result,
  scene,
  stamp,
  tag,
  tile,
  veil,
  type Table,
} from '../shapes.ts'

/**
 * Keys become addresses in table.ts: 'goTop.png' turns into /static/images/goTop.png, while a key
 * that starts with a slash, such as '/download.png', is taken as it stands. The names handed to
 * all() are one string parted by spaces, and the picture beside them is built once for the whole
 * group, so a change there reaches each of those names. This table is spread first in table.ts, so
 * an equal key in one of the later tables replaces the entry here without any warning. Within this
 * literal, too, a later equal key wins over an earlier one brought in by a spread.
 */
export const app: Table = {
  // People without a picture of their own
  ...all('personPic inviteAvatar my-logo-default a-add', avatar()),

  // Marks and names of the brands
  ...all('logo logoNew download-logo', logo('app')),
  'newLogo.jpg': logo('app', 0),
  'appIcon.png': logo('app', 0),
  'logo_white.png': lettering('app', c.white),
  'posterLogoNew.png': lettering('app', c.greenDeep),
  'halden-logo.png': logo('app'),
  'halden-name.png': lettering('app', c.ink, false),
  'vsh_logo.png': logo('vespersea'),
  'nongchang.png': tile('plant-2', '#6DBB5C'),
  'PointsMall.png': tile('gift', c.yellow),

  // Arrows
  ...all('backImg brand-black brand-blackNew', arrow('left', c.ink)),
  ...all('backImg2 wutudifanhui', arrow('left', c.white)),
  'back-product.png': veil('chevron-left'),
  'share-product.png': veil('share-2'),
  'goTop.png': disc('arrow-up', c.green, 120),

  // Sorting
  'OrderFiltering_none.png': line('caret-up-down-filled', c.grey, 64),
  'OrderFiltering_true.png': line('caret-up-filled', c.green, 64),
  'OrderFiltering_false.png': line('caret-down-filled', c.green, 64),

  // Closing, clearing, choosing
  ...all('btn_close download-close upload_close_icon', line('x', c.faint)),
  ...all('btn_close_black close_black_icon', line('x', c.ink)),
  'close_orl.png': line('circle-x', c.white, 120),
  'gray-close.png': line('circle-x-filled', c.grey),
  ...all('choose select', line('circle-check-filled', c.green)),
  'gou.png': line('check', c.green),
  'radio_icon.png': line('circle', c.grey),
  'radio_active_icon.png': line('circle-dot-filled', c.green),

  // Small signs beside a text
  'brand-share.png': line('share-2', c.ink),
  'daike_search.png': line('search', c.faint),
  'help1.png': line('help-circle', c.faint),
  'heart.png': line('heart', c.soft),
  'message.png': line('message-circle', c.soft),
  'icon_copy.png': line('copy', c.soft),
  'QR_code_icon.png': line('qrcode', c.ink),
  'download_icon.png': veil('download'),
  'id_5C5E5E.png': line('id', '#5C5E5E'),
  'id_black_icon.png': line('id', c.ink),
  ...all('id_gray_icon storeEnroll_ID', line('id', c.faint)),
  'id_white.png': line('id', c.white),
  'tel_5C5E5E.png': line('phone', '#5C5E5E'),
  'tel_black_icon.png': line('phone', c.ink),
  ...all('tel_gray_icon storeEnroll_phone', line('phone', c.faint)),
  'tel_white.png': line('phone', c.white),
  ...all('icon_share@2x share@2x', line('share-2', c.ink)),
  'icon_shopping_tab@2x.png': line('shopping-cart', c.ink),
  'independentStores_cart.png': disc('shopping-cart'),
  'store@2x.png': line('building-store', c.greenDeep),
  'order@2x.png': line('clipboard-list', c.greenDeep),
  'jifen.png': disc('coins', c.yellow),
  'youjifei.png': disc('seedling', '#6DBB5C'),
  'anCrown.png': emoji('crown', 96),
  'scoreTitle.png': {
    width: 120,
    height: 36,
    // Three diamonds shrink and fade to the right: 24, 18 and 12 wide, at full, .55 and .3
    // opacity. They share the middle line y 18, half of the height, and stand 8 apart (42 to 50,
    // 68 to 76), so widening one means moving those after it.
    body: () => `<g fill="${c.green}"><path d="M18 18 30 6l12 12-12 12Z"/>
    <path opacity=".55" d="M50 18l9-9 9 9-9 9Z"/><path opacity=".3" d="M76 18l6-6 6 6-6 6Z"/></g>`,
  },
  'bias_icon.png': {
    width: 72,
    height: 48,
    // Two parallel slanted bars, 14 and 10 wide. Both lean 16 to the right over a height of 40,
    // which keeps the gap between them at 10 from bottom (30 to 40) to top (46 to 56). Change the
    // lean of one and the other has to follow.
    body: () => `<g fill="${c.gold}"><path d="M16 44 32 4h14L30 44Z"/>
    <path opacity=".5" d="M40 44 56 4h10L50 44Z"/></g>`,
  },
  'code-border.png': {
    width: 400,
    height: 400,
    // Four separate corner strokes in one path, each with a bend of radius 32 and two arms of 50.
    // The sides stay open between 96 and 304, and nothing is filled, so whatever lies beneath
    // shows through the middle. The line runs 14 from the edge and is 10 wide, so its outer side
    // ends at 9 and isn't cut off.
    body: () =>
      `<path d="M14 96V46a32 32 0 0 1 32-32h50M304 14h50a32 32 0 0 1 32 32v50M386 304v50a32 32 0 0 1-32 32h-50M96 386H46a32 32 0 0 1-32-32v-50" fill="none" stroke="${c.green}" stroke-width="10" stroke-linecap="round"/>`,
  },

  // Ways to share and to pay
  ...all('weixin weixinInvite icon_wx@2x', channels.chat),
  ...all('wxcircle wxcircleInvite', channels.moments),
  ...all('qqfriends qqInvite icon_qq@2x', channels.friends),
  ...all('poster posterInvite code/poster', disc('photo-scan', c.orange)),
  ...all('copyLinks icon_link@2x code/link', disc('link', c.violet)),
  'code/code.png': disc('qrcode', c.blue),
  'preserve.png': disc('download', c.green),
  'storedValue.png': tile('wallet', c.green),
  'alipay.png': tile('coin-yuan', c.blue),
  'llpay-icon.jpg': {
    ...tile('credit-card', c.orange),
    // JPEG has no transparency, so a white ground goes under the tile; the other tiles here are
    // PNG and need none. The spread above supplies the remaining fields, and this body must come
    // after it to take the place of the tile's own, which is then called inside with the same
    // moment passed on. The 144 is written out and doesn't follow the tile's size if that changes.
    body: (at) => `<rect width="144" height="144" fill="#fff"/>
    ${tile('credit-card', c.orange).body(at)}`,
  },
  'payPal.png': tile('world-dollar', '#5566C9'),
  'daifutubiao.png': tile('heart-handshake', c.pink),
  'bank.png': tile('building-bank', c.blue),

  // Entries of the home and "my" pages, kinds of messages
  'cooperation@2x.png': tile('heart-handshake', c.orange),
  'joinUs@2x.png': tile('briefcase', c.violet),
  'wuliu.png': disc('truck-delivery', c.blue),
  'xitong.png': disc('bell', c.green),
  'zichan.png': disc('wallet', c.yellow),
  'yunying.png': disc('speakerphone', c.orange),
  'yuyue.png': disc('calendar-heart', c.green),
  'qianyue.png': disc('signature', c.violet),
  'tuandui.png': disc('users', c.pink),

  // What a store sells
  'kaika.png': tile('credit-card', c.green),
  'kxyy.png': tile('calendar-plus', c.blue),
  'gmfw.png': tile('massage', c.pink),
  'gmcs.png': tile('tools-kitchen-2', c.orange),
  'gmcp.png': tile('shopping-bag', c.violet),

  // States of an order
  'dengdai.png': disc('wallet', c.orange),
  'dengdai1.png': disc('package-export', c.green),
  'dengdai2.png': disc('truck-delivery', c.green),
  'dengdai3.png': disc('check', c.green),
  'dengdai4.png': disc('x', c.grey),
  'dengdai5.png': disc('receipt-refund', c.grey),
  'dengdai6.png': disc('hourglass', c.green),
  'dengdai7.png': disc('package', c.orange),
  'notTransmit.png': line('package-export', c.green),
  'transmitted.png': line('truck-delivery', c.green),
  'order-status-dfk.png': stamp('待付款', c.orange),
  'order-status-fk.png': stamp('待发货', c.green),
  'order-status-sh.png': stamp('已发货', c.green),
  'order-status-cg.png': stamp('交易成功', c.faint),
  'order-status-gb.png': stamp('已关闭', c.faint),
  'order-status-qx.png': stamp('已取消', c.faint),
  'order-status-tk.png': stamp('已退款', c.faint),
  'havePay.png': stamp('已支付', c.green),
  'close.png': stamp('已关闭', c.faint),
  'couponFinished.png': stamp('已领完', c.faint),
  'couponOver.png': stamp('已结束', c.faint),
  'ticket-receive.png': stamp('已领取', c.red),
  'storeEnroll_weijihuo.png': stamp('未激活', c.faint),
  'storeEnroll_daike.png': stamp('代客预约', c.green),
  'icon_doing.png': disc('hourglass', c.blue),
  'icon_over.png': disc('check', c.green),
  'sellOut.png': cover('售罄'),
  'shortageIndex.png': cover('已售罄'),

  // Labels
  'yushou.png': tag('预售', ['#FFB05C', '#FF8A3D']),
  'dkxd_icon.png': tag('代客下单', ['#4FCFC2', c.green, c.onGreen]),
  'valte_xd.png': tag('代付', ['#FFB05C', '#FF8A3D']),
  'toBeActivated.png': tag('待激活', ['#E9ECEF', '#DDE1E6', c.soft]),
  'toBuyCard.png': tag('去购买', ['#FF8F6B', c.red], 'shopping-cart'),
  'storeEnroll_putong.png': grade('普通会员'),
  'vip_upgrade_icon.png': grade('VIP客户'),
  'ybzd_upgrade_icon.png': grade('预备总代'),
  'combo_icon@2x.png': tag('套餐订单', ['#E8F8F6', '#D8F3EF', c.greenDeep], 'packages'),
  'seniorAreManager@2x.png': tag('大区经理', ['#E9BF77', '#C9964A'], 'crown-filled'),
  'intermediateAreaManager@2x.png': tag('中区经理', ['#8FA6F2', '#6A7FE0'], 'medal'),
  'subordinateAreaManager@2x.png': tag('小区经理', ['#4FCFC2', c.green, c.onGreen], 'map-pin'),

  // Results
  ...all('uploadpaysuccess pay enrollSuc', result('check')),
  'payFail.png': result('x', c.red),
  '/static/success.png': result('check'),
  'success.gif': {
    ...result('check'),
    frames: 20,
    once: true,
    // Draws one moment of the animation, with the size taken from the still result picture spread
    // above. The parts start one after another, at 0, 0.15, 0.25 and 0.45, and each takes 0.35, so
    // the last is finished at 0.8 and the frames after that hold the complete picture. A later
    // start or a longer run must still end by 1, or the film stops on a half-drawn tick.
    body: (at) => {
      // Progress of a part that starts at the given moment, held between 0 and 1. Started at 0.15,
      // it is 0 until then, 0.5 at 0.325 and 1 from 0.5 on. Without the lower bound a circle that
      // hasn't begun would get a negative radius, which SVG doesn't allow; without the upper one
      // the parts would keep growing past their final size.
      const grow = (from: number) => Math.min(1, Math.max(0, (at - from) / 0.35))
      // A factor that swells from 1 to 1.12 at half the growth and returns to 1 at its end, since
      // the sine is zero at both ends. The disc therefore runs ahead of even growth, with a radius
      // of about 47 instead of 42 at moment 0.175, yet settles at exactly 84 and doesn't exceed it
      // on the way.
      const spring = 1 + Math.sin(grow(0) * Math.PI) * 0.12
      // The solid disc comes first and the two pale rings follow it outwards, ending at radii 112
      // and 138. The tick is drawn by sliding a dash: its path is about 110 long, so a dash of 112
      // covers it whole, and an offset of 112 hides it whole. At moment 0.625 the offset is 56 and
      // the first 56 units show. If the tick's path grows longer, both 112s must grow with it.
      return `<g fill="${c.green}"><circle cx="140" cy="140" r="${138 * grow(0.25)}" opacity=".09"/>
      <circle cx="140" cy="140" r="${112 * grow(0.15)}" opacity=".16"/>
      <circle cx="140" cy="140" r="${84 * grow(0) * spring}"/></g>
      <path d="M103 143l26 26 50-54" fill="none" stroke="#fff" stroke-width="13" stroke-linecap="round" stroke-linejoin="round" stroke-dasharray="112" stroke-dashoffset="${112 * (1 - grow(0.45))}"/>`
    },
  },

  // Nothing to show
  ...all('network-error nonetwork no-network', scene('satellite-antenna', 'cloud')),
  ...all('nothing noContent no-data', scene('open-file-folder', 'magnifying-glass-tilted-left')),
  'noContent02.png': scene('magnifying-glass-tilted-left', 'bust-in-silhouette'),
  'no-cart.png': scene('shopping-cart', 'leafy-green'),
  'noOrder.png': scene('clipboard', 'pencil'),
  'noExpressInfo.png': scene('delivery-truck', 'package'),
  'noPurchase_img.png': scene('locked', 'identification-card'),
  'congratulations_upgrading.png': scene('party-popper', 'crown'),
  'huojian.png': scene('rocket', 'sparkles'),
  'tabBar/tab-rs2.png': placeholder(240, 240, 'package'),
  'upload_picture_video2@2x.png': {
    width: 240,
    height: 240,
    // The frame is inset by 2 because half of its stroke of 3 falls outside the rectangle; its
    // outer side ends at 0.5 and isn't clipped by the edge. Sign and words share the middle line x
    // 120. The sign, 84 high around y 96, ends at 138, which leaves room for the words at 178.
    body: () =>
      `<rect x="2" y="2" width="236" height="236" rx="20" fill="#F7F8F9" stroke="#D5DADF" stroke-width="3" stroke-dasharray="10 8"/>${put('camera-plus', 120, 96, 84, c.faint, 1.6)}${write('图片/视频', 28).at(120, 178, c.faint)}`,
  },

  // Doctors
  ...all('expert_icon_logo new_expert_icon_logo', avatar('#DCEBFA', 'emoji:woman-health-worker-light')),

  // Wide grounds
  'card-going.png': backdrop(690, 240, '#117D73', '#0C635B'),
  'card-overdue.png': backdrop(690, 240, '#CDD2D8', '#A5ACB5'),
  'cardDetail-going.png': backdrop(750, 420, '#117D73', '#0C635B'),
  'cardDetail-overdue.png': backdrop(750, 420, '#CDD2D8', '#A5ACB5'),
  'card-nav1.png': chip('credit-card'),
  'card-nav2.png': chip('ticket', c.orange),
  'bg_light.png': {
    width: 600,
    height: 600,
    photo: true,
    // Sixteen wedges turned by 22.5 degrees each make the full 360, so the count and the angle
    // must change together. The gradient names no units, so SVG fits it to the box of each shape
    // by itself: a ray is brightest halfway along and fades towards both ends, while the circle is
    // brightest in its centre and is gone at radius 200. That circle fills the middle, where the
    // rays alone would be faint.
    body: () => `<radialGradient id="ray"><stop stop-color="#FFD778" stop-opacity=".75"/>
      <stop offset="1" stop-color="#FFD778" stop-opacity="0"/></radialGradient>
      <g fill="url(#ray)">${Array.from({ length: 16 }, (_, i) => `<path transform="rotate(${i * 22.5} 300 300)" d="M300 300 278 0h44Z"/>`).join('')}<circle cx="300" cy="300" r="200"/></g>`,
  },
  'wallet_bg.png': backdrop(
    750,
    520,
    '#E3F6F3',
    '#F7FCFB',
    () => `${put('emoji:purse', 375, 240, 190)}${put('emoji:coin', 500, 318, 84)}`,
  ),
  'detail-bg-youhua.png': backdrop(750, 1200, '#4FCFC2', '#E8F8F6', '', 90),
  'invitePosterBg.png': backdrop(
    630,
    950,
    '#BFEDE7',
    '#FFFFFF',
    () => `${write('邀请你共享健康生活', 46, 'text', 4).at(315, 96, c.greenDeep)}
    ${put('emoji:wrapped-gift', 540, 860, 120)}${put('emoji:herb', 82, 880, 96)}`,
    90,
  ),
  'order-bottom.png': {
    width: 750,
    height: 96,
    // The two rules mirror each other about the middle of the 750 width: 150 to 260 and 490 to
    // 600. Between them the mark takes 282 to 318, and the name is set around 405, about the
    // middle of what is left up to 490. The place is fixed, so a much longer product name would
    // run into the mark and the right rule.
    body: () => `<path d="M150 48h110M490 48h110" stroke="${c.line}" stroke-width="2"/>${put('own:app', 300, 46, 36, c.grey)}
      ${write(productName, 26, 'text', 3).at(405, 48, c.grey)}`,
  },
  'memberSearch.png': backdrop(
    750,
    300,
    '#5AD1C5',
    c.green,
    () => `${write('会员查询', 56, 'text', 4).at(220, 150, c.onGreen)}
    ${put('emoji:magnifying-glass-tilted-left', 590, 150, 170)}`,
  ),
  'velmoraRegister.png': backdrop(
    500,
    400,
    '#5AD1C5',
    c.green,
    () => `${put('emoji:wrapped-gift', 250, 165, 140)}
    ${write('邀请好友 共享健康', 40).at(250, 285, c.onGreen)}`,
  ),
  'discount_card_sharing.png': backdrop(
    500,
    400,
    '#FFB877',
    '#FF7F50',
    () => `
    <rect x="90" y="96" width="320" height="196" rx="24" fill="#fff" opacity=".95"/>
    ${write('优惠卡', 54, 'text', 4).at(250, 168, '#F0683E')}${write('下单即享优惠', 28).at(250, 238, '#F59A6B')}`,
  ),
  'shareBZFK.png': backdrop(
    500,
    400,
    '#8FA6F2',
    '#6A7FE0',
    () => `${put('emoji:speech-balloon', 250, 150, 160)}
    ${write('邀请你加入圈子', 40).at(250, 310, c.white)}`,
  ),
  'Android2.png': {
    width: 750,
    height: 520,
    // A dashed curve with its arrowhead at 690 30, towards the upper right corner. The relative
    // move 250-168 undoes the end of the curve to get back to that point before the two short
    // strokes of the head, so moving the curve's end means changing this move as well. Everything
    // is white without a ground of its own and can be read only over something dark.
    body: () => `<path d="M690 30c-20 110-110 170-250 168m250-168 22 52m-22-52-46 36" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" stroke-linejoin="round" stroke-dasharray="14 12"/>
      ${write('点击右上角菜单', 44).at(340, 270, c.white)}${write('选择在浏览器中打开', 44).at(340, 340, c.white)}
        ${put('world', 340, 440, 90, c.white, 1.4)}`,
  },
  'gongzhonghao.jpg': {
    width: 480,
    height: 560,
    // White is painted first because a JPEG can't be transparent, and a code needs a light ground
    // around its dark squares to be scanned. The 400 wide code starts at 40, which leaves the same
    // margin of 40 on the right, and from 30 down it ends at 430, clear of the words at 490.
    body: () => `<rect width="480" height="560" fill="#fff"/>${qr(productName, 400, 40, 30)}
    ${write('长按识别 关注公众号', 32).at(240, 490, c.soft)}`,
  },
  'example_diagram.png': phone(
    640,
    420,
    () => `${put('emoji:bust-in-silhouette', 196, 96, 64)}
    <rect x="244" y="76" width="150" height="16" rx="8" fill="#DDE1E6"/><rect x="244" y="104" width="96" height="12" rx="6" fill="#E9ECEF"/>
    ${['wallet', 'ticket', 'credit-card', 'coins'].map((name, i) => put(name, 190 + i * 86, 210, 44, i === 2 ? c.red : c.faint)).join('')}
    ${write('优惠卡', 24).at(362, 262, c.red)}
      <circle cx="362" cy="226" r="62" fill="none" stroke="${c.red}" stroke-width="5" stroke-dasharray="12 8"/>`,
  ),

  // On the static host, which is the app's own unless set
  '/teamInvited_bg.png': backdrop(
    750,
    1334,
    '#1F9C90',
    '#0F6F66',
    () => `${write('邀请你加入团队', 60, 'text', 4).at(375, 240, c.white)}
    ${put('emoji:handshake', 375, 1040, 220)}`,
    90,
  ),
  '/download.png': backdrop(
    750,
    1334,
    '#1F9C90',
    '#0F6F66',
    () => `<rect x="295" y="180" width="160" height="160" rx="36" fill="#fff"/>
    ${put('own:app', 375, 258, 110, c.green)}
    ${write(productName, 60, 'text', 6).at(375, 420, c.white)}
    ${(
      [
        ['苹果手机下载', 760],
        ['安卓手机下载', 880],
        ['访问官网', 1000],
      ] as const
    )
      .map(
        ([words, y]) =>
          `<rect x="145" y="${y - 44}" width="460" height="88" rx="44" fill="#fff"/>${write(words, 34).at(375, y, c.greenDeep)}`,
      )
      .join('')}`,
    90,
  ),
}
