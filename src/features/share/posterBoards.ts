// What the posters look like. Numbers are 750ths of the screen's width.
import { bareText } from '@/common/bareText'
import { firstBrand, haldenName, nameWithBrand, velmoraName } from '@/common/project'
import type { Board } from '@/platform/painter'
import { userInfo } from '@/session/user'
import { box, centred, column, GREEN, line, ON_GREEN, on, picture, qr, roundPicture, row, SOFT, text } from './board'

/**
 * What a layout gets. The drawer in poster.ts puts it together: the link is already shortened,
 * `sharePic` is laid over the caller's params, and the rest passes through as the caller gave it.
 * The function it returns can paint again with another `sharePic`, which changes just the layouts
 * that read `p.sharePic`: poster1 and proDetailsPoster. Values in `params` are unknown to the
 * compiler, so a misspelt key there isn't reported.
 */
export interface PosterData {
  /** Where the code leads. */
  link: string
  /**
   * Read by poster10 and by the store layouts made with `ofStore`. Other layouts take their
   * headings from `params`, so setting this alone changes nothing on them.
   */
  title?: string
  /**
   * Read by poster3 and poster10. Without it poster3 moves the brand's name down by 24 to fill the
   * gap, and poster10 leaves the line under the user's name empty.
   */
  summary?: string
  /** A small mark: the app's or the store's. */
  imageUrl?: string
  /** What the layout says of the goods, the card, the report … */
  params: Record<string, unknown>
  /** Whose card it is, in the head of the discount card. */
  headerInfo?: Board[]
  /** What a report has tested, and of which raw materials. */
  detectionItems?: ReportTile[]
  /**
   * Read by poster11 alone. When it's absent or empty, the remark on raw materials goes too, so no
   * heading stands over nothing.
   */
  ingredientItems?: ReportTile[]
}
/**
 * One tile of a test report. Both strings are drawn as they come, `count` in bold above `name`, so
 * a unit has to be part of `count` already. A long name is clamped to two lines, since the tile
 * has a fixed height of 144.
 */
interface ReportTile {
  count: string
  name: string
}

/**
 * A single board, built when the module loads and shared by poster1, poster4 and poster6, so a
 * layout must not change it. With its margins it takes 24 + 1 + 24 = 49 of the height. poster6
 * puts it in a box of 544, the width of the rows above it.
 */
const rule = box({ height: 1, margin: '24px 0', background: '#eceef1' })
/** Who recommends it: a face beside one or two lines. */
const from = (face: unknown, name: string, says: string, size: number, more?: Board) =>
  row(
    { gap: 20 },
    roundPicture(face, size),
    column({ flex: 1, minWidth: 0 }, line(name, 26, { fontWeight: 600 }), text(says, 20, { color: SOFT })),
    ...(more ? [more] : []),
  )
/**
 * The frame is a background picture of 200 and the code is 160, which leaves (200 − 160) / 2 = 20
 * at either side. Change the two sizes together, or the code runs into the drawn border. poster4
 * and poster6 share it.
 */
const framed = (link: string) =>
  centred(
    {},
    row({ justifyContent: 'center', width: 200, height: 200, ...on('/static/images/code-border.png') }, qr(link, 160)),
    text('扫描二维码看看', 24, { marginTop: 12, color: SOFT }),
  )
/**
 * The fallback uses `||`, so an empty address gets the app's logo just as a missing one does.
 * poster5 and concessionCard pass `undefined` to get that logo on purpose. `size` is for the
 * picture alone; the name stays at 24.
 */
const mark = (imageUrl: unknown, name: string, size = 28) =>
  row({ justifyContent: 'center', gap: 12 }, roundPicture(imageUrl || '/static/images/logo.png', size), text(name, 24))

/**
 * Three tiles stand in a row: 3 × 184 + 2 × 10 = 572. The bordered column of poster11 offers 686 −
 * 64 of margin − 48 of padding = 574, less its thin border, so there is next to nothing to spare.
 * A wider tile or gap would leave two in a row, and a fourth tile wraps to the next line. An empty
 * list still gives a row with its top margin.
 */
const tiles = (items: ReportTile[]) =>
  row(
    { flexWrap: 'wrap', gap: 10, marginTop: 24 },
    ...items.map(({ count, name }) =>
      centred(
        {
          justifyContent: 'center',
          width: 184,
          height: 144,
          padding: 12,
          borderRadius: 12,
          background: '#f4f5f6',
          textAlign: 'center',
        },
        text(count, 28, { fontWeight: 600 }),
        text(name, 24, { lineClamp: 2, color: SOFT }),
      ),
    ),
  )

/**
 * Settled once, when the module loads, and the same for each poster after that. It's the name
 * beside the mark at the foot of the `ofStore` layouts.
 */
const storeName = firstBrand ? `${velmoraName}门店` : haldenName
/**
 * A function, so that the user is read at the moment of drawing. A plain constant would keep
 * whoever was there when the module loaded, and a later login would leave the old face and name on
 * posters. poster4, poster5, poster6 and poster10 use it; poster1, poster3 and the goods layouts
 * take the sharer from `params` instead.
 */
const user = () => userInfo.value

/** Goods, a service or a card of a store: who recommends it, its picture, and its price beside the code. */
const ofStore =
  (bold: boolean) =>
  ({ link, title, imageUrl, params: p }: PosterData) =>
    column(
      { width: 630, height: 900, ...on('/static/images/brand/bg_2.png') },
      row(
        { gap: 20, padding: 32 },
        roundPicture(p.avatar, 80),
        column(
          { flex: 1, minWidth: 0 },
          line(bold ? `您的好友${p.name}` : p.name, 36),
          text(p.title, 24, { color: SOFT }),
        ),
      ),
      picture(p.image, 630, 354),
      row(
        { flex: 1, padding: '0 32px' },
        column(
          { flex: 1, minWidth: 0, gap: 16 },
          text(title, 32, { fontWeight: 600, lineClamp: 3 }),
          text(`￥${p.Price}`, 32, { color: '#d33029' }),
        ),
        centred(
          { width: 260 },
          qr(link, 200, {}, imageUrl),
          text('保存或扫码购买', 24, { marginTop: 10, color: SOFT }),
        ),
      ),
      row(
        { justifyContent: 'center', height: 60, background: '#fff', fontWeight: bold ? 600 : 400 },
        mark(imageUrl, storeName),
      ),
    )

/**
 * The drawer picks a layout by its key, unless the caller brings a `board` of its own; `open`
 * falls back to poster1. Keys are what callers pass as `type`, so renaming one touches them too.
 * Inner widths are worked out by hand: in poster1 the picture is 630 − 2 × 40 = 550 wide, so
 * padding and picture change together. A layout that sets no height leaves it to its content. `??
 * ''` keeps a missing value from being printed as "undefined". `satisfies` checks the layouts and
 * still keeps the exact keys, which a `Record` annotation would widen to any string.
 */
export const boards = {
  /** An activity. */
  poster1: ({ link, params: p }) =>
    column(
      { width: 630, height: 1024, padding: 40, ...on('/static/images/brand/bg1.png') },
      from(p.currentUserAvatar, String(p.currentUserNickName ?? ''), '邀请您参与活动', 72),
      picture(p.sharePic, 550, 500, { margin: '32px 0 24px', borderRadius: 16 }),
      centred({}, qr(link, 160), text('长按或扫码参与活动', 20, { marginTop: 12, color: SOFT })),
      rule,
      row({ justifyContent: 'center', gap: 16 }, roundPicture(p.brandsLogo, 48), line(nameWithBrand(p.brandsName), 20)),
    ),

  /** The coupon centre. */
  poster2: ({ link }) =>
    box(
      { position: 'relative', width: 620, height: 928, ...on('/static/images/coupon/couponsShareMain.png') },
      qr(link, 160, { position: 'absolute', right: 50, bottom: 100 }),
    ),

  /** A brand looks for members. */
  poster3: ({ link, summary, params: p }) =>
    column(
      { position: 'relative', width: 630, height: 1024, padding: 30, ...on('/static/images/brand/bg1.png') },
      from(p.avatar, `${p.nickName ?? ''}向您推荐一个臻野品牌`, '向您推荐一个臻野品牌', 72, picture(p.icon, 50, 50)),
      picture(p.postImg, 570, 600, { marginTop: 32, borderRadius: 16 }),
      picture('/static/images/brand/brand-velmora.png', 280, 32, {
        position: 'absolute',
        left: 50,
        top: 700,
        objectFit: 'contain',
      }),
      row(
        { flex: 1, gap: 20 },
        roundPicture(p.brandsLogo, 80),
        column(
          { flex: 1, minWidth: 0 },
          text(p.brandName, 26, { marginTop: summary ? 0 : 24, fontWeight: 600 }),
          text(summary, 24, { lineClamp: 2, color: SOFT }),
        ),
        centred({}, qr(link, 140), text('长按或扫描了解品牌', 20, { marginTop: 8, color: SOFT })),
      ),
    ),

  /** An experience card was opened. */
  poster4: ({ link, imageUrl, params: p }) => {
    // The card's details may lie in the nested object or flat in `params`. The nested ones come
    // last and win: `cardName` "A" outside and "B" inside gives "B", while an `amount` found only
    // outside stays. Spreading a missing object adds nothing, so flat params work alone. A key
    // that is present inside but undefined still hides the outer value.
    const card = { ...p, ...(p.userAppointStemcellsCardVO as typeof p) }
    // The board has no height, as the panel grows with what it holds. The card is 544 wide in a
    // panel of 630 − 2 × 32 = 566, so 11 remain at either side. Its backdrop falls back with `||`,
    // which covers an empty address too, whereas `??` on the amount lets a 0 be shown as 0 and
    // prints "--" only when there is none. The auto margins of the amount push the phone and dates
    // to the foot of the card.
    return column(
      { width: 630, padding: 32, background: '#f5f6f8' },
      row(
        { gap: 20, paddingBottom: 32 },
        roundPicture(user().avatar, 72),
        column(
          { flex: 1, minWidth: 0 },
          line(`${user().nickName ?? ''}分享的开卡回执`, 28, { fontWeight: 600 }),
          text(`ID：${user().id ?? ''}`, 24, { color: SOFT }),
        ),
      ),
      centred(
        { padding: '32px 0', borderRadius: 24, background: '#fff' },
        text('我在泓屿健康已成功开通以下体验卡', 28),
        column(
          {
            width: 544,
            height: 264,
            margin: '24px 0',
            padding: 24,
            borderRadius: 16,
            color: '#fff',
            ...on(String(card.cardBackdrop || '/static/images/stemCells/concession_card_blue_bg.png')),
          },
          line(card.cardName, 28, { fontWeight: 600 }),
          text(`NO.${card.cardNo ?? ''}`, 20),
          text(`可优惠总次数: ${card.amount ?? '--'}`, 32, { margin: 'auto 0', textAlign: 'center' }),
          text(`卡主手机号 ${card.cardUserPhone ?? ''} | 有效期 ${card.activeTime ?? ''} - ${card.endTime ?? ''}`, 16),
        ),
        framed(link),
      ),
      rule,
      mark(imageUrl, '泓屿健康'),
    )
  },

  /** A set of goods at one price. */
  poster5: ({ link, params: p }) =>
    column(
      { width: 630, padding: '40px 40px 0', ...on('/static/images/brand/bg1.png') },
      from(user().avatar, String(user().nickName ?? ''), '向您推荐一个套餐活动', 72),
      picture(p.mainImage, 550, 310, { margin: '32px 0', borderRadius: 16 }),
      centred({}, qr(link, 240), line('长按或扫码参与活动', 24, { margin: '16px 0 32px', color: SOFT })),
      row({ justifyContent: 'center', height: 60 }, mark(undefined, velmoraName)),
    ),

  /** Cards as a present. */
  poster6: ({ link, imageUrl, params: p }) =>
    centred(
      { width: 630, padding: '32px 0', background: '#f5f6f8' },
      row(
        { gap: 20, width: 544, paddingBottom: 40 },
        roundPicture(user().avatar, 72),
        column(
          { flex: 1, minWidth: 0 },
          line(`ID：${user().id ?? ''}`, 28),
          text(`手机号：${p.userPhone ?? ''}`, 24, { color: SOFT }),
        ),
      ),
      box({ width: 500, height: 12, borderRadius: '16px 16px 0 0', background: GREEN, opacity: 0.25 }),
      box({ width: 522, height: 12, borderRadius: '16px 16px 0 0', background: GREEN, opacity: 0.45 }),
      column(
        {
          justifyContent: 'space-between',
          width: 544,
          height: 264,
          padding: 24,
          borderRadius: 16,
          color: '#fff',
          ...on(
            String(
              (p.active === 0 ? p.cardBackdrop : p.cardCackdrop) ||
                '/static/images/stemCells/concession_card_blue_bg.png',
            ),
          ),
        },
        text(Number(p.active) === 1 ? `NO.${p.userCardId}` : '', 24),
        text(p.cardName, 36, { textAlign: 'center' }),
        text(`有效期 ${p.endTime ?? ''}`, 24),
      ),
      row(
        { justifyContent: 'space-between', width: 544, marginBottom: 24 },
        picture('/static/images/stemCells/shadow_card.png', 24, 24),
        picture('/static/images/stemCells/shadow_card1.png', 24, 24),
      ),
      text(`您的好友${user().nickName ?? ''}送你${p.numbers ?? ''}张卡片`, 32, { maxWidth: 544, textAlign: 'center' }),
      text('请尽快扫码激活', 28, { margin: '8px 0 24px', color: SOFT }),
      framed(link),
      box({ width: 544 }, rule),
      mark(imageUrl, '泓屿健康'),
    ),

  /** A chat circle. */
  poster7: ({ link, params: p }) =>
    centred(
      { width: 620, padding: '48px 40px', borderRadius: 30, background: '#fff' },
      roundPicture(p.groupLogoPic, 100),
      text(p.groupName, 32, { margin: '20px 0 32px', textAlign: 'center' }),
      qr(link, 400),
    ),

  /** A store's register. */
  poster8: ({ link, params: p }) =>
    centred(
      { width: 620, padding: '40px 32px', border: '32px solid #33c2b4', background: '#fff' },
      row(
        { gap: 20, width: '100%' },
        picture(p.storePic, 96, 96, { borderRadius: 24 }),
        text(p.storeName, 28, { flex: 1, fontWeight: 600 }),
      ),
      qr(link, 400, { margin: '18px 0' }),
      text('扫描二维码进行登记', 24, { color: SOFT }),
    ),

  /** A store asks for its money. */
  poster9: ({ link, params: p }) =>
    column(
      { width: 620, background: '#fff' },
      row(
        { gap: 20, padding: 32 },
        picture(p.storePic, 96, 96, { borderRadius: 24 }),
        text(p.storeName, 28, { flex: 1, fontWeight: 600 }),
      ),
      centred(
        { padding: '40px 0', background: GREEN, color: ON_GREEN },
        text(`需付款 ￥${p.totalMoney}`, 32),
        qr(link, 400, { margin: '24px 0', border: '18px solid #fff', background: '#fff' }),
        text('扫描二维码', 24),
      ),
    ),

  /** A health scheme: its introduction, and the way to the rest. */
  poster10: ({ link, title, summary, params: p }) =>
    column(
      { width: 630, padding: 40, ...on('/static/images/brand/bg1.png') },
      from(user().avatar, String(user().nickName ?? ''), summary ?? '', 72),
      column(
        { margin: '32px 0', padding: 32, borderRadius: 24, background: '#fff' },
        text(title, 36, { fontWeight: 600, textAlign: 'center' }),
        text(bareText(String(p.schemeIntroduction ?? '')), 24, { lineClamp: 12, marginTop: 20, color: SOFT }),
      ),
      centred({}, qr(link, 200), text('扫描二维码查看方案', 24, { marginTop: 12, color: SOFT })),
    ),

  /** A test report. */
  poster11: ({ link, detectionItems = [], ingredientItems = [], params: p }) =>
    column(
      { width: 686, background: '#fff' },
      text('检测报告', 36, {
        padding: '28px 0',
        background: GREEN,
        color: ON_GREEN,
        fontWeight: 600,
        textAlign: 'center',
      }),
      column(
        { margin: '32px 32px 0', border: '1px solid #e4e7ea', borderRadius: 20, padding: 24 },
        text(`第${p.batchNumber}次检测`, 24, {
          width: 200,
          margin: '-24px 0 20px -24px',
          padding: '8px 0',
          borderRadius: '20px 0',
          background: '#e8f8f6',
          color: '#117d73',
          textAlign: 'center',
        }),
        row(
          { gap: 16 },
          picture(p.mainPicture, 60, 60, { borderRadius: 8 }),
          text(p.name, 28, { flex: 1, fontWeight: 600 }),
        ),
        row(
          { marginTop: 20 },
          column(
            { width: 416 },
            text(p.reportRemark, 32, { fontWeight: 600 }),
            text(`检测公司：${p.organizationName}\n报告日期：${p.reportDate}`, 24, { marginTop: 8, color: SOFT }),
          ),
          ...(p.icon ? [picture(p.icon, 122, 118, { marginLeft: 'auto', objectFit: 'contain' })] : []),
        ),
        tiles(detectionItems),
        ...(ingredientItems.length
          ? [text(p.rawMaterialFinalRemark, 32, { marginTop: 32, fontWeight: 600 }), tiles(ingredientItems)]
          : []),
      ),
      row(
        { justifyContent: 'space-between', padding: 32 },
        text('扫描二维码\n查看“检测报告”\n详情', 32, { fontWeight: 600 }),
        qr(link, 200, {}, '/static/images/product/health_icon.png'),
      ),
    ),

  /** A service or a card of a store. */
  poster12: ofStore(false),
  /** Goods of a store. */
  proDetailPoster: ofStore(true),

  /** Goods of the mall. */
  proDetailsPoster: ({ link, params: p }) =>
    column(
      { width: 630, height: 1120, padding: 40, borderRadius: 36, ...on('/static/images/brand/bg_2.png') },
      from(p.avatar, String(p.nickName ?? ''), '向您推荐一个臻野品牌', 72),
      picture(p.sharePic, 550, 550, { margin: '28px 0', borderRadius: 16 }),
      row(
        { justifyContent: 'space-between', height: 150 },
        column(
          { width: 370 },
          text(p.goodName, 28, { lineClamp: 2 }),
          row(
            { gap: 12, alignItems: 'baseline' },
            text(p.priceMoney, 32, { color: '#d33029', fontWeight: 600 }),
            text(p.originalPrice, 24, { color: '#a3a8a7', textDecoration: 'line-through' }),
            text(p.price, 24, { color: SOFT }),
          ),
        ),
        qr(link, 150),
      ),
      text('长按识别或扫描购买', 20, { marginTop: 8, color: SOFT, textAlign: 'right' }),
      row(
        { gap: 16, marginTop: 'auto' },
        roundPicture(p.brandsLogo, 48),
        line(nameWithBrand(p.brandName), 24, { flex: 1 }),
        picture(p.icon, 48, 48),
      ),
    ),

  /** A discount card for somebody. */
  concessionCard: ({ link, headerInfo = [], params: p }) =>
    centred(
      { width: 622, overflow: 'hidden', borderRadius: 12, background: '#fff' },
      row(
        {
          width: 622,
          height: 148,
          padding: '0 32px',
          gap: 20,
          background: 'linear-gradient(90deg, #33c2b4, #6fd6cb)',
          color: ON_GREEN,
        },
        ...headerInfo,
      ),
      text('送你一张优惠卡，下单即享优惠～', 30, { margin: '32px 0 24px', fontWeight: 600 }),
      column(
        {
          width: 558,
          height: 370,
          padding: 32,
          color: '#fff',
          ...on('/static/images/stemCells/concession_card_blue_bg.png'),
        },
        row(
          { gap: 20 },
          roundPicture(p.brandsLogo, 80),
          column({}, line(p.brandsName, 32, { fontWeight: 600 }), line(p.concessionCardName, 26)),
        ),
        text(p.category, 48, { marginTop: 'auto', fontWeight: 600, textAlign: 'center' }),
        text(p.conditionPrice, 26, { textAlign: 'center' }),
        text(p.effectiveHours, 26, { marginTop: 'auto' }),
      ),
      row(
        {
          justifyContent: 'center',
          width: 240,
          height: 240,
          marginTop: 32,
          border: '1px solid #e4e7ea',
          borderRadius: 12,
        },
        qr(link, 220),
      ),
      text('扫描二维码或者长按识别领取', 24, { margin: '16px 0 24px', color: SOFT }),
      row({ justifyContent: 'center', width: 622, height: 74, background: '#f5f6f8' }, mark(undefined, velmoraName)),
    ),
} satisfies Record<string, (poster: PosterData) => Board>
/**
 * Taken from the keys, so a new layout can be asked for by name without a second list. "video"
 * isn't among them: `PosterShare` adds it, and `open` turns it aside before a layout is looked up.
 * poster.ts imports this as a type, which leaves the module itself to be loaded when a poster is
 * drawn.
 */
export type PosterName = keyof typeof boards
