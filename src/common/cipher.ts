import { cbc } from '@noble/ciphers/aes.js'
import { signingKey } from './project'

/** Passwords and signed parameters as the server reads them: AES-128-CBC, filled up with zero bytes, in Base64. */
export function encipher(text: string): string {
  const key = new TextEncoder().encode(signingKey)
  const bytes = new TextEncoder().encode(text)
  const padded = new Uint8Array(Math.ceil(bytes.length / 16) * 16)
  padded.set(bytes)
  return btoa(String.fromCharCode(...cbc(key, key, { disablePadding: true }).encrypt(padded)))
}
