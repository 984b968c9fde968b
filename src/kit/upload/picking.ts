// What may be picked, and what is said of anything else.
import { msg } from '@/common/msg'
import { pickDocuments } from '@/platform/documents'
import { pickPictures, pickVideo, type PickedFile } from '@/platform/media'

export type Kind = 'img' | 'video' | 'file'
export interface Limits {
  /** How many at once. */
  num?: number
  /** In bytes; pictures otherwise 10 MB, documents 20 MB. A video may always have 50 MB. */
  imageSize?: number | string
  /** Of pictures, small letters without a dot; nothing allows all. */
  imageExtension?: readonly string[]
  /** Of documents, with a dot. */
  fileExtension?: readonly string[]
}

const MEGABYTE = 1048576
const MOST = { img: 10, video: 50, file: 20 }
export const NOUN = { img: '图片', video: '视频', file: '文件' }

const mostBytes = (kind: Kind, { imageSize }: Limits) =>
  (kind !== 'video' && Number(imageSize)) || MOST[kind] * MEGABYTE
const extension = ({ name, path }: PickedFile) => (name || path).split('.').pop()!.toLowerCase()

/** Why none of these can be sent; "" when all can. */
export function objection(kind: Kind, files: readonly PickedFile[], limits: Limits) {
  const { imageExtension = [] } = limits
  const most = mostBytes(kind, limits)
  if (files.some(({ size }) => size > most)) return `请选择大小不超过${Math.floor(most / MEGABYTE)}M的${NOUN[kind]}~`
  return kind === 'img' && imageExtension.length && files.some((file) => !imageExtension.includes(extension(file)))
    ? '文件格式不支持'
    : ''
}

/** Nothing when the user changes his mind, or when one of them goes beyond the limits: he is told. */
export async function pick(kind: Kind, limits: Limits): Promise<PickedFile[]> {
  const { num = 9, fileExtension = [] } = limits
  const files = await (
    kind === 'img'
      ? pickPictures({ count: num, sourceType: ['album'], most: mostBytes(kind, limits) })
      : kind === 'file'
        ? pickDocuments({ count: num, extensions: [...fileExtension] })
        : pickVideo({ sourceType: ['album'] }).then((video) => [video])
  ).catch(() => [])
  const problem = objection(kind, files, limits)
  if (problem) msg.toast(problem)
  return problem ? [] : files
}
