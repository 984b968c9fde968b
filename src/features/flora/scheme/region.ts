import type { Place } from '@/common/place'

/** In which region to look for stores: `type` 0 a city, 1 a district, 2 a special region. */
export function regionOf({ province, city, district }: Pick<Place, 'province' | 'city' | 'district'>) {
  if (!province && !city) return
  if (province.endsWith('市')) return { type: 0, city: province } as const
  if (province.includes('特别行政区')) return { type: 2, city: province } as const
  if (province === '台湾省') return { type: 2, city: '台湾' } as const
  return city ? ({ type: 0, city } as const) : ({ type: 1, city: district } as const)
}
