import type { KnownGoods } from '@/features/product/goodsPage'
import { picturesOf } from '@/features/product/goodsFacts'
import { ownLink, refereeId } from '@/features/share/links'
import { popUpShare } from '@/features/share/popUpShare'
import { nav } from '@/platform/pages'
import { setStorage } from '@/platform/storage'

/** Sends a link to points goods that remembers who sent it, or leads to their poster. */
export function showSharePopup(goods: KnownGoods) {
  const activityId = goods.oneBuyPromotionVO?.id
  const path = `pages/score/goods/detail?goodsId=${goods.id}`
  function toPoster() {
    setStorage('scorePosterData', {
      goodsId: goods.id,
      activityId,
      refereeId: refereeId(),
      url: ownLink(path),
      shareFrom: 'share',
      imageUrl: picturesOf(goods)[0],
    })
    return nav.push('/pages/score/goods/poster')
  }
  return popUpShare.open({
    type: 2,
    isUrl: true,
    poptitle: '分享至',
    href: `${path}&refereeId=${refereeId()}&shareFrom=share${activityId ? `&activityId=${activityId}` : ''}`,
    title: goods.name,
    summary: goods.shareRemark,
    imageUrl: goods.thumPic,
    brandsId: goods.brandsId,
    more: [{ name: '分享海报', picture: '/static/images/land/poster.png', run: toPoster, sheet: 'goes first' }],
  })
}
