/*
 * Answers the app's calls about delivery addresses: listing, searching, reading, adding, changing
 * and removing them, splitting pasted text into fields, and working out freight per parcel. Stored
 * addresses are reached through own and find, which see only the current user's entries in
 * world.addresses. Additions and changes both pass save, which checks the fields and clears the
 * old default before setting a new one.
 */
import * as api from '@/api/address'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { parcels } from '../shop/parcels'
import { linesOf, wantedFrom } from '../shop/wanted'
import { yuan } from '../world/units'
import type { World } from '../world/world'

/** The default address first. */
const own = (world: World) => world.addresses.filter(({ userId }) => userId === world.user.id).sort((a, b) => b.isDefault - a.isDefault)
/**
 * Ids are compared as text because those from a path or query arrive as strings. Another buyer's
 * address is refused just like a missing one.
 */
const find = (world: World, id: string | number) => own(world).find(address => String(address.id) === String(id)) ?? refuse('地址不存在')

answer(api.fetchAddressList, ({ page, limit }, world) => paged(own(world), page, limit))
answer(api.adressQuery, ({ page, limit }, world) => paged(own(world), page, limit))
answer(api.addressQueryAddress, ({ content, page, limit }, world) => {
  const has = (text: string) => text.includes(content.trim())
  return paged(own(world).filter(({ name, mobile, province, city, area, address }) => has(name) || has(mobile) || has(province + city + area + address)), page, limit)
})

function save(world: World, address: api.Address) {
  if (!address.name?.trim() || !address.mobile || !address.address?.trim()) refuse('请填写完整的收货信息')
  // A buyer's first address becomes the default even when that wasn't asked for. On a change the
  // loop also clears the stored record itself; Object.assign then copies the 1 back from the
  // merged copy.
  if (address.isDefault || !own(world).length) {
    for (const other of own(world)) other.isDefault = 0
    address.isDefault = 1
  }
  return address
}

answer(api.readAddress, ({ id }, world) => find(world, id))
answer(api.addAddress, (given, world) => {
  // userId and id come last so that nothing in given replaces them. The push waits until save has
  // looked at the buyer's addresses without this one.
  const address = save(world, { ...blank, ...given, userId: world.user.id, id: world.next('address', 501) } as api.Address)
  world.addresses.push(address)
  return address.id
})
answer(api.changeAddress, (given, world) => {
  const address = find(world, given.id)
  Object.assign(address, save(world, { ...address, ...given, userId: address.userId, id: address.id } as api.Address))
})
answer(api.removeAddress, ({ id }, world) => {
  const address = find(world, id)
  world.addresses.splice(world.addresses.indexOf(address), 1)
})
const blank: Omit<api.Address, 'id' | 'userId'> = {
  name: '', mobile: '', isInternal: 0, province: '', city: '', area: '', country: '', address: '', isDefault: 0, countryCode: '', postcode: '', userAddress: null,
}

answer(api.resolution, ({ address: text }) => {
  const phone = /1\d{10}/.exec(text)?.[0] ?? ''
  // "上海市浦东新区" gives 上海市, no second group and 浦东新区, so city falls back to the province.
  const region = /([^\s,，]{2,8}?(?:省|自治区|市))?([^\s,，]{2,8}?(?:市|自治州))?([^\s,，]{1,8}?(?:区|县|市))/.exec(text)
  const rest = text.replace(phone, ' ').replace(region?.[0] ?? '', ' ').split(/[\s,，;；]+/).filter(Boolean)
  const name = rest.find(part => /^[一-龥]{2,4}$/.test(part)) ?? ''
  const [, province = '', city = province, county = ''] = region ?? []
  return { name, phone, province, city, county, address: rest.filter(part => part !== name).join('') }
})

answer(api.getFreight, ({ productArr, deliveryWay }, world) => {
  const lines = linesOf(productArr)
  return parcels(world.user, wantedFrom(world, lines), Number(deliveryWay) === 1).map(({ brandId, ahead, lettered, wanted, freight, originalFreight }) => ({
    brandsId: brandId, goodsId: wanted[0]!.good.id, skuList: wanted.map(({ sku }) => sku.code),
    freights: yuan(freight), originalFreight: yuan(originalFreight), presellOn: ahead ? 1 : 0, isLettering: lettered ? 1 : 0,
  }))
})
