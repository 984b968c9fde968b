/*
 * Answers for the address book, for reading an address out of a copied text, for freight and for
 * changing where an order goes. The book is reached through `own` and `find`, which keep to the
 * acting user's addresses; adding and changing also pass `save`. A change to an order puts a copy
 * of a found address into the order's history and, if nothing is packed yet, into the order
 * itself. The record of a change is read back from that history.
 */
import { areaList } from '@vant/area-data'
import * as api from '@/api/address'
import { DELIVERY, MALL_ORDER, SENDING } from '@/api/orders'
import { answer, refuse } from '../answer'
import { orderedFor } from '../booking/rights'
import { wantedFrom, type Sent } from '../cart/wanted'
import { fromText } from '../fromText'
import { priceFor, type Wanted } from '../goods/prices'
import { ownOrder, type Order } from '../order/orders'
import { parcels } from '../order/parcels'
import { paged } from '../paged'
import { doneOnce } from '../repeats'
import { cents, timeText, yuan } from '../units'
import type { World } from '../world'
import { allAddresses } from './addresses'

/** The default address first. */
const own = (world: World) =>
  allAddresses(world)
    .filter(({ userId }) => userId === world.user.id)
    .sort((a, b) => b.isDefault - a.isDefault)
/**
 * Ids are compared as text, so 401 and "401" find the same address. Another user's address is
 * refused as if it didn't exist.
 */
const find = (world: World, id: string | number) =>
  own(world).find((address) => String(address.id) === String(id)) ?? refuse('地址不存在')

answer(api.fetchAddressList, ({ page, limit }, world) => paged(own(world), page, limit))
answer(api.addressQueryAddress, ({ content, page, limit }, world) => {
  // Province, city, area and street are searched as one text, so 杭州市西湖区 finds an address though no
  // single field holds it. A blank search matches everything.
  const has = (text: string) => text.includes(content.trim())
  return paged(
    own(world).filter(
      ({ name, mobile, province, city, area, address }) =>
        has(name) || has(mobile) || has(province + city + area + address),
    ),
    page,
    limit,
  )
})

/**
 * Checks what is to be kept and clears the former default, so that an owner has at most one. It
 * gives back a copy; storing that is up to the caller.
 */
function save(world: World, address: api.Address) {
  if (!address.name?.trim() || !address.mobile || !address.address?.trim()) refuse('请填写完整的收货信息')
  if (address.isDefault) {
    // When an address is being changed, its stored record is among these and drops to 0 as well.
    // The copy still says 1, and Object.assign brings that back.
    for (const other of own(world)) other.isDefault = 0
    address.isDefault = 1
  }
  return { ...address, userAddress: address.userAddress?.name ? address.userAddress : null }
}

answer(api.readAddress, ({ id }, world) => find(world, id))
// Whoever orders for a customer writes into the customer's book: `world` acts as the customer, so
// `save` clears the customer's default, while `keptBy` names the caller. The fields after `given`
// can't be set by the request.
answer(api.addAddress, ({ proxyUserId, ...given }, caller) => {
  const world = caller.as(orderedFor(caller, proxyUserId).id)
  const address = save(world, {
    ...blank,
    ...given,
    userId: world.user.id,
    keptBy: caller.user.id,
    id: world.next('address', 501),
  } as api.Address)
  allAddresses(world).push(address)
  return address.id
})
answer(api.changeAddress, (given, world) => {
  const address = find(world, given.id)
  // Owner and id come last, so a request can't move the address to another user or number. If
  // `save` refuses, nothing has been assigned yet.
  Object.assign(address, save(world, { ...address, ...given, userId: address.userId, id: address.id } as api.Address))
})
answer(api.removeAddress, ({ id }, world) => {
  const address = find(world, id)
  allAddresses(world).splice(allAddresses(world).indexOf(address), 1)
})
/**
 * Fills in what a request leaves out. It may stand below its use, since the answer reads it only
 * when a request comes.
 */
const blank: Omit<api.Address, 'id' | 'userId'> = {
  name: '',
  mobile: '',
  isInternal: 0,
  province: '',
  city: '',
  area: '',
  country: '',
  address: '',
  isDefault: 0,
  countryCode: '',
  postcode: '',
  userAddress: null,
}

/** What stands before a value in a text that was copied as a whole: "收货人：", "所在地区:" */
const LABELS = /(?:收[货件]人|姓名|手机号?码?|(?:联系)?电话|所在地区|地区|详细地址|地址)(?:\s*[:：]|\s)|[（(]收[)）]/g

/** Many write "浙江" and "杭州", or leave them out. */
const optional = (name = '') =>
  `(?:(?:${name}|${name.replace(/(?:省|市|(?:壮族|回族|维吾尔)?自治区|特别行政区)$/, '')})[\\s,，-]*)?`

/** The region that a text names, and the words that do. One that may be several, such as 朝阳区 alone, is none. */
function regionIn(text: string) {
  // The code of a county contains those of its province and city: 330106 leads to 330000 and
  // 330100.
  const found = Object.entries(areaList.county_list).flatMap(([code, county]) => {
    if (!text.includes(county)) return []
    const province = areaList.province_list[`${code.slice(0, 2)}0000`]
    const city = areaList.city_list[`${code.slice(0, 4)}00`]
    // There is a match for sure: the text holds the county, and both names before it are optional.
    // The more of them are written, the longer `said` gets.
    const [said] = new RegExp(optional(province) + optional(city) + county).exec(text)!
    return [{ said, province, city, county }]
  })
  // For 浙江杭州西湖区 the county in Hangzhou has 7 characters said and the one in Nanchang 3, so
  // Hangzhou wins. A bare 朝阳区 has 3 for each of its cities, and a tie gives no region.
  const [best, next] = found.sort((a, b) => b.said.length - a.said.length)
  // "东区" is more often a part of an estate.
  return best && best.said.length > Math.max(2, next?.said.length ?? 0) ? best : undefined
}

answer(api.resolution, ({ address: copied }) => {
  const [number = ''] = /(?:\+?86[\s-]?)?1\d{2}[\s-]?\d{4}[\s-]?\d{4}/.exec(copied) ?? []
  // Drops blanks, hyphens and the country code: 86-13800000001 becomes 13800000001.
  const phone = number.replace(/\D/g, '').slice(-11)
  // The number leaves a blank behind, so that the words on its two sides don't grow together into
  // one part.
  const text = copied.replace(number, ' ').replace(LABELS, ' ').trim()
  const { said = '', province = '', city = '', county = '' } = regionIn(text) ?? {}
  const rest = text
    .replace(said, ' ')
    .split(/[\s,，;；]+/)
    .filter(Boolean)
  // The name is the first part of two to four Chinese characters that doesn't end like a street or
  // a place. Of 文三路, 100, 号云栖小区 and 林晓月 only the last fits: the first ends in 路, the second is
  // digits, the third has five characters.
  const name = rest.find((part) => /^(?!.*[路街道巷弄村镇乡号苑园]$)[一-龥]{2,4}$/.test(part)) ?? ''
  return { name, phone, province, city, county, address: rest.filter((part) => part !== name).join('') }
})

// The lines carry their prices, which may be a customer's.
answer(api.getFreight, ({ productArr, deliveryWay }, world) => {
  const lines = fromText<(Sent & { price?: string })[]>(productArr)
  const price = ({ good, sku }: Wanted) => {
    // A line without a SKU code stands for any SKU of its article. Where no line fits, or it has
    // no price, the visitor's own price is used.
    const line = lines.find(
      (one) => Number(one.goodsId) === good.id && (!one.skuCode || String(one.skuCode) === sku.code),
    )
    return line?.price === undefined ? priceFor(world.visitor, good, sku) : cents(line.price)
  }
  return parcels(wantedFrom(world, lines), Number(deliveryWay) === DELIVERY.onDemand, price).map(
    ({ brandId, ahead, lettered, wanted, freight, originalFreight }) => ({
      brandsId: brandId,
      goodsId: wanted[0]!.good.id,
      skuList: wanted.map(({ sku }) => sku.code),
      freights: yuan(freight),
      originalFreight: yuan(originalFreight),
      presellOn: ahead ? 1 : 0,
      isLettering: lettered ? 1 : 0,
    }),
  )
})

// An order that nobody has packed yet changes at once; for the others the seller has a look first.
const atOnce = ({ status, subStatus }: Order) =>
  status === MALL_ORDER.unpaid || (status === MALL_ORDER.paid && subStatus !== SENDING.toShip)
/**
 * How often a paid order may be changed. Changes before payment aren't held to it, but they are in
 * the same list and count once the order is paid.
 */
const CHANGES = 2
const receiverRecord = ({ name, mobile, province, city, area, address }: Order['receiver']): api.Receiver => ({
  isInternal: 0,
  receiverProvince: province,
  receiverCity: city,
  receiverArea: area,
  receiverAddress: address,
  receiverName: name,
  receiverMobile: mobile,
})

answer(api.updateOrderAddressInfo, ({ orderId }, world) => {
  const order = ownOrder(world, orderId)
  return {
    allowUpdateNumber: CHANGES,
    alreadyUpdateNumber: order.addressChanges.length,
    orders: { ...receiverRecord(order.receiver), status: order.status, subStatus: order.subStatus },
    optionalUserAddressVOList: own(world),
    noOptionalUserAddressVOList: [],
  }
})
answer(api.updateOrderAddress, ({ orderId, addressId }, world) => {
  const order = ownOrder(world, orderId)
  // Before payment, someone else whom `ownOrder` lets through may change the address too;
  // afterwards that is left to the buyer.
  if (order.status !== MALL_ORDER.unpaid && order.buyerId !== world.user.id) refuse('订单已付款，请客户自己修改地址')
  const found = find(world, addressId)
  // An address abroad may have no province, and the country then takes its place.
  const to = { ...found, province: found.province || found.country }
  doneOnce(world, { orderId, addressId }, () => changeAddress(world, order, to))
  // Shows the address asked for, even if the change still waits and the order keeps its former
  // one.
  return receiverRecord(to)
})
function changeAddress(world: World, order: Order, to: Order['receiver']) {
  if (order.status > MALL_ORDER.paid) refuse('订单已发货，无法修改地址')
  if (order.status === MALL_ORDER.paid && order.addressChanges.length >= CHANGES) refuse('修改次数已用完')
  const done = atOnce(order)
  // Newest first, because the record of a change reads the first entry. `from` has to be noted
  // before the receiver is replaced below.
  order.addressChanges.unshift({
    id: world.next('addressChange', 8801),
    from: order.receiver,
    to,
    at: world.now(),
    done,
  })
  if (done) order.receiver = to
}
answer(api.getModifyRecord, ({ orderId }, world) => {
  const {
    addressChanges: [change],
    status,
  } = ownOrder(world, orderId)
  if (!change) refuse('没有修改记录')
  const side = (prefix: 'before' | 'after', { name, mobile, province, city, area, address }: Order['receiver']) => ({
    [`${prefix}ModifyReceiverProvince`]: province,
    [`${prefix}ModifyReceiverCity`]: city,
    [`${prefix}ModifyReceiverArea`]: area,
    [`${prefix}ModifyReceiverAddress`]: address,
    [`${prefix}ModifyReceiverName`]: name,
    [`${prefix}ModifyReceiverMobile`]: mobile,
  })
  return {
    id: change.id,
    status: change.done ? 1 : 0,
    orderStatus: status,
    reason: '',
    createTime: timeText(change.at),
    dealTime: timeText(change.at),
    ...side('before', change.from),
    ...side('after', change.to),
  } as api.AddressChange
})
