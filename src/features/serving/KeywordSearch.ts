/*
 * Exports SearchInput with its whenEmpty text preset to ask for a keyword.
 */
import SearchInput from '@/kit/bars/SearchInput.vue'
import { preset } from '@/kit/preset'

export default preset(SearchInput, { whenEmpty: '请输入关键词后再搜索' })
