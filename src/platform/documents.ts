import { openFile } from './files'
import { pickFiles, saveFile } from './media'

/** Documents of the given kinds ("pdf", "docx" …); rejects when the user picks none. Needs a tap just before. */
export const pickDocuments = ({ count = 1, extensions = [] }: { count?: number; extensions?: string[] } = {}) =>
  pickFiles({ count, accept: extensions.map((one) => `.${one.replace(/^\./, '')}`).join() })

/** Shows a document where the browser can, else saves it, to be opened from there. */
export async function openDocument(path: string) {
  const { type } = await openFile(path)
  // Nothing that could run as a page of ours.
  if (/^(application\/pdf|text\/plain|image\/(?!svg))/.test(type)) open(path, '_blank')
  else await saveFile(path)
}
