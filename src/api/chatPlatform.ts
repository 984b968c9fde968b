// What the platform's manager sets for all circles at once.
import { endpoint, type Id, type Page } from '@/common/endpoint'

/** `showStatus`. */
export const SHOWING = 0
export const NOT_BEGUN = 1
export const ENDED = 2
/** `publishType`. */
export const AT_ONCE = 0
export const SCHEDULED = 1

export interface NoticeForm {
  /** Empty for a new one. */
  id: Id
  noticeTitle: string
  /** Whole and with its markup, in lists too: else 删除公告 says that somebody has changed it. */
  noticeContext: string
  showBeginTime: string
  showEndTime: string
  publishType: number
}
/** What the list tells of each, in whose `brandGroupTypeShow` stands where it was published. */
export type PlatformNotice = PlatformNoticeDetail & { id: Id; brandGroupTypeShow: string; updateTime: string }
export type PlatformNoticeDetail = Omit<NoticeForm, 'id'> & { showStatus: number }
export interface TargetGroup {
  groupType: number
  title: string
  resps: { groupType: number; groupTypeName: string }[]
}
interface Paging {
  page: number
  limit: number
}

/** `noticeStatus` is a `showStatus`, empty for all; `keyTime` the day of `showBeginTime`, at 00:00:00. */
export const announcementList = endpoint<Paging & { noticeStatus: number | ''; keyTime: string }, Page<PlatformNotice>>(
  'GET /chat/app/platform/notice/pagePlatformNoticeByAdmin',
)
/** Nothing for one that has been deleted. */
export const getPlatformNoticeById = endpoint<{ noticeId: Id }, PlatformNoticeDetail | null>(
  'GET /chat/app/platform/notice/getPlatformNoticeById',
)
export const getPlatformInfoList = endpoint<void, TargetGroup[]>('GET /chat/app/platform/notice/getPlatformInfoList')
/** `brandGroupType`: `groupType`s of `resps`, never a group's own. */
export const addPlatformNotice = endpoint<NoticeForm & { brandGroupType: number[] }, void>(
  'POST /chat/app/platform/notice/addPlatformNotice',
)
export const addAnnouncement = addPlatformNotice
export const editAnnouncement = endpoint<NoticeForm, void>('POST /chat/app/platform/notice/updatePlatformNotice')
export const delAnnouncement = endpoint<{ id: Id }, void>('GET /chat/app/platform/notice/delPlatformNotice', {
  removes: true,
})

/** Words that no circle takes: a text with one is answered with `ALSO_REFUSED` of `chat`. */
export const keyWordList = endpoint<Paging & { keyWord: string }, Page<{ id: Id; name: string }>>(
  'GET /chat/app/platform/keyWords/findWordsByPage',
)
export const addKeyWord = endpoint<{ keyWord: string }, void>('GET /chat/app/platform/keyWords/addWords', {
  changes: true,
})
export const updateWords = endpoint<{ keyWord: string; id: Id }, void>('GET /chat/app/platform/keyWords/updateWords', {
  changes: true,
})
export const deleteWords = endpoint<{ id: Id }, void>('GET /chat/app/platform/keyWords/deleteWords', { removes: true })

/** Words that make a text `READDEL` of `chat`, in the answer to its sender, too. */
export const readList = endpoint<Paging & { keyWord: string }, Page<{ id: Id; readDestroyWord: string }>>(
  'GET /chat/app/platform/read/destroy/pageReadDestroy',
)
export const addReadDestroy = endpoint<{ readDestroyWord: string }, void>(
  'POST /chat/app/platform/read/destroy/addReadDestroy',
)
export const updateReadDestroy = endpoint<{ readDestroyWord: string; id: Id }, void>(
  'POST /chat/app/platform/read/destroy/updateReadDestroy',
)
export const delReadDestroy = endpoint<{ id: Id }, void>('GET /chat/app/platform/read/destroy/delReadDestroy', {
  removes: true,
})
