// An experience card: how it reads, its receipt, and where it leads.
import type { CardEntry, OpenedCard } from '@/api/treatment'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { popUpShare } from '@/features/share/popUpShare'
import { poster } from '@/features/share/poster'
import { cellIntro, getConfigCell } from '@/features/stores/tabCloud'
import { userInfo } from '@/session/user'
import { dotted, receiptPhone } from './texts'

export const treatmentCardUrl = (id: Id, cardNo?: string | null, bindAdd?: 1) =>
  pageUrl('stemCells/experienceCardDetails', { id, cardNo, bindAdd })
export const addUrl = (userCardId?: string | null) => pageUrl('stemCells/addBackLosetalent', { userCardId })
export const bookUrl = (userCardId?: Id | null, personId?: Id) =>
  pageUrl('stemCells/stemCellsOrder', { personId, userCardId })

/**
 * Resolves to the modal's confirm flag, so callers go on only when that is truthy.
 */
const asks = async (content: string, cancelText: string, confirmText: string) =>
  (await msg.showModal({ title: '温馨提示', content, cancelText, confirmText })).confirm
export const askToAdd = (content: string) => asks(content, '暂不添加', '前去添加')
export const askToBind = () => asks('此卡还未绑定挂号人，请先绑定再预约', '暂不绑定', '前去绑定')

/**
 * The type limits what this module reads, not what it passes on: the spread below copies every
 * property that the caller's object has.
 */
type Shown = Pick<OpenedCard, 'cardName' | 'cardBackdrop' | 'amount' | 'cardUserPhone' | 'activeTime' | 'endTime'> &
  Pick<CardEntry, 'cardNo'>

/** Without the card there is a link, but no poster. */
export async function shareServiceReceipt(orderNum: Id, cardId: Id, card?: Shown) {
  // The logo must be there before the link is built, since the link reads it once. A failed
  // request is swallowed: sharing goes on with whatever the logo is then.
  if (!cellIntro.value.logo) await getConfigCell().catch(() => {})
  const link = {
    href: pageUrl('stemCells/serviceShareBack', { orderNum, cardId }),
    isUrl: true,
    title: `好友${userInfo.value.nickName ?? ''}分享的开卡回执`,
    imageUrl: cellIntro.value.logo,
  }
  // The overrides stand after the spread, so the poster gets the masked phone and dotted dates in
  // place of the raw ones. Without a card this is undefined, and toPoster with it.
  const params = card && {
    ...card,
    cardUserPhone: receiptPhone(card.cardUserPhone),
    activeTime: dotted(card.activeTime),
    endTime: dotted(card.endTime),
  }
  // The poster reuses the same link, and is opened only when the popup calls toPoster.
  await popUpShare.open({
    ...link,
    type: 2,
    summary: '点击查看卡片详情',
    toPoster:
      params && (() => poster.open({ ...link, type: 'poster4', params: { userAppointStemcellsCardVO: params } })),
  })
}
