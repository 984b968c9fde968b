import { createDecipheriv } from 'node:crypto'
import { signingKey } from '@/common/project'

/** Reads a signed or enciphered parameter; what wasn't made with the app's key reads as "". */
export function decipher(text: string) {
  const bytes = Buffer.from(text, 'base64')
  if (!bytes.length || bytes.length % 16) return ''
  const cipher = createDecipheriv('aes-128-cbc', signingKey, signingKey).setAutoPadding(false)
  return Buffer.concat([cipher.update(bytes), cipher.final()])
    .toString()
    .replace(/\0+$/, '')
}

export const fields = (text: string): Record<string, string | undefined> =>
  Object.fromEntries(
    text.split('&').map((pair) => [pair.slice(0, pair.indexOf('=')), pair.slice(pair.indexOf('=') + 1)]),
  )
