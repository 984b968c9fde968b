// Entries of the points ledger, as its lists and its detail show them.
import { POINTS, type ScoreDetail, type ScoreRecord } from '@/api/points'
import type { DetailOption } from '@/features/order/OrlConsumerDetail.vue'
import { scoreOption } from '@/features/wallet/options'

/**
 * A missing or zero type matches no option, so it reads '其他' just as an unknown number does.
 */
const nameOf = (type: number) => scoreOption.find(({ value }) => type && value === type)?.name ?? '其他'

/**
 * Zero and negative amounts keep their raw value and the 'danger' colour; a positive one becomes a
 * string with a plus sign. The remark shows only where the caller asks for it and the entry is of
 * the `byHand` type.
 */
export const scoreRow = ({ type, amount, createTime, remark }: ScoreRecord, remarks = false) => ({
  createTime,
  display: nameOf(type),
  amount: amount > 0 ? `+${amount}` : amount,
  amountColor: amount > 0 ? 'major' : 'danger',
  msg: remarks && type === POINTS.byHand ? remark : undefined,
})

type Row = '订单号' | '售后单号' | '剩余' | '备注' | '推荐用户ID'
const OF_ORDER: Row[] = ['订单号', '售后单号', '剩余', '备注']
const OF_CARD: Row[] = ['订单号', '剩余', '备注']
/**
 * The order of `rows` is the order on the page. A type without an entry here gets no state and no
 * rows, only its time.
 */
const KINDS: Record<number, { state: string; rows: Row[]; caption?: string; adviser?: true } | undefined> = {
  [POINTS.purchase]: { state: '交易完成', rows: OF_ORDER, adviser: true },
  [POINTS.recommendation]: { state: '奖励成功', rows: ['剩余', '推荐用户ID'] },
  [POINTS.birthday]: { state: '奖励成功', rows: OF_ORDER, adviser: true },
  [POINTS.byHand]: { state: '修改成功', rows: ['剩余', '备注'] },
  [POINTS.carriedOver]: { state: '迁移成功', rows: [] },
  [POINTS.exchange]: { state: '扣除成功', rows: OF_ORDER },
  [POINTS.welcome]: { state: '奖励成功', rows: [] },
  [POINTS.exchangeReturned]: { state: '兑换返还', rows: OF_ORDER, adviser: true },
  [POINTS.card]: { state: '交易完成', rows: OF_CARD, caption: '开卡奖励' },
  [POINTS.package]: { state: '交易完成', rows: OF_CARD },
}

/**
 * Values are worked out for every row name first, then the kind picks its own. Type 1 with order
 * 77 and no after-sale id thus skips '售后单号' but still lists the other three, even with an empty
 * remark.
 */
export function mapData(entry: ScoreDetail): DetailOption {
  const kind = KINDS[entry.type]
  const values: Record<Row, string | number> = {
    订单号: entry.orderId ?? '',
    售后单号: entry.afterSaleId ?? '',
    剩余: Number(entry.scoresAfter),
    备注: [entry.remark, kind?.adviser && entry.proxyUserId && '该订单由上级顾问代为下单'].filter(Boolean).join('，'),
    推荐用户ID: entry.recommendUserId ?? '',
  }
  return {
    price: entry.amount,
    type: kind?.caption ?? nameOf(entry.type),
    products: entry.orderGoods?.map((goods) => ({ ...goods, saleType: undefined })),
    items: [
      ...(kind ? [{ key: '交易状态', value: kind.state }] : []),
      { key: '交易时间', value: entry.createTime },
      ...(kind?.rows ?? [])
        .filter((key) => key !== '售后单号' || entry.afterSaleId)
        .map((key) => ({ key, value: values[key] })),
    ],
  }
}
