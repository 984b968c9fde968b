import { pageUrl } from '@/common/pageUrl'
import { nav } from '@/platform/pages'
import type { BrandLine } from './cartRules'

/** The goods of a line; their page starts with what the cart knows of them. */
export function toDetail(line: BrandLine) {
  const { id, brandsId, upgradeConfigId } = line
  void nav.push(pageUrl('product/proDetails', { goodsId: id, classId: brandsId, upgradeConfigId }), { hand: line })
}
