// What a card can be booked for, and where that leads.
import {
  CARD,
  cardDetails,
  type CardService,
  type CardServices,
  type FittingCard,
  type UserCard,
} from '@/api/serviceCards'
import { isSlotService } from '@/api/services'
import type { Id } from '@/common/endpoint'
import { orDash } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'

export const GROUP = { own: 1, gift: 2, package: 3, packageGift: 4 } as const
export type Grouped<S> = S & { _serviceType: number }
export type GroupedService = Grouped<CardService>
type Uses = Pick<CardService, 'amountType' | 'lastAmount'>

/** What was paid for comes before the gifts. */
export const cardService = <S extends object>(card: CardServices<S>): Grouped<S>[] =>
  ([1, 3, 2, 4] as const).flatMap((group) =>
    (card[`bookingUserHaldenCardServiceVOS${group}`] ?? []).map((service) => ({ ...service, _serviceType: group })),
  )

export const bookableServices = <S extends Uses & Pick<CardService, 'isActivation'>>(
  card: CardServices<S> & Pick<UserCard, 'status'>,
) =>
  card.status === CARD.inUse
    ? cardService(card).filter(
        ({ isActivation, amountType, lastAmount }) => isActivation === 1 && (amountType === 1 || lastAmount > 0),
      )
    : []

/**
 * What a card that is listed for a kind of service gives of it: the service `named` so, or else the first. The list doesn't
 * tell of what kind each one is, the card does.
 */
export async function serviceOfKind(card: FittingCard, type: Id, named?: string) {
  const bookable = bookableServices(card)
  const same = bookable.find(({ serviceName }) => serviceName === named)
  if (same || !bookable.length || cardService(card).length === 1) return same ?? bookable[0]
  const { data } = await cardDetails({ userCardId: card.userCardId })
  const ofKind = cardService(data).filter(({ haldenServiceType }) => haldenServiceType === Number(type))
  return bookable.find(({ id }) => ofKind.some((one) => one.id === id))
}

export const usesLeft = ({ amountType, lastAmount }: Uses) =>
  amountType === 1 ? '无限次使用' : `剩${orDash(lastAmount)}次`

type Held = Pick<UserCard, 'userCardId'> & Partial<Pick<UserCard, 'belongUserId' | 'storeId'>>
/** Whoever isn't the card's owner books for the owner. */
export const bookingUrl = (
  { userCardId, belongUserId, storeId }: Held,
  service: Pick<CardService, 'id' | 'haldenServiceType'>,
  { userId, ...chosen }: { userId?: Id; skuId?: Id; personsId?: Id },
) =>
  pageUrl(`stemCellsCloud/${isSlotService(service.haldenServiceType) ? 'selectTime' : 'serviceAppointment'}`, {
    cardId: userCardId,
    serviceId: service.id,
    ...chosen,
    storeId,
    serverType: service.haldenServiceType,
    customerId: belongUserId === userId ? '' : belongUserId,
  })
