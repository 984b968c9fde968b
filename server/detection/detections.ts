// A detection from its photo to its report.
import * as api from '@/api/detectionApi'
import { USER } from '../account/users'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { asTimePasses, control, records } from '../subject'
import { DAY, HOUR, timeText } from '../units'
import type { World } from '../world'
import { addCount, configOf, countLeft, offeredKind } from './kinds'
import { masked, ownPhoto } from './photos'
import { reachable } from './rights'
import { inquiry, sample } from './samples'
import { ownTester } from './testers'

const { DETECTION, DETECTION_STATUS: AT, SEX } = api
/** Between the app's first two polls. */
const ANALYSIS_MS = 1500

/**
 * Begins as analysing and ends as finished or failed. A dialectical one stops at inquiry on the
 * way and returns to analysing when the questions are answered.
 */
interface Detection {
  /** Whoever has it may read the report, so nobody must guess it. */
  id: string
  userId: string
  type: number
  status: number
  createdAt: number
  photos: string[]
  tester: { name: string; sex: number; age: number }
  /** Which of the written results it gets. */
  sample: number
  /** While it's analysed: when that ends. */
  readyAt?: number
  /**
   * Keeps a dialectical detection from asking its questions again after the second analysis.
   */
  answered?: true
}

/** The newest first. */
const detections = records('detections', (world): Detection[] => {
  // Ids are built from type and nth, so a sample keeps its id from one start to the next: type 0
  // and nth 1 begin with 5eed0001. Each further nth lies three days and an hour earlier.
  const made = (type: number, shows: string[], nth = 0): Detection => ({
    id: `5eed${type}${String(nth).padStart(3, '0')}-7c1e-4b5a-9d20-6f3a8e41c7b9`,
    userId: USER.member,
    type,
    status: AT.finished,
    createdAt: world.now() - (2 + type + 3 * nth) * DAY - nth * HOUR,
    photos: shows.map((name) => `/static/images/detection/sample/${name}.png`),
    tester: { name: type === DETECTION.dialectical ? '林晓月' : '', sex: SEX.female, age: 32 },
    sample: nth + Math.sign(type),
  })
  return [
    made(DETECTION.face, ['face']),
    made(DETECTION.constitution, ['tongue']),
    made(DETECTION.dialectical, ['tongue']),
    made(DETECTION.hand, ['hand-left', 'hand-right']),
    ...Array.from({ length: 25 }, (_, nth) => made(DETECTION.tongue, ['tongue'], nth)),
  ]
})

/** How the next analysis ends, where that isn't as usual. */
const next = records('nextAnalysis', (): { ends?: 'failed' | 'finished' } => ({}))
// Sent without ends, it clears an earlier setting and the next analysis ends as usual.
control('detection', ({ ends }: { ends?: 'failed' | 'finished' }, world) => Object.assign(next(world), { ends }))

// Moves on every analysis whose time is up. A forced ending applies to one detection and is then
// deleted, so the others in the same pass end as usual.
asTimePasses('detections', (world) => {
  for (const one of detections(world)) {
    if (one.status !== AT.analysing || world.now() < one.readyAt!) continue
    const usual = one.type === DETECTION.dialectical && !one.answered ? 'inquiry' : 'finished'
    one.status = AT[next(world).ends ?? usual]
    delete next(world).ends
    // Gives back the count that was taken at the submission.
    if (one.status === AT.failed) addCount(world, one.userId, one.type, 1)
  }
})

/**
 * Builds the short record for lists and the full detail, which extends it. Anybody but the owner,
 * including a visitor who isn't signed in, gets masked pictures and no name. Results stay blank
 * until the detection is finished.
 */
function present(world: World, one: Detection) {
  const own = one.userId === world.visitor?.id
  const show = own ? (address: string) => address : masked
  // The sample gets show as well, so that pictures inside the findings are masked by the same rule
  // as the photos.
  const { findings, plan, ...texts } = sample(one.type, one.sample, one.photos[0]!, show)
  const finished = one.status === AT.finished
  const record: api.ListedDetection = {
    id: one.id,
    type: one.type,
    createTime: timeText(one.createdAt),
    imageUrl: one.photos.map(show).join(),
    ...one.tester,
    name: own && finished ? one.tester.name : '',
    ...(finished ? texts : { scope: 0, result: '', constitutionNames: '', mainPerformance: '' }),
  }
  const detail: api.DetectionDetail = {
    ...record,
    userId: one.userId,
    status: one.status,
    errorMsg: one.status === AT.failed ? '照片不够清晰，请在光线充足处重新拍摄，本次不扣除次数' : '',
    config: configOf(world, one.type),
    inquiryJson: one.status === AT.inquiry ? JSON.stringify(inquiry) : '',
    resultJson: finished ? JSON.stringify(findings) : '',
    planDetailJson: finished ? JSON.stringify(plan) : '',
  }
  return { record, detail }
}

/**
 * What is needed depends on the type: a dialectical detection takes a registered tester, a
 * constitution test the sex and age sent along, the others nothing. The values are copied, so
 * later changes to the tester don't alter the report.
 */
function testerOf(world: World, type: number, sent: { personId?: unknown; sex?: unknown; age?: unknown }) {
  if (type === DETECTION.dialectical) {
    const { name, sex, age } = ownTester(world, sent.personId)
    return { name, sex, age }
  }
  if (type !== DETECTION.constitution) return { name: '', sex: 0, age: 0 }
  const [sex, age] = [Number(sent.sex), Number(sent.age)]
  // An age that isn't a number becomes NaN, fails both comparisons and is refused.
  return (sex === SEX.male || sex === SEX.female) && age >= 1 && age <= 120
    ? { name: '', sex, age }
    : refuse('请先选择性别和年龄')
}

// Nothing is taken until the kind, photos, tester and count have all passed, so a refusal costs
// the user nothing. The app then gets an id whose analysis is still running.
answer(api.tongueSubmit, (sent, world) => {
  const userId = world.user.id
  const { type } = offeredKind(world, sent.type)
  const photos = String(sent.file).split(',')
  // ownPhoto vouches for each address before anything else happens. The total size picks the
  // written result, so the same photos lead to the same one.
  const bytes = photos.reduce((sum, address) => sum + ownPhoto(world, address).size, 0)
  // Sent again after a lost answer, however much later: the same photos take no second count.
  const before = detections(world).find((one) => one.type === type && one.photos.join() === sent.file)
  // Stands before the count is tested, so the repeat is answered even when the first submission
  // used up the last one.
  if (before) return before.id
  const tester = testerOf(world, type, sent)
  if (!countLeft(world, userId, type)) refuse('当前检测的可用次数不足，请先购买', api.NO_COUNT_LEFT)
  addCount(world, userId, type, -1)
  const id = crypto.randomUUID()
  detections(world).unshift({
    id,
    userId,
    type,
    status: AT.analysing,
    createdAt: world.now(),
    readyAt: world.now() + ANALYSIS_MS,
    photos,
    tester,
    sample: bytes,
  })
  return id
})

answer(api.questionReply, ({ id, answers }, world) => {
  const userId = world.user.id
  const one = detections(world).find((each) => each.id === id && each.userId === userId) ?? refuse('检测记录不存在')
  if (one.status !== AT.inquiry) refuse('问诊已提交，请勿重复提交')
  // Each question needs an answer from its own options. The length test below then rules out extra
  // or doubled answers, which this search alone would let pass.
  const complete = inquiry.every(({ questionIndex, answerOptions }) =>
    answers?.some(
      (given) => given.questionIndex === questionIndex && answerOptions.split(',').includes(given.answerCode),
    ),
  )
  if (!complete || answers.length !== inquiry.length) refuse('请回答全部问题')
  Object.assign(one, { status: AT.analysing, answered: true, readyAt: world.now() + ANALYSIS_MS })
})

// Whoever has the id may read a finished report; before that, or after a failure, it is shown to
// its owner alone.
answer(api.tongueRecordsDetatil, ({ id }, world) => {
  const one = detections(world).find(
    (each) => each.id === id && (each.status === AT.finished || each.userId === world.visitor?.id),
  )
  return present(world, one ?? refuse('检测记录不存在')).detail
})
answer(api.tongueRecords, ({ type, userId, page, limit }, world) => {
  const owner = reachable(world, userId)
  // Lists finished detections only, so a failed or running one can be reached just by its id.
  const found = paged(
    detections(world).filter((one) => one.userId === owner && one.type === Number(type) && one.status === AT.finished),
    page,
    limit,
  )
  // Presented after paging, so reports are built for the requested page and not for the whole
  // list.
  return { ...found, records: found.records.map((one) => present(world, one).record) }
})
