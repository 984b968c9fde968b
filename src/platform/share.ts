import { copyText } from './clipboard'
import { openFile } from './files'
import { saveFiles } from './media'
import { toast } from './messages'

export interface ShareCard {
  provider?: string
  scene?: string
  /** 2: the pictures themselves; else a card that leads to `href`. */
  type?: number
  href?: string
  title?: string
  summary?: string
  /** An address or a path; several pictures are sent together. */
  imageUrl?: string | string[]
}

/**
 * Hands something to another app by the phone's own share window. Where there is none, the link is copied or the
 * picture saved, and the user told. False when he changes his mind.
 */
export async function share({ type, href, title, summary, imageUrl = [] }: ShareCard): Promise<boolean> {
  let failed = '分享失败，请稍后重试'
  try {
    const pictures = type === 2 ? [imageUrl].flat() : []
    const files = await Promise.all(pictures.map(openFile))
    const data: ShareData = files.length ? { files } : { title, text: summary, url: href }
    if (navigator.canShare?.(data)) {
      await navigator.share(data)
      return true
    }
    if (files.length) {
      await saveFiles(pictures)
      toast('图片已保存，去发送给好友吧')
      return true
    }
  } catch (error) {
    const { name, msg } = error as { name?: string; msg?: string }
    if (name === 'AbortError') return false
    failed = msg ?? failed
  }
  const text = href ?? summary
  const copied = Boolean(text) && (await copyText(text!))
  toast(copied ? '已复制，去粘贴给好友吧' : failed)
  return copied
}
