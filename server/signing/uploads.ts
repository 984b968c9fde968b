import { uploadImage } from '@/api/signing'
import { takesUploads } from '../files'

// Guests write letters with pictures too.
takesUploads(uploadImage)
