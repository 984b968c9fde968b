// What the goods page reads out of the records: pictures, promises and the links that it shares.
import { FREE_BY_MONEY, PHASE, type GoodsDetail, type GoodsFreight, type OneBuyPromotion } from '@/api/goods'
import type { UserBrandInfo } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { gradeIn } from '@/common/grade'
import { firstKnown, plain, type Amount } from '@/common/money'
import { toQuery } from '@/common/pageUrl'
import { scopeOf } from '@/features/goods/promotion'

export const goodsPictures = ({ displayPic, goodsPicturesList, thumPic }: Partial<GoodsDetail>) => {
  const shown = goodsPicturesList?.length ? goodsPicturesList : (displayPic ?? '').split('|').filter(Boolean)
  return shown.length ? shown : thumPic ? [thumPic] : []
}

const AFTER_SALE: Record<string, string | undefined> = {
  '0,0,0': '不支持退换货',
  '0,0,1': '支持换货',
  '1,0,0': '支持退款',
  '0,1,0': '支持退款',
  '1,1,0': '支持退款',
  '1,0,1': '支持退换货',
  '0,1,1': '支持退换货',
  '1,1,1': '支持退换货',
}
/** By the flags for refund, return and exchange. */
export const afterSaleText = ({
  ifAfterSale,
  oneBuyPromotionVO,
}: {
  ifAfterSale?: string | null
  oneBuyPromotionVO?: object | null
}) => AFTER_SALE[ifAfterSale ?? ''] ?? (oneBuyPromotionVO ? '发货后不支持退换货' : '')

/** From where on sending costs nothing, in words; nothing where the server doesn't say. */
export function freightTerms(
  { freeType, freeMoney, freeAmount, continuousFreight }: GoodsFreight,
  price: number,
  count = 1,
) {
  const byMoney = Number(freeType) === FREE_BY_MONEY
  const from = byMoney ? freeMoney : freeAmount
  if ((from ?? '') === '') return ''
  if ((byMoney ? price : count) >= Number(from)) return '包邮'
  const more = Number(continuousFreight) ? `，续件运费￥${plain(continuousFreight)}` : ''
  return `满${byMoney ? `￥${plain(from)}` : `${from}件`}包邮${more}`
}

/** Fertiliser for the farm by the user's grade in the goods' brand; "" where none is given. */
export function fertilizerText(
  { fertilizerOn, fertilizerNums, brandsId }: Partial<GoodsDetail>,
  brands: readonly UserBrandInfo[] = [],
) {
  if (!fertilizerOn || !fertilizerNums || brandsId === undefined) return ''
  const grade = Number(gradeIn(brandsId, brands)?.grade ?? 0)
  return grade > 0 ? Math.max(0, Number.parseInt(fertilizerNums.split(',')[grade - 1] ?? '') || 0) : ''
}

interface Sharer {
  brandType?: number
  brandMaster?: number
}

/** The query of a link to these goods. Whoever is in a running promotion's scope shares the promotion too. */
export function shareQuery(
  goodsId: Id,
  promotion: OneBuyPromotion | null | undefined,
  { brandType = 0, brandMaster = 0 }: Sharer,
) {
  const base = { goodsId, shareFrom: 'share' }
  if (!promotion) return toQuery(base)
  const { grade, mentor } = scopeOf(promotion)
  const inScope = grade.includes(String(brandType)) && (brandType !== 1 || mentor.includes(String(brandMaster)))
  const invites = promotion.status === PHASE.running && promotion.inviteStatus && inScope
  return toQuery({ ...base, activityId: promotion.id, promotionId: invites ? promotion.id : undefined })
}

/** The price that a share shows: the promotion's, else the retail price, else the user's own. */
export const sharePrice = ({ oneBuyPromotionVO, costPrice }: Partial<GoodsDetail>, priceMoney: Amount) =>
  firstKnown(oneBuyPromotionVO?.price, Number(costPrice) ? costPrice : priceMoney)
