import { keepFile, openFile } from './files'
import { pickFiles, saveFile } from './media'
import { hideLoading, showModal } from './messages'

/** Documents of the given kinds ("pdf", "docx" …); rejects when the user picks none. Needs a tap just before. */
export const pickDocuments = ({ count = 1, extensions = [] }: { count?: number; extensions?: string[] } = {}) =>
  pickFiles({ count, accept: extensions.map((one) => `.${one.replace(/^\./, '')}`).join() })

/** Phones open a window only in the wake of a tap: after a long download they want another one. */
async function inWindow(kept: string) {
  if (open(kept, '_blank')) return true
  hideLoading()
  const { confirm } = await showModal({ content: '文件已准备好', confirmText: '打开', cancelText: '保存到手机' })
  return confirm && Boolean(open(kept, '_blank'))
}

/** Shows a document where the browser can, else saves it, to be opened from there; answers which, or that the user has changed his mind. */
export async function openDocument(path: string): Promise<'shown' | 'saved' | 'closed'> {
  const file = await openFile(path)
  const kept = keepFile(file)
  // Nothing that could run as a page of ours.
  if (/^(application\/pdf|text\/plain|image\/(?!svg))/.test(file.type) && (await inWindow(kept))) return 'shown'
  return (await saveFile(kept)) ? 'saved' : 'closed'
}
