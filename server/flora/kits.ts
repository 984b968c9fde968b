// Sampling kits, and the goods of the flora service.
import { Hono } from 'hono'
import { getFloraList, searchGetFlora } from '@/api/booking'
import * as api from '@/api/flora'
import { brandsIdCloud } from '@/common/project'
import { USER } from '../account/users'
import { answer, refuse } from '../answer'
import { servedBy } from '../booking/rights'
import { cardTypeById } from '../cards/cardTypes'
import { cardTypeRecord } from '../cards/present'
import { allGoods, goodById } from '../goods/goods'
import { goodsRecord } from '../goods/present'
import { sendPdf } from '../pdf'
import { records } from '../subject'
import { cents, DAY, HOUR, picture, timeText } from '../units'
import type { World } from '../world'

const { KIT } = api

export interface Kit {
  imeiCode: string
  userId: string
  userName: string
  phone: string
  status: number
  /**
   * Empty until a courier is booked, then 'SF' and the kit's code. Booking tests it to tell a
   * first request from a repeat.
   */
  expressNum: string
  /** Names the report's file, which is fetched without a login. */
  reportKey: string
  activatedAt: number
  /**
   * When the status last changed. The kit control builds on it so that each move is dated later
   * than the one before.
   */
  updatedAt: number
  /** When the courier was booked. */
  sentAt: number | null
  /** When it takes its next step by itself. */
  dueAt: number
}

export const kits = records('kits', (world): Kit[] => {
  // Fills in what follows from the status. A kit still on its way has no waybill and no sentAt,
  // and only a reported one has a report key. With 9 days, a tested kit was activated 9 days ago,
  // sent an hour after that and updated yesterday. dueAt is Infinity, so samples stay put as time
  // passes until a courier is booked.
  const kit = (imeiCode: string, userName: string, status: number, days: number, userId = USER.member): Kit => ({
    imeiCode,
    userId,
    userName,
    phone: world.userById(userId)!.phone,
    status,
    expressNum: status === KIT.onItsWay ? '' : `SF${imeiCode}`,
    reportKey: status === KIT.reported ? crypto.randomUUID() : '',
    activatedAt: world.now() - days * DAY,
    updatedAt: world.now() - DAY,
    sentAt: status === KIT.onItsWay ? null : world.now() - days * DAY + HOUR,
    dueAt: Infinity,
  })
  // The first kit is the one that the kit control takes when no code is given. All but the last
  // belong to the member.
  return [
    kit('880000000001', '林晓月', KIT.onItsWay, 1),
    kit('880000000005', '陈秀兰', KIT.received, 3),
    kit('880000000002', '林建平', KIT.tested, 9),
    kit('880000000003', '林晓月', KIT.reported, 40),
    kit('880000000006', '林晓月', KIT.unfit, 55),
    kit('880000000004', '王雨桐', KIT.reported, 25, USER.vip),
  ]
})

/** A transplant is made from the report of one of the user's own kits. `plain`: every refusal has code 1. */
export function kitForTransplant(world: World, user: { id: string }, imeiCode: string, plain = false) {
  // The checks go from existence to owner to report, and each has its own code: 210, 220, 230. A
  // caller that gets a kit back can rely on it being the user's and reported.
  const kit = kits(world).find((one) => one.imeiCode === imeiCode) ?? refuse('检测单号不存在', plain ? 1 : 210)
  if (kit.userId !== user.id) refuse('该检测单不属于当前用户', plain ? 1 : 220)
  // Only the reported status passes, so a kit found unfit is refused along with those still under
  // way.
  if (kit.status !== KIT.reported) refuse('该检测单的报告还未生成，请生成后再预约', plain ? 1 : 230)
  return kit
}

/**
 * The record's id is the kit's code. Without a report key, `report` stays an empty string instead
 * of an address that leads nowhere.
 */
const kitRecord = (
  world: World,
  { imeiCode, status, userName, phone, expressNum, reportKey, activatedAt, updatedAt }: Kit,
): api.SamplingKit => ({
  id: imeiCode,
  imeiCode,
  status,
  userName,
  phone,
  expressNum,
  createTime: timeText(activatedAt),
  updateTime: timeText(updatedAt),
  report: reportKey && `${world.origin}/api/flora-reports/${reportKey}.pdf`,
})
/**
 * An empty status, or 0, lists all of the user's kits. Others are converted first, since a query
 * sends text and kit.status is a number.
 */
const kitsOf = (world: World, user: { id: string }, status: string | number) =>
  kits(world)
    .filter((kit) => kit.userId === user.id && (!status || kit.status === Number(status)))
    .map((kit) => kitRecord(world, kit))

answer(api.haldenTRList, ({ status }, world) => kitsOf(world, world.user, status))
// The kits are those of the user that servedBy gives for userId, not of world.user, and only
// reported ones are listed.
answer(getFloraList, ({ userId }, world) => kitsOf(world, servedBy(world, userId), KIT.reported))
// The kit itself is dropped: the caller learns only whether the code was refused.
answer(searchGetFlora, ({ userId, imeiCode }, world) => void kitForTransplant(world, servedBy(world, userId), imeiCode))

/** There is no laboratory here: every report is the same sample. */
export const routes = new Hono().get('/api/flora-reports/:name', (c) =>
  sendPdf(
    c,
    '肠道菌群检测报告',
    '本地示例，不是检测结果。',
    '',
    '菌群多样性：良好',
    '有益菌占比：适中',
    '条件致病菌：未见异常',
    '',
    '建议：多吃全谷物和豆类，三个月后复查。',
  ),
)

/**
 * Columns are id, name, remark, number of the picture, and price before conversion by cents.
 */
const GOODS = [
  [661, '肠道菌群检测采样盒', '居家采样，十个工作日出报告', 11, 699],
  [662, '肠道菌群复检采样盒', '调理三个月后复查', 11, 499],
  [663, '菌群定制胶囊 30 粒', '依据检测报告定制', 10, 2980],
] as const
allGoods.alsoSeed('flora', (goods) => {
  // The new goods take every field not set below from good 603, so it must already be in the list.
  // The copy is shallow: nested values that aren't replaced are shared with 603.
  const like = goods.find(({ id }) => id === 603)!
  // Each row becomes one good with a single sku, whose code is the id followed by 01: 661 gives
  // 66101.
  for (const [id, name, remark, pictured, price] of GOODS)
    goods.push({
      ...like,
      id,
      name,
      remark,
      brandId: brandsIdCloud,
      groups: [],
      picture: picture('service', pictured),
      details: [picture('service', pictured)],
      skus: [
        {
          code: `${id}01`,
          values: [{ key: '规格', value: '1 盒' }],
          price: cents(price),
          stocks: 50,
          prepareStocks: 0,
        },
      ],
    })
})
/**
 * Keeps the order of the ids given. The two fields set after the spread replace any of the same
 * name in the record.
 */
const shown = (world: World, ...ids: number[]): (api.FloraOffer & api.TransplantGoods)[] =>
  ids.map((id) => {
    const record = goodsRecord(world, goodById(world, id))
    return { ...record, displayPic: record.mainPicture, brandId: brandsIdCloud }
  })
/**
 * For any type but PACKAGE the condition gives false, and spreading false adds nothing, so the
 * card keeps its cover.
 */
const card = (world: World, id: number, type = 0): api.FloraOffer => ({
  ...cardTypeRecord(world, cardTypeById(id)),
  type,
  // A package looks like nothing here.
  ...(type === api.PACKAGE && { cardCover: undefined }),
  oneBuyPromotionVO: null,
})
answer(api.rtBrandsGoods, (_, world) => [...shown(world, 661, 662), card(world, 4201)])
answer(api.rtGetRtColonyConfig, (_, world) => [...shown(world, 663), card(world, 4291, api.PACKAGE)])
// One wrapper for each good, its `data` a list of one, rather than a flat list.
answer(api.getGoodsListByIds, (_, world) => [663, 662].map((id) => ({ data: shown(world, id) })))
