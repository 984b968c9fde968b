// The user's farm home, and another's for whoever strolls by. No page shows them, so their shapes aren't settled.
import { endpoint, type Id } from '@/common/endpoint'

export { adoptDynamic } from './home'

/**
 * The compiler accepts any field name and any value here, so a misspelt one isn't noticed before
 * run time.
 */
type Fields = Record<string, unknown>
/**
 * The name has to match the `:key` placeholder in the paths below; renaming one side alone would
 * leave the placeholder without its value.
 */
type Key = { key: Id }

export const landInfo = endpoint<void, unknown>('GET /organic/organic_farm/farm_info')
export const anonymousFarmiInfo = endpoint<Key, unknown>('GET /organic/organicStroll/farm_info/:key')
export const homeLandList = endpoint<Key, unknown>('GET /organic/organic_farm/district_info/:key')
/**
 * Needs two ids where `homeLandList` needs one: with `key` 7 and `secondKey` 12 the path ends in
 * `district_info/7/12`.
 */
export const anonymousLandArea = endpoint<Key & { secondKey: Id }, unknown>(
  'GET /organic/organicStroll/district_info/:key/:secondKey',
)
export const allHomeLandList = endpoint<void, unknown>('GET /organic/organicdistrict/selectDistrictList')
export const anonymousAllLandArea = endpoint<Key, unknown>('GET /organic/organicStroll/selectDistrictList/v2/:key')
export const selectAreaById = endpoint<Fields, unknown>('GET /organic/organicdistrict/getDistrictLandInfo')
/**
 * Demands `key` beside the open fields, which `selectAreaById` does without because it asks about
 * the user's own farm.
 */
export const selectAnonymousAreaById = endpoint<Key & Fields, unknown>(
  'GET /organic/organicStroll/getDistrictLandInfo/:key',
)
export const landDubble = endpoint<void, unknown>('GET /organic/organic_farm/adopt_land_bubble')
export const anonymousadoptLandBubble = endpoint<Key, unknown>('GET /organic/organicStroll/fertilizer_information/:key')
export const fertilizerInformation = endpoint<void, unknown>('GET /organic/organic_farm/fertilizer_information')
export const anonymousAdoptDynamic = endpoint<void, unknown>('GET /organic/organicStroll/adoptDynamic')
export const getStrollFarm = endpoint<void, unknown>('GET /organic/organicStroll/getStrollFarm')
export const farmConfigList = endpoint<void, unknown>('GET /organic/organicfarmconfig/farmConfig')
export const getNewLand = endpoint<void, unknown>('GET /organic/organic_farm/success_fully_obtained_land_bomb')
/**
 * Goes out as a PUT, which HTTP counts as a write, although the name reads like a plain list.
 */
export const plantFoodList = endpoint<Key, unknown>('PUT /organic/plant_food/:key')
export const setNickName = endpoint<Fields, unknown>('POST /organic/organic_farm/farm_nickname')
