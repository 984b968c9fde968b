/*
 * Opens the encyclopedia at each depth, from the groups down to food 1007; the names in the
 * queries accompany the ids.
 */
import type { Examples } from '../examples'

export default {
  'organicEncyclopedia/index': { user: '', sees: '叶菜类' },
  'organicEncyclopedia/oneClassification': { query: 'name=时令水果&rootId=2&type=2', sees: '有机浆果类' },
  'organicEncyclopedia/twoClassification': { query: 'title=根茎类&secondGroupId=102&onename=新鲜蔬菜', sees: '胡萝卜' },
  'organicEncyclopedia/foodDetails': { query: 'id=1007', sees: '番茄红素' },
  'organicEncyclopedia/search': { sees: '热门搜索' },
} satisfies Examples
