// A foundation card holds pieces of one article that are paid for already; an order of it can draw on them.
import { computed, ref, shallowRef } from 'vue'
import { orderPromotionV2, type OfferedCard } from '@/api/orderSubmit'
import type { Id } from '@/common/endpoint'
import { add, mul } from '@/common/money'
import { brandOrderList, type OrderLine } from '@/store/orderPreparation'
import { userInfo } from '@/store/user'

export interface CardPart { goodsId: Id; usedAmount: number; /** In yuan. */ worth: number }

/** What the card pays of these lines; nothing when none of its pieces are left or wanted. */
export function paidByCard({ goodsList, residueAmount }: OfferedCard, lines: readonly Pick<OrderLine, 'id' | 'amount' | 'price'>[]): CardPart | undefined {
  const part: CardPart = { goodsId: goodsList, usedAmount: 0, worth: 0 }
  for (const { amount, price } of lines.filter(({ id }) => String(id) === String(goodsList))) {
    const pieces = Math.min(Number(amount), Number(residueAmount) - part.usedAmount)
    part.usedAmount += pieces
    part.worth = add(part.worth, mul(price, pieces))
  }
  return part.usedAmount > 0 ? part : undefined
}

const lines = () => brandOrderList.value.flatMap(({ shopData }) => shopData)

export function useFoundationCard() {
  /** The card as the server offers it for this order. */
  const buildObj = shallowRef<OfferedCard | null>(null)
  const checkedRadio = ref(true)
  const offered = computed(() => buildObj.value && paidByCard(buildObj.value, lines()))
  const used = computed(() => (checkedRadio.value && offered.value) || undefined)

  async function getOrderPromotion() {
    const goods = lines()
    const oneBuyId = goods[0]?.oneBuyPromotionVO?.id
    const { data } = await orderPromotionV2({
      userId: userInfo.value.id ?? '', userType: userInfo.value.userType ?? 3,
      orderConfirmGoodsList: goods.map(({ id, price, amount }) => ({ goodsId: id, price, count: Number(amount) })),
      ...(oneBuyId && { oneBuyId, goodsId: goods[0]!.id }),
    }, oneBuyId ? 2 : 1)
    buildObj.value = data.foundationCard
  }
  return { checkedRadio, offered, used, getOrderPromotion }
}
