import { getChatUserList, updateChatUser, type Member, type MemberChange } from '@/api/circleAdmin'
import { actAsSeen } from '@/kit/edit/saveChanges'
import { memberWrite } from './circle'

const until = ({ userLimit, estoppelEndTime }: Member) => (userLimit && estoppelEndTime) || ''

/** Mutes members of one circle, or lets them speak. False: another administrator was quicker, and his word holds. */
export function changeMute(members: Member[], change: MemberChange) {
  const each = (of: (one: Member) => string) => Object.fromEntries(members.map((one) => [one.id, of(one)]))
  return actAsSeen(each(until), {
    async read() {
      const { data } = await getChatUserList({ chatGroupId: members[0]!.chatGroupId, userLimit: 1 })
      return each((member) => until(data.find(({ id }) => id === member.id) ?? member))
    },
    write: () => updateChatUser(members.map((one) => memberWrite(one, change))),
    names: each(({ userClientIdBindResp: { nickName } }) => `${nickName}禁言至：`),
  })
}
