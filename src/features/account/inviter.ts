import type { Inviter } from '@/api/login'
import { cutWhole } from '@/common/emoji'
import { dealPhone } from '@/common/phone'

/**
 * How a member is called where everybody can read it: the full name only if he allows it, and never the whole phone number.
 * In a narrow place a name has `most` signs.
 */
export function inviterName({ privacyType, realName, nickName, phone }: Inviter, most = Infinity) {
  const name = (String(privacyType) === '1' && realName) || nickName
  if (!name) return dealPhone(phone) ?? ''
  return name.length > most ? `${cutWhole(name, most)}...` : name
}
