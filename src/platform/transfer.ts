// Files on their way to a server, or from one.
import { fileName, keepFile, openFile } from './files'
import { asOwnWork } from './work'

/** What hasn't moved for so long has ended. */
const WAIT = 60_000

/** Something that takes long: a promise that can be given up. */
type Task<T> = Promise<T> & { abort: () => void }
export type Progress = (percent: number) => void

/** Ends what hasn't moved for a minute; a slow line may take its time. */
function watchOver(stop: () => void) {
  let timer = setTimeout(stop, WAIT)
  return {
    moved() {
      clearTimeout(timer)
      timer = setTimeout(stop, WAIT)
    },
    ended: () => clearTimeout(timer),
  }
}

interface Upload {
  url: string
  filePath: string
  /** The form field of the file. */
  name: string
  formData?: object
  header?: Record<string, string>
  onProgress?: Progress
}

/** Sends one file as a form; resolves with every reply, its body as text. */
export function upload({
  url,
  filePath,
  name,
  formData = {},
  header = {},
  onProgress,
}: Upload): Task<{ status: number; body: string }> {
  const call = new XMLHttpRequest()
  const control = new AbortController()
  control.signal.onabort = () => call.abort()
  const reply = (async () => {
    const file = await openFile(filePath)
    control.signal.throwIfAborted()
    const form = new FormData()
    for (const [field, value] of Object.entries(formData)) form.append(field, String(value))
    form.append(name, file)

    const watch = watchOver(() => call.abort())
    try {
      return await new Promise<{ status: number; body: string }>((resolve, reject) => {
        call.open('POST', url)
        for (const [field, value] of Object.entries(header)) {
          // The browser writes this one itself, with the boundary between the form's parts.
          if (field.toLowerCase() !== 'content-type') call.setRequestHeader(field, value)
        }
        call.upload.onprogress = ({ loaded, total }) => {
          watch.moved()
          onProgress?.(Math.floor((100 * loaded) / total))
        }
        call.onload = () => resolve({ status: call.status, body: call.responseText })
        call.onerror = call.onabort = () => reject(new Error('The upload got no answer'))
        call.send(form)
      })
    } finally {
      watch.ended()
    }
  })()
  return Object.assign(asOwnWork(reply, true), { abort: () => control.abort() })
}

/** Fetches a file without any login of ours; `path` is where it lies until the app is closed. */
export function download({
  url,
  name,
  onProgress,
}: {
  url: string
  /** In place of the one in its address. */
  name?: string
  onProgress?: Progress
}): Task<{ status: number; path: string }> {
  const control = new AbortController()
  const watch = watchOver(() => control.abort())
  const done = (async () => {
    const reply = await fetch(url, { credentials: 'omit', signal: control.signal })
    const total = Number(reply.headers.get('content-length'))
    const parts: Uint8Array<ArrayBuffer>[] = []
    let loaded = 0
    for (const reader = reply.body!.getReader(); ;) {
      const { done, value } = await reader.read()
      if (done) break
      watch.moved()
      parts.push(value)
      loaded += value.length
      if (total) onProgress?.(Math.min(100, Math.floor((100 * loaded) / total)))
    }
    const type = reply.headers.get('content-type') ?? ''
    return { status: reply.status, path: keepFile(new File(parts, name || fileName(reply.url, type), { type })) }
  })().finally(watch.ended)
  return Object.assign(done, { abort: () => control.abort() })
}
