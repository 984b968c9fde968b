import { uploadAttachment } from '@/api/user'
import type { FileEndpoint } from '@/common/endpoint'
import { sendFile } from '@/common/upload'
import { NOUN, pick, type Kind, type Limits } from './picking'
import { useUploads, type Send } from './uploads'

/** A file as forms keep it; its name and size are as the phone gave them. */
export interface UploadedFile {
  file: string
  name: string
  size: number
}

interface Target {
  /** Videos always go to the same place. */
  uploadImgURL?: FileEndpoint<{ type?: string } | void>
  /** What kind of picture it is, where the server asks. */
  formDataParams?: string
}

export const sender =
  (kind: Kind, { uploadImgURL = uploadAttachment, formDataParams }: Target): Send<UploadedFile> =>
  async (picked, onProgress) => {
    const formData = kind === 'img' && formDataParams ? { type: formDataParams } : undefined
    const to = kind === 'video' ? uploadAttachment : uploadImgURL
    const file = await sendFile({ to, filePath: picked.path, formData, onProgress })
    return file === undefined ? undefined : { file, name: picked.name, size: picked.size }
  }

export const upload = {
  /** Lets the user pick files of one kind and sends them. Resolves with those that have arrived, in picking order. */
  async open({ type, ...options }: { type: Kind } & Limits & Target) {
    const { add } = useUploads<UploadedFile>({ noun: () => NOUN[type], send: sender(type, options) })
    return add(await pick(type, options))
  },
}
