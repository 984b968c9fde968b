import { getUserInfo, keepPersonalData } from '@/api/user'
import { setUserInfo, userInfo } from '@/session/user'
import type { ProfileOwner } from './fields'

export const own: ProfileOwner = {
  /** What other pages show of the user is new at once. */
  async read() {
    const {
      data: { user },
    } = await getUserInfo()
    const { nickName, avatar, birthday } = user
    await setUserInfo({ ...userInfo.value, nickName, avatar, birthday })
    return user
  },
  async save(change) {
    await keepPersonalData(change)
    await setUserInfo({ ...userInfo.value, ...change })
  },
}
