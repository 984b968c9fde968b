/*
 * Fixes which delivery promise wins when goods carry several, and how each is worded. The presale
 * promise is tested alone first, then the wording by hour, then the choice between them for a
 * line.
 */
import { expect, test } from 'vitest'
import { deliveryDate, presaleDelivery, spotDelivery, type DeliveredGoods } from './delivery'

/**
 * The month comes from the first date and the third part picks the ten days, so this reads "5月中旬";
 * the second date isn't used.
 */
const may = '2024-05-11,2024-05-20,2'

// A delivery period beats `deliveryMsg`. Without one, time type 0 turns a date or a period into a
// sentence, while type 1 leaves the text as it stands.
test.each<[string, DeliveredGoods, string | false]>([
  ['in stock', { saleType: 1, stocks: 5, prepareDeliveryTime: may }, false],
  ['sold ahead only', { saleType: 3, stocks: 5, prepareDeliveryTime: may, deliveryMsg: '现货' }, '预售，5月中旬发货'],
  [
    'stock used up',
    { saleType: 2, stocks: 0, deliveryMsg: '2024-05-01', deliveryTimeType: 0 },
    '2024年05月01日后开始发货',
  ],
  ['sent within a period', { presellOn: 1, deliveryMsg: '7天内', deliveryTimeType: 0 }, '7天内发货'],
  [
    'only stock to come',
    { saleType: 1, stocks: 0, prepareStocks: 3, deliveryMsg: '现货', deliveryTimeType: 1 },
    '现货',
  ],
  [
    'marked by the cart',
    { saleType: 1, stocks: 5, openStatus3: '预售', prepareDeliveryTime: may },
    '预售，5月中旬发货',
  ],
  ['nothing known', { presellOn: 1 }, false],
])('presale, %s', (_, goods, text) => {
  expect(presaleDelivery(goods)).toBe(text)
})

test('two wordings for goods in stock', () => {
  // Only the hour counts: "09:30" becomes 9. An empty message means 15, without the words on
  // holidays.
  expect(spotDelivery('09:30,1', 'order')).toBe('9点前下单当天发货，9点后下单则次日发货,节假日顺延')
  expect(spotDelivery('18,1', 'goods')).toBe('18点前下单当天发货，18点后的订单次日发货,周末及法定节假日顺延')
  expect(spotDelivery('', 'goods')).toBe('15点前下单当天发货，15点后的订单次日发货')
})

test.each<[DeliveredGoods, string]>([
  [{ presellOn: 1, deliveryMsg: '五月发货', expressMsg: '今天发货' }, '五月发货'],
  [{ expressMsg: '今天发货', spotDeliveryMsg: '15:00,0', spotDeliveryTimeType: 0 }, '今天发货'],
  [{ spotDeliveryMsg: '15:00,0', spotDeliveryTimeType: 0 }, '15点前下单当天发货，15点后下单则次日发货'],
  [{ spotDeliveryMsg: '15:00,0', spotCustDeliveryMsg: '三天内发货', spotDeliveryTimeType: 1 }, '三天内发货'],
  [{ spotDeliveryMsg: '16:00,0' }, '16点前下单当天发货，16点后下单则次日发货'],
  [{}, ''],
])('%o is promised: %s', (line, text) => {
  expect(deliveryDate(line)).toBe(text)
})
