/*
 * Offers the ways in which a post can leave the app: channels, copying, downloads, and a report on
 * somebody else's post. A post with `sourceTypeShow` skips the sheet and goes straight to the
 * material overlay. Otherwise one list is built from the post's files, type and author, where a
 * condition that fails leaves a falsy value in the entry's place. The link is made inside the
 * `run` functions and not when the list is built.
 */
import { bareText } from '@/common/bareText'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import type { Failure } from '@/common/request'
import { copyText } from '@/platform/clipboard'
import { getPlatform } from '@/platform/device'
import { fileName } from '@/platform/files'
import { saveFiles } from '@/platform/media'
import { showOverlay } from '@/platform/overlay'
import { nav } from '@/platform/pages'
import { underReview } from '@/session/common'
import { isMe } from '@/session/user'
import { copyShortLink, shareLink, shareTo, tellCopied, type Channel } from './links'
import { filesOf, isVideoFile, postCard, type SharedPost } from './post'
import { openSheet } from './sheet'

const COPIED = '已复制链接到粘贴板'

/** One word on all of them: everything is there, or not. */
async function DownloadImage(urls: string[]) {
  msg.dataLoading('下载中')
  // A result of false only takes the loading sign away, without a word. A failure shows its own
  // message, or the default text when it carries none.
  await saveFiles(urls).then(
    (isSaved) => (isSaved ? msg.toast('保存成功,可在相册查看') : msg.hideLoading()),
    ({ msg: why = '保存失败，请检查网络设置' }: Partial<Failure>) => msg.toast(why),
  )
}

/**
 * The import stands inside a function, so the sheet's code isn't loaded together with this module.
 */
const shareMaterial = (post: SharedPost) => showOverlay<void>(() => import('./MaterialSheet.vue'), { post })

/** Shares a post of the circles, or something of the testing project. */
export const commonShare = {
  async open(post: SharedPost) {
    if (post.sourceTypeShow) return shareMaterial(post)
    const files = filesOf(post)
    // Whoever reads a post doesn't become the sender's customer by it.
    const link = () => shareLink(post.fullPath, { time: null })
    // Called with a channel while the list is built, it returns the function that shares later.
    // `href` comes after the card's fields, so this link replaces one that postCard may have set.
    const send = (channel: Channel) => () => shareTo(channel, { ...postCard(post), href: link() })
    const isMine = isMe(post.userId)
    const report = () =>
      nav.push(pageUrl('ecologyCircle/dynamicDetail/reportDetail', { reportShare: true, originId: post.id ?? '' }))

    // While underReview() holds, WeChat, Moments and QQ are left out, but Weibo stays. QQ is also
    // left out on iOS.
    await openSheet('分享至', [
      !underReview() && { name: '微信', picture: '/static/images/ecologyCircle/wechat.png', run: send(1) },
      !underReview() && { name: '朋友圈', picture: '/static/images/ecologyCircle/friendquan.png', run: send(4) },
      !underReview() &&
        getPlatform() !== 'ios' && { name: 'QQ', picture: '/static/images/ecologyCircle/qq.png', run: send(2) },
      { name: '微博', picture: '/static/images/ecologyCircle/sina.png', run: send(5) },
      Boolean(post.isMaterial && files.length) && {
        name: '分享素材',
        picture: '/static/images/land/poster.png',
        run: () => shareMaterial(post),
        sheet: 'goes first',
      },
      {
        name: '复制链接',
        picture: '/static/images/ecologyCircle/copyLink.png',
        // If shortening the link fails, the await throws before tellCopied is reached, so neither
        // of its messages appears.
        run: async () => tellCopied(await copyShortLink(link()), COPIED),
      },
      {
        name: '复制文本',
        picture: '/static/images/ecologyCircle/copyText.png',
        run: async () => tellCopied(await copyText(bareText(post.content)), COPIED),
      },
      /\.(jpg|png|gif)$/i.test(fileName(files[0] ?? '')) && {
        name: '下载图片',
        picture: '/static/images/circles/share_download_pic_video.png',
        // The first file's ending decides whether this is offered, but all the files are saved.
        run: () => DownloadImage(files),
      },
      (post.type === 3 || isVideoFile(files[0])) && {
        name: '下载视频',
        picture: '/static/images/circles/share_download_pic_video.png',
        // Only the first file is saved, still as a list because DownloadImage takes one.
        run: () => DownloadImage(files.slice(0, 1)),
      },
      !isMine && { name: '举报', picture: '/static/images/circles/report.png', run: report, sheet: 'goes first' },
    ])
  },
}
