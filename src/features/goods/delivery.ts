// When goods leave the warehouse, as the pages promise it.
import { BY_HOUR, SENT, SOLD } from '@/api/goods'
import { DELIVERY } from '@/api/orders'

export interface DeliveredGoods {
  /** `SOLD` */
  saleType?: number
  stocks?: number
  prepareStocks?: number
  presellOn?: number
  openStatus3?: string
  /** "2024-05-11,2024-05-20,2": the middle ten days of May. */
  prepareDeliveryTime?: string | null
  /** A text of the seller's or, where they are sent by date, a date or a period such as "7天内". */
  deliveryMsg?: string | null
  /** `SENT` */
  deliveryTimeType?: number
  expressMsg?: string | null
  /** "15:00,1": orders until 15:00 leave today; 1 when holidays put it off. */
  spotDeliveryMsg?: string | null
  spotCustDeliveryMsg?: string | null
  /** `BY_HOUR` */
  spotDeliveryTimeType?: number | null
}

const TEN_DAYS: Record<string, string | undefined> = { 1: '上旬', 2: '中旬', 3: '下旬' }

export function isPresale({ saleType, stocks, prepareStocks = 0, presellOn }: DeliveredGoods) {
  return saleType === SOLD.ahead || presellOn === 1 || (stocks === 0 && (saleType === SOLD.both || prepareStocks > 0))
}

const DATE = /^(\d{4})-(\d\d?)-(\d\d?)(?: [\d:]+)?$/

/** The promise for goods sold ahead of delivery, or false. */
export function presaleDelivery(goods: DeliveredGoods = {}) {
  const { prepareDeliveryTime, deliveryMsg, deliveryTimeType } = goods
  if (!isPresale(goods) && !goods.openStatus3) return false
  if (prepareDeliveryTime) {
    const [from = '', , part = ''] = prepareDeliveryTime.split(',')
    return `预售，${Number(from.split('-')[1])}月${TEN_DAYS[part] ?? ''}发货`
  }
  if (!deliveryMsg) return false
  if (deliveryTimeType !== SENT.byDate) return deliveryMsg
  const [, year, month, day] = DATE.exec(deliveryMsg) ?? []
  if (year) return `${year}年${month}月${day}日后开始发货`
  return deliveryMsg.includes('发货') ? deliveryMsg : `${deliveryMsg}发货`
}

const WORDINGS = {
  order: { next: '下单则次日发货', holidays: ',节假日顺延' },
  goods: { next: '的订单次日发货', holidays: ',周末及法定节假日顺延' },
}

/** Until which hour an order leaves today; carts and orders say it in other words than the pages about the goods. */
export function spotDelivery(message: string | null | undefined, wording: keyof typeof WORDINGS) {
  const [time, holidays] = (message || '15').split(',')
  const hour = Number.parseInt(time!) || 0
  const { next, holidays: later } = WORDINGS[wording]
  return `${hour}点前下单当天发货，${hour}点后${next}${Number(holidays) === 1 ? later : ''}`
}

/** The promise for a line of the cart or of an order; empty when nothing is known. */
export function deliveryDate(line: DeliveredGoods) {
  const presale = presaleDelivery(line)
  if (presale) return presale
  if (line.expressMsg) return line.expressMsg
  if (!line.spotDeliveryMsg && !line.spotCustDeliveryMsg) return ''
  // The goods' own page, from which points and farm goods are bought, doesn't tell which of the two counts.
  return line.spotDeliveryTimeType === BY_HOUR || !line.spotCustDeliveryMsg
    ? spotDelivery(line.spotDeliveryMsg, 'order')
    : line.spotCustDeliveryMsg
}
/** The same of an order's line, with its `DELIVERY`. */
export const sendingOf = (line: DeliveredGoods, way?: number) =>
  way === DELIVERY.onDemand ? '暂不发货，需要时再提货' : deliveryDate(line)
