import { nav } from '@/platform/pages'
import type { BrandLine } from './brandCart'

/** The goods of a line; their page starts with what the cart knows of them. */
export function toDetail(line: BrandLine) {
  const { id, brandsId, upgradeConfigId } = line
  void nav.push(
    `/pages/product/proDetails?goodsId=${id}&classId=${brandsId}${upgradeConfigId ? `&upgradeConfigId=${upgradeConfigId}` : ''}`,
    { hand: line },
  )
}
