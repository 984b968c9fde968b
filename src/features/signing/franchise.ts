import { getSummary } from '@/api/user'
import type { Id } from '@/common/endpoint'

/** Whether the user is a general agent or a VIP customer of the brand at this moment. */
export async function sellsFor(brandsId: Id) {
  const { data } = await getSummary()
  return (data.userVo.userBrandInfos ?? []).some(
    ({ brandId, grade }) => String(brandId) === String(brandsId) && [1, 2].includes(Number(grade)),
  )
}
