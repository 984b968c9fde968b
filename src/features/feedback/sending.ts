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
  const once = sendOnce()
  const ownLines = () => lines().filter(({ own }) => own).length
  let before: number | undefined
  return async (send: () => Promise<unknown>) => {
    const had = (before ??= ownLines())
    await once(send, () => load().then(() => ownLines() > had))
    // It is sent, whether or not it can be shown.
    await load().catch(() => {})
    before = undefined
  }
}
