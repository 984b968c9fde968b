import { getStoreOpenType } from '@/api/storeMall'
import type { Id } from '@/common/endpoint'

/** What the store bills, under the server's names and in its order. */
export async function storeBusinesses(storeId: Id) {
  const { data } = await getStoreOpenType({ storeId })
  return Object.entries(data?.storeType ?? {}).map(([name, type]) => ({ name, id: Number(type) }))
}
export type Businesses = Awaited<ReturnType<typeof storeBusinesses>>
