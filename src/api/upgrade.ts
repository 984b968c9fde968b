// How far somebody is from the next grade, and from a store of their own.
import { bareEndpoint, endpoint, type Id, type Page } from '@/common/endpoint'

export interface BrandUpgradePoints {
  brandsId: Id
  brandsName: string
  userGrade: number
  userGradeName: string
  /** 0: holds the commission right. */
  brandsDivideCommission: number
  ownIntegral: number
  recommendIntegral: number
}
export interface MemberUpgradeInfo {
  id: Id
  nickName: string
  avatar: string
  userGrade: number
  nextUpgradeName: string
  /** Points that the next grade needs, and those collected in the last `year` years. */
  totalAmount: number
  currentAmount: number
  year: number
  startTime: string
  endTime: string
  /** All brands that he has joined, not `brandsId` alone. */
  userUpgradeInfoVOList: BrandUpgradePoints[]
}
export interface Teammate {
  id: Id
  nickName: string
  avatar: string
  phone: string
}
type Explanations = { name: string; value: string }[]

export const getMemberUpgradeInfo = endpoint<{ brandsId?: Id; userId: Id; type: 1 }, MemberUpgradeInfo>(
  'GET /user/brand-grade/getMemberUpgradeInfoNew',
)
export const getUserList = endpoint<{ queryUserId: string; pageNum: number; pageSize: number }, Page<Teammate>>(
  'GET /user/queryMyTeamNew',
)
/**
 * How somebody rises.
 *
 * An ordinary member reads the entry `velmora.orl-upgrade-explain.prepareGeneralAgent`, anybody else
 * `velmora.orl-upgrade-explain.generalAgent`.
 */
export const getUpgradeExplain = bareEndpoint<void, Explanations>('GET /content/backend-configs/getUpgradeExplain')
/** The same in brand 10035, by `velmora.qt-upgrade-explain.cityAgent` and `velmora.qt-upgrade-explain.provincialAgent`. */
export const getQTUpgradeExplain = bareEndpoint<void, Explanations>('GET /content/backend-configs/getQTUpgradeExplain')

export const getOpenStoreUser = endpoint<
  { openStoreUserId: string; page: number; brandId: Id; limit: number },
  Page<Teammate>
>('GET /mall/user/v7/my_team/getOpenStoreUser')
/** Points since 2022-11-01: `allScore` is the other two together. `bind` is the text "true" for somebody who has a store already. */
export const storeGetOpenStoreScore = endpoint<
  { userId: Id },
  { bind: string; allScore: Id; meScore: Id; DirectPushScore: Id } | null
>('GET /mall/halden/store/getOpenStoreScore')
