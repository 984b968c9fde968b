/*
 * Two labelled lists of choices, for a card's validity and its state; '' sets no limit, while 0 is
 * a choice of its own.
 */
import { CARD } from '@/api/serviceCards'

export const VALIDITIES = {
  label: '卡片期限',
  entries: [
    { id: '', name: '不限期限' },
    { id: 0, name: '按年限' },
    { id: 1, name: '按月份' },
    { id: 2, name: '按日期' },
  ],
}
export const CARD_STATES = {
  label: '卡片状态',
  entries: [
    { id: '', name: '不限状态' },
    { id: CARD.inUse, name: '使用中' },
    { id: CARD.refunded, name: '已退款' },
    { id: CARD.expired, name: '已过期' },
  ],
}
