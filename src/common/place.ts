import { request } from '@/platform/http'
import { getPosition, isAppInstalled, type Position } from '@/platform/location'
import { accredit } from '@/platform/permission'
import { msg } from './msg'
import { mapKey } from './project'

export interface Place extends Position {
  province: string
  city: string
  district: string
  adcode: string
}

interface Geocoded {
  regeocode: { addressComponent: Record<'province' | 'city' | 'district' | 'adcode', string | readonly []> }
}

/** Where the app takes the user to be when the phone can't or mustn't say. */
export const defaultPlace: Place = {
  latitude: 30.592935,
  longitude: 114.305215,
  province: '湖北省',
  city: '武汉市',
  district: '江岸区',
  adcode: '420102',
}
const PATIENCE = 5000

export const GEOCODER = 'https://restapi.amap.com/v3/geocode/regeo'

/** The geocoder says "nothing" by an empty list: Shanghai belongs to no city. */
const nameOf = (part: string | readonly []) => (typeof part === 'string' ? part : '')

async function ownPosition() {
  if ((await accredit('ACCESS_FINE_LOCATION')) !== 1) throw new Error('The position is forbidden')
  return getPosition(PATIENCE)
}
async function placeAt(position: Position, geocoder = GEOCODER): Promise<Place> {
  const { body } = await request({
    url: geocoder,
    data: { location: `${position.longitude},${position.latitude}`, key: mapKey, extensions: 'all' },
    timeout: PATIENCE,
  })
  const { province, city, district, adcode } = (body as Geocoded).regeocode.addressComponent
  return {
    ...position,
    province: nameOf(province),
    city: nameOf(city),
    district: nameOf(district),
    adcode: nameOf(adcode),
  }
}

/** Where the user is; rejects when the phone can't or mustn't say, or nobody knows what is there. */
export const locate = async (geocoder?: string) => placeAt(await ownPosition(), geocoder)

/** The same, but it never rejects: of a place that has no name the position counts, by which stores are near or far. */
export async function mapLocateInformation(): Promise<Place> {
  const position = await ownPosition().catch(() => undefined)
  return position ? placeAt(position).catch(() => ({ ...defaultPlace, ...position })) : defaultPlace
}

/** Whether a map can show the way; says so when none can. */
export function isMapHave(): boolean {
  const found = [
    { pname: 'com.autonavi.minimap', action: 'iosamap://' },
    { pname: 'com.baidu.BaiduMap', action: 'baidumap://' },
  ].some(isAppInstalled)
  if (!found) msg.toast('请先安装百度或高德地图')
  return found
}
