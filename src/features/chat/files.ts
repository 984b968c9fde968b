// The files that messages carry: their kinds and sizes, and how they are opened.
import type { MessageBody } from '@/api/chat'
import { nav } from '@/platform/pages'

const KINDS = {
  image: 'png jpg jpeg bmp gif',
  txt: 'txt',
  excel: 'xls xlsx',
  doc: 'doc docx',
  pdf: 'pdf',
  ppt: 'ppt pptx',
  video: 'mp4 m2v mkv rmvb wmv avi flv mov m4v',
  radio: 'mp3 wav',
}

export function getFileType(name = '') {
  const extension = name.split('.').at(-1)!.toLowerCase()
  return (
    extension !== '' && (Object.entries(KINDS).find(([, all]) => all.split(' ').includes(extension))?.[0] ?? 'other')
  )
}

/** By what `getFileType` or the server calls its kind. */
export const fileIcon = (kind: string | false) =>
  `/static/images/pages_circle/${['excel', 'exc', 'doc', 'pdf'].includes(kind || '') ? kind : 'other'}.png`

const UNITS = ['B', 'KB', 'MB', 'GB', 'TB', 'PB', 'EB', 'ZB', 'YB']
function inUnits(bytes: number, step: number, gap: string) {
  let unit = 0
  while (bytes >= step ** (unit + 1)) unit++
  const value = bytes / step ** unit
  return `${value >= 999.5 ? Math.round(value) : value.toPrecision(3)}${gap}${UNITS[unit]}`
}
/** In the chat. */
export const bytesToSize = (bytes = 0) => (bytes ? inUnits(bytes, 1000, ' ') : '0 B')
/** In the search of its history. */
export const recordSize = (bytes = 0) => (bytes ? inUnits(bytes, 1024, '') : '0KB')

export interface SharedFile {
  name: string
  url: string
}
export function goFileDetail({ fileName = '', msgPropertyUrl }: Pick<MessageBody, 'fileName' | 'msgPropertyUrl'>) {
  if (!msgPropertyUrl) return
  return nav.push('/pages/pages_circle/myCircle/downLoadFile', {
    hand: { name: fileName, url: msgPropertyUrl } satisfies SharedFile,
  })
}
