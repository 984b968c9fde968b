import { cbc, gcm } from '@noble/ciphers/aes.js'
import { managedNonce } from '@noble/ciphers/utils.js'
import { signingKey } from './project'

const toText = (bytes: Uint8Array) => btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))

/** Passwords and signed parameters as the server reads them: AES-128-CBC, filled up with zero bytes, in Base64. */
export function encipher(text: string): string {
  const key = new TextEncoder().encode(signingKey)
  const bytes = new TextEncoder().encode(text)
  const padded = new Uint8Array(Math.ceil(bytes.length / 16) * 16)
  padded.set(bytes)
  return toText(cbc(key, key, { disablePadding: true }).encrypt(padded))
}

/** For what lies on the phone while its user is away: it tells nobody whose it is, and only his id opens it. */
const lockOf = (id: string) => managedNonce(gcm)(new TextEncoder().encode(id.padEnd(32).slice(0, 32)))
export const seal = (id: string, value: unknown) =>
  toText(lockOf(id).encrypt(new TextEncoder().encode(JSON.stringify(value))))
/** Nothing where it's somebody else's. */
export function unseal<T>(id: string, sealed: string): T | undefined {
  try {
    const bytes = Uint8Array.from(atob(sealed), (sign) => sign.charCodeAt(0))
    return JSON.parse(new TextDecoder().decode(lockOf(id).decrypt(bytes))) as T
  } catch {
    return undefined
  }
}
