import { getConfigs } from '@/api/config'
import { configEntry } from '@/session/common'

/** `list2`: goods that can't be ordered together with others, while `switch2` is 1. Without an answer the settings of the last start hold. */
export async function goodsApart() {
  const entry = await getConfigs().then(
    ({ data }) => data.specialProducts,
    () => configEntry('specialProducts'),
  )
  return { switch2: entry?.value === 'on' ? 1 : 0, list2: (entry?.ext1 ?? '').split(',') }
}
