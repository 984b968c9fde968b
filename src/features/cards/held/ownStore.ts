import { staffStore } from '@/features/stores/staffStore'
import { bearRefusal } from '@/platform/refusal'

/** The store that the user works in, if any. */
export const ownStoreId = async () => (await staffStore().catch(bearRefusal))?.id
