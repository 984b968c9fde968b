// The three kinds of application: their calls, their forms, and how each is read.
import * as api from '@/api/applications'
import { timeFormat } from '@/common/dates'
import type { Id, Page, Reply } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { isMail } from '@/features/signing/rules'
import type { Fact } from '@/kit/lists/FactList.vue'

/**
 * Maps every key of `Written` to itself if its value is a string, optional or not, and to `never`
 * otherwise. `-?` keeps `undefined` out of the resulting union.
 */
type TextKey = { [K in keyof api.Written]-?: api.Written[K] extends string | undefined ? K : never }[keyof api.Written]
type Field = { title: string } & (
  | {
      is: 'text' | 'long' | 'mail' | 'phone' | 'region' | 'photo' | 'resume'
      key: TextKey
      /** Said while it is empty; without it the field is optional. */ needed?: string
      most?: number
    }
  | { is: 'yesNo'; key: 'organic' | 'organicCertification' }
)

/**
 * The prompt is built from the title, so `text('userName', '联系人', 20)` asks '请输入联系人'. A field made
 * here is therefore required; an optional one is written out without `needed`.
 */
const text = (key: TextKey, title: string, most = 50): Field => ({
  is: 'text',
  key,
  title,
  most,
  needed: `请输入${title}`,
})
const long = (key: TextKey, title: string): Field => ({ is: 'long', key, title, most: 500, needed: `请输入${title}` })
const mail: Field = { is: 'mail', key: 'emailAddress', title: '邮箱地址', needed: '请输入邮箱地址' }
const phone: Field = { is: 'phone', key: 'phone', title: '联系电话', needed: '请输入手机号' }
const region: Field = { is: 'region', key: 'location', title: '所在地区', needed: '请选择所在地址' }
const address: Field = { is: 'text', key: 'address', title: '详情地址', most: 100, needed: '请输入详细地址' }

/** The calls differ in the fields that they know. */
interface Calls {
  /**
   * The form takes null as well as '0' for nothing saved.
   */
  saved: () => Promise<Reply<Id | null>>
  create: (form: api.Write<api.Written>) => Promise<unknown>
  list: (page: { page: number; limit: number }) => Promise<Reply<Page<api.Application>>>
  view: (one: { id: Id }) => Promise<Reply<api.Application>>
  remove: (one: { id: Id }) => Promise<unknown>
  /** How often the user has applied within a day. */
  lately: (jobId: Id) => Promise<Reply<number>>
}
export type Kind = 'brand' | 'provider' | 'recruit'
/**
 * The order of `fields` counts: `applicationProblem` reports the first problem in it, and
 * `factsOf` lists the facts in it.
 */
export const KINDS: Record<Kind, Calls & { /** What its list calls it by. */ about: TextKey; fields: Field[] }> = {
  brand: {
    saved: api.searchBrandForm,
    create: api.createBrandForm,
    list: api.getBrandFormList,
    about: 'brandName',
    view: api.getBrandFormView,
    remove: api.deleteBrandFormView,
    // Drops the job id that `appliedLately` passes to each kind; only `recruit` asks per job.
    lately: () => api.searchBrandFormIn24Hours(),
    fields: [
      text('brandName', '品牌名称'),
      text('userName', '联系人', 20),
      phone,
      mail,
      { is: 'text', key: 'link', title: '官方网站链接', most: 200 },
      long('brandIntroduce', '品牌介绍'),
    ],
  },
  provider: {
    saved: api.searchProviderForm,
    create: api.createProviderForm,
    list: api.getProviderFormList,
    about: 'productName',
    view: api.getProviderFormView,
    remove: api.deleteProviderFormView,
    lately: () => api.searchProviderFormIn24Hours(),
    fields: [
      text('productName', '产品名称'),
      { is: 'yesNo', key: 'organic', title: '产品是否有机' },
      { is: 'yesNo', key: 'organicCertification', title: '产品是否得到有机认证' },
      text('productOrigin', '产品产地'),
      text('userName', '联系人', 20),
      phone,
      region,
      address,
      long('productIntroduction', '产品介绍'),
    ],
  },
  recruit: {
    saved: api.searchRecruitForm,
    create: api.createRecruitForm,
    list: api.getRecruitFormList,
    about: 'jobTitle',
    view: api.getRecruitFormView,
    remove: api.deleteRecruitFormView,
    lately: (id) => api.searchRecruitFormIn24Hours({ id }),
    fields: [
      { is: 'text', key: 'userName', title: '申请人姓名', most: 20, needed: '请输入姓名' },
      phone,
      region,
      address,
      long('selfIntroduction', '自我介绍'),
      { is: 'photo', key: 'photoUrl', title: '本人照片', needed: '请上传本人照片' },
      { is: 'resume', key: 'resumeUrl', title: '个人简历' },
    ],
  },
}

/** Where the user reads what he has applied for. */
export const recordsUrl = (kind: string) =>
  kind === 'brand' || kind === 'provider'
    ? pageUrl('cooperation/cooperation', { serviceType: 'application', applicationType: kind })
    : pageUrl('joinUs/joinUs', { serviceType: 'application' })

/** A test that fails counts as no: the server has the last word. */
export const appliedLately = (kind: Kind, jobId: Id = '') =>
  KINDS[kind].lately(jobId).then(
    ({ data }) => Number(data) > 0,
    () => false,
  )

/** The first thing that is wrong, in the order of the form, or "". */
export function applicationProblem(kind: Kind, form: api.Written) {
  for (const field of KINDS[kind].fields) {
    // These answers are numbers and have no `needed`. Skipping them also narrows `field.key` to
    // text keys, which `trim` below relies on.
    if (field.is === 'yesNo') continue
    // Blanks alone count as empty, and a key that the form lacks is read as ''.
    const value = form[field.key]?.trim() ?? ''
    if (!value && field.needed) return field.needed
    if (field.is === 'mail' && !isMail(value)) return '请输入正确的邮箱'
    // Counts the trimmed text in UTF-16 units, so an emoji may count as two or more. Both 30 and
    // 500 are allowed.
    if (field.key === 'selfIntroduction' && (value.length < 30 || value.length > 500))
      return '自我介绍最低不得少于30字,最高不超过500字'
  }
  return ''
}

const REJECTED = 2
/**
 * `dealStatus` matters only once `status` is 1. Status 0 reads '待处理' whatever `dealStatus` holds,
 * and any other pair without words of its own gives ''.
 */
export function filterApplicationState(kind: Kind, { status, dealStatus }: api.Application) {
  if (status !== 1) return status === 0 ? '待处理' : ''
  if (dealStatus === REJECTED) return kind === 'recruit' ? '不符合招聘要求' : '不符合合作要求'
  return dealStatus === 1 ? '线下回访' : ''
}

/**
 * Spreading splits by code point, so a surrogate pair isn't torn apart. The dots come on top of
 * `most`: `cut('abcdef', 3)` gives 'abc...', while `cut('abc', 3)` stays as it is.
 */
export const cut = (words: string, most: number) =>
  [...words].length > most ? `${[...words].slice(0, most).join('')}...` : words

/**
 * For a yes or no field 0 means yes, and everything else, also a missing answer, reads '否'. A
 * region is joined from its three parts rather than from `location`, with missing parts left out.
 * A photo becomes a list of one address, and a résumé gives no text here.
 */
function valueOf(field: Field, one: api.Application) {
  if (field.is === 'yesNo') return one[field.key] === 0 ? '是' : '否'
  if (field.is === 'region') return [one.province, one.city, one.area].join('')
  if (field.is === 'photo') return one.photoUrl ? [one.photoUrl] : ''
  return field.is === 'resume' ? '' : one[field.key]
}

/**
 * Keys outside this list are left out of the short form; the state, time and job lines above them
 * don't depend on it.
 */
const IN_LIST = ['brandName', 'productName', 'userName', 'phone']
/** What is read of an application below its state: all of it, or in a list a few lines. */
export function factsOf(kind: Kind, one: api.Application, inList = false): (Fact | false)[] {
  const why = one.refuseExplain ?? ''
  // The first entry is `false` unless the application was rejected, so whoever shows the facts has
  // to skip it.
  return [
    one.dealStatus === REJECTED && ['不符合原因', inList ? cut(why, 30) : why, 'warning'],
    ['申请时间', one.createTime && timeFormat(one.createTime, 'yyyy年mm月dd日 hh:MM')],
    ['申请职位', one.jobTitle],
    ...KINDS[kind].fields
      .filter(({ key }) => !inList || IN_LIST.includes(key))
      .map((field): Fact => [field.title, valueOf(field, one)]),
  ]
}
