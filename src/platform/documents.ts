import { keepFile, openFile } from './files'
import { pickFiles, saveFile } from './media'

/** Documents of the given kinds ("pdf", "docx" …); rejects when the user picks none. Needs a tap just before. */
export const pickDocuments = ({ count = 1, extensions = [] }: { count?: number; extensions?: string[] } = {}) =>
  pickFiles({ count, accept: extensions.map((one) => `.${one.replace(/^\./, '')}`).join() })

/** Shows a document where the browser can, else saves it, to be opened from there; answers which. */
export async function openDocument(path: string): Promise<'shown' | 'saved'> {
  const file = await openFile(path)
  const kept = keepFile(file)
  // Nothing that could run as a page of ours.
  if (/^(application\/pdf|text\/plain|image\/(?!svg))/.test(file.type) && open(kept, '_blank')) return 'shown'
  await saveFile(kept)
  return 'saved'
}
