/*
 * Pairs three page paths with the text expected on each, plus a query or user where given.
 */
import type { Examples } from '../examples'

export default {
  'land/getLand/getLand': { sees: '暂无可领取的土地' },
  'land/getLand/landDetail/landDetail': { query: 'id=1', sees: '农场暂未开放' },
  'land/getManure/getBigManure/getBigManure': { user: '', sees: '暂无可领取的肥料' },
} satisfies Examples
