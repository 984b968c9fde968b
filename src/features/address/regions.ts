import type { AreaNode } from '@/api/user'
import type { Wheel } from '@/kit/pickers/Wheels.vue'

/** Names by their codes: 440000 a province, 440300 one of its cities, 440305 a district there. */
export interface Regions {
  province_list: Record<string, string>
  city_list: Record<string, string>
  county_list: Record<string, string>
}

const below = (list: Record<string, string>, prefix: string) =>
  Object.entries(list)
    .filter(([code]) => code.startsWith(prefix) && code < '9')
    .map(([value, text]) => ({ value, text }))

/** The wheels for a choice of codes, and the choice with its missing and foreign parts replaced by the first ones there are. */
export function regionWheels(regions: Regions, [province, city, county]: readonly (string | undefined)[]) {
  const wheels: Wheel<string>[] = []
  const values: string[] = []
  const choose = (label: string, options: Wheel<string>['options'], wanted?: string) => {
    const value = (options.find((option) => option.value === wanted) ?? options[0])?.value
    if (!value) return ''
    wheels.push({ label, options })
    values.push(value)
    return value
  }
  const inProvince = choose('省', below(regions.province_list, ''), province).slice(0, 2)
  const inCity = choose('市', below(regions.city_list, inProvince), city).slice(0, 4)
  choose('区', below(regions.county_list, inCity), county)
  return { wheels, values }
}

/** The codes of a region given by positions, such as [0, 0, 1], or by names. */
export function regionCodes({ province_list, city_list, county_list }: Regions, start: readonly (number | string)[]) {
  const codes: string[] = []
  for (const [level, list] of [province_list, city_list, county_list].entries()) {
    const options = below(list, (codes[level - 1] ?? '').slice(0, 2 * level))
    const part = start[level]
    const option = typeof part === 'number' ? options[part] : options.find(({ text }) => text === part)
    codes.push((option ?? options[0])?.value ?? '')
  }
  return codes
}

/** The regions among which name number `at` was chosen; the provinces where the way there isn't known. */
export function regionsAt(provinces: readonly AreaNode[], names: readonly string[], at: number) {
  let list = provinces
  for (const name of names.slice(0, Math.max(0, at))) list = list.find(({ label }) => label === name)?.children ?? []
  return list.length ? list : provinces
}

/** A region that was recognised in a text, if all of it can be chosen, too. A province alone is none. */
export const knownRegion = (provinces: readonly AreaNode[], names: string[]) =>
  names.length > 1 && names.every((name, at) => regionsAt(provinces, names, at).some(({ label }) => label === name))
    ? names
    : []
