// Whoever has bought at a store's till is its customer.
import { CAME_BY } from '@/api/storeCustomers'
import { makeCustomer } from '../storeCustomers/customers'
import { counterOrderCompleted } from './orders'

counterOrderCompleted.on('store customers', (world, { storeId, buyerId }) =>
  makeCustomer(world, storeId, buyerId, CAME_BY.purchase),
)
