import { takesUploads } from '../files'

takesUploads('/goods/sign/uploadImage')
