/*
 * Answers the calls about the stores' heated capsules, from the offer shown before a start to the
 * temperatures of a run. Most calls find an order, check through orderFor or ownStore that the
 * caller may have it, and turn it into a reply with orderRecord. The times of a run are only read
 * here, from the order. A store's cabin for appointments has no device order, so its times come
 * from the appointment instead, and useRecord gives both sources the same shape.
 */
import { APPOINTMENT } from '@/api/appointments'
import * as api from '@/api/devices'
import { PAY_TYPE } from '@/api/payment'
import { SERVICE } from '@/api/services'
import { orderStoreDeviceCustomer } from '@/api/storeOrders'
import { answer, refuse } from '../answer'
import { appointmentById, appointments, GRAPHENE_MINUTES, reachedAt } from '../booking/appointments'
import { worksAt } from '../booking/rights'
import { serviceById } from '../booking/services'
import { cardTypeById, cardTypes, priceOf } from '../cards/cardTypes'
import { soldAt } from '../cards/orders'
import { paged } from '../paged'
import { madeOnce } from '../repeats'
import { isCustomerOf, ownCustomer, ownStore } from '../storeCustomers/customers'
import { staffStoreOf, storeById } from '../stores/stores'
import { cents, MINUTE, timeText, yuan } from '../units'
import { isDefaultBuyer, isStoreAccount } from '../valet/rights'
import type { World } from '../world'
import {
  cabinOf,
  DEVICE_NAME,
  DEVICE_PICTURE,
  deviceById,
  SET_TEMPERATURE,
  temperatureAfter,
  temperatureLog,
} from './devices'
import {
  cancel,
  deviceOrderById,
  deviceOrders,
  giveCustomer,
  isBusy,
  newDeviceOrder,
  runningOn,
  type DeviceOrder,
} from './orders'

const { NOT_TAKEN, RUN } = api
const text = (at?: number | null) => (at ? timeText(at) : null)

/**
 * Whole minutes, rounded down, and only once both ends are known: a run of 29 minutes and 59
 * seconds counts as 29. Until then serviceTime is null.
 */
const useRecord = (
  storeId: number,
  deviceNo: string,
  minutes: number,
  from?: number,
  until?: number | null,
): api.DeviceUse => ({
  storeName: storeById(storeId).name,
  deviceName: DEVICE_NAME,
  deviceNo,
  deviceDefMinute: minutes,
  startTime: text(from),
  endTime: text(until),
  serviceTime: from && until ? Math.floor((until - from) / MINUTE) : null,
})

function orderRecord(world: World, order: DeviceOrder): api.DeviceOrder {
  const { id, status, deviceId, storeId, run } = order
  // There may be no buyer, since a guest's order carries an empty id; the buyer fields below then
  // fall back to null or empty text.
  const buyer = world.userById(order.buyerId)
  // In useStatus the end is tested before the pause, so a run that has ended counts as ended
  // whatever its pause says. The order's own id serves as useLogsId, which getDeviceTempChangeList
  // takes back to find the run.
  return {
    ...useRecord(storeId, deviceById(world, deviceId).no, order.minutes, run?.from, run?.until),
    id,
    status,
    deviceId,
    storeId,
    useStatus: run && (run.until ? RUN.ended : run.paused ? RUN.paused : RUN.running),
    useLogsId: run && id,
    deviceImg: DEVICE_PICTURE,
    storePic: storeById(storeId).storePic ?? '',
    totalMoney: yuan(order.amount),
    refundMoney: yuan(order.refunded),
    createTime: timeText(order.at),
    payTime: text(order.paidAt),
    payType: order.paidAt ? PAY_TYPE.alipay : 0,
    buyerId: buyer?.id ?? null,
    buyerName: buyer?.nickName ?? '',
    buyerAvatar: buyer?.avatar ?? '',
    buyerPhone: buyer?.phone ?? '',
  }
}

/**
 * The buyer, or someone who works at the store where the capsule stands.
 */
const handles = (world: World, { buyerId, storeId }: DeviceOrder) =>
  buyerId === world.user.id || worksAt(world, storeId)
/**
 * Wider than handles: staff may also look at an order that their customer made at another store.
 */
const sees = (world: World, order: DeviceOrder) =>
  handles(world, order) || isCustomerOf(world, staffStoreOf(world, world.user)?.id, order.buyerId)
/**
 * A caller without the right is told that the order doesn't exist. The rule can be swapped, and
 * looking is the default.
 */
function orderFor(world: World, id: string | number, may = sees) {
  const order = deviceOrderById(world, id)
  return may(world, order) ? order : refuse('订单不存在')
}

answer(api.getDeviceStartDetail, ({ deviceId }, world) => {
  const { id, no, storeId, price, minutes } = deviceById(world, deviceId)
  return {
    id,
    no,
    mchId: storeId,
    storeName: storeById(storeId).name,
    price: yuan(price),
    serviceTime: minutes,
    deviceUseStatus: isBusy(world, id) ? api.IN_SERVICE : 0,
    haldenCardList: cardTypes
      .filter((type) => type.className && !type.withdrawn && soldAt(type, storeId))
      .map((type) => {
        // A type with specs takes its services from the first of them, otherwise from itself.
        const { services } = type.specIds[0] ? cardTypeById(type.specIds[0]) : type
        // Prefers the graphene service and falls back on the first one. In the reply amountType is
        // 1 when uses is zero or empty, and 0 otherwise.
        const { uses } = services.find((one) => serviceById(one.serviceId).type === SERVICE.graphene) ?? services[0]!
        return {
          id: type.id,
          name: type.name,
          price: yuan(type.prices.member),
          identityPrice: yuan(priceOf(type, world.visitor)),
          amountType: Number(!uses),
          mainServiceAmount: uses,
        }
      }),
  }
})

// An unpaid order doesn't reserve the capsule, so several people can hold one for the same device.
answer(api.submitGrapheneOrder, (sent, world) =>
  madeOnce(world, sent, () => {
    const device = deviceById(world, sent.deviceId)
    // Offline is tested before busy and busy before the price, each with its own code, so the
    // client hears of the first obstacle only.
    if (!device.online) refuse('设备不在线，请联系门店工作人员', NOT_TAKEN.offline)
    if (isBusy(world, device.id)) refuse('设备服务中，请等待服务完成后再试', NOT_TAKEN.busy)
    // Compared in cents, so 68 and 68.00 are the same price.
    if (cents(sent.totalMoney) !== device.price)
      refuse(`体验价格已调整为${Number(yuan(device.price))}元，请确认后重新支付`, NOT_TAKEN.priceChanged)
    // A guest may order too; the empty buyer id can be filled in later by
    // orderStoreDeviceCustomer.
    const order = newDeviceOrder(world.next('deviceOrder', 74001001), device, world.visitor?.id ?? '', world.now())
    deviceOrders(world).unshift(order)
    return order
  }),
)

answer(api.deviceOrder, ({ id }, world) => orderRecord(world, orderFor(world, id)))
// Needs the narrower rule: staff who may merely see a customer's order from another store can't
// cancel it.
answer(api.deviceOrderCancel, ({ id }, world) => cancel(orderFor(world, id, handles)))

// Works in two ways: with a buyerId it lists that person's orders, without one it lists those of a
// store that the caller must belong to.
answer(api.getDeviceOrderPage, ({ status = '', buyerId, storeId, page, limit }, world) => {
  const buyer = buyerId && (String(buyerId) === world.user.id ? world.user : ownCustomer(world, buyerId))
  // For a buyer the store is optional: a missing storeId becomes NaN, which counts as no store in
  // the filter below.
  const store = buyer ? Number(storeId) : ownStore(world, storeId).id
  const found = deviceOrders(world).filter(
    (one) =>
      // A store has no business with what a guest began and never paid.
      (buyer ? one.buyerId === buyer.id : one.buyerId || one.paidAt) &&
      (status === '' || one.status === Number(status)) &&
      (!store || one.storeId === store),
  )
  return paged(
    found.map((one) => orderRecord(world, one)),
    page,
    limit,
  )
})

answer(orderStoreDeviceCustomer, ({ id, buyerId }, world) => {
  const order = deviceOrderById(world, id)
  // Comes before the test for a repeat, so the right to the store is checked in every case.
  ownStore(world, order.storeId)
  // The same again is a request that the browser has repeated.
  if (order.buyerId === String(buyerId)) return
  // A customer can be added once but not replaced; the same customer again has already returned
  // above.
  if (order.buyerId) refuse('该订单已有客户，不能修改')
  const buyer = world.userById(buyerId)
  // Locked users and default buyers get the same answer as an unknown id.
  if (!buyer || buyer.locked || isDefaultBuyer(buyer)) refuse('客户不存在')
  if (isStoreAccount(world, buyer)) refuse('此用户为门店账号，不能作为订单客户')
  giveCustomer(world, order, buyer.id)
})

/** The run on a device now, for those whom it concerns. */
function runOn(world: World, id: string | number) {
  // A store's id stands for its cabin, so it is tried first; any other id has to be a device.
  const cabin = cabinOf(id)
  if (!cabin) {
    const device = deviceById(world, id)
    const order = runningOn(world, device.id)
    // No run and a run that the caller may not see both give undefined, so the reply doesn't tell
    // them apart.
    return order && sees(world, order) ? { device, from: order.run!.from, minutes: order.minutes } : undefined
  }
  // The cabin has no order of its own: it is in use while an appointment at that store is running.
  const visit = appointments(world).find((one) => one.placeId === cabin.storeId && one.status === APPOINTMENT.running)
  return (
    visit && {
      device: cabin,
      from: reachedAt(appointmentById(world, visit.id), APPOINTMENT.running)!,
      minutes: GRAPHENE_MINUTES,
    }
  )
}
// The temperature is worked out from the time since the start and not measured: 26 degrees at the
// first moment, then rising towards the set 45.
answer(api.getRunningDeviceState, ({ id }, world) => {
  const { device, from, minutes } = runOn(world, id) ?? refuse('设备当前没有进行中的服务')
  return {
    storeName: storeById(device.storeId).name,
    name: DEVICE_NAME,
    no: device.no,
    startTime: timeText(from),
    deviceDefMinute: minutes,
    currentWd: temperatureAfter(world.now() - from),
    wdSetting: SET_TEMPERATURE,
  }
})

answer(api.getDeviceTempChangeList, ({ deviceNo, useLogsId }, world) => {
  const { run, deviceId } = orderFor(world, useLogsId)
  // The number must belong to the order's device, or the answer is null. While the run goes on,
  // the log reaches up to now.
  return run && deviceById(world, deviceId).no === deviceNo ? temperatureLog(run.from, run.until ?? world.now()) : null
})

answer(api.deviceServiceInfo, ({ orderId }, world) => {
  const visit = appointmentById(world, orderId)
  const from = reachedAt(visit, APPOINTMENT.running)
  const cabin = cabinOf(visit.placeId)
  // Refuses an appointment whose place has no cabin, or whose service isn't the graphene one.
  if (!cabin || serviceById(visit.serviceId).type !== SERVICE.graphene) refuse('该预约没有使用设备')
  // Before the appointment is done there is no end, so endTime and serviceTime are null.
  return useRecord(cabin.storeId, cabin.no, GRAPHENE_MINUTES, from, reachedAt(visit, APPOINTMENT.done))
})
