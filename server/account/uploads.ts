import { uploadAttachment, uploadCertificate, uploadPicture } from '@/api/user'
import { takesUploads } from '../files'

takesUploads(uploadPicture)
takesUploads(uploadCertificate)
takesUploads(uploadAttachment)
