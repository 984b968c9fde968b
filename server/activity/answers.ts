// An activity is a newcomers' promotion with a page of its own. Those seeded here are opened by their links alone.
import { generalContentV2, type ContentEntry } from '@/api/config'
import { MALL_ORDER } from '@/api/orders'
import { activityV3 } from '@/api/promotion'
import { answer, refuse } from '../answer'
import { allGoods, allPromotions } from '../goods/goods'
import { promotionRecord } from '../goods/present'
import { allOrders } from '../order/orders'
import { control, records } from '../subject'
import { DAY, picture } from '../units'

/**
 * `from` and `until` are days counted from now, so the rows cover three cases: 72 opens in three
 * days, 73 ended six days ago, and 74 has run since yesterday with twelve days to go.
 */
const LINKED = [
  { id: 72, from: 3, until: 10, goods: [517] },
  { id: 73, from: -20, until: -6, goods: [522] },
  { id: 74, from: -1, until: 12, goods: [518, 519, 532, 535] },
]
// Both seeds walk LINKED, so a promotion and the copies of goods made for it share one id.
// `insteadId` is the first article of the row, for 74 that is 518.
allPromotions.alsoSeed('activity', (promotions, { now }) => {
  for (const { id, from, until, goods } of LINKED)
    promotions.push({ id, from: now() + from * DAY, until: now() + until * DAY, insteadId: goods[0]!, unlisted: true })
})
// The filter builds a list of its own before anything is pushed, so copies added to `all` don't
// lengthen the loop that adds them.
allGoods.alsoSeed('activity', (all) => {
  // Raised before use: the first copy becomes 8611 and its only SKU 861101. Another order of rows
  // or goods shifts these numbers.
  let id = 8610
  for (const { id: promotionId, goods } of LINKED)
    for (const model of all.filter((good) => goods.includes(good.id)))
      all.push({
        ...model,
        id: ++id,
        promotionId,
        groups: [],
        name: `体验装 ${model.name}`,
        skus: [{ ...model.skus[0]!, code: `${id}01` }],
      })
})

answer(activityV3, ({ promotionId }, world) => {
  // An activity with several goods, such as 74, is shown by the first copy that bears its id.
  const good = allGoods(world).find((one) => one.promotionId === Number(promotionId)) ?? refuse('活动不存在')
  const { id, status, startTime, endTime, linkGoodsId } = promotionRecord(world, good)!
  // A closed order doesn't count, so the visitor no longer appears as a buyer once it closes.
  const orders = allOrders(world).filter(
    (order) => order.buyerId === world.visitor?.id && order.promotionId === id && order.status < MALL_ORDER.closed,
  )
  return {
    id,
    name: '新人一元购',
    pic: good.details[0]!,
    sharePic: picture('banner', 4),
    rightDesc: `${good.name}，一元带走`,
    status,
    startTime,
    endTime,
    isBuy: orders.length ? 1 : 0,
    isPay: orders.some((order) => order.status === MALL_ORDER.unpaid) ? 1 : 0,
    goodsList: good.id,
    goodsId: linkGoodsId,
  }
})

/**
 * Starts empty; each `announce` adds an entry, and the answer gives them all whatever was asked
 * for.
 */
const announced = records('announcedActivities', (): ContentEntry[] => [])
answer(generalContentV2, (_, world) => announced(world))
control('announce', ({ activityId }: { activityId: string }, world) =>
  announced(world).push({
    id: world.next('announcement'),
    component: 'velmoraIndexPopUp',
    tapto: String(activityId),
    pic: picture('start', 3),
  }),
)
