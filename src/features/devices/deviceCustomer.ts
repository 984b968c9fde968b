import type { StoreCustomer } from '@/api/customers'
import { pageValue } from '@/platform/pages'

/** For whom a device was used: somebody else than the customer whom the staff are ordering for. */
export const deviceCustomer = pageValue<Partial<StoreCustomer>>('device customer', {})
