// Pictures and documents on their way to the server.
import { pickPictures, type PickPictures, type PickedFile } from '@/platform/media'
import { upload, type Progress } from '@/platform/transfer'
import type { FileEndpoint, Reply } from './endpoint'
import { msg } from './msg'
import { API_BASE } from './project'
import { authHeaders, loginFailure, loginNow, type Failure } from './request'

const MOST_BYTES = 5242880

/** Rejects without another word: the user has been told, or has changed his mind. */
const quietly = (text = ''): Promise<never> =>
  Promise.reject({ code: 1, msg: text, status: 0, told: true } satisfies Failure)

/** Pictures in picking order. One that stays too large refuses them all. */
export async function choosePictures(options?: PickPictures): Promise<PickedFile[]> {
  const picked = await pickPictures({ ...options, most: MOST_BYTES }).catch(() => quietly())
  if (picked.every(({ size }) => size <= MOST_BYTES)) return picked
  msg.toast('图片太大，无法上传!')
  return quietly()
}

/** The same, as their paths. */
export const chooseImage = async (options?: PickPictures) => (await choosePictures(options)).map(({ path }) => path)

interface UploadRequest {
  /** A path of the business API. */
  url: string
  filePath: string
  /** The form field of the file. */
  name?: string
  formData?: object
  header?: Record<string, string>
  onProgress?: Progress
}

/** Sends one file. Resolves with the server's reply whatever its `code` says: that is the caller's to judge. */
export async function uploadImgRequest<T = string>({
  url,
  name = 'file',
  header,
  ...rest
}: UploadRequest): Promise<Reply<T>> {
  function fail(text: string, ms: number) {
    msg.hideLoading()
    msg.toast(text, ms)
    return quietly(text)
  }
  const token = loginNow()
  const reply = await upload({ ...rest, name, url: API_BASE + url, header: { ...header, ...authHeaders() } }).catch(
    () => undefined,
  )
  if (!reply) return fail('上传失败', 2000)
  try {
    const answer = JSON.parse(reply.body) as Reply<T>
    if (reply.status === 200 || reply.status === 201) return answer
    if (reply.status === 401 && answer.code) {
      msg.hideLoading()
      return loginFailure({ ...answer, status: 401, told: true }, token)
    }
  } catch {
    /* Not the server's own words, but a gateway's. */
  }
  return fail('远程服务器发生错误，请稍候重试！', 3000)
}

/** What the server calls a stored file: a text, or `field` of a record, which may lie in a list or in another record. */
function nameIn(data: unknown, field: string): string {
  if (typeof data === 'string') return data
  if (typeof data !== 'object' || !data) return ''
  return nameIn(Array.isArray(data) ? data[0] : (Reflect.get(data, field) ?? Reflect.get(data, 'data')), field)
}

/** The stored file's address, or another `field` of it; '' where the server hasn't kept any. */
export const storedIn = ({ code, data }: Reply<unknown>, field = 'content_url') => (code ? '' : nameIn(data, field))

interface FileToSend<I> extends Pick<UploadRequest, 'filePath' | 'onProgress'> {
  to: FileEndpoint<I>
  formData?: I & object
  refusal?: string
  field?: string
}

/**
 * Sends one file and resolves with its address. Where the server keeps none the user is told, in its words or in
 * `refusal`, and nothing comes back.
 */
export async function sendFile<I>({ to, refusal, field, ...request }: FileToSend<I>) {
  const reply = await uploadImgRequest<unknown>({ ...request, url: to.declaration.path })
  const stored = storedIn(reply, field)
  if (stored) return stored
  msg.toast((reply.code && (refusal || reply.msg)) || '上传失败', 2000, true)
}
