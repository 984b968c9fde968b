// From goods in a list to the sheet that puts them into the cart, or to the reason why not.
import { shallowRef } from 'vue'
import type { VoucherGoods } from '@/api/coupon'
import { getGoodsDetails } from '@/api/goods'
import { CASH_GOODS } from '@/api/points'
import { lastTap } from '@/common/latest'
import { msg } from '@/common/msg'
import { allowedLevels, mayBuy, ranksInLists, usedUpLimit } from '@/features/goods/eligibility'
import { goodsMarks } from '@/features/goods/goodsMarks'
import { sheetFor } from '@/kit/dialogs/sheetFor'
import { userInfo } from '@/session/user'
import type { PurchaseGoods } from './purchaseLine'

export function useBuying() {
  const purchase = sheetFor<PurchaseGoods>()
  /** Who may buy the goods, told to somebody who may not. */
  const notice = shallowRef<{ brandsName: string; levels: string }>()

  async function buy(goods: VoucherGoods) {
    const isLatest = lastTap()
    const { soldOut, soon } = goodsMarks(goods)
    if (soldOut) return msg.toast('晚了一步，商品已经抢光啦')
    if (soon) return msg.toast('商品暂未开售，请耐心等待')
    const { data } = await getGoodsDetails({ goodsId: goods.id, buyType: CASH_GOODS })
    if (!isLatest()) return
    if (data.oneBuyPromotionVO) return msg.toast('一元购商品不参与此次活动')
    if (!mayBuy(data, userInfo.value.userBrandInfos)) {
      notice.value = { brandsName: data.brandsName, levels: allowedLevels(data, ranksInLists(data.brandsId)) }
      return
    }
    const usedUp = usedUpLimit(data)
    if (usedUp) return msg.notice(usedUp.replace('<br>', '\n'), { title: '限购提醒', confirmText: '确定' })
    purchase.open(data as PurchaseGoods)
  }
  return { purchase, notice, buy }
}
