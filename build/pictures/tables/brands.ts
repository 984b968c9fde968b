// The brands' own pages: brand/, quillo/, poppetTest/, velmora_ui/.
import * as c from '../colours.ts'
import { write } from '../letters.ts'
import { all, avatar, channels, lettering, logo, productName, within } from '../motifs.ts'
import {
  backdrop,
  chip,
  tile,
  corner,
  disc,
  line,
  picture,
  put,
  scene,
  veil,
  type Picture,
  type Table,
} from '../shapes.ts'

/** Ground of a poster: pale, so that dark words can be read on it, with a strip of colour at the top. */
const poster = (height: number, from: string): Picture =>
  backdrop(
    630,
    height,
    from,
    '#FFFFFF',
    () => `
  <rect x="20" y="20" width="590" height="${height - 40}" rx="28" fill="#fff" opacity=".72"/>`,
    90,
  )

/** The app writes the holder's name and id on the two lines. */
const certificate = picture(
  900,
  1266,
  () => `<rect width="900" height="1266" fill="#FFFCF4"/>
  <rect x="30" y="30" width="840" height="1206" fill="none" stroke="#C9A039" stroke-width="8"/>
  <rect x="50" y="50" width="800" height="1166" fill="none" stroke="#E4C99E" stroke-width="2"/>
  ${put('own:app', 450, 170, 100, '#C9A039')}${write('授权证书', 84, 'text', 18).at(450, 310, '#94723D')}
  ${write('兹授权', 30, 'text').at(170, 448, '#4A3A17')}${write('ID', 30, 'brand').at(575, 450, '#4A3A17')}
  <path d="M228 478H520M606 478H780" stroke="#C9A039" stroke-width="2"/>
  ${write('为本品牌授权代理商', 42, 'text', 6).at(450, 610, '#4A3A17')}
  ${write('可在授权范围内销售本品牌产品', 30, 'text', 4).at(450, 690, '#94723D')}
  <circle cx="450" cy="950" r="104" fill="#E4C99E"/><circle cx="450" cy="950" r="88" fill="none" stroke="#fff" stroke-width="3"/>
  ${put('crown', 450, 950, 100)}${write(productName, 32, 'text', 6).at(450, 1120, '#94723D')}`,
)

/**
 * Each key is part of an address and each value is the sign drawn there: points gives
 * rights/points.png with the coins sign, which ends up as /static/images/brand/rights/points.png.
 * Renaming a key therefore moves the picture, while changing a value only redraws it.
 */
const rights = {
  points: 'coins',
  birthday: 'cake',
  adviser: 'headset',
  discount: 'discount',
  valet: 'shopping-cart',
  income: 'wallet',
  licence: 'certificate',
  district: 'map-pin',
}

/**
 * Names here are relative to the brand folder, which is added when brandPages is put together, so
 * they carry neither that folder nor a leading slash. The chips made from the rights share one
 * gold hue. The two posters differ in height and colour alone; their pale inner sheet follows the
 * height, 984 for 1024.
 */
const brand: Table = {
  'certificate.png': certificate,
  ...Object.fromEntries(Object.entries(rights).map(([name, glyph]) => [`rights/${name}.png`, chip(glyph, '#B8893B')])),
  'score-earn.png': tile('coins', c.orange),
  'score-goods.png': tile('category', c.green),
  'score-orders.png': tile('receipt', c.blue),
  'score-ledger.png': tile('list-details', c.violet),
  'bg1.png': poster(1024, '#A9E5DD'),
  'bg_2.png': poster(1120, '#FFD9B8'),
  'brand-velmora.png': picture(
    840,
    96,
    () => `<rect width="840" height="96" rx="48" fill="#fff" opacity=".82"/>
    ${put('own:app', 60, 48, 58, c.green)}${write(`${productName} 臻选好物`, 44, 'text', 6).at(460, 48, c.greenDeep)}`,
  ),
  'down.png': disc('download'),
  'head1.png': avatar('#FAD4D8', 'emoji:woman-office-worker-light'),
  'head2.png': avatar('#CFE6F7', 'emoji:man-office-worker-light'),
  'head3.png': avatar('#E5E3F8', 'emoji:woman-teacher-light'),
  'highest.png': scene('trophy', 'crown'),
  'networkError.png': scene('satellite-antenna', 'cloud'),
  'passed.png': scene('party-popper', 'fountain-pen'),
  'pyq.png': channels.moments,
  'white-wx.png': channels.chat,
  'tip.png': line('info-circle', c.faint),
  'whao.png': line('help-circle', c.ink),
}

/** A leaf that breathes while something loads. */
const loading: Picture = {
  ...picture(200, 200, (at) => {
    // One full breath: 0 at the start, 1 at the middle, 0 again at the end, so the loop closes
    // without a jump. The leaf goes from 104 to 124 in size and from .55 to 1 in opacity together;
    // a quarter of the way in, beat is 0.5, which gives 114 and .775. Whole turns of the cosine
    // are what keep the ends equal.
    const beat = (1 - Math.cos(at * 2 * Math.PI)) / 2
    return `<g opacity="${0.55 + beat * 0.45}">${put('own:app', 100, 100, 104 + beat * 20, c.green)}</g>`
  }),
  frames: 24,
}

/**
 * ToBePaid, underReview and fail also exist under /picture/ in brandPages, with other scenes. The
 * two sets are separate entries, so a change here doesn't reach those. The loading film is the one
 * moving picture of this table and gets its frames from its own definition.
 */
const community: Table = {
  'Initiationetails.png': scene('party-popper', 'microscope'),
  'ToBePaid.png': scene('clipboard', 'coin'),
  'underReview.png': scene('microscope', 'clipboard'),
  'fail.png': scene('clipboard', 'magnifying-glass-tilted-left'),
  'kong.png': scene('microscope', 'magnifying-glass-tilted-left'),
  'checkgreen.png': line('check', c.green),
  'orl_loading.gif': loading,
}

/** One cell of the watermark that lies over a picture. */
const watermark = picture(
  240,
  160,
  () => `<g transform="rotate(-24 120 80)" opacity=".28">${put('own:quillo', 56, 80, 40, c.soft)}
  ${write('quillo', 34, 'brand').at(136, 78, c.soft)}</g>`,
)

/**
 * The tab signs for my and project come in pairs: a faint outline at rest and the filled shape in
 * green when active, so both halves should keep the same base sign. The two watermark names share
 * one cell, built once above.
 */
const tests: Table = {
  'icon_more.png': line('dots', c.ink),
  'jiancezhong.png': corner('检测中', '#FFB95E', c.orange),
  'yijiance.png': corner('已检测', '#4FCFC2', c.greenDeep),
  'plan.png': disc('emoji:microscope', '#EAE2FB', 176),
  'quillo.png': logo('quillo'),
  'quillo_news.png': disc('flask', c.violet),
  'tab_jia.png': line('plus', c.white),
  'tab_my.png': line('user', c.faint),
  'tab_my_active.png': line('user-filled', c.green),
  'tab_project.png': line('home', c.faint),
  'tab_project_active.png': line('home-filled', c.green),
  'video-play.png': veil('player-play-filled', 96),
  ...all('watermark reportWatermark', watermark),
}

/** icon01 to icon44; 31 to 37 have fixed meanings. */
const kitIcons = [
  'home',
  'building-store',
  'calendar-event',
  'credit-card',
  'user',
  'search',
  'bell',
  'map-pin',
  'phone',
  'clock',
  'star',
  'heart',
  'bookmark',
  'gift',
  'ticket',
  'coins',
  'wallet',
  'qrcode',
  'scan',
  'camera',
  'photo',
  'message-circle',
  'headset',
  'settings',
  'shield-check',
  'stethoscope',
  'massage',
  'leaf',
  'droplet',
  'flame',
  'map-pin-check',
  'armchair',
  'wallet',
  'wallet',
  'bowl-chopsticks',
  'wallet',
  'package',
  'truck-delivery',
  'receipt',
  'users',
  'share-2',
  'edit',
  'trash',
  'dots',
]
/**
 * Keyed by the number in the file name, which counts from 1, and not by the place in kitIcons: 31
 * is the entry at index 30, map-pin-check. For numbers not listed the lookup gives undefined, and
 * chip is then called as if no colour had been passed.
 */
const iconHues: Record<number, string> = {
  31: c.green,
  32: c.violet,
  33: c.orange,
  34: c.orange,
  35: c.pink,
  36: c.orange,
  37: c.blue,
}

/**
 * The position in kitIcons decides the address: index 0 becomes icon01.png and index 30 becomes
 * icon31.png, padded to two digits. Inserting or removing a sign in the middle renumbers those
 * after it and parts them from their hues, so new ones belong at the end. Keys with a leading
 * slash skip /static/images/, which is why the velmora logo is listed under two addresses. In
 * table.ts this table overrides equal keys of those spread before it and yields only to localShop.
 */
export const brandPages: Table = {
  ...within('brand', brand),
  ...within('quillo', community),
  ...within('poppetTest', tests),
  ...Object.fromEntries(
    kitIcons.map((name, i) => [
      `velmora_ui/icon/icon${String(i + 1).padStart(2, '0')}.png`,
      chip(name, iconHues[i + 1]),
    ]),
  ),
  ...all('velmora_ui/logo/velmora_logo /static/velmora_ui/logo/velmora_logo', logo('app')),
  'velmora_ui/logo/velmora_text.png': lettering('velmora', c.ink, false),

  // On the second brand's file host, which is the app's own unless set
  '/picture/ToBePaid.png': scene('money-bag', 'mobile-phone'),
  '/picture/underReview.png': scene('hourglass-not-done', 'clipboard'),
  '/picture/fail.png': scene('prohibited', 'clipboard'),
}
