/** How a customer's order is paid in the store. */
export const STORE_COLLECTS = '2'
export const CUSTOMER_SCANS = '0'
export type PayWay = typeof STORE_COLLECTS | typeof CUSTOMER_SCANS
