/*
 * Opens the pages for choosing and paying a card; serviceCard has no query because only the cards
 * journey reaches it.
 */
import type { Examples } from '../examples'

export default {
  'stemCells/serviceCardDetail': { query: 'id=4202&storeId=3005', sees: '卡项权益' },
  'stemCells/serviceCard': { journey: 'cards' },
  'stemCells/serviceReplaceCard': { sees: '焕活体验卡' },
  'stemCells/payOffSuccess': { query: 'orderId=913', sees: '开卡913' },
  'stemCellsCloud/cardPaymentSucceeded': { query: 'orderId=46650001&cardType=0', sees: '开卡回执' },
} satisfies Examples
