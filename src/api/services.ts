// What the stores and clinics offer.
import { endpoint, type Id, type Decimal } from '@/common/endpoint'
import type { ServiceSku } from './booking'

/** `serviceType`, `haldenServiceType`: the kinds of service. */
export const SERVICE = { clinic: 0, oxygen: 1, beauty: 2, valueAdded: 3, pickUp: 4, flora: 5, graphene: 6 } as const
/** These are booked for a time slot of a store; all others by a roster. */
export const isSlotService = (type: Id) => [1, 2, 6].includes(Number(type))
/** `institutionType` of a store; any other is a clinic. */
export const AT_STORE = 1

export interface StoreService {
  id: Id
  serviceName: string
  servicePic: string
  briefDescription: string
  /** The first one's price is shown. */
  haldenServiceSkus: { price: Decimal }[]
}
export interface ServiceDetail extends Omit<StoreService, 'haldenServiceSkus'> {
  type: number
  /** HTML. */
  serviceDateil: string
  /** 0: withdrawn. */
  putawayStatus: number
  /** 1: a person books it `limitAmount` times at most, and has done so `appointNum` times. */
  isLimit: number
  limitAmount: number
  appointNum: number
  storeId: Id | null
  haldenServiceSkus: (ServiceSku & { skuId: Id })[]
}

export const getStoreServiceList = endpoint<{ storeId: Id }, { name: string; serviceVOList: StoreService[] }[]>(
  'GET /mall/halden-store/goods/goods-group/getStoreService/:storeId',
)
/** `userId` 0: nobody. */
export const getStoreServiceDetail = endpoint<{ id: Id; userId: Id }, ServiceDetail>(
  'GET /mall/halden/service/getServiceDetail/:id/:userId',
)

/** HTML; empty once the user has asked not to see the rules of that kind again. */
export const haldenAppointRuleDescription = endpoint<{ serverType: Id }, string>(
  'GET /mall/stem-cells/stem-cells-config/haldenAppointRuleDescription/:serverType',
)
export const haldenAppointRuleDescriptionswitch = endpoint<{ serverType: Id }, void>(
  'GET /mall/stem-cells/stem-cells-config/haldenAppointRuleDescriptionswitch/:serverType',
  { changes: true },
)
