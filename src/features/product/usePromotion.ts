// The newcomers' price on a goods page: where the promotion stands, whether this user may have it, and what he can have instead.
import { computed, ref, shallowRef } from 'vue'
import { getGoodsDetails, type OneBuyPromotion } from '@/api/goods'
import { differenceTimeDetail, timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { membershipLevel } from '@/common/levels'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { namedRanks } from '@/features/goods/eligibility'
import { promotionRefusal, promotionState, isUsedUp, scopeOf, type PromotionState } from '@/features/goods/promotion'
import { useCountdown } from '@/kit/text/countdown'
import { presentMoment } from '@/platform/clock'
import { nav, onHide } from '@/platform/pages'

interface Host {
  goods: () => { brandsId?: Id; brandsName?: string }
  /** A sale has begun: the goods stand differently now. */
  reload: () => unknown
}

export function usePromotion({ goods, reload }: Host) {
  const promotion = shallowRef<OneBuyPromotion>()
  const state = ref<PromotionState>()
  /** Why this user can't have it; empty while he can. */
  const sureText = ref('')
  /** The goods are in a promotion, open to this user or not. */
  const isActivity = computed(() => Boolean(promotion.value))
  const isOpen = computed(() => !sureText.value)
  /** To the sale's start, or to the promotion's end or start; the last is told by its date. */
  const counting = ref<'sale' | 'end' | 'start'>()
  const { left, start, stop } = useCountdown(() => {
    if (counting.value === 'end') takePromotion(promotion.value)
    else if (counting.value) reload()
    counting.value = undefined
  })
  onHide(() => {
    counting.value = undefined
    stop()
  })

  /** Counts down to a moment; one that has passed already is no news. */
  function countDownTo(time: string, to: typeof counting.value = 'sale') {
    const until = timeStamp(time)
    if (!(until > presentMoment())) return
    counting.value = to
    start(until)
  }

  const saleTime = computed(() => {
    const remaining = counting.value ? differenceTimeDetail(0, left.value) : 0
    if (remaining && counting.value !== 'start') return counting.value === 'end' ? `${remaining}后结束` : remaining
    if (!promotion.value || state.value === 'running') return ''
    return state.value === 'before' ? `${promotion.value.startTime.slice(5, -3)}开始` : '已结束'
  })

  let told = ''
  /** Takes the promotion as the server has just described it. Whoever can't buy is told once, not at every return. */
  function takePromotion(now: OneBuyPromotion | null | undefined) {
    promotion.value = now ?? undefined
    sureText.value = ''
    if (!now) return
    const { brandsId = '', brandsName = '' } = goods()
    const scope = scopeOf(now)
    const levels = membershipLevel(scope.grade, scope.mentor, namedRanks(brandsId)).join('/')
    sureText.value = promotionRefusal(now, { brandsName, levels, who: '您' })
    state.value = promotionState(now)
    if (state.value === 'running') countDownTo(now.endTime, 'end')
    if (state.value === 'before') countDownTo(now.startTime, 'start')
    if (!isOpen.value && told !== sureText.value) void explain()
  }

  const nameOf = (goodsId: Id) =>
    getGoodsDetails({ goodsId }).then(
      ({ data }) => `${data.name} ¥${Number(data.price)}`,
      () => '',
    )
  /** Why the user can't have it at this price, and what he can have instead. */
  async function explain() {
    const linked = promotion.value?.linkGoodsId
    told = sureText.value
    const listed = linked && told.endsWith('：') ? await nameOf(linked) : ''
    const isHad = isUsedUp(promotion.value)
    const { confirm, cancel } = await msg.showModal({
      title: '提示',
      content: listed ? `${told}\n${listed}` : told,
      cancelText: isHad ? '查看订单' : '我再逛逛',
      confirmText: linked ? '去购买' : '好的',
      showCancel: isHad || Boolean(linked),
      isChoice: isHad,
    })
    if (cancel && isHad) void nav.push(pageUrl('order/myOrder', { source: '' }))
    if (confirm && linked) void nav.push(pageUrl('product/proDetails', { goodsId: linked }))
  }

  return { isActivity, isOpen, saleTime, takePromotion, explain, countDownTo }
}
