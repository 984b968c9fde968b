import { ref } from 'vue'
import { getUserFinance, type PointsGoods } from '@/api/points'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import type { TileGoods } from '@/features/goods/GoodsTile.vue'
import { depth, nav, usePage, wayBack } from '@/platform/pages'
import { hasLogin } from '@/session/user'

/** How long a pull-down has to wait for the one before, in ms. */
export const PAUSE = 6000
export const POINTS_MALL = '/pages/score/index'
export const POINTS_ORDERS = pageUrl('score/order/order', { status: 1, source: 'score' })
/** Whoever looks there from the goods comes back to them. */
export const POINTS_HELD = pageUrl('order/myOrder', { source: 'score' })
export const EARN_POINTS = '/pages/score/earn-score/earn-score'

export const pointsGoodsUrl = (id: Id) => pageUrl('score/goods/detail', { goodsId: id })
export const groupUrl = (groupId: Id, groupName: string) => pageUrl('score/goods/list', { groupId, groupName })

/** What a tile reads of goods, in the points mall and in the ordinary one. */
export type BoxGoods = TileGoods &
  Partial<
    Pick<
      PointsGoods,
      'mainImageCover' | 'displayPic' | 'buyType' | 'integralAmount' | 'exchangePrice' | 'buyCostPrice' | 'ifFoundation'
    >
  >

export function pointsGoodsCover({ mainImageCover, displayPic = '', thumPic }: Partial<BoxGoods>) {
  const [first] = (displayPic || '').split(displayPic?.includes('|') ? '|' : ',')
  return mainImageCover || first || thumPic || '/static/images/defaultImg/scorePro.png'
}

/** The user's points; a guest has none and isn't asked. */
export function useScores() {
  const scores = ref<number>()
  async function getUserScore() {
    scores.value = hasLogin.value ? ((await getUserFinance()).data ?? 0) : undefined
  }
  return { scores, getUserScore }
}

/** Whoever came by a shared link goes on to the home page. */
export function useGoBack() {
  const shared = usePage().query.shareFrom === 'share'
  const goBack = () => (shared || !depth.value ? nav.switchTab('/pages/tabBar/index') : nav.back())
  if (shared) wayBack(goBack)
  return goBack
}
