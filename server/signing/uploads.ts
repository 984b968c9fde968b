import { takesUploads } from '../files'

// Guests write letters with pictures too.
takesUploads('/goods/sign/uploadImage', { open: true })
