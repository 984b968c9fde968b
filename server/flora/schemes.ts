// Schemes for a lean constitution. A guest may draw one up; it belongs to whoever first opens it with a login.
import * as customers from '@/api/customers'
import * as api from '@/api/schemes'
import { CAME_BY } from '@/api/storeCustomers'
import { SCOPE } from '@/api/stores'
import { brandsIdCloud } from '@/common/project'
import { USER } from '../account/users'
import { answer, refuse } from '../answer'
import { joinBrand } from '../brands/standings'
import { cardTypeById } from '../cards/cardTypes'
import { cardTypeRecord } from '../cards/present'
import { keptFile, takesUploads } from '../files'
import { goodById } from '../goods/goods'
import { goodsRecord, skuRecord } from '../goods/present'
import { alreadyBought, priceFor } from '../goods/prices'
import { paged } from '../paged'
import { madeOnce } from '../repeats'
import { makeCustomer } from '../storeCustomers/customers'
import { accountIdOf, distance, hasScope, staffStoreOf, storeById, stores } from '../stores/stores'
import { control, records } from '../subject'
import { DAY, timeText, yuan } from '../units'
import type { World } from '../world'
import { kits, type Kit } from './kits'
import { stages, type StageBag } from './stages'

/**
 * An empty userId marks a scheme drawn up by a guest that nobody has claimed yet, and storeId 0
 * one without a store. Later code tests both for truth, so a real id must never be empty or 0.
 */
type Scheme = Pick<api.SchemeAnswers, 'name' | 'sex' | 'birthday' | 'height' | 'weight' | 'imeiCode' | 'report'> & {
  id: string
  userId: string
  storeId: number
  at: number
}

/** The newest first. */
export const schemes = records('schemes', (world): Scheme[] => [
  {
    id: '7502',
    userId: USER.member,
    storeId: 3001,
    name: '晓月',
    sex: api.SEX.female,
    birthday: '1992-03-01',
    height: 163,
    weight: 64.5,
    at: world.now() - 12 * DAY,
  },
  {
    id: '7501',
    userId: USER.member,
    storeId: 0,
    name: '爸爸',
    sex: api.SEX.male,
    birthday: '1964-09-01',
    height: 172,
    weight: 84,
    at: world.now() - 66 * DAY,
  },
])
/**
 * Ids are compared as text, because the seeded ones are digits and new ones are UUIDs, which
 * Number would turn into NaN.
 */
const schemeById = (world: World, id: string | number) =>
  schemes(world).find((one) => one.id === String(id)) ?? refuse('方案不存在')

const tenth = (value: number) => Math.round(value * 10) / 10
/**
 * Upper bounds, each exclusive and in rising order, since the first match wins. A bmi of exactly
 * 24 is therefore 超重, and Infinity guarantees that the search finds a row.
 */
const GRADES = [
  [18.5, '偏瘦'],
  [24, '正常'],
  [28, '超重'],
  [Infinity, '肥胖'],
] as const
const SEVERE = 40

/**
 * Judges a body for the questionnaire, for submitScheme and for each record that is read. At 163
 * cm and 64.5 kg the square is 2.6569, so the bmi is 24.3 (超重) and the normal range runs from 49.2
 * to 63.5 kg. Below 18.5, or from SEVERE on, the status is NO_SCHEME.
 */
export function verdictOn(sex: number, height: number, weight: number): customers.ConstitutionVerdict {
  // The ranges are stated positively and then negated, so that NaN from a missing or malformed
  // number is refused as well.
  if (!(height >= 100 && height <= 220 && weight >= 25 && weight <= 200)) refuse('请填写正确的身高和体重')
  const square = (height / 100) ** 2
  // Rounded before it is graded, so the grade agrees with the figure shown: 23.96 becomes 24 and
  // counts as 超重.
  const bmi = tenth(weight / square)
  return {
    sex,
    bmi,
    fatGradeName: GRADES.find(([below]) => bmi < below)![1],
    status: bmi < 18.5 || bmi >= SEVERE ? api.NO_SCHEME : 0,
    startWeight: tenth(18.5 * square),
    endWeight: tenth(23.9 * square),
  }
}
answer(customers.getConstitutionDetail, ({ sex, height, weight }) =>
  verdictOn(Number(sex), Number(height), Number(weight)),
)
answer(customers.getConstitutionSpecialCrowdConfig, () =>
  ['孕期或哺乳期', '未满十八周岁', '糖尿病用药中', '严重肝肾疾病', '术后恢复期'].map((name, i) => ({
    id: i + 1,
    name,
  })),
)

// The type picks the part of the address that city is compared with: 0 the city, 1 the area, 2 the
// province.
answer(customers.getHaldenEffectiveStores, ({ type, city }) =>
  stores.filter(
    (store) => hasScope(store.id, SCOPE.graphene) && [store.city, store.area, store.province][Number(type)] === city,
  ),
)
answer(customers.saveHaldenStoreCustomer, ({ storeId }, world) => {
  if (!staffStoreOf(world, world.user)) makeCustomer(world, storeById(storeId).id, world.user.id, CAME_BY.weightScheme)
})
/** Stands in for the map service where there is no key for it: everybody is in the nearest store's district. */
control('geocode', ({ location }: { location: string }) => {
  // toSorted works on a copy; a plain sort would reorder the store list that other calls share.
  const { province, city, area } = stores.toSorted((a, b) => distance(location, a) - distance(location, b))[0]!
  return { regeocode: { addressComponent: { province, city, district: area } } }
})

// The refusal names 50M in its own words, so it has to change together with api.REPORT_BYTES.
takesUploads(api.uploadReport, {
  check: ({ type, size }) =>
    (type === 'application/pdf' && size <= api.REPORT_BYTES) || refuse('请上传50M以内的PDF文件'),
})
const reported = (world: World) => kits(world).filter(({ reportKey }) => reportKey)
const testRecord = ({ activatedAt, userName }: Kit) => ({ createTime: timeText(activatedAt), nickName: userName })
answer(api.getReportListToBacterium, ({ page, limit }, world) => {
  const { id } = world.user
  return paged(
    reported(world)
      .filter(({ userId }) => userId === id)
      .map((kit) => ({ ...testRecord(kit), imeiCode: kit.imeiCode })),
    page,
    limit,
  )
})
// An unknown code and a kit without a report both give null instead of a refusal.
answer(api.getReportInfo, ({ imeiCode }, world) => {
  const kit = reported(world).find((one) => one.imeiCode === imeiCode)
  return kit ? { ...testRecord(kit), imeiCodeStr: imeiCode } : null
})

// All checks come before the unshift, so a refused questionnaire leaves nothing behind.
answer(api.submitScheme, (sent, world) =>
  madeOnce(world, sent, () => {
    const { birthday, imeiCode, report } = sent
    const [sex, height, weight] = [Number(sent.sex), Number(sent.height), Number(sent.weight)]
    // Trimmed before it is measured and stored: blanks alone count as no name, and blanks around a
    // name don't use up its ten characters.
    const name = sent.name?.trim()
    if (!name || name.length > 10 || !Date.parse(birthday)) refuse('请完整填写问卷')
    // The verdict is worked out again here instead of being taken from the sender. 110 kg at 163
    // cm gives 41.4 and is refused. For a special group verdictOn isn't reached.
    if (Number(sent.specialId) !== api.NO_SPECIAL_GROUP || verdictOn(sex, height, weight).status === api.NO_SCHEME)
      refuse('暂不为这类人群提供方案定制')
    // An uploaded report takes precedence over a test code: if report is set but the file isn't
    // kept, a valid imeiCode doesn't help.
    if (
      sent.checkFlag === api.FLAG.yes &&
      !(report ? keptFile(report) : reported(world).some((kit) => kit.imeiCode === imeiCode))
    )
      refuse('未找到菌群检测报告，请重新添加')
    // Its link is all that a guest has, so nobody may guess it.
    const id = crypto.randomUUID()
    // A missing, empty or zero storeId becomes 0, which fastBuyGoodsDetail reads as no store.
    const storeId = Number(sent.storeId) ? storeById(sent.storeId).id : 0
    // Put in front, because the list is kept newest first and queryPage pages through it unsorted.
    schemes(world).unshift({
      id,
      userId: world.visitor?.id ?? '',
      storeId,
      name,
      sex,
      birthday,
      height,
      weight,
      imeiCode,
      report,
      at: world.now(),
    })
    return { id, status: 0 }
  }),
)

/**
 * The body figures are added for the owner alone. A guest's visitor id is undefined, which doesn't
 * equal the empty userId of an unclaimed scheme, so guests get the plan without them.
 */
function schemeRecord(
  world: World,
  { id, userId, storeId, name, sex, birthday, height, weight, at }: Scheme,
): api.Scheme {
  // This can refuse too. Stored schemes have passed the same ranges, but narrowing those would
  // make older schemes unreadable.
  const { bmi, startWeight, endWeight } = verdictOn(sex, height, weight)
  // Uses an average year of 365.25 days: 12000 days give 32.85, so the age is 32.
  const age = Math.floor((world.now() - Date.parse(birthday)) / (365.25 * DAY))
  return {
    id,
    name,
    storeId,
    createTime: timeText(at),
    schemeIntroduction: `<p>这是一份为期十二周的饮食方案，分为清理、调理、巩固三个阶段。它不要求挨饿，而是调整吃什么、按什么顺序吃，让肠道里的有益菌慢慢占上风。</p><p>请按顺序完成每个阶段，每周减重不宜超过一公斤。如有头晕、乏力等不适，请暂停并咨询医生。</p><p>（本地示例方案，不是医学建议。）</p>`,
    constitutionStages: stages.map(({ stageId, info }) => ({ stageId, info })),
    ...(userId === world.visitor?.id && { sex, age, bmi, startWeight, endWeight }),
  }
}
answer(api.haldenConstitutionUserScheme, ({ id }, world) => schemeRecord(world, schemeById(world, id)))
answer(api.relevanceUser, ({ id }, world) => {
  const { user } = world
  // Writes to the stored scheme itself, and only while it has no owner; whoever opens it later
  // with a login leaves the first claim as it is.
  schemeById(world, id).userId ||= user.id
})
answer(api.queryPage, ({ current, size }, world) => {
  const { id } = world.user
  return paged(
    schemes(world)
      .filter(({ userId }) => userId === id)
      .map((one) => schemeRecord(world, one)),
    current,
    size,
  )
})

function bagGoods(world: World, id: string, bagGoodsAmount: number): api.BagGoods {
  const good = goodById(world, id)
  const { name, thumPic, goodsStatus } = goodsRecord(world, good)
  return {
    id: good.id,
    name,
    thumPic,
    goodsStatus,
    bagGoodsAmount,
    goodsDetailPriceVO: { price: yuan(priceFor(world.visitor, good, good.skus[0]!)) },
    goodsSkuStockList: good.skus.map((sku) => skuRecord(good, sku)),
    purchaseLimitType: good.limit.type,
    purchaseLimitRules: good.limit.rules,
    alreadyBuyNum: alreadyBought(world, world.visitor, good),
  }
}
/**
 * The fields after the spread override those of the card type. Card 4202 with 2 packages gets
 * haveChildCard 1 and a bagCardAmount of 2, while 4204 with 0 packages gets haveChildCard 0.
 */
function bagCard(world: World, [id, packages]: NonNullable<StageBag['card']>): api.BagCard {
  const card = cardTypeRecord(world, cardTypeById(id))
  return {
    ...card,
    haveChildCard: Number(packages > 0),
    childHaldenCard: card.childHaldenCard && { ...card.childHaldenCard, bagCardAmount: packages, quota: 0 },
  }
}

answer(api.fastBuyGoodsDetail, ({ stageId, userSchemeId }, world) => {
  // The scheme supplies only the store; the bags depend on the stage alone and are the same for
  // every scheme.
  const { storeId } = schemeById(world, userSchemeId)
  const { stageName, bags } = stages.find((one) => one.stageId === Number(stageId)) ?? refuse('方案阶段不存在')
  return {
    stageName,
    haldenStore: storeId ? { ...storeById(storeId), appUserId: accountIdOf(world, storeId) } : null,
    productBagList: bags.map(({ name, remark, goods, card }) => ({
      name,
      remark,
      type: card ? api.BAG.cards : api.BAG.goods,
      haldenCardVOList: card ? [bagCard(world, card)] : [],
      goodsVOList: Object.entries(goods ?? {}).map(([id, pieces]) => bagGoods(world, id, pieces)),
    })),
  }
})
answer(api.activateMemberByUserId, ({ userId }, world) => {
  const account = world.userById(userId)
  if (!account || !staffStoreOf(world, account)) refuse('门店不存在')
  const standing = joinBrand(world, world.user, brandsIdCloud, account.id)
  // Set once, so a repeated call keeps the time of the first activation.
  if (standing.activeAt === null) standing.activeAt = world.now()
})
