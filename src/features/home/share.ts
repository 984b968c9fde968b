import { velmoraName } from '@/common/project'
import { popUpShare } from '@/features/share/popUpShare'

/** Offers a link to the page that has the app. */
export const companyShare = ({ url }: { url: string }) =>
  popUpShare.open({
    type: 2,
    isUrl: true,
    href: url,
    title: `下载${velmoraName}`,
    summary: `点击下载${velmoraName}，共享健康生活`,
    imageUrl: '/static/images/velmora_ui/logo/velmora_logo.png',
  })
