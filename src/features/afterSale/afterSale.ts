// How a refund or an exchange stands, in words, and what its customer can do.
import { AFTER_SALE, CLOSED_FOR_GOOD, REQUEST, type AfterSaleRecord, type RefundMoney } from '@/api/afterSale'
import { add, money, mul, round } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'

export type AfterSaleButton = '撤销申请' | '填写退货物流' | '修改退货物流' | '确认收货' | '再次申请'
interface Standing {
  label: string
  why: string
  buttons: readonly AfterSaleButton[]
}

const isExchange = ({ type }: Pick<AfterSaleRecord, 'type'>) => type === AFTER_SALE.exchange
const nameOf = (record: Pick<AfterSaleRecord, 'type'>) => (isExchange(record) ? '换货' : '退款')

const DONE = [
  '退款已原路退回，请留意到账',
  '退货已完成，退款已原路退回，请留意到账',
  '换货已完成，感谢您的支持',
] as const

export function standing(record: Pick<AfterSaleRecord, 'type' | 'status' | 'childStatus'>): Standing {
  const { status, childStatus, type } = record
  const name = nameOf(record)
  const state = (label: string, why: string, ...buttons: AfterSaleButton[]) => ({ label, why, buttons })
  switch (status) {
    case REQUEST.inReview:
      return childStatus
        ? state('商家处理中', '商家正在处理您的申请，请稍候')
        : state('等待商家处理', `您的${name}申请已提交，请等待商家处理`, '撤销申请')
    case REQUEST.approved:
      return state('请寄回商品', '商家已同意，请寄回商品并填写物流信息', '填写退货物流')
    case REQUEST.sentBack:
      return state('等待商家收货', `商品已寄出，商家收到后为您${name}`, '修改退货物流')
    case REQUEST.received:
      return state('商家验收中', `商家已收到商品，验收后为您${name}`)
    case REQUEST.exchangeSent:
      return state('换货商品已寄出', '收到换货商品后，请确认收货', '确认收货')
    case REQUEST.finished:
      return state(isExchange(record) ? '换货完成' : '退款成功', DONE[type] ?? DONE[2])
    case REQUEST.closed:
      return childStatus === CLOSED_FOR_GOOD
        ? state(`${name}已关闭`, '该商品不能再次申请售后')
        : state(`${name}已关闭`, `您的${name}申请已关闭，如有需要可以再次申请`, '再次申请')
    default:
      return state('', '')
  }
}

/** What comes back in money: with a discount the price is already that of all pieces. */
export function moneyBack({ price, amount, expressFee, tax, discountMoney }: Partial<RefundMoney>) {
  const goods = Number(discountMoney) ? mul(price, 1) : add(mul(price, amount ?? 1), round(tax || 0))
  return add(goods, expressFee || 0)
}

/** "1200.00积分 + ¥9.90", or only what there is of it. */
export function refundText(refund: Partial<RefundMoney>) {
  const points = mul(refund.useScores || 0, refund.amount ?? 1)
  const paid = moneyBack(refund)
  return [points && `${money(points)}积分`, paid && `¥${money(paid)}`].filter(Boolean).join(' + ') || `¥${money(paid)}`
}

/** The steps of a request from its start to its end, and how far it is. */
export function progress({ type, status }: Pick<AfterSaleRecord, 'type' | 'status'>) {
  const steps =
    type === AFTER_SALE.refund
      ? ['提交申请', '商家处理', '退款成功']
      : ['提交申请', '商家处理', '寄回商品', type === AFTER_SALE.exchange ? '换货完成' : '退款成功']
  const reached =
    {
      [REQUEST.inReview]: 1,
      [REQUEST.approved]: 2,
      [REQUEST.sentBack]: 3,
      [REQUEST.received]: 3,
      [REQUEST.exchangeSent]: 3,
    }[status] ?? steps.length
  return { steps, reached }
}

/** What was done when a request came into this state. */
export function stepTitle(status: number, ofExchange: boolean) {
  const name = ofExchange ? '换货' : '退款'
  const titles: Record<number, string | undefined> = {
    [REQUEST.inReview]: `您提交了${name}申请`,
    [REQUEST.approved]: '商家同意了申请',
    [REQUEST.sentBack]: '您寄出了商品',
    [REQUEST.received]: '商家收到了退回的商品',
    [REQUEST.exchangeSent]: '商家寄出了换货商品',
    [REQUEST.finished]: `${name}完成`,
    [REQUEST.closed]: `${name}已关闭`,
  }
  return titles[status] ?? '售后处理中'
}

/** Where the same is asked for again. */
export const againUrl = ({ type, orderGoodsId }: Pick<AfterSaleRecord, 'type' | 'orderGoodsId'>) =>
  pageUrl('refund/service/refundAndReturn', {
    index: type === AFTER_SALE.refund ? 1 : type === AFTER_SALE.return ? 2 : 3,
    batch: true,
    orderId: orderGoodsId,
  })
export const afterSaleUrl = ({ type, id }: Pick<AfterSaleRecord, 'type' | 'id'>) =>
  pageUrl(`refund/${type === AFTER_SALE.exchange ? 'exchangeDetails' : 'refundDetails'}`, { id })

type Parcels = Pick<AfterSaleRecord, 'status' | 'receiverWaybill' | 'sendWaybill'> & { id: AfterSaleRecord['id'] }
/** The parcel that counts: what the customer sends back, or what comes in exchange. Nothing while none is on its way. */
export function parcelOf({ id, status, receiverWaybill, sendWaybill }: Parcels) {
  const comesBack = status !== REQUEST.sentBack && !!sendWaybill
  const waybill = comesBack ? sendWaybill : receiverWaybill
  if (!waybill) return
  const url = pageUrl('refund/Information', { afterSaleId: id, waybillNum: waybill, type: comesBack ? 2 : 1 })
  return { name: comesBack ? '换货物流' : '退货物流', waybill, url }
}
