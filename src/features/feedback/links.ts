/*
 * Routes an address to one of the app's own pages or to the link page, and downloads a file to
 * open it as a document.
 */
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { URL_BASE } from '@/common/project'
import { openDocument } from '@/platform/documents'
import { nav } from '@/platform/pages'
import { download } from '@/platform/transfer'

/** The app's own pages open as such, all others inside the link page. */
export function openLink(href: string) {
  // URL_BASE followed by "pages/x" becomes "/pages/x", so full addresses of own pages pass the
  // test below too.
  const path = href.startsWith(URL_BASE) ? `/${href.slice(URL_BASE.length)}` : href
  return path.startsWith('/pages/')
    ? nav.push(path, { outside: true })
    : nav.push(pageUrl('news/linksDetail', { src: href }))
}

export async function downFile(url: string, name?: string) {
  // A rejected download becomes undefined, so the loading sign is taken away in either case.
  msg.dataLoading('下载中')
  const file = await download({ url, name }).catch(() => undefined)
  msg.hideLoading()
  if (file?.status === 200) await openDocument(file.path)
  else msg.toast('下载失败，请稍后再试')
}
