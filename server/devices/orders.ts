// Runs of the stores' heated capsules that customers have bought. `member` has had one, and was told of it.
import { DEVICE_ORDER, getDeviceOrderPage } from '@/api/devices'
import { answer } from '../answer'
import { centreMessages, STORE_SERVICE, tell } from '../messages/tell'
import { paged } from '../paged'
import { storeById } from '../stores/stores'
import { records } from '../subject'
import { cents, DAY, HOUR, picture, timeText, yuan } from '../units'

const RUN_OVER = 10015
const CAPSULE = { deviceName: '石墨烯能量舱', deviceNo: 'NLC-3001-01', deviceImg: picture('service', 6) }

/** The newest first. */
export const deviceOrders = records('deviceOrders', (world) => [
  {
    id: 7401,
    buyerId: '600010001',
    storeId: 3001,
    status: DEVICE_ORDER.used as number,
    amount: cents(68),
    at: world.now() - 18 * DAY,
  },
])

centreMessages.alsoSeed('devices', (_, world) => {
  for (const { buyerId, storeId, at } of deviceOrders(world))
    tell(world, { id: buyerId }, STORE_SERVICE, RUN_OVER, {
      title: '设备体验已结束',
      content: `您在${storeById(storeId).name}的${CAPSULE.deviceName}体验已结束，请及时补充水分。`,
      at: at + HOUR,
      read: true,
    })
})

answer(getDeviceOrderPage, ({ status = '', storeId, page, limit }, world) => {
  const { id } = world.user
  const found = deviceOrders(world).filter(
    (one) =>
      one.buyerId === id &&
      (status === '' || one.status === Number(status)) &&
      (!storeId || one.storeId === Number(storeId)),
  )
  return paged(
    found.map(({ amount, at, ...one }) => ({
      ...one,
      ...CAPSULE,
      storeName: storeById(one.storeId).name,
      totalMoney: yuan(amount),
      createTime: timeText(at),
    })),
    page,
    limit,
  )
})
