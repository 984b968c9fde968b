// What an author has attached to a post: goods, links, files.
import type { ShelfGoods } from '@/api/goods'
import type { PostFile, PostGoods, PostLink } from '@/api/posts'
import { timeStamp } from '@/common/dates'
import { pageUrl } from '@/common/pageUrl'

const WEB = 1

export const postedGoodsUrl = ({ id, oneBuyPromotionVO: promotion }: PostGoods) =>
  pageUrl('product/proDetails', { goodsId: id, activityId: promotion?.id })

export const linkUrl = ({ type, url = '', linkDynamicId }: PostLink) =>
  Number(type) === WEB
    ? pageUrl('ecologyCircle/circles/webview', { url })
    : pageUrl('ecologyCircle/dynamicDetail/index', { id: linkDynamicId })

/** Links without a name are numbered, each kind by itself. */
export function linkLabels(links: readonly PostLink[]) {
  const counts = { 网页链接: 0, 动态链接: 0 }
  return links.map(({ type, linkName }) => {
    const kind = Number(type) === WEB ? '网页链接' : '动态链接'
    return linkName || `${kind}${++counts[kind]}`
  })
}

/** Each unit takes over from a tenth of itself. */
export function sizeText(kilobytes?: number) {
  if (!kilobytes) return ''
  const power = [102.4, 104857.6, 107374182.4].filter((from) => kilobytes >= from).length
  return (kilobytes / 1024 ** power).toFixed(2).replace(/\.00$/, '') + ['K', 'MB', 'GB', 'TB'][power]
}

const KINDS = { PDF: 'pdf', pdf: 'pdf', exc: 'exc', EXC: 'exc', doc: 'doc', docx: 'doc', mp4: 'video' } as const
export const fileIcons = {
  pdf: '/static/images/ecologyCircle/icon_pdf_big@2x.png',
  exc: '/static/images/ecologyCircle/icon_exc_big@2x.png',
  doc: '/static/images/ecologyCircle/icon_doc_big@2x.png',
  video: '/static/images/ecologyCircle/icon_video_big@2x.png',
  picture: '/static/images/ecologyCircle/icon_pic_big@2x.png',
  other: '/static/images/ecologyCircle/icon_weizhi_big@2x.png',
}
const PICTURE = /^(png|jpe?g|gif|webp|bmp)$/i
/** Nothing for a picture that isn't meant to be listed. */
export function fileKind({ Img, type, format }: PostFile): keyof typeof fileIcons | undefined {
  if (Img && format !== 'mp4') return Number(type) === 1 ? 'picture' : undefined
  return KINDS[format as keyof typeof KINDS] ?? (PICTURE.test(format) ? 'picture' : 'other')
}

/** Goods whose sale has begun by then are no longer announced. */
export const onSaleBy = ({ saleType, ...goods }: ShelfGoods, now: number) => ({
  ...goods,
  saleType: goods.saleTime && timeStamp(goods.saleTime) <= now ? null : saleType,
})
