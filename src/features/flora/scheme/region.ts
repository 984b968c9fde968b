/** The geocoder says "nothing" by an empty list. */
type Name = string | readonly [] | undefined
const nameOf = (name: Name) => (typeof name === 'string' ? name : '')

/** In which region to look for stores: `type` 0 a city, 1 a district, 2 a special region. */
export function regionOf(place: { province: Name; city: Name; district: Name }) {
  const [province, city] = [nameOf(place.province), nameOf(place.city)]
  if (!province && !city) return
  if (province.endsWith('市')) return { type: 0, city: province } as const
  if (province.includes('特别行政区')) return { type: 2, city: province } as const
  if (province === '台湾省') return { type: 2, city: '台湾' } as const
  return city ? ({ type: 0, city } as const) : ({ type: 1, city: nameOf(place.district) } as const)
}
