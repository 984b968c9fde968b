/*
 * Opens the share popup for goods or for a test report. The link and picture are prepared first,
 * and `toPoster` is a callback that builds the poster only when the popup calls it.
 */
import type { GoodsDetail } from '@/api/goods'
import type { ReportDetail } from '@/api/report'
import type { Id } from '@/common/endpoint'
import { plain, type Amount } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'
import { popUpShare, type ChosenChannel } from '@/features/share/popUpShare'
import { poster } from '@/features/share/poster'
import { hasLogin, standingIn, userInfo } from '@/session/user'
import { sharePrice, shareQuery } from './goodsFacts'
import type { ReportTile } from './reportTiles'

/** Sends a link to the goods that remembers who sent it, or a poster with their price. */
export function shareNext(goods: Partial<GoodsDetail>, priceMoney: Amount) {
  const { avatar, nickName } = userInfo.value
  const { id, name, brandsId = '', brandsName, brandsLogo, thumPic, goodsPicturesList = [] } = goods
  // Without a standing in the brand both fields stay undefined, and the link is still built.
  const { grade, master } = standingIn(brandsId) ?? {}
  const href = shareQuery(id!, goods.oneBuyPromotionVO, {
    brandType: grade,
    brandMaster: master,
  })

  // Goods with a main video take the first picture of the `|`-separated `displayPic`, others their
  // thumbnail. A single goods picture gives an empty `sharePicList`; it takes at least two.
  const toPoster = ({ icon }: ChosenChannel) =>
    poster.open({
      type: 'proDetailsPoster',
      href,
      params: {
        avatar,
        nickName,
        icon,
        brandsLogo,
        brandName: brandsName,
        goodName: name,
        priceMoney: `¥${plain(sharePrice(goods, priceMoney))}`,
        sharePic: goods.mainImageVideo ? goods.displayPic?.split('|')[0] : thumPic,
        sharePicList: goodsPicturesList.length > 1 ? goodsPicturesList : [],
      },
    })
  // Without a login no `toPoster` is handed over, since the poster carries the user's avatar and
  // nickname.
  return popUpShare.open({
    href,
    title: name,
    imageUrl: goods.sharePic || thumPic,
    brandsId,
    toPoster: hasLogin.value ? toPoster : undefined,
  })
}

interface ReportPage {
  id: Id
  type: 1 | 2
  goodsId: Id
  detectionItems: ReportTile[]
  ingredientItems: ReportTile[]
}

/**
 * `tiles` gathers what is left of the page, `detectionItems` and `ingredientItems`; they go to the
 * poster and stay out of the link.
 */
export function shareTestReport(report: ReportDetail, { id, type, goodsId, ...tiles }: ReportPage) {
  const link = {
    isUrl: true,
    href: pageUrl('product/testReportDetails', { id, type, goodsId }),
    title: `快来看看【${report.name}】的检测报告`,
    summary: `报告结论：${report.conclusionName}`,
    imageUrl: report.mainPicture,
  }
  return popUpShare.open({
    ...link,
    type: 2,
    // `type` comes after the spreads, so neither can replace it.
    toPoster: () => poster.open({ ...link, ...tiles, type: 'poster11', params: { ...report } }),
  })
}
