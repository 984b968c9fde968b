// Verification codes by message or call: one at a time for each purpose and phone.
import { refuse } from '../refusal'
import { records, control } from '../subject'
import { MINUTE } from '../units'
import type { World } from '../world'

type Text = string | number
interface Phone {
  mobile: Text
  type: string
  countryCode: Text
}

/** The number alone for country code 86, else country code, "-" and number. */
export const account = (mobile: Text, countryCode: Text = '86') =>
  String(countryCode) === '86' ? String(mobile) : `${countryCode}-${mobile}`
const key = ({ mobile, type, countryCode }: Phone) => `${type} ${account(mobile, countryCode)}`

/** Answers the number that will ring, when a call was asked for. */
export function sendCode(world: World, phone: Phone & { isVoiceCode?: Text }) {
  if (!/^\d{6,12}$/.test(String(phone.mobile))) refuse('手机号码有误')
  const code = String(100000 + Math.floor(Math.random() * 900000))
  sentCodes(world).delete(key(phone))
  sentCodes(world).set(key(phone), { code, until: world.now() + 5 * MINUTE })
  if (world.name === 'main')
    console.log(`[back end] The code for ${account(phone.mobile, phone.countryCode)} (${phone.type}) is ${code}`)
  return Number(phone.isVoiceCode) === 1 ? '95013' : ''
}

export function checkCode(world: World, phone: Phone & { code: Text }) {
  const sent = sentCodes(world).get(key(phone))
  if (sent?.code !== String(phone.code)) refuse('验证码错误', 1, 428)
  if (sent.until < world.now()) refuse('验证码已过期，请重新获取', 1, 428)

  prove(world, phone.type, account(phone.mobile, phone.countryCode))
}

const proofs = records('phoneProofs', () => new Map<string, number>())
export const prove = (world: World, type: string, phone: string) =>
  void proofs(world).set(`${world.flow} ${type} ${phone}`, world.now() + 30 * MINUTE)
/** Whether the device that calls has lately given the right code for this phone and purpose. */
export const hasProved = (world: World, type: string, phone: string) =>
  (proofs(world).get(`${world.flow} ${type} ${phone}`) ?? 0) > world.now()

export function useUpCode(world: World, phone: Phone & { code: Text }) {
  checkCode(world, phone)
  sentCodes(world).delete(key(phone))
}

/** Whoever has registered with a code logs in with the same one. */
export function keepForLogin(world: World, phone: Phone & { code: Text }) {
  const sent = sentCodes(world).get(key(phone))!
  useUpCode(world, phone)
  sentCodes(world).set(key({ ...phone, type: 'login' }), sent)
}

/** The last code by purpose and phone. */
export const sentCodes = records('codes', () => new Map<string, { code: string; until: number }>())

control('sms', ({ mobile = '' }: { mobile?: string }, world) => ({
  code: [...sentCodes(world)].findLast(([key]) => key.endsWith(` ${mobile}`))?.[1].code ?? '',
}))
