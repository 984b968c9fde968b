// What the help pages share.
import { ref } from 'vue'
import type { HelpResource, HelpTitle } from '@/api/feedback'
import { pageUrl } from '@/common/pageUrl'
import { asOwnWork, nav } from '@/platform/pages'
import { hasLogin } from '@/session/user'

export const FORM = pageUrl('ecologyCircle/helpFeedback/submitFrom')
export const WORK_ORDERS = pageUrl('ecologyCircle/helpFeedback/myWorksheet')
/**
 * Takes just these two fields out of the title, so nothing else that it carries gets into the
 * address.
 */
export const documentAt = ({ id, title }: HelpTitle) =>
  pageUrl('ecologyCircle/helpFeedback/helpDocument', { id, title })

/** A guest who taps such a door is asked to log in: bind `showLoginDialog` to a LoginMsg. */
export function useMembersDoor() {
  const showLoginDialog = ref(false)
  // A guest's `to` isn't kept: after logging in he has to tap again.
  function enter(to: string) {
    if (hasLogin.value) void nav.push(to)
    else showLoginDialog.value = true
  }
  return { showLoginDialog, enter }
}

export async function shareHelp(title: string, href = '') {
  // Loaded only when somebody shares, so the help pages don't need it to start.
  const { popUpShare } = await asOwnWork(import('@/features/share/popUpShare'))
  await popUpShare.open({ type: 2, href, by: null, title, summary: '帮助与反馈', poptitle: '分享至' })
}

const KILO = 1024
export function sizeText(bytes?: number | null) {
  // Catches null and undefined alike, but not 0, which gives "0B".
  if (bytes == null) return ''
  if (bytes < KILO) return `${bytes}B`
  // Steps of 1024 with one decimal: 1536 bytes give "1.5KB", and 1048576 give "1.0MB".
  return bytes < KILO * KILO ? `${(bytes / KILO).toFixed(1)}KB` : `${(bytes / KILO / KILO).toFixed(1)}MB`
}

/**
 * Keys must be in lower case, since the format is lowered before the lookup; a format without an
 * entry gets the general icon.
 */
const FILE_ICONS: Record<string, string | undefined> = {
  pdf: '/static/images/ecologyCircle/icon_pdf_big@2x.png',
  exc: '/static/images/ecologyCircle/icon_exc_big@2x.png',
  doc: '/static/images/ecologyCircle/icon_doc_big@2x.png',
  docx: '/static/images/ecologyCircle/icon_doc_big@2x.png',
}

/** The ways in which an attachment can be opened, each with its icon. */
export function openings(resource: HelpResource) {
  const ways: { as: 'video' | 'picture' | 'file'; icon: string }[] = []
  if (resource.format === 'mp4') ways.push({ as: 'video', icon: '/static/images/ecologyCircle/icon_video_big@2x.png' })
  if (resource.Img) ways.push({ as: 'picture', icon: '/static/images/ecologyCircle/icon_pic_big@2x.png' })
  // Opening as a file is the last resort. An mp4 that also has an `Img` gets two ways, video
  // first, and no file.
  if (!ways.length)
    ways.push({
      as: 'file',
      icon: FILE_ICONS[resource.format.toLowerCase()] ?? '/static/images/ecologyCircle/icon_weizhi_big@2x.png',
    })
  // Each way becomes a copy of the whole resource, so a button needs no more than its own entry.
  // `as` and `icon` are spread last and win over fields of the same name.
  return ways.map((way) => ({ ...resource, ...way }))
}
