// The stores' heated capsules.
import { refuse } from '../refusal'
import { stores } from '../stores/stores'
import { records } from '../subject'
import { cents, MINUTE, picture, timeText } from '../units'
import type { World } from '../world'

export interface Device {
  id: number
  no: string
  storeId: number
  /** Of one run, in cents. */
  price: number
  minutes: number
  online: boolean
}

export const DEVICE_NAME = '石墨烯能量舱'
export const DEVICE_PICTURE = picture('service', 6)
export const SET_TEMPERATURE = 45

const device = (id: number, storeId: number, number: number, more: Partial<Device> = {}): Device => ({
  id,
  storeId,
  no: `NLC-${storeId}-0${number}`,
  price: cents(68),
  minutes: 30,
  online: true,
  ...more,
})
/** Those that carry a code to pay by. */
export const devices = records('devices', () => [
  device(7301, 3001, 1),
  device(7302, 3001, 2, { price: cents(88), minutes: 45 }),
  device(7303, 3004, 1, { online: false }),
])
export const deviceById = (world: World, id: string | number) =>
  devices(world).find((one) => one.id === Number(id)) ?? refuse('设备不存在')

/** Every store keeps one more for its appointments; it goes by the store's id. */
export const cabinOf = (storeId: string | number) =>
  stores.some(({ id }) => id === Number(storeId)) ? device(Number(storeId), Number(storeId), 9) : undefined

/** From the room's warmth up to what is set, and then around it. */
export const temperatureAfter = (ms: number) =>
  Math.round(SET_TEMPERATURE - 19 * Math.exp(-ms / (4 * MINUTE)) + Math.sin(ms / (2 * MINUTE)))

const LOGGED_EVERY = 2 * MINUTE
export const temperatureLog = (from: number, until: number) =>
  Array.from({ length: Math.floor((until - from) / LOGGED_EVERY) + 1 }, (_, i) => ({
    time: timeText(from + i * LOGGED_EVERY).slice(0, 16),
    temp: temperatureAfter(i * LOGGED_EVERY),
  }))
