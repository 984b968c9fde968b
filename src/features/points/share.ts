/*
 * Prepares points goods for sharing: it words their prices for somebody else and hands them to the
 * common share sheet with a link. The right to sell is asked first where the goods have a brand,
 * and the answer goes along to the sheet. Choosing the poster instead leaves the data in
 * `scorePosterData`, which is shared state, and moves to the poster page.
 */
import type { Sku, SkuPrice } from '@/api/goods'
import { CASH_GOODS } from '@/api/points'
import { getRightToSell } from '@/api/user'
import { lastTap } from '@/common/latest'
import { orDash } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'
import { shareGoods } from '@/features/brand/share/channels'
import type { KnownGoods } from '@/features/product/goodsPage'
import { sharer, shareLink } from '@/features/share/links'
import { scorePosterData } from '@/features/share/posterInput'
import { nav } from '@/platform/pages'

type Priced = KnownGoods & Partial<SkuPrice> & { buyCostPrice?: number }

/** What a friend pays, whose grade isn't the sharer's. */
function sharedPrices(goods: Priced, { marketPrice }: Partial<Pick<Sku, 'marketPrice'>> = {}) {
  // Prices fall back with `||`, so an empty or zero member price yields to the ordinary one.
  // Points use `??`, because 0 points is a real price there.
  const { buyType, buyCostPrice, price } = goods
  const memberPrice = goods.memberPrice || price
  const points = goods.memberIntegralAmount ?? goods.integralAmount
  const memberExchangePrice = goods.memberExchangePrice || goods.exchangePrice
  const isCash = buyType === CASH_GOODS
  // Converted to a number first, since the text '0.00' would count as present and add '＋ ¥0.00'.
  const added = Number(memberExchangePrice) ? ` ＋ ¥${memberExchangePrice}` : ''
  return {
    priceMoney: isCash ? `¥${orDash(memberPrice)}` : `${orDash(points)}积分${added}`,
    price: Number(marketPrice) ? `市场价：¥${marketPrice}` : '',
    originalPrice: buyCostPrice && !isCash && Number(price) ? `原价：¥${memberPrice}` : '',
  }
}

/** Sends a link to points goods that remembers who sent it, or leads to one of their posters. */
export async function showSharePopup(goods: Priced, sku?: Partial<Sku>) {
  const activityId = goods.oneBuyPromotionVO?.id
  const to = { goodsId: goods.id, shareFrom: 'share' }
  const { name = '', shareRemark = '', thumPic = '', brandsId, brandsLogo, brandsName } = goods
  function toPoster() {
    scorePosterData.value = {
      goodsId: goods.id,
      activityId,
      ...sharer(),
      url: shareLink(pageUrl('score/goods/detail', to)),
      shareFrom: 'share',
    }
    // Pushed only after the poster's data is set.
    return nav.push('/pages/score/goods/poster')
  }
  // Taken before the wait, so that a slow answer to an earlier tap can't open its sheet over a
  // later one. A failed request counts as 0 and doesn't stop the sharing.
  const isLatest = lastTap()
  const saleOpen = brandsId
    ? await getRightToSell({ brandsId }).then(
        ({ data }) => data,
        () => 0,
      )
    : 0
  if (!isLatest()) return
  return shareGoods(
    {
      ...sharedPrices(goods, sku),
      shareTitle: name,
      shareContent: shareRemark,
      shareHref: pageUrl('score/goods/detail', { ...to, activityId }),
      imgUrlS: thumPic,
      brandspreadimg: thumPic,
      brandsLogo,
      brandsName,
      integral: true,
    },
    saleOpen,
    [
      {
        name: '分享海报',
        picture: '/static/images/land/poster.png',
        actions: [{ name: '发送海报', run: toPoster, sheet: 'goes first' }],
      },
    ],
  )
}
