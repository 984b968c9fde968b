// What a post of the circles looks like where it's shared.
import { bareText, titleFrom } from '@/common/bareText'
import type { Id } from '@/common/endpoint'
import { fileName } from '@/platform/files'

export interface SharedPost {
  id?: Id
  /** Page and query of the post. */
  fullPath: string
  /** 2: a standard summary stands in for its text; 3: a video. */
  type?: number
  title?: string
  /** May hold markup. */
  content?: string
  userId?: Id
  userNickName?: string
  circleName?: string
  circleLogoPic?: string
  /** A video stands first, and its cover second. */
  dynamicResourcesList?: { url: string }[] | { url: string }
  /** Its pictures and its text are offered for posts of one's own. */
  isMaterial?: boolean
  /** They are what the user has asked for. */
  sourceTypeShow?: boolean
  goodsInfo?: unknown[]
  /** Something of the testing project: a report, or else news of a project. */
  poppetTest?: boolean
  poppetTestType?: boolean | number
  sampleName?: string
  oneResult?: string
  mainImageCover?: string
  projectTitle?: string
  projectCoverUrl?: string
}

export const filesOf = ({ dynamicResourcesList = [] }: SharedPost) =>
  [dynamicResourcesList].flat().map(({ url }) => url)
export const isVideoFile = (url = '') => /\.mp4$/i.test(fileName(url))

export function postCard(post: SharedPost): { title: string; summary: string; imageUrl?: string } {
  const content = bareText(post.content)
  if (post.poppetTest) {
    return post.poppetTestType
      ? {
          title: `快来看看${post.sampleName ?? ''}的检测报告`,
          summary: post.oneResult ?? '',
          imageUrl: post.mainImageCover || post.projectCoverUrl,
        }
      : {
          title: titleFrom(post.content),
          summary: `我在“${post.projectTitle ?? ''}”发现一条有趣的进展`,
          imageUrl: post.projectCoverUrl,
        }
  }
  const [first, second] = filesOf(post)
  const standard = content || post.title ? `${post.userNickName ?? ''}在圈子「${post.circleName ?? ''}」发布的内容` : ''
  return {
    title: post.title || `${post.userNickName ?? ''} 发布的这篇动态还不错哦~，快来点开看看吧。`,
    summary: content && post.type !== 2 ? content : standard,
    imageUrl: first
      ? post.type === 3 || isVideoFile(first)
        ? (second ?? post.circleLogoPic)
        : first
      : post.circleLogoPic,
  }
}
