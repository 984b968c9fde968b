// What can be done with a card that somebody holds, and where that leads.
import {
  CARD,
  type CardPerson,
  type CardService,
  type CardServices,
  type ServiceLimits,
  type StoreCardService,
  type UserCard,
} from '@/api/serviceCards'
import { pageUrl } from '@/common/pageUrl'
import { GROUP, type Grouped } from '@/features/booking/cardServices'

export const cardUrl = ({ userCardId }: Pick<UserCard, 'userCardId'>, source?: 1) =>
  pageUrl('stemCellsCloud/cardDetails', { cardId: userCardId, source })
export const codeUrl = ({
  userCardId,
  cardName,
  storeName,
  storePic,
}: Pick<UserCard, 'userCardId' | 'cardName' | 'storeName' | 'storePic'>) =>
  pageUrl('stemCellsCloud/cardVerificationCode', {
    params: JSON.stringify({ userCardId, cardName, storeName, storePic }),
  })

export const inGroupOrder = <S extends { _serviceType: number }>(services: S[]) =>
  services.toSorted((a, b) => a._serviceType - b._serviceType)
export const grouped = (service: StoreCardService): Grouped<StoreCardService> => ({
  ...service,
  _serviceType: (service.type ? GROUP.package : GROUP.own) + service.serviceType,
})

export const takesPackage = (card: Pick<UserCard, 'status' | 'cardChildCardLimit' | 'renewYear'>) =>
  card.status === CARD.inUse && card.cardChildCardLimit > card.renewYear

/** What keeps a service of a card in use from being booked. A card that doesn't speak of its package has it at work. */
export function serviceObstacle(
  { isRefund }: { isRefund?: number },
  service: Grouped<Pick<CardService, 'amountType' | 'lastAmount'> & { isActivation?: number }>,
) {
  if (service._serviceType >= GROUP.package && isRefund === 0) return 'package'
  if (service.amountType === 0 && service.lastAmount <= 0) return 'usedUp'
  if (service.isActivation === 0) return 'dormant'
}

/** Opened for a newcomer, who hasn't activated it yet. */
export const isDormant = (card: CardServices<Pick<CardService, 'isActivation'>>) =>
  !!card.bookingUserHaldenCardServiceVOS1?.some(({ isActivation }) => isActivation === 0)

const SHOP_LIMIT = { store: 1, city: 2 }
export const limitLines = (
  { useLimit, shopLimit }: ServiceLimits,
  { storeCity, storeName }: Pick<UserCard, 'storeCity' | 'storeName'>,
) =>
  [
    [useLimit && `限${useLimit}人用`, shopLimit === SHOP_LIMIT.city && storeCity && `仅${storeCity}可用`]
      .filter(Boolean)
      .join(' | '),
    shopLimit === SHOP_LIMIT.store ? `限${storeName}门店可用` : '',
  ].filter(Boolean)

/** How far a person's health profile has come. */
export const PROFILE = { empty: 0, complete: 3 }
export const filterText = ({ status }: Pick<CardPerson, 'status'>) =>
  [
    '完善个人信息,可以获得专家的意见哟',
    '个人信息已填写，请耐心等候专家意见',
    '请根据专家建议体检后，上传体检报告',
    '专家的意见已发表 ',
  ][status] ?? ''
export const bindText = ({ status }: Pick<CardPerson, 'status'>) =>
  ['待完善个人资料', '待专家解读', '待体检', '已完善'][status] ?? ''

export function operationRemark(operationJson: string): string {
  try {
    return JSON.parse(operationJson).remark ?? ''
  } catch {
    return ''
  }
}
