// The two ways to promote a card: to one person, or by a link.
import { NOT_TO_GIVE, sendPermissionsCheck, type PromotedCard } from '@/api/concessionCards'
import { storeInfo } from '@/api/storeManage'
import { latest } from '@/common/latest'
import { msg } from '@/common/msg'
import { pageUrl, type PageIn, type Values } from '@/common/pageUrl'
import { dealPhone } from '@/common/phone'
import { box, column, line, picture, row, text } from '@/features/share/board'
import { popUpShare } from '@/features/share/popUpShare'
import { poster } from '@/features/share/poster'
import { storeCover } from '@/features/stores/contact'
import { currentPages, nav } from '@/platform/pages'
import { bearRefusal } from '@/platform/refusal'
import { userInfo } from '@/session/user'
import { benefit, conditionText, effectiveHoursText, valueText } from './texts'

/**
 * Both the URLs built by `cardsUrl` and the route that `toCardHub` looks for derive from this
 * folder, so the two can't drift apart when the pages move.
 */
const FOLDER = 'stemCellsCloud/expandCustomerCards'
export const cardsUrl = (page: PageIn<typeof FOLDER>, query: Values) => pageUrl(`${FOLDER}/${page}`, query)

/** Back to the list of cards, however deep the way has gone. */
export function toCardHub(storeId?: string) {
  const pages = currentPages()
  // Searched from the top of the stack, so that with two hubs open the nearer one is found. Routes
  // are compared with the `pages/` prefix and no leading slash.
  const at = pages.findLastIndex(({ route }) => route === `pages/${FOLDER}/index`)
  // Going back is counted in steps: with 4 pages open and the hub at index 1, that is 4 - 1 - 1 =
  // 2. An open hub keeps the query it was opened with; `storeId` matters only when the hub has to
  // be put in place anew.
  return at < 0
    ? nav.replace(cardsUrl('index', { userId: userInfo.value.id, storeId }))
    : nav.back(pages.length - 1 - at)
}

/** Of several cards the one tapped last is promoted. */
const start = latest()
/** False when the user may not: they have been told why. */
export async function promote({ id }: PromotedCard, way: () => unknown) {
  // Taken before the request, so that a tap during the wait makes this one stale. `handleShare`
  // draws on the same `start`, so either way of promoting overtakes the other.
  const isLatest = start()
  const { code, msg: why } = await sendPermissionsCheck({ concessionCardId: id, originUserId: userInfo.value.id ?? '' })
  // A refusal is told even for a card that has been overtaken; only `way` is reserved for the
  // latest tap.
  if (code === NOT_TO_GIVE) await msg.notice(why)
  else if (isLatest()) await way()
  // True says that the user may promote, not that `way` has run: it is also the answer for an
  // overtaken tap.
  return code !== NOT_TO_GIVE
}

export const linkToDesignatedPromotion = ({ id, brandsId }: PromotedCard, originStoreId?: string) =>
  nav.push(
    cardsUrl('designatedPromotion/index', {
      brandsId,
      concessionCardId: id,
      originUserId: userInfo.value.id,
      originStoreId,
    }),
  )

const face = (src: string) => picture(src, 80, 80, { flex: 'none', borderRadius: 12 })
const name = (words?: string) => line(words, 36, { fontWeight: 600 })
/**
 * The poster's header when no store stands behind the card: the user's picture, name, id and
 * phone, the last passed through `dealPhone`.
 */
function ownHeader() {
  const { avatar, nickName, id, phone } = userInfo.value
  return [
    face(avatar || '/static/images/inviteAvatar.png'),
    column(
      {},
      name(nickName),
      row(
        { gap: 8 },
        picture('/static/images/id_white.png', 26, 26),
        text(id, 24),
        box({ width: 1, height: 20, margin: '0 8px', background: '#fff' }),
        picture('/static/images/tel_white.png', 26, 26),
        text(dealPhone(phone), 24),
      ),
    ),
  ]
}

export async function handleShare(card: PromotedCard) {
  const isLatest = start()
  // Whether a store comes back decides in whose name the card is given: it sets the link's `type`
  // and `originStoreId`, the title and the poster's header.
  const store = (await storeInfo().catch(bearRefusal))?.data?.storeInfo
  // Overtaken during the wait: stop here, or the sheet for an earlier card would open over the
  // later one.
  if (!isLatest()) return
  const shared = {
    isUrl: true,
    by: null,
    href: cardsUrl('designatedPromotion/claimCoupons', {
      type: store ? 2 : 1,
      concessionCardId: card.id,
      originStoreId: store?.id,
      originUserId: userInfo.value.id,
    }),
    title: `${store ? `${store.name}门店` : `好友${userInfo.value.nickName ?? ''}`}送您一张优惠卡`,
    summary: `点击进入领取，${benefit(card)}`,
    imageUrl: '/static/images/discount_card_sharing.png',
  }
  // The poster is put together only when asked for. In `params` the texts come after the spread
  // and replace raw fields: `category` turns from a code into words such as "8折", so this object
  // is no longer a card for the helpers in `texts`.
  const toPoster = () =>
    poster.open({
      ...shared,
      type: 'concessionCard',
      headerInfo: store ? [face(storeCover(store)), name(store.name)] : ownHeader(),
      params: {
        ...card,
        category: valueText(card),
        conditionPrice: conditionText(card),
        effectiveHours: effectiveHoursText(card),
        showCloseBtn: false,
      },
    })
  // This `type` belongs to the sheet and is the same with or without a store; the one inside
  // `href` is a separate value.
  await popUpShare.open({ ...shared, type: 2, toPoster })
}
