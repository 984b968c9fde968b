// A kit's way: activated, picked up, tested.
import * as api from '@/api/flora'
import { answer, refuse } from '../answer'
import { sendsParcels } from '../order/otherParcels'
import { madeOnce } from '../repeats'
import { asTimePasses, control } from '../subject'
import { DAY, HOUR, timeText } from '../units'
import type { World } from '../world'
import { kits, type Kit } from './kits'

const { KIT } = api
/** The codes on the boxes that have been made. */
const MADE = /^8800000000\d\d$|^8800000001\d\d$/
/**
 * Each of these must have a truthy answer in msgData: an empty string counts as missing.
 */
const REQUIRED = ['name', 'xb', '1578', '1025', '1026', 'chusheng', 'jk', '1027', '515', '518', '1034', '1581'] as const
/**
 * From a status to the next one, and how long the kit then stays there. A status without an entry,
 * such as reported or unfit, must have a dueAt of Infinity, or the time loop would find no next
 * step.
 */
const NEXT: Record<number, [status: number, thenTakes: number]> = {
  [KIT.onItsWay]: [KIT.received, DAY],
  [KIT.received]: [KIT.tested, 8 * DAY],
  [KIT.tested]: [KIT.reported, Infinity],
}

answer(api.haldenTRStep, () => ({
  value: [
    ['激活', '扫描采样盒上的条形码，填写健康问卷。一个采样盒只能激活一次。'],
    ['采样', '用采样勺取黄豆大小的样本放入采样管，拧紧后摇匀。服用抗生素的，请停药两周后再采样。'],
    ['寄回', '把采样管装进回寄袋，预约快递员上门取件，运费由我们承担。'],
    ['查看报告', '实验室收样后约十个工作日出报告，可在“采样进程”中查看和下载。'],
  ]
    .map(([title, text], i) => `<h3>第${i + 1}步　${title}</h3><p>${text}</p>`)
    .join(''),
}))

answer(api.tessimActive, (sent, world) => {
  const { id: userId, phone } = world.user
  const { imeiCode, msgData } = sent
  madeOnce(world, sent, () => {
    // Checked before anything is stored: the code has the form of a made box, 880000000000 to
    // 880000000199, no user has activated it, and the questionnaire is complete.
    if (!MADE.test(imeiCode)) refuse('采样编号不存在，请核对后重试')
    if (kits(world).some((one) => one.imeiCode === imeiCode)) refuse('该采样盒已激活')
    if (REQUIRED.some((key) => !msgData?.[key])) refuse('请完整填写问卷')
    const now = world.now()
    // New kits go first. dueAt is Infinity because the clock has no hold on a kit until its
    // courier is booked.
    kits(world).unshift({
      imeiCode,
      userId,
      userName: msgData.name,
      phone,
      status: KIT.onItsWay,
      expressNum: '',
      reportKey: '',
      activatedAt: now,
      updatedAt: now,
      sentAt: null,
      dueAt: Infinity,
    })
    return { id: imeiCode, status: KIT.onItsWay }
  })
})

// The owner is part of the lookup, so someone else's kit is refused as if it didn't exist. A first
// booking starts the two days to the laboratory; a repeat must still be filled in fully, but
// leaves the phone, waybill and times as they were.
answer(api.haldenTRexpress, ({ imeiCode, name, phone, province, address }, world) => {
  const { id } = world.user
  const kit = kits(world).find((one) => one.imeiCode === imeiCode && one.userId === id) ?? refuse('采样编号不存在')
  if (!name || !phone || !province || !address) refuse('请完整填写寄件人信息')
  // One courier comes, however often he is asked for.
  if (!kit.expressNum)
    Object.assign(kit, { phone, expressNum: `SF${imeiCode}`, sentAt: world.now(), dueAt: world.now() + 2 * DAY })
})

/**
 * Puts the kit in a status as of `at`, and makes a report key just when that status is reported.
 * Without `takes` the kit stays there until it is moved again.
 */
function moveTo(kit: Kit, status: number, at: number, takes = Infinity) {
  Object.assign(kit, {
    status,
    updatedAt: at,
    dueAt: at + takes,
    reportKey: status === KIT.reported ? crypto.randomUUID() : '',
  })
}
// Each step is dated by its own dueAt, not by the present, so a long jump leaves the right times.
// If a kit is booked on day 0 and the clock jumps to day 12, it is received on day 2, tested on
// day 3 and reported on day 11. The last step sets Infinity, which ends the loop.
asTimePasses('kits', (world) => {
  for (const kit of kits(world))
    while (kit.dueAt <= world.now()) moveTo(kit, NEXT[kit.status]![0], kit.dueAt, NEXT[kit.status]![1])
})
control('kit', ({ imeiCode, to }: { imeiCode?: string; to: keyof typeof KIT }, world: World) => {
  const kit = kits(world).find((one) => (imeiCode ?? one.imeiCode) === one.imeiCode)
  // A kit that was not sent can't be moved, since its parcel's steps are counted from sentAt.
  if (!kit?.sentAt || !(to in KIT)) refuse('not at this point')
  // If the clock has stood still since the last move, the new time is still 1000 later than the
  // old one.
  moveTo(kit, KIT[to], Math.max(world.now(), kit.updatedAt + 1000))
  return { status: kit.status }
})

sendsParcels('flora', (world, waybill) => {
  // Only the owner finds the parcel. Without a visitor the id is undefined, which matches no kit.
  const kit = kits(world).find((one) => one.expressNum === waybill && one.userId === world.visitor?.id)
  if (!kit?.sentAt) return
  const { sentAt } = kit
  const arrived = kit.status !== KIT.onItsWay
  // Times after the booking. Until the kit has arrived, the last is Infinity and the filter below
  // drops it. After that all four are shown, with times capped at the present: a kit moved by hand
  // one hour after booking has its last three steps dated now.
  const steps = [
    [0, '快递员已接单，将尽快上门取件'],
    [3 * HOUR, '顺丰速运已收取快件'],
    [14 * HOUR, '快件已离开转运中心，发往检测实验室'],
    [arrived ? 2 * DAY : Infinity, '快件已由检测实验室签收'],
  ] as const
  return {
    shipperName: '顺丰速运',
    phone: '95000',
    logisticCode: waybill,
    state: arrived ? '3' : '2',
    data: steps
      .filter(([after]) => arrived || sentAt + after <= world.now())
      .map(([after, context]) => ({ time: timeText(Math.min(sentAt + after, world.now())), context }))
      .reverse(),
    deliveryBillGoods: [],
  }
})
