import type { Store } from '@/api/stores'
import { stores as shown } from '../../build/pictures/shop'
import { picture } from '../units'

type Place = [city: string, area: string, address: string, position: [longitude: number, latitude: number]]
const places: Place[] = [
  ['杭州市', '滨江区', '江南大道 188 号 1 层', [120.2108, 30.2084]],
  ['杭州市', '上城区', '中山中路 56 号', [120.1716, 30.2458]],
  ['杭州市', '西湖区', '湖滨路 21 号 2 层', [120.1601, 30.2545]],
  ['武汉市', '洪山区', '高新大道 770 号', [114.4022, 30.5068]],
  ['武汉市', '江岸区', '黎黄陂路 12 号', [114.3052, 30.5929]],
  ['武汉市', '武昌区', '珞喻路 99 号', [114.3594, 30.5281]],
]
const provinces: Record<string, string> = { 杭州市: '浙江省', 武汉市: '湖北省' }

export const cities = Object.keys(provinces).map((name, i) => ({ id: i + 1, name }))

export const stores: (Store & { cityId: number })[] = shown.map(({ name }, i) => {
  const [city, area, address, position] = places[i]!
  return {
    id: 3001 + i,
    name,
    storePic: picture('store', i + 1),
    departmentPic: picture('store', i + 1),
    phone: `0571-0000000${i}`,
    phoneCode: '86',
    province: provinces[city]!,
    city,
    area,
    address,
    openingHours: '09:00-21:00',
    latitudeLongitude: position.join(','),
    cityId: cities.find((one) => one.name === city)!.id,
  }
})

/** In kilometres, near enough for a list. */
export function distance(from: string, { latitudeLongitude }: Store) {
  const [[x1, y1], [x2, y2]] = [from, latitudeLongitude].map((text) => text.split(',').map(Number)) as [
    [number, number],
    [number, number],
  ]
  return Math.round(Math.hypot((x1 - x2) * 96, (y1 - y2) * 111) * 10) / 10
}
