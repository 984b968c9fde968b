/*
 * Opens the certificate page for a holder, or only shows a toast when there is no picture.
 */
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { hidePhone } from '@/common/phone'
import { nav } from '@/platform/pages'

export interface Certificate {
  img: string
  name: string
  id: Id
}
interface Holder {
  id?: Id
  realName?: string
  nickName?: string
  phone?: string
}

/** It is handed over: an address could put any name on it. */
export function openCertificate(img: string | undefined, { id = '', realName, nickName, phone = '' }: Holder) {
  if (!img) return msg.toast('暂无授权书')
  // Whichever of the three names is the first non-empty one goes through hidePhone.
  return nav.push('/pages/cleanser/authorize', {
    hand: { img, name: hidePhone(realName || nickName || phone), id } satisfies Certificate,
  })
}
