/*
 * Takes pictures for work orders, one endpoint answering in the older shape.
 */
import { outdatedUploadPicture, uploadWorkOrderPicture } from '@/api/feedback'
import { takesUploads } from '../files'

takesUploads(outdatedUploadPicture, {
  // The token is the kept file's name, by which keptFile finds it again.
  answer: ({ address }) => ({ data: { content_url: address, token: address.split('/').at(-1)! } }),
})
takesUploads(uploadWorkOrderPicture)
