import { msg } from '@/common/msg'
import { sendOnce } from '@/common/sendOnce'
import { uploadImgRequest } from '@/common/upload'
import type { Line } from './tickets'

/** Nothing when the server won't have it: the user is told. */
export async function uploadPicture<T>(url: string, filePath: string) {
  const { code, msg: why, data } = await uploadImgRequest<T>({ url, filePath })
  if (code === 0) return data
  msg.toast(why || '上传失败')
}

/** Sends a reply once, though its answer may get lost, and shows the conversation as the server then has it. */
export function useReplying(lines: () => Line[], load: () => Promise<unknown>) {
  const ownLines = () => lines().filter(({ own }) => own).length
  /** The reply that may have arrived; other words are a new one. */
  let tried: { what: string; had: number; once: ReturnType<typeof sendOnce> } | undefined
  return async (what: string, send: () => Promise<unknown>) => {
    if (tried?.what !== what) tried = { what, had: ownLines(), once: sendOnce() }
    const { had, once } = tried
    await once(send, () => load().then(() => ownLines() > had))
    // It is sent, whether or not it can be shown.
    await load().catch(() => {})
    tried = undefined
  }
}
