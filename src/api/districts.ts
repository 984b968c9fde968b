// The agents' districts of a brand, in three levels.
import { endpoint, type Id } from '@/common/endpoint'

export interface District {
  id: Id
  name: string
}

export const zeroLevelDistrict = endpoint<{ brandId: Id; districtId?: Id }, District[]>(
  'GET /goods/sign/root_level_district/:brandId',
)
export const firstLevelDistrict = endpoint<{ brandId: Id; parentId: Id }, District[]>(
  'GET /goods/sign/first_level_district/:brandId/:parentId',
)
export const twoLevelDistrict = endpoint<{ brandId: Id; parentId: Id }, District[]>(
  'GET /goods/sign/two_level_district/:brandId/:parentId',
)
/** Told with the districts above it, or by its own `name` alone. */
export interface ManagedDistrict extends Partial<District> {
  id: Id
  /** 0 large, 1 middle, 2 small. */
  districtType?: number
  districtName?: string
  upDistrictName?: string
  upUpDistrictName?: string
}
/** Those that the user manages. */
export const manageDistrictData = endpoint<{ brandId: Id }, ManagedDistrict[]>(
  'GET /user/user-area-manager-snapshot/manageDistrictData/:brandId',
)
