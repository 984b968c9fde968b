// What is being booked, alike for a card's service and for a store's.
import {
  haldenIndependentService,
  haldenUserCardService,
  type BookedService,
  type ServiceSku,
  type UserCardService,
} from '@/api/booking'
import { AT_STORE } from '@/api/services'
import { haldenDepartment, haldenStore, type BookingPlace } from '@/api/stores'
import type { Id, Decimal } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import type { Failure } from '@/common/request'
import type { Query } from '@/platform/pages'
import { userInfo } from '@/session/user'

export interface Offer {
  /** As the page's address names it: the card's service, or the store's. */
  id: Id
  service: BookedService
  /** The store's service, also behind the card's. */
  serviceId: Id
  /** The card that the store knows of, also where it doesn't pay. */
  userCardId?: Id | null
  /** Where it takes place unless another place is chosen. */
  store?: BookingPlace
  /** How the store orders it without a card. */
  orderedAs?: number
  /** The card's service that pays. */
  held?: UserCardService
  /** A new customer's trial, and what it costs. */
  trial?: { id: Id; price: Decimal }
}

/** What can't be booked any more comes without its card, or without anything. */
const notOffered = (): Promise<never> =>
  Promise.reject({ code: 1, msg: '该服务已不能预约', status: 200, told: false } satisfies Failure)

/** The pages show and book the first of its treatments. */
function chosenFirst(service: BookedService, skuId?: Id): BookedService {
  const isChosen = (sku: ServiceSku) => Number(sku.skuId === skuId)
  return { ...service, haldenServiceSkus: service.haldenServiceSkus.toSorted((a, b) => isChosen(b) - isChosen(a)) }
}

export async function readOffer(
  { serviceId = '', skuId, serviceSkuId, storeId = '', customerId, newCustomers }: Query,
  withCard: boolean,
): Promise<Offer> {
  const who = { applyUserId: customerId || undefined, serviceOrigin: newCustomers ? 1 : 0 } as const
  if (!withCard) {
    const chosen = serviceSkuId || skuId
    const { data } = await haldenIndependentService({
      ...who,
      serviceId,
      serviceSkuId: chosen,
      storeId,
      userId: customerId || (userInfo.value.id ?? ''),
    })
    const { haldenServiceVO, userCardId, haldenStore, type: orderedAs } = data
    if (!data.serviceId) return notOffered()
    const service = chosenFirst(haldenServiceVO, chosen)
    return { id: serviceId, service, serviceId: data.serviceId, userCardId, store: haldenStore ?? undefined, orderedAs }
  }
  const { data: held } = await haldenUserCardService({ ...who, serviceId, skuId, storeId: storeId || undefined })
  if (!held.cardSnapshot) return notOffered()
  const { experienceConfigId, experiencePrice: price } = held
  return {
    id: serviceId,
    service: chosenFirst(held.haldenServiceSnapshot, skuId),
    serviceId: held.serviceId,
    userCardId: held.userCardId,
    store: held.haldenStore,
    held,
    trial:
      newCustomers && experienceConfigId && price !== null && price !== undefined
        ? { id: experienceConfigId, price }
        : undefined,
  }
}

/** `shopLimit` of a card's service. */
export const OWN_STORE = 1
export const OWN_CITY = 2

/** Where it can be booked, of what is named so. */
export const placesFor = ({ service, held }: Offer, content = '') =>
  (service.institutionType === AT_STORE ? haldenStore : haldenDepartment)({
    cityId: held?.shopLimit === OWN_CITY ? held.storeCityId : '',
    content,
  })
/** Where another of them is chosen. */
export const placesUrl = ({ service: { institutionType }, held }: Offer) =>
  pageUrl('stemCellsCloud/selectStore', {
    institutionType,
    shopLimit: held?.shopLimit,
    storeCityId: held?.storeCityId,
  })
