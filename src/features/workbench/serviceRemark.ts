import { pageValue } from '@/platform/pages'

/** What the store writes on a booking that it confirms, once that is another than the one before. */
export const serviceRemark = pageValue<string | undefined>('serviceRemark', undefined)
