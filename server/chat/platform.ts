// Notices and words for all circles, kept by the platform's manager.
import * as api from '@/api/chatPlatform'
import { AT_ONCE, ENDED, NOT_BEGUN, SHOWING } from '@/api/chatPlatform'
import { timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { brandLines } from '@/common/project'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { records } from '../subject'
import { dayText, timeText } from '../units'
import type { World } from '../world'
import { isPlatformManager, type Circle } from './circles'

/**
 * Holds no status: whether a notice shows follows from the clock, by statusOf. The times are
 * numbers comparable with world.now().
 */
export interface PlatformNotice {
  id: number
  title: string
  html: string
  from: number
  until: number
  publishType: number
  /** Codes of circle types: the brand's id and one digit for the `groupType`. */
  targets: number[]
  authorId: string
  changedAt: number
}
interface Word {
  id: number
  word: string
}

/** Newest first. */
export const platformNotices = records('platformNotices', (): PlatformNotice[] => [])
/**
 * Each list is split at the spaces, so a seeded word can't contain one. Both lists draw ids from
 * the same counter as words added later.
 */
export const platformWords = records('platformWords', (world) => {
  const words = (text: string) => text.split(' ').map((word) => ({ id: world.next('platformWord'), word }))
  return {
    prohibited: words('刷单 赌博 代开发票 套现 高利贷 包治百病 稳赚不赔 私下转账 内部渠道 低价代购 虚假宣传 拉人头'),
    readOnce: words('身份证号 银行卡号 验证码'),
  }
})

/**
 * The position of the name is the groupType digit: 0 official, 1 team. For a brand with id 10001
 * the codes are 100010 and 100011. Reordering the names would send notices to the wrong circles.
 */
const TARGETS = brandLines.map(({ id: brandId, name: title }) => ({
  groupType: brandId,
  title,
  resps: ['官方圈子', '团队圈子'].map((name, kind) => ({
    groupType: brandId * 10 + kind,
    groupTypeName: title + name,
  })),
}))
const TYPES = TARGETS.flatMap(({ resps }) => resps)

/**
 * Both ends count as showing: at exactly "from" or "until" neither comparison holds.
 */
const statusOf = (world: World, { from, until }: PlatformNotice) =>
  world.now() > until ? ENDED : world.now() < from ? NOT_BEGUN : SHOWING
/**
 * Used for the members' drawer, so it reads the list directly and does not ask for a manager. The
 * code is built as in TARGETS: brand 10035 with groupType 0 looks for 100350.
 */
export const shownIn = (world: World, { brandId, groupType }: Circle) =>
  platformNotices(world).filter(
    (one) => statusOf(world, one) === SHOWING && one.targets.includes(brandId * 10 + groupType),
  )

/**
 * Hands the world back so that the check can wrap any access to the lists. The handlers below
 * reach notices and words through it.
 */
const managing = (world: World) => (isPlatformManager(world.user) ? world : refuse('只有平台管理员可以进行此操作'))
const notices = (world: World) => platformNotices(managing(world))
const byId = <T extends { id: number }>(all: T[], id: Id) =>
  all.find((one) => one.id === Number(id)) ?? refuse('内容不存在或已删除')
/**
 * Cuts the entry out of the stored array itself. byId refuses an unknown id first; otherwise
 * indexOf would give -1 and splice would drop the last entry.
 */
const remove = <T extends { id: number }>(all: T[], id: Id) => void all.splice(all.indexOf(byId(all, id)), 1)

const present = (world: World, one: PlatformNotice): api.PlatformNotice => ({
  id: one.id,
  noticeTitle: one.title,
  noticeContext: one.html,
  showBeginTime: timeText(one.from),
  showEndTime: timeText(one.until),
  publishType: one.publishType,
  showStatus: statusOf(world, one),
  brandGroupTypeShow: TYPES.filter(({ groupType }) => one.targets.includes(groupType))
    .map(({ groupTypeName }) => groupTypeName)
    .join('、'),
  updateTime: timeText(one.changedAt),
})
/**
 * Checks a form and returns the fields that adding and editing share. For AT_ONCE the start is the
 * earlier of "began" and now: a new notice gets now from the Infinity default, an edited one that
 * began two days ago keeps that start, and one planned for next week starts now.
 */
function written(world: World, form: Omit<api.NoticeForm, 'publishType'> & { publishType: Id }, began = Infinity) {
  const publishType = Number(form.publishType)
  const from = publishType === AT_ONCE ? Math.min(began, world.now()) : timeStamp(form.showBeginTime)
  const until = timeStamp(form.showEndTime)
  if (!form.noticeTitle.trim() || !form.noticeContext) refuse('请填写标题和内容')
  // Written as a negation so that NaN on either side is refused as well; "from > until" would let
  // it pass. Equal times are allowed.
  if (!(from <= until)) refuse('开始时间不能大于结束时间')
  return { title: form.noticeTitle, html: form.noticeContext, from, until, publishType, changedAt: world.now() }
}

answer(api.announcementList, ({ noticeStatus = '', keyTime, page, limit }, world) => {
  // Only the date part of keyTime counts, and it is compared with the day on which a notice
  // starts.
  const day = keyTime?.slice(0, 10)
  const found = notices(world).filter(
    (one) =>
      (noticeStatus === '' || statusOf(world, one) === Number(noticeStatus)) && (!day || dayText(one.from) === day),
  )
  return paged(
    found.map((one) => present(world, one)),
    page,
    limit,
  )
})
answer(api.getPlatformNoticeById, ({ noticeId }, world) => present(world, byId(notices(world), noticeId)))
// The check is there for its refusal; the world it returns is truthy, so the answer is TARGETS.
answer(api.getPlatformInfoList, (_, world) => managing(world) && TARGETS)
answer(api.addPlatformNotice, (form, world) => {
  const all = notices(world)
  // Codes that match no known circle type are dropped silently; the form is refused only if none
  // remain.
  const targets = form.brandGroupType.filter((code) => TYPES.some(({ groupType }) => groupType === code))
  if (!targets.length) refuse('请选择要发布的圈子')
  // written runs before the id is drawn, so a refused form uses no number. unshift keeps the list
  // newest first.
  all.unshift({ ...written(world, form), id: world.next('platformNotice', 711), targets, authorId: world.user.id })
})
answer(api.editAnnouncement, (form, world) => {
  const notice = byId(notices(world), form.id)
  // written returns neither targets nor authorId, so an edit leaves both as they were, as well as
  // the place in the list.
  Object.assign(notice, written(world, form, notice.from))
})
answer(api.delAnnouncement, ({ id }, world) => remove(notices(world), id))

const prohibited = (world: World) => platformWords(managing(world)).prohibited
const readOnce = (world: World) => platformWords(managing(world)).readOnce
const matching = (all: Word[], keyWord = '') => all.filter(({ word }) => word.includes(keyWord))
/**
 * With an id it renames that word, without one it adds a new word in front. The word's own id is
 * left out of the duplicate test, so saving it unchanged passes. When adding, Number(undefined) is
 * NaN and equals no id, so every word is compared.
 */
function write(world: World, all: Word[], word: string, id?: Id) {
  if (!word.trim()) refuse('请输入词汇')
  if (all.some((one) => one.word === word && one.id !== Number(id))) refuse('不能重复添加')
  if (id) byId(all, id).word = word
  else all.unshift({ id: world.next('platformWord'), word })
}
answer(api.keyWordList, ({ keyWord, page, limit }, world) =>
  paged(
    matching(prohibited(world), keyWord).map(({ id, word }) => ({ id, name: word })),
    page,
    limit,
  ),
)
answer(api.addKeyWord, ({ keyWord }, world) => write(world, prohibited(world), keyWord))
answer(api.updateWords, ({ keyWord, id }, world) => write(world, prohibited(world), keyWord, id))
answer(api.deleteWords, ({ id }, world) => remove(prohibited(world), id))
answer(api.readList, ({ keyWord, page, limit }, world) =>
  paged(
    matching(readOnce(world), keyWord).map(({ id, word }) => ({ id, readDestroyWord: word })),
    page,
    limit,
  ),
)
answer(api.addReadDestroy, ({ readDestroyWord }, world) => write(world, readOnce(world), readDestroyWord))
answer(api.updateReadDestroy, ({ readDestroyWord, id }, world) => write(world, readOnce(world), readDestroyWord, id))
answer(api.delReadDestroy, ({ id }, world) => remove(readOnce(world), id))
