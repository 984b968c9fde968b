// The receipt of an opened card, as a link and a poster.
import { returnOpenCard } from '@/api/cardOrders'
import type { UserCard } from '@/api/serviceCards'
import type { Id } from '@/common/endpoint'
import { dealPhone, splitPhone } from '@/common/phone'
import { refereeId } from '@/features/share/links'
import { popUpShare } from '@/features/share/popUpShare'
import { poster } from '@/features/share/poster'
import { cellIntro, getConfigCell } from '@/features/stores/tabCloud'
import { userInfo } from '@/session/user'

export const receiptPath = (orderId: Id) => `pages/stemCellsCloud/cardDetails/receipt?orderId=${orderId}`

async function posterParams(orderId: Id, own?: UserCard) {
  const cards = own ? [own] : (await returnOpenCard({ orderId })).data.userCardList
  const { cardName = '', userCardId, cardBackdrop, endTime } = cards[0] ?? {}
  const { countryCode, phone } = splitPhone(userInfo.value.phone)
  return {
    userCardId,
    cardBackdrop,
    endTime,
    cardCackdrop: own?.cardCackdrop,
    active: own ? 1 : 0,
    numbers: cards.length,
    cardName: cardName.length > 9 ? `${cardName.slice(0, 9)}...` : cardName,
    userPhone: `${countryCode === '86' ? '' : `${countryCode}-`}${dealPhone(phone, 3, 3) ?? ''}`,
  }
}

/** `card`: the order's only card, where it has been read. */
export async function shareReceipt(orderId: Id, card?: UserCard) {
  if (!cellIntro.value.logo) await getConfigCell()
  const link = {
    href: `${receiptPath(orderId)}&refereeId=${refereeId()}`,
    isUrl: true,
    title: `好友${userInfo.value.nickName}分享的开卡回执`,
    imageUrl: cellIntro.value.logo,
  }
  await popUpShare.open({
    ...link,
    type: 2,
    summary: '点击查看卡片详情',
    toPoster: async () => poster.open({ ...link, type: 'poster6', params: await posterParams(orderId, card) }),
  })
}
