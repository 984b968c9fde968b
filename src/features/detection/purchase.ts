import type { CountOffer } from '@/api/detectionApi'
import { add, mul } from '@/common/money'

export const MOST = 200
const TOO_MANY = `单次最多可购买${MOST}次`

export interface Choice extends CountOffer {
  goodsNum: number
  isSelect: boolean
}

/** Offers as they stand now, with what was chosen of them before. */
export const carryOver = (offers: CountOffer[], before: Pick<Choice, 'id' | 'goodsNum' | 'isSelect'>[]): Choice[] =>
  offers.map((offer) => {
    const { goodsNum = 1, isSelect = false } = before.find(({ id }) => id === offer.id) ?? {}
    return { ...offer, goodsNum, isSelect }
  })

export function purchaseTotals(choices: Choice[]) {
  const chosen = choices.filter(({ isSelect }) => isSelect)
  return {
    goodsAllNum: chosen.reduce((sum, { goodsNum }) => sum + (goodsNum ?? 0), 0),
    goodsAllMoney: chosen.reduce((sum, { identityPrice, goodsNum }) => add(sum, mul(identityPrice, goodsNum)), 0),
    orderGoodDTOS: chosen.map(({ detectService, id, identityPrice, goodsNum }) => ({
      detectService,
      goodsId: id,
      price: Number(identityPrice),
      count: goodsNum,
    })),
  }
}

/** The count that a step or a typed number leads to, none where it's refused, and what there is to say of it. */
export function checkCount(wanted: number, typed = false): { count?: number; says: string } {
  if (!Number.isInteger(wanted) || wanted < 1) return { says: typed ? '请输入正确的数量' : '不能再减少啦~' }
  return wanted > MOST ? { count: MOST, says: TOO_MANY } : { count: wanted, says: '' }
}
