// How a card or a service is shown to friends.
import type { Id, Decimal } from '@/common/endpoint'
import { toQuery } from '@/common/pageUrl'
import { popUpShare } from '@/features/share/popUpShare'
import { poster } from '@/features/share/poster'
import { storeReferee } from '@/features/share/storeReferee'
import { storeInfo } from '@/features/stores/stemCells'
import { cellIntro, getConfigCell } from '@/features/stores/tabCloud'
import { hasLogin, userInfo } from '@/session/user'

interface Shared extends Record<'title' | 'summary' | 'image', string> {
  id: Id
  price: Decimal
  /** Heads its poster. */
  recommends: string
}
/** Shares the page of a card or a service, in the current store. */
export async function shareOffer({ id, title, summary, image, price, recommends }: Shared) {
  const [by] = await Promise.all([storeReferee(), cellIntro.value.logo || getConfigCell()])
  const { id: userId = '', avatar, nickName } = userInfo.value
  const card = {
    href: toQuery({ id, storeId: storeInfo.value.id, userId }),
    by,
    title,
    imageUrl: cellIntro.value.logo,
  }
  const params = {
    avatar: avatar || '/static/images/personPic.png',
    name: nickName,
    title: recommends,
    image,
    Price: Number(price),
  }
  await popUpShare.open({
    ...card,
    type: 2,
    summary,
    toPoster: hasLogin.value ? () => poster.open({ ...card, type: 'poster12', params }) : undefined,
  })
}
