/*
 * Turns the server's start of a WeChat payment into what WeChat's window is opened with, passing
 * on a given signature or making one with MD5 from the key.
 */
import { asOwnWork } from '@/platform/pages'
import type { SignedPayment } from '@/platform/wechat'

export type WeChatStart = Pick<SignedPayment, 'appid' | 'timestamp' | 'noncestr'> &
  Partial<SignedPayment> & { prepayid?: string; key?: string }

/** The server signs. An older one sends its key instead, which is used here and goes no further. */
export async function signedForWeChat({
  appid,
  timestamp,
  noncestr,
  prepayid,
  key,
  ...given
}: WeChatStart): Promise<SignedPayment> {
  const payment = {
    appid,
    timestamp,
    noncestr,
    package: given.package ?? `prepay_id=${prepayid}`,
    signType: given.signType ?? 'MD5',
  }
  if (given.paySign) return { ...payment, paySign: given.paySign }
  const [{ md5 }, { bytesToHex, utf8ToBytes }] = await asOwnWork(
    Promise.all([import('@noble/hashes/legacy.js'), import('@noble/hashes/utils.js')]),
  )
  // WeChat signs the fields in alphabetical order with the key at the end; another order gives
  // another signature. The package and the type returned below repeat what was signed here,
  // whatever was given.
  const text = `appId=${appid}&nonceStr=${noncestr}&package=prepay_id=${prepayid}&signType=MD5&timeStamp=${timestamp}&key=${key}`
  return {
    ...payment,
    package: `prepay_id=${prepayid}`,
    signType: 'MD5',
    paySign: bytesToHex(md5(utf8ToBytes(text))).toUpperCase(),
  }
}
