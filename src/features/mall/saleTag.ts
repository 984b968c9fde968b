import { TO_COME, type ShelfGoods } from '@/api/goods'
import { timeStamp } from '@/common/dates'
import { presentMoment } from '@/platform/clock'

/** The mark on a picture of goods. A sale opens by the phone's clock, whenever the list was loaded. */
export function saleTag(
  { saleType, saleTime, presellOn }: Pick<ShelfGoods, 'saleType' | 'saleTime' | 'presellOn'>,
  now = presentMoment(),
) {
  if (saleType === TO_COME && !(saleTime && timeStamp(saleTime) <= now)) return '即将开售'
  return presellOn === 1 ? '预售' : undefined
}
