import type { Inviter } from '@/api/login'
import { cutWhole } from '@/common/emoji'
import { dealPhone } from '@/common/phone'

/** How a member is called where everybody can read it: the full name only if he allows it, and never the whole phone number. */
export const inviterName = ({ privacyType, realName, nickName, phone }: Inviter) =>
  (String(privacyType) === '1' && realName) || nickName || dealPhone(phone) || ''

/** For a narrow place. */
export const shorten = (name: string) => (name.length > 10 ? `${cutWhole(name, 10)}...` : name)
