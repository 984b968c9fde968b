import { userAgentJoinInfo, userOwnInfo } from '@/api/user'
import type { ProfileOwner } from './fields'

/** Somebody whom the user has registered. */
export const customerProfile = (id: string): ProfileOwner => ({
  read: async () => (await userOwnInfo({ id })).data.user,
  save: (change) => userAgentJoinInfo({ ...change, id }),
})
