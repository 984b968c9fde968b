import { uploadPhoto } from '@/api/detectionApi'
import { storedIn, uploadImgRequest } from '@/common/upload'

/** The picture's address on the server; none when it hasn't arrived. */
export async function uploadPicture(filePath: string) {
  const reply = await uploadImgRequest({ url: uploadPhoto.declaration.path, filePath }).catch(() => undefined)
  return reply && storedIn(reply)
}
