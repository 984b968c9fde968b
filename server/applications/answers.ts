// Applications of brands, suppliers and job seekers: one saved form of each kind per user, and one sent a day.
import * as api from '@/api/applications'
import { getCooperationConfig, getJoinUsConfig } from '@/api/brand'
import type { Endpoint, Id, Page } from '@/common/endpoint'
import { plainMobile } from '@/common/phone'
import { hasProved } from '../account/codes'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { APPLICANT } from '../signing/seed'
import { waiting, type Decision } from '../signing/signings'
import { control, records } from '../subject'
import { DAY, picture, timeText } from '../units'
import type { World } from '../world'
import { cooperationTexts, cooperationTypes, jobs, recruitTexts } from './offers'

type Kind = 'brand' | 'provider' | 'recruit'
/**
 * A sent application never goes back to being saved; it only moves from 0 to 1 when it is handled.
 * With status 1, an empty refusal means accepted and any text means turned down.
 */
interface Kept {
  id: number
  kind: Kind
  userId: string
  written: api.Written
  /** Not sent yet, waiting, handled. */
  status: typeof SAVED | 0 | 1
  /**
   * When the form was last written, which for a sent one is the time of sending; the daily limit
   * counts from here.
   */
  at: number
  refusal: string
}
const SAVED = -1

/** The newest first. */
const applications = records('applications', (world): Kept[] => {
  // The seeded applicant has to exist among the users, because the result is destructured at once.
  const { realName: userName, phone } = world.userById(APPLICANT)!
  const place = { province: '浙江省', city: '杭州市', area: '余杭区', address: '良渚街道玉鸟路 12 号' }
  const written: Record<Kind, api.Written> = {
    brand: {
      userName,
      phone,
      brandName: '山野集',
      emailAddress: 'hello@example.com',
      link: 'https://example.com',
      brandIntroduce: '山野集专注浙西山区的应季农产，与四十多户农家长期合作，每一批产品都可以追溯到地块。',
    },
    provider: {
      userName,
      phone,
      ...place,
      productName: '高山笋干',
      organic: 0,
      organicCertification: 1,
      productOrigin: '浙江临安',
      productIntroduction: '清明前后采挖的雷笋，当天蒸煮、炭火烘干，不加任何添加剂，年供应量约八吨。',
    },
    recruit: {
      userName,
      phone: `86-${phone}`,
      ...place,
      jobRecruitId: 3601,
      jobTitle: jobs[0]!.name,
      selfIntroduction: '做过四年健康管理顾问，持有健康管理师证书，擅长长期陪伴式的客户服务，希望加入你们。',
      photoUrl: picture('people', 7),
      resumeUrl: picture('goods', 1, '-a'),
      resumeName: '个人简历.png',
    },
  }
  // Each kind gets three records: one waiting for 2 days, one accepted 17 days ago, one refused 32
  // days ago. Ids run on by kind, 3231 to 3233 for brand and 3237 to 3239 for recruit. All are
  // older than a day, so none of them blocks a new application.
  return (['brand', 'provider', 'recruit'] as const).flatMap((kind, k) =>
    ['', '', '现阶段的合作与招聘计划和您的情况暂不匹配，资料已为您保留，后续有合适的机会我们会再联系您'].map(
      (refusal, i): Kept => ({
        id: 3231 + k * 3 + i,
        kind,
        userId: APPLICANT,
        written: written[kind],
        status: i ? 1 : 0,
        at: world.now() - (2 + i * 15) * DAY,
        refusal,
      }),
    ),
  )
})

/**
 * 0 means open; any other value makes create refuse to submit. Saving a form still works then.
 */
const openings = records('openings', () => ({ cooperateSwitch: 0, recruitSwitch: 0 }))
control('openings', (switches: object, world) => Object.assign(openings(world), switches))
// Handles a waiting application: without a refusal text it is accepted, with one it is turned
// down.
control('application', ({ id, refusal = '' }: Decision, world) => ({
  id: Object.assign(waiting(applications(world), id), { status: 1, refusal }).id,
}))

answer(getCooperationConfig, (_, world) => ({ ...cooperationTexts, cooperateSwitch: openings(world).cooperateSwitch }))
answer(getJoinUsConfig, (_, world) => ({ ...recruitTexts, recruitSwitch: openings(world).recruitSwitch }))
answer(api.getCooperationType, () => paged(cooperationTypes))
answer(api.getRecruitType, ({ page, limit }) => paged(jobs, page, limit))
/**
 * A job with appShow set counts as closed, so id 3609 is refused just like an unknown one, both
 * for viewing and for applying.
 */
const jobById = (id: unknown) => jobs.find((job) => job.id === Number(id) && !job.appShow) ?? refuse('该职位已停止招聘')
answer(api.getPositionView, ({ id }) => jobById(id))

const mine = (world: World, kind: Kind) => {
  const { id } = world.user
  return applications(world).filter((one) => one.kind === kind && one.userId === id)
}
const sent = (world: World, kind: Kind) => mine(world, kind).filter(({ status }) => status !== SAVED)
/**
 * There is at most one per user and kind, because create drops the saved form before it stores the
 * next.
 */
const savedOne = (world: World, kind: Kind) => mine(world, kind).find(({ status }) => status === SAVED)
/**
 * Counts what was sent less than a day ago. Recruit forms count per job, so two jobs can be
 * applied for on one day. The other kinds pass no jobId and carry no job, so both sides read
 * "undefined" and match.
 */
const lately = (world: World, kind: Kind, jobId?: string | number) =>
  sent(world, kind).filter(
    ({ at, written }) => world.now() - at < DAY && String(written.jobRecruitId) === String(jobId),
  ).length
/**
 * The record must come from the list itself: for a copy indexOf gives -1, and splice would then
 * remove the last application.
 */
const drop = (world: World, one: Kept) => void applications(world).splice(applications(world).indexOf(one), 1)

answer(api.searchBrandFormIn24Hours, (_, world) => lately(world, 'brand'))
answer(api.searchProviderFormIn24Hours, (_, world) => lately(world, 'provider'))
answer(api.searchRecruitFormIn24Hours, ({ id }, world) => lately(world, 'recruit', id))

/**
 * The stored fields come after the written ones and override them. A saved form goes out with
 * status 0 instead of -1; dealStatus stays null until it is handled, then is 1 for accepted and 2
 * for refused.
 */
const record = ({ id, written, status, refusal, at }: Kept): api.Application => ({
  ...written,
  id,
  status: Math.max(0, status),
  dealStatus: status === 1 ? (refusal ? 2 : 1) : null,
  refuseExplain: refusal,
  createTime: timeText(at),
})

/** The calls of a kind; each answers only the fields that it knows. */
type Calls = [
  kind: Kind,
  saved: typeof api.searchBrandForm,
  create: Endpoint<api.Write<api.Written>, void>,
  list: Endpoint<{ page: number; limit: number }, Page<api.Application>>,
  view: Endpoint<{ id: Id }, api.Application>,
  remove: typeof api.deleteBrandFormView,
]
const CALLS: Calls[] = [
  [
    'brand',
    api.searchBrandForm,
    api.createBrandForm,
    api.getBrandFormList,
    api.getBrandFormView,
    api.deleteBrandFormView,
  ],
  [
    'provider',
    api.searchProviderForm,
    api.createProviderForm,
    api.getProviderFormList,
    api.getProviderFormView,
    api.deleteProviderFormView,
  ],
  [
    'recruit',
    api.searchRecruitForm,
    api.createRecruitForm,
    api.getRecruitFormList,
    api.getRecruitFormView,
    api.deleteRecruitFormView,
  ],
]
for (const [kind, saved, create, list, view, remove] of CALLS) {
  // Looks only among the user's own records of this kind, so another user's id is refused like an
  // unknown one.
  const own = (world: World, id: string | number) =>
    mine(world, kind).find((one) => one.id === Number(id)) ?? refuse('申请记录不存在')

  answer(saved, (_, world) => savedOne(world, kind)?.id ?? null)
  answer(list, ({ page, limit }, world) => paged(sent(world, kind).map(record), page, limit))
  answer(view, ({ id }, world) => record(own(world, id)))
  answer(remove, ({ id }, world) =>
    own(world, id).status === SAVED ? drop(world, own(world, id)) : refuse('已提交的申请不能删除'),
  )

  answer(create, ({ id, type, ...fields }, world) => {
    const written = fields as api.Written
    // Read before anything is dropped, since its phone and id are needed further down.
    const before = savedOne(world, kind)
    // The user's own number and that of the saved form pass without a code; any other must have
    // been proved for cooperation.
    const phone = plainMobile(written.phone)
    if (sent(world, kind).some((one) => one.id === Number(id))) refuse('该申请已提交，不能再修改')
    if (
      ![world.user.phone, plainMobile(before?.written.phone)].includes(phone) &&
      !hasProved(world, 'cooperation', phone)
    )
      refuse('请先验证手机号')
    // These checks hold only for sending, so an incomplete form can be saved.
    if (type === api.SUBMIT) {
      if (openings(world)[kind === 'recruit' ? 'recruitSwitch' : 'cooperateSwitch']) refuse('申请通道已关闭')
      // The title comes from the job list, whatever the page sent, and a closed job is refused
      // here.
      if (kind === 'recruit') written.jobTitle = jobById(written.jobRecruitId).name
      if (!written.userName || !phone) refuse('申请资料不完整')
      if (lately(world, kind, written.jobRecruitId)) refuse('24小时内只能申请一次，请24小时后再申请')
    }
    // Dropped only after the checks, so a refusal leaves the saved form as it was.
    if (before) drop(world, before)
    const kept: Kept = {
      id: before?.id ?? world.next('application', 3701),
      kind,
      userId: world.user.id,
      written,
      status: type === api.SUBMIT ? 0 : SAVED,
      at: world.now(),
      refusal: '',
    }
    // Put at the front to keep the list newest first.
    applications(world).unshift(kept)
  })
}
