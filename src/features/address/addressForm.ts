// The address form: what it holds, what may be wrong with it, and the record that is sent.
import type { Address, NewAddress, PastedAddress } from '@/api/address'
import { LIES } from '@/api/address'
import type { AreaNode } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { isName } from '@/common/formChecker'
import { splitPhone } from '@/common/phone'
import { knownRegion } from './regions'

/** Somebody at a place: an address abroad has a second one of these, at home. */
export interface Place {
  id?: Id
  name: string
  countryCode: string
  phone: string
  /** Province, city and district, or the country abroad. */
  region: string[]
  address: string
}
export interface AddressForm {
  main: Place
  second: Place
  isInternal: number
  isDefault: boolean
}

const emptyPlace = (): Place => ({ name: '', countryCode: '86', phone: '', region: [], address: '' })
export const emptyForm = (): AddressForm => ({
  main: emptyPlace(),
  second: emptyPlace(),
  isInternal: LIES.inland,
  isDefault: false,
})

const regionOf = ({ province, city, area }: Pick<Address, 'province' | 'city' | 'area'>) =>
  [province, city, area].filter(Boolean)

export function toForm(record: Address): AddressForm {
  const { userAddress: second } = record
  const place = (
    { id, name, mobile, address }: Pick<Address, 'id' | 'name' | 'mobile' | 'address'>,
    region: string[],
  ): Place => ({ id, name, ...splitPhone(mobile), region, address })
  return {
    main: place(record, record.isInternal === LIES.abroad ? [record.country] : regionOf(record)),
    second: second?.name ? place(second, regionOf(second)) : emptyPlace(),
    isInternal: record.isInternal,
    isDefault: record.isDefault === 1,
  }
}

/**
 * Puts what was recognised in a pasted text into the form; what wasn't stays, but for the region of another street. A region
 * that nobody can choose is to be chosen.
 */
export function recognise(
  form: AddressForm,
  { name, phone, province, city, county, address }: PastedAddress,
  provinces: readonly AreaNode[],
) {
  const region = [province, city, county].filter(Boolean)
  const { main } = form
  Object.assign(main, { name: name || main.name, phone: phone || main.phone, address: address || main.address })
  if (region.length) form.isInternal = LIES.inland
  if (region.length || (address && form.isInternal === LIES.inland)) main.region = knownRegion(provinces, region)
}

function placeProblem({ name, phone, region, address }: Place, shortest: number, longest: number) {
  if (!name.trim()) return '请填写收货人姓名'
  if (!phone.trim()) return '请填写收货人手机号'
  if (!Number(phone) || phone.length < shortest || phone.length > longest) return '请填写正确的手机号'
  if (!region.length) return '请选择地区'
  if (!address.trim()) return '请填写详细地址'
  return address.trim().length < 5 ? '详细地址不足五个字' : ''
}
export const addressProblem = ({ main, second, isInternal }: AddressForm) =>
  placeProblem(main, 6, 16) || (isInternal === LIES.abroad ? placeProblem(second, 10, 15) : '')

/** A pasted text brings blanks and line breaks along, which no parcel's label needs. */
const oneLine = (text: string) => text.trim().replace(/\s*[\r\n]\s*/g, ' ')

export const placeRecord = (
  { name, countryCode, phone, region: [province = '', city = '', area = ''], address }: Place,
  userId: Id,
) => ({
  userId,
  name: oneLine(name),
  mobile: `${countryCode}-${phone}`,
  province,
  city,
  area,
  address: oneLine(address),
})

export function toRecord({ main, second, isInternal, isDefault }: AddressForm, userId: Id): NewAddress {
  const abroad = isInternal === LIES.abroad
  return {
    ...placeRecord(abroad ? { ...main, region: [] } : main, userId),
    country: abroad ? main.region[0] : '',
    isDefault: isDefault ? 1 : 0,
    isInternal,
    countryCode: '',
    userAddress: abroad ? { ...placeRecord(second, userId), ...(second.id !== undefined && { id: second.id }) } : {},
  }
}

const PREFIXES = /^1(?:3\d|4[579]|5[0-35-9]|66|7[0135-8]|8\d|9[89])\d{8}$/

/** The older form for addresses at home has rules and words of its own. */
export function homeProblem({ name, countryCode, phone, region, address }: Place) {
  if (!name.trim()) return '请填写名字'
  if (!isName(name)) return '姓名不能有特殊字符'
  if (!phone.trim()) return '请填写手机号码'
  if (!(countryCode === '86' ? PREFIXES : /^\d{6,12}$/).test(phone)) return '手机号码有误'
  if (!region.length) return '请选择所在地区'
  return address.trim() ? '' : '请填写地址'
}
