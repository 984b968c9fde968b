/*
 * Checks the address form along its whole way: a record becomes a form, a pasted text changes it,
 * the problem checks name the first thing wrong, and toRecord makes the record to send. The cases
 * start from one valid place at home and change single fields, so an expected message can only
 * come from the changed field.
 */
import { expect, test } from 'vitest'
import type { Address } from '@/api/address'
import { addressProblem, emptyForm, homeProblem, recognise, toForm, toRecord, type Place } from './addressForm'

const home: Place = {
  name: '林晓',
  countryCode: '86',
  phone: '13800000001',
  region: ['浙江省', '杭州市', '西湖区'],
  address: '文三路一号',
}

// A third column makes the address abroad and changes its second place. The main phone may have 6
// to 16 characters, the second 10 to 15, so nine digits fail there. '000000' is long enough but
// fails because its number is 0, and ' 文三路1 ' has only four characters once trimmed.
test.each<[string, Partial<Place>, Partial<Place>?]>([
  ['', {}],
  ['请填写收货人姓名', { name: ' ' }],
  ['请填写收货人手机号', { phone: '' }],
  ['请填写正确的手机号', { phone: '000000' }],
  ['请填写正确的手机号', { phone: '12345' }],
  ['', { phone: '1234567890123456' }],
  ['请填写正确的手机号', { phone: '12345678901234567' }],
  ['请选择地区', { region: [] }],
  ['请填写详细地址', { address: '  ' }],
  ['详细地址不足五个字', { address: ' 文三路1 ' }],
  ['', { region: ['日本'] }, {}],
  ['请填写正确的手机号', { region: ['日本'] }, { phone: '123456789' }],
  ['请选择地区', { region: ['日本'] }, { region: [] }],
])('"%s" %o %o', (problem, main, second) => {
  // An empty object is truthy, so the row with {} as its third column is also checked as abroad,
  // with a valid second place.
  expect(
    addressProblem({
      main: { ...home, ...main },
      second: { ...home, ...second },
      isInternal: second ? 1 : 0,
      isDefault: false,
    }),
  ).toBe(problem)
})

test('an address abroad goes out as it came, with the one at home', () => {
  const second = {
    id: 8,
    userId: 1,
    name: '林晓',
    mobile: '86-13800000001',
    province: '浙江省',
    city: '杭州市',
    area: '',
    address: '文三路一号',
  }
  const record: Address = {
    id: 7,
    userId: 1,
    name: 'Lin',
    mobile: '81-312345678',
    isInternal: 1,
    province: '',
    city: '',
    area: '',
    country: '日本',
    address: 'Ginza 1-2-3',
    isDefault: 1,
    countryCode: '',
    postcode: '',
    userAddress: second,
  }
  // toEqual takes an undefined property for a missing one: the id of the main address and its
  // postcode aren't sent, while the id 8 of the second one must be.
  expect(toRecord(toForm(record), 1)).toEqual({ ...record, id: undefined, postcode: undefined })
})

test('blanks and line breaks that were pasted along stay behind', () => {
  const main = { ...home, name: '　林晓 ', address: ' 文三路一号 \n  3幢 201\n' }
  expect(toRecord({ ...emptyForm(), main }, 1)).toMatchObject({ name: '林晓', address: '文三路一号 3幢 201' })
})

test('a pasted text fills what it has, and turns the address into one at home', () => {
  const shenzhen = { label: '深圳市', levelType: 2 }
  const provinces = [{ label: '广东省', levelType: 1, children: [shenzhen] }]
  // Starts abroad with code 852, to show that recognise changes isInternal and the region but
  // leaves the country code alone.
  const form = { ...emptyForm(), isInternal: 1, main: { ...home, countryCode: '852', region: ['日本'] } }
  recognise(
    form,
    { name: '', phone: '13900000002', province: '广东省', city: '深圳市', county: '', address: '' },
    provinces,
  )
  expect(form).toMatchObject({
    isInternal: 0,
    main: {
      name: '林晓',
      countryCode: '852',
      phone: '13900000002',
      region: ['广东省', '深圳市'],
      address: '文三路一号',
    },
  })
  // One that the list doesn't have is left to him, and goes nowhere.
  recognise(form, { name: '', phone: '', province: '广东', city: '深圳市', county: '', address: '' }, provinces)
  // '广东' isn't the label '广东省', and names must match exactly all the way down, so the region is
  // emptied.
  expect(form.main.region).toEqual([])
  // Nor does the former one go with another street.
  form.main.region = home.region
  const street = { name: '', phone: '', province: '', city: '', county: '', address: '建国路一号' }
  recognise(form, { ...street, address: '' }, provinces)
  expect(form.main.region).toEqual(home.region)
  // Now there is a street but no region, and the form is at home: the former region is dropped.
  // Without a street, just before, it stayed.
  recognise(form, street, provinces)
  expect(form.main.region).toEqual([])
})

// homeProblem holds numbers under 86 to known mobile prefixes, and 146 is none of them; under
// other codes 6 to 12 digits will do.
test.each<[string, Partial<Place>]>([
  ['', {}],
  ['请填写名字', { name: ' ' }],
  ['姓名不能有特殊字符', { name: '林晓@' }],
  ['姓名不能有特殊字符', { name: '林，晓' }],
  ['手机号码有误', { phone: '14600000001' }],
  ['', { countryCode: '852', phone: '61234567' }],
  ['请选择所在地区', { region: [] }],
  ['请填写地址', { address: ' ' }],
])('the older form: "%s" %o', (problem, change) => {
  expect(homeProblem({ ...home, ...change })).toBe(problem)
})
