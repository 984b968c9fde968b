// The five kinds of detection, what one costs, and how many each user has left.
import * as api from '@/api/detectionApi'
import { GRADE } from '@/api/user'
import { USER, type User } from '../account/users'
import { answer, refuse } from '../answer'
import { control, records } from '../subject'
import { yuan } from '../units'
import type { World } from '../world'

/** By type; the price is in cents. */
export const detectionKinds = records('detectionKinds', () =>
  (
    [
      ['tongue', 'AI舌诊', '看懂舌象里的身体信号', 1990],
      ['face', 'AI面诊', '从面色读出脏腑状态', 1990],
      ['constitution', '体质检测', '九种体质，你是哪一种', 2990],
      ['dialectical', '智能辩证', '舌象加问诊，辨明证型', 3990],
      ['hand', 'AI手诊', '掌纹里的健康线索', 1990],
    ] as const
  ).map(([word, name, slogan, price], type) => ({ word, type, name, slogan, price: Number(price), offered: true })),
)
/**
 * The type is the index in the list, so 2 and '2' both find the constitution test. An index past
 * the end, such as 5, finds nothing and is refused.
 */
export const kindOf = (world: World, type: number | string) =>
  detectionKinds(world)[Number(type)] ?? refuse('检测类型不存在')
/**
 * A withdrawn kind stays known to kindOf, so existing orders and counts can still be shown; a new
 * order has to come through here.
 */
export const offeredKind = (world: World, type: number | string) =>
  kindOf(world, type).offered ? kindOf(world, type) : refuse('该检测已停止服务，请联系客服处理')

/**
 * The id follows from the type: 7101 for tongue (0) up to 7105 for hand (4). It doesn't look at
 * offered, so it also serves the lines of old orders.
 */
export function configOf(world: World, asked: number | string): api.DetectionConfig {
  const { type, word, name, slogan } = kindOf(world, asked)
  return { id: 7101 + type, type, name, slogan, icon: `/static/images/detection/kind/${word}.png` }
}
/**
 * The type comes from the record and not from the position after filtering, so withdrawing one
 * kind doesn't shift the ids of the others.
 */
const onOffer = (world: World) =>
  detectionKinds(world)
    .filter(({ offered }) => offered)
    .map(({ type }) => configOf(world, type))

/** VIP customers and agents pay four fifths. */
export const priceFor = (world: World, user: User, type: number) =>
  Math.round(kindOf(world, type).price * (user.standings.some(({ grade }) => grade < GRADE.member) ? 0.8 : 1))

/**
 * By user id, then by type as the index: the member starts with 3 tongue tests and 1 dialectical
 * test.
 */
const allCounts = records('detectionCounts', (): Record<string, number[]> => ({ [USER.member]: [3, 2, 2, 1, 2] }))
export const countLeft = (world: World, userId: string, type: number) => allCounts(world)[userId]?.[type] ?? 0
export function addCount(world: World, userId: string, type: number, count: number) {
  // The first addition creates and stores the user's list. Adding 2 of type 3 to an empty list
  // leaves holes at 0 to 2, which countLeft reads as 0.
  const own = (allCounts(world)[userId] ??= [])
  own[type] = countLeft(world, userId, type) + count
}

answer(api.getAiTongueConfigList, (_, world) => onOffer(world))
answer(
  api.getAiTongueConfigByType,
  ({ type }, world) => onOffer(world).find((one) => one.type === Number(type)) ?? null,
)
// The price depends on who asks: a tongue test at 1990 cents comes to 1592 with the four fifths
// rate.
answer(api.getBuyConfigList, (_, world) =>
  onOffer(world).map((config) => ({
    ...config,
    detectService: config.type,
    identityPrice: yuan(priceFor(world, world.user, config.type)),
    residueTotal: countLeft(world, world.user.id, config.type),
  })),
)
// Uses kindOf and not offeredKind, so a withdrawn kind still gets its answer. Constitution and
// dialectical tests share the tongue's tutorial picture.
answer(api.getPhotographData, (asked, world) => {
  const { type, word } = kindOf(world, asked.type)
  const shows = word === 'face' || word === 'hand' ? word : 'tongue'
  return {
    price: yuan(priceFor(world, world.user, type)),
    total: countLeft(world, world.user.id, type),
    config: { voiceUrl: '', photoTutorial: `/static/images/detection/tutorial/${shows}.png` },
  }
})

// Changes the shared record in place, so a new price counts from the next call on, while orders
// keep the price in their own lines.
control('detection-kind', ({ type, ...change }: { type: number; price?: number; offered?: boolean }, world) =>
  Object.assign(kindOf(world, type), change),
)
