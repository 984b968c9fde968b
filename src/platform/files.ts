import { getBig, setBig } from './bigStorage'
import { whenGone } from './owner'

// Files have a path, as on a phone: an address that pictures can show and uploads can send, good until the app is closed or its user goes.
const files = new Map<string, Blob>()
whenGone(() => {
  for (const path of files.keys()) URL.revokeObjectURL(path)
  files.clear()
})

export function keepFile(file: Blob) {
  const path = URL.createObjectURL(file)
  files.set(path, file)
  return path
}

/** What lies at a path, a data URL or an address. */
export async function openFile(path: string): Promise<File> {
  const kept = files.get(path)
  if (kept instanceof File) return kept
  const file = kept ?? (await load(path))
  return new File([file], fileName(path, file.type), { type: file.type })
}

async function load(address: string) {
  const reply = await fetch(address, { credentials: 'omit', signal: AbortSignal.timeout(30000) })
  if (!reply.ok) throw new Error(`${address.slice(0, 80)} answered ${reply.status}`)
  return reply.blob()
}

export async function toDataUrl(path: string) {
  const file = await openFile(path)
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(file)
  })
}

/** The name at the end of an address; one by the file's type where the address has none. */
export function fileName(address: string, type = '') {
  const name = /^(?:data|blob):/.test(address)
    ? ''
    : address
        .replace(/[?#].*/, '')
        .split('/')
        .pop()!
  if (!name.includes('.')) return `${name || 'file'}.${type.split(/[/+;]/)[1] || 'bin'}`
  try {
    return decodeURIComponent(name)
  } catch {
    return name
  }
}

/** Bytes with a name: in private windows Safari stores no files. */
interface Stored {
  bytes: ArrayBuffer
  name: string
  type: string
}
export const storeFile = async (key: string, file: File) =>
  setBig(key, { bytes: await file.arrayBuffer(), name: file.name, type: file.type })

/** The path of a stored file, for this start. */
export async function storedFile(key: string) {
  const { bytes, name, type } = (await getBig<Partial<Stored>>(key)) ?? {}
  return bytes && keepFile(new File([bytes], name!, { type }))
}
