import { DETECTION_UPLOAD } from '@/api/detectionApi'
import { uploadImgRequest } from '@/common/upload'

/** The picture's address on the server; none when it hasn't arrived. */
export async function uploadPicture(filePath: string) {
  const reply = await uploadImgRequest({ url: DETECTION_UPLOAD, filePath }).catch(() => undefined)
  return reply?.code === 0 ? reply.data : undefined
}
