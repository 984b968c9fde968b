// The receipt of an opened card, as a link and a poster.
import { returnOpenCard, type CardOrder } from '@/api/cardOrders'
import type { UserCard } from '@/api/serviceCards'
import type { Id } from '@/common/endpoint'
import { orDash } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'
import { dealPhone, splitPhone } from '@/common/phone'
import { popUpShare } from '@/features/share/popUpShare'
import { poster } from '@/features/share/poster'
import { cellIntro, getConfigCell } from '@/features/stores/tabCloud'
import { userInfo } from '@/session/user'

export const receiptPath = (orderId: Id) => pageUrl('stemCellsCloud/cardDetails/receipt', { orderId })

type Shown = { cardName?: string } & Record<string, unknown>

/**
 * Cuts a name of ten or more characters to nine and dots, and puts the country code before the
 * masked phone unless it is 86.
 */
function posterParams({ cardName = '', ...card }: Shown) {
  const { countryCode, phone } = splitPhone(userInfo.value.phone)
  return {
    ...card,
    cardName: cardName.length > 9 ? `${cardName.slice(0, 9)}...` : cardName,
    userPhone: `${countryCode === '86' ? '' : `${countryCode}-`}${dealPhone(phone, 3, 3) ?? ''}`,
  }
}

/**
 * The logo is awaited first because `link` copies it right away. `shown` runs only when a poster
 * is asked for, so sharing the bare link reads no cards.
 */
async function share(href: string, shown: () => Shown | Promise<Shown>) {
  if (!cellIntro.value.logo) await getConfigCell()
  const link = {
    href,
    isUrl: true,
    title: `好友${userInfo.value.nickName ?? ''}分享的开卡回执`,
    imageUrl: cellIntro.value.logo,
  }
  await popUpShare.open({
    ...link,
    type: 2,
    summary: '点击查看卡片详情',
    // The poster repeats the link's address, title and picture; only its type and params are its
    // own.
    toPoster: async () => poster.open({ ...link, type: 'poster6', params: posterParams(await shown()) }),
  })
}

/** `own`: the order's only card, where it has been read. */
export const shareCardReceipt = (orderId: Id, own?: UserCard) =>
  share(receiptPath(orderId), async () => {
    // A card at hand saves the request. Otherwise all cards of the order are read, the first is
    // drawn and `numbers` tells how many there are, so the list must hold at least one.
    const cards = own ? [own] : (await returnOpenCard({ orderId })).data.userCardList
    const { cardName, userCardId, endTime, ...card } = cards[0]!
    // The backdrop comes under one of two field names, depending on the record, so the one present
    // decides. `active` is 1 only for a card that was handed in.
    return {
      cardName,
      userCardId,
      cardBackdrop: 'cardBackdrop' in card ? card.cardBackdrop : card.cardCackdrop,
      endTime,
      cardCackdrop: own?.cardCackdrop,
      active: own ? 1 : 0,
      numbers: cards.length,
    }
  })

/** The link by which a customer activates what was bought for them. */
export const sendPoster = ({
  orderId,
  cardName,
  cardBackdrop,
  validityDate,
  openAmount,
}: Pick<CardOrder, 'orderId' | 'cardName'> & Partial<CardOrder>) =>
  share(pageUrl('stemCellsCloud/appointmentDetailsCard', { orderId }), () => ({
    cardName,
    cardCackdrop: cardBackdrop,
    endTime: `${orDash(validityDate)}年`,
    numbers: openAmount,
  }))
