import { storeInfo } from '@/api/storeManage'

/** The store that the user works in, if any. */
export const ownStoreId = async () => (await storeInfo()).data?.storeInfo?.id
