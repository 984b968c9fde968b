// The newcomers' price on a goods page: where the promotion stands, whether this user may have it, and what to offer instead.
import { computed, ref, shallowRef } from 'vue'
import { getGoodsDetails, type OneBuyPromotion } from '@/api/goods'
import { MAY_BUY } from '@/api/promotion'
import { differenceTimeDetail, timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { membershipLevel } from '@/common/levels'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { namedRanks } from '@/features/goods/eligibility'
import { mayTakePart, promotionState, type PromotionState } from '@/features/goods/promotion'
import { useCountdown } from '@/kit/text/countdown'
import { presentMoment } from '@/platform/clock'
import { nav, onHide } from '@/platform/pages'

export interface Offer {
  state: PromotionState
  /** 0 open to the user, 1 not for their grade, 2 they had all their pieces. */
  condition: 0 | 1 | 2
  /** What to say to somebody who can't buy now. */
  sureText: string
}

/** `who` is "您", or "客户" where an agent buys for a customer; `levels` names who may take part. */
export function promotionOffer(
  promotion: OneBuyPromotion,
  { brandsName, levels, who }: { brandsName?: string; levels: string; who: string },
): Offer {
  const state = promotionState(promotion) ?? 'over'
  const instead = promotion.linkGoodsId ? `，${who}可以购买下列商品：` : ''
  if (state !== 'running')
    return {
      state,
      condition: 0,
      sureText: state === 'before' ? `活动尚未开始${instead}` : '活动已结束，如需购买将以原价购买',
    }
  const { identityCheck, allNum, alreadyNum } = promotion
  if (String(identityCheck) !== MAY_BUY.otherGrade && allNum && Number(allNum) <= Number(alreadyNum))
    return { state, condition: 2, sureText: `活动商品购买数量已达上限${instead}` }
  return mayTakePart(promotion)
    ? { state, condition: 0, sureText: '' }
    : { state, condition: 1, sureText: `活动仅对【${[brandsName, levels].filter(Boolean).join(' - ')}】开放${instead}` }
}

interface Host {
  goods: () => { brandsId?: Id; brandsName?: string }
  /** A sale has begun: the goods stand differently now. */
  reload: () => unknown
}

export function useOneYuan({ goods, reload }: Host) {
  const oneBuyPromotionVO = shallowRef<OneBuyPromotion>()
  const offer = shallowRef<Offer>()
  const isActivity = computed(() => Boolean(oneBuyPromotionVO.value))
  const isOpen = computed(() => !offer.value || (offer.value.state === 'running' && !offer.value.condition))
  /** `offer`: to the promotion's start, which is told by its date. */
  const counting = ref<'start' | 'end' | 'offer'>()
  const { left, start, stop } = useCountdown(() => {
    if (counting.value === 'end') takePromotion(oneBuyPromotionVO.value)
    else if (counting.value) reload()
    counting.value = undefined
  })
  onHide(() => {
    counting.value = undefined
    stop()
  })

  /** Counts down to a moment; one that has passed already is no news. */
  function countDownTo(time: string, to: 'start' | 'end' | 'offer' = 'start') {
    const until = timeStamp(time)
    if (!(until > presentMoment())) return
    counting.value = to
    start(until)
  }

  const saleTime = computed(() => {
    const remaining = counting.value ? differenceTimeDetail(0, left.value) : 0
    if (remaining && counting.value !== 'offer') return counting.value === 'end' ? `${remaining}后结束` : remaining
    const promotion = oneBuyPromotionVO.value
    if (!promotion || offer.value?.state === 'running') return ''
    return offer.value?.state === 'before' ? `${promotion.startTime.slice(5, -3)}开始` : '已结束'
  })

  let told = ''
  /** Takes the promotion as the server has just described it. Whoever can't buy is told once, not at every return. */
  function takePromotion(promotion: OneBuyPromotion | null | undefined) {
    oneBuyPromotionVO.value = promotion ?? undefined
    offer.value = undefined
    if (!promotion) return
    const { brandsId = '', brandsName = '' } = goods()
    const scope = scopeOf(promotion)
    const levels = membershipLevel(scope.grade, scope.mentor, namedRanks(brandsId)).join('/')
    offer.value = promotionOffer(promotion, { brandsName, levels, who: '您' })
    if (offer.value.state === 'running') countDownTo(promotion.endTime, 'end')
    if (offer.value.state === 'before') countDownTo(promotion.startTime, 'offer')
    if (!isOpen.value && told !== offer.value.sureText) void explain()
  }

  const nameOf = (goodsId: Id) =>
    getGoodsDetails({ goodsId }).then(
      ({ data }) => `${data.name} ¥${Number(data.price)}`,
      () => '',
    )
  /** Why the user can't have it at this price, and what he can have instead. */
  async function explain() {
    const linked = oneBuyPromotionVO.value?.linkGoodsId
    told = offer.value!.sureText
    const listed = linked && told.endsWith('：') ? await nameOf(linked) : ''
    const { confirm } = await msg.showModal({
      title: '提示',
      content: listed ? `${told}\n${listed}` : told,
      cancelText: '我再逛逛',
      confirmText: linked ? '去购买' : '好的',
      showCancel: Boolean(linked),
    })
    if (confirm && linked) void nav.push(pageUrl('product/proDetails', { goodsId: linked }))
  }

  return { isActivity, isOpen, saleTime, takePromotion, explain, countDownTo }
}

/** Who may take part: grades and mentor ranks, each joined by ",". */
export function scopeOf({ userScope }: Pick<OneBuyPromotion, 'userScope'>): { grade: string; mentor: string } {
  try {
    const { grade = '', mentor = '' } = JSON.parse(userScope || '{}')
    return { grade: String(grade), mentor: String(mentor) }
  } catch {
    return { grade: '', mentor: '' }
  }
}
