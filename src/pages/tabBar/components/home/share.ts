import { fallbackRefereeId, velmoraName } from '@/common/project'
import { getHost } from '@/common/util'
import { share } from '@/platform/share'
import { userInfo } from '@/store/user'

/** Sends a link to the page that offers the app; it remembers who sent it. */
export const companyShare = ({ url }: { url: string }) => share({
  href: `${getHost()}${url}?refereeId=${encodeURIComponent(userInfo.value.id ?? fallbackRefereeId)}`,
  title: `下载${velmoraName}`,
  summary: `点击下载${velmoraName}，共享健康生活`,
  imageUrl: '/static/images/velmora_ui/logo/velmora_logo.png',
})
