// The card that has been chosen, and the way to its order.
import type { BenefitPackage, CardOffer } from '@/api/cardTypes'
import type { StoreCustomer } from '@/api/customers'
import { cardDetails, type UserCard } from '@/api/serviceCards'
import type { Store } from '@/api/stores'
import { GRADE } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { lastTap } from '@/common/latest'
import { rankNamed } from '@/common/levels'
import { pageUrl } from '@/common/pageUrl'
import { nav } from '@/platform/pages'
import { chosenHere } from '@/session/saved'
import { isMe } from '@/session/user'

export interface CardMessage extends Partial<CardOffer> {
  /** 0: withdrawn. */
  putawayStatus?: number
  /** Where only its package is bought: the card that is held, and its store. */
  userCardId?: Id
  storeData?: Partial<Store>
  /** Its package was chosen on the package's own page, and what it costs there holds. */
  byPackage?: true
}

export const cardMessage = chosenHere<CardMessage>('cardMessage', {})
export function setCardMessage(card: CardMessage) {
  cardMessage.value = card
}

/** The order page's `score`. */
export const MODE = { own: 0, storeSale: 1, renewal: 2, combination: 4, combinationForCustomer: 5 } as const

/** Opens the order of a card. The customer goes there in memory; `more` is the rest of the page's query. */
export function orderCard({
  card,
  mode = MODE.own,
  customer,
  by = 'push',
  ...more
}: { card: CardMessage; mode?: number; by?: 'push' | 'replace'; customer?: StoreCustomer } & {
  [
    key in
      | 'num'
      | 'quantity'
      | 'combinationId'
      | 'equitySelect'
      | 'isOpenCard'
      | 'isStoreReplace'
      | 'storeId'
      | 'disableStoreChange'
      | 'quickBuy'
      | 'urlType'
  ]?: Id | boolean
}) {
  setCardMessage(card)
  return nav[by](pageUrl('stemCells/serviceCard', { score: mode, valetEquity: customer && true, ...more }), {
    hand: customer,
  })
}

/** A benefit package that was chosen on its own page, as the order of a card takes it. */
export const withPackage = ({
  id,
  name,
  cardCover,
  cardOriginalMoney: price,
  showPrice,
}: BenefitPackage): Pick<CardOffer, 'childHaldenCard'> & CardMessage => ({
  childHaldenCard: { id, name, cardCover, price, showPrice },
  byPackage: true,
})

export const packagesLeft = ({ cardChildCardLimit, renewYear }: Pick<UserCard, 'cardChildCardLimit' | 'renewYear'>) =>
  cardChildCardLimit - renewYear

/** Benefit packages for a card that is held, at its owner's price. Few lists tell that, so the card is read. */
export async function readRenewal(userCardId: Id) {
  const { data: card } = await cardDetails({ userCardId })
  const { belongUserId: id, belongUserBrandGradeName: gradeName } = card
  const { grade, vipGrade } = rankNamed(gradeName)
  const customer = isMe(id)
    ? undefined
    : {
        id,
        avatar: card.belongUserAvatar,
        nickName: card.belongUserName,
        phone: card.belongPhone,
        gradeName,
        grade,
        vipGrade,
      }
  // Those on their way to be agents pay what members do.
  const paysAsMember = !customer || grade === GRADE.member || !vipGrade
  const price = paysAsMember ? card.cprice : grade === GRADE.agent ? card.cagentPrice : card.cvipPrice
  const message: CardMessage = {
    id: card.cardId,
    name: card.cardName,
    cardCover: card.cardCackdrop,
    userCardId,
    childCardLimit: packagesLeft(card),
    childHaldenCard: {
      id: card.cid,
      name: card.cname,
      cardCover: card.ccardCover,
      price,
      showPrice: card.cshowPrice,
    },
    storeData: { id: card.storeId, name: card.storeName, storePic: card.storePic },
  }
  return { customer, card: message }
}
export async function renewalCard({ userCardId }: Pick<UserCard, 'userCardId'>) {
  const isLatest = lastTap()
  const renewal = await readRenewal(userCardId)
  if (isLatest()) await orderCard({ mode: MODE.renewal, ...renewal })
}
