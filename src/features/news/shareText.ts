import { bareText } from '@/common/bareText'
import { popUpShare } from '@/features/share/popUpShare'

/** Offers a link to something that the platform has written. */
export const shareText = (href: string, { title = '', img = '' } = {}, summary = '') =>
  popUpShare.open({
    type: 2,
    isUrl: true,
    href,
    title,
    summary: bareText(summary),
    imageUrl: img || '/static/images/velmora_ui/logo/velmora_logo.png',
  })
