/*
 * Turns a post into what is shared of it, with stand-by texts and the circle's logo where title,
 * content or pictures are missing.
 */
import type { Post } from '@/api/posts'
import { bareText } from '@/common/bareText'
import { pageUrl } from '@/common/pageUrl'
import type { SharedPage } from '@/features/share/landShare'
import { postPictures } from '../postActions'
import { writerOf } from '../words'

/**
 * Without title and text the content stays empty, as the title then names the writer.
 */
export const sharedNotice = (post: Post): SharedPage => ({
  shareTitle: post.title || `${writerOf(post)} 发布的这篇公告还不错哦~，快来点开看看吧。`,
  shareContent: bareText(post.content) || (post.title ? `${writerOf(post)}在圈子「${post.circleName}」发布的内容` : ''),
  imgUrlS: postPictures(post)[0] ?? post.circleLogoPic,
  fullPath: pageUrl('ecologyCircle/dynamicDetail/index', { id: post.id }),
})
