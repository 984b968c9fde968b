// The people whom an account registers for services and cards.
import { endpoint, type Id } from '@/common/endpoint'

export interface NewRegistrant {
  realName: string
  idCard: string
  phone: string
  countryCode: string
  /** Binds the person to that card. */
  userCardId?: Id
  /** The customer whose person it is. */
  proxyUserId?: Id
}
/** Answers the new registrant's id. */
export const addBackLoseTalentApi = endpoint<NewRegistrant, Id>('POST /mall/stem-cells/reinfusion-persons/save', {
  quiet: true,
})
