// What the tools of the chat let the user choose from the phone. Leaving a picker chooses nothing.
import { choose } from '@/platform/choose'
import { pickDocuments } from '@/platform/documents'
import { pickPictures, pickVideo, videoFacts, type PickedFile } from '@/platform/media'
import { getFileType } from './files'
import type { Draft } from './sending'

/**
 * Pictures are allowed here too; `chooseFile` turns them into 'IMAGE' drafts, so they meet that
 * kind's size limit.
 */
const DOCUMENTS = ['doc', 'docx', 'xls', 'xlsx', 'ppt', 'pptx', 'pdf', 'jpg', 'jpeg', 'png']

/**
 * `content` is a path on the phone at this stage; `send` replaces it with the server's address
 * after the upload.
 */
const draft = (msgType: Draft['msgType'], { path, name, size }: PickedFile): Draft => ({
  msgType,
  content: path,
  fileName: name,
  fileSize: size,
})

export async function chooseMedia(): Promise<Draft[]> {
  const kind = await choose(['图片', '视频'])
  // A picker that rejects counts as nothing chosen: the caller gets an empty list, not an error.
  if (kind === 0) return (await pickPictures().catch(() => [])).map((picture) => draft('IMAGE', picture))
  // Any answer other than 0 or 1 leaves `video` false.
  const video = kind === 1 && (await pickVideo().catch(() => undefined))
  if (!video) return []
  const { seconds, width, height } = await videoFacts(video.path)
  return [{ ...draft('VIDEO', video), videoTime: seconds, videoWidth: width, videoHeight: height }]
}

export const chooseFile = async () =>
  (await pickDocuments({ extensions: DOCUMENTS }).catch(() => [])).map((file) =>
    draft(getFileType(file.name) === 'image' ? 'IMAGE' : 'FILE', file),
  )
