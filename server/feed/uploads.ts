/*
 * Opens the endpoint for post media under the default upload rules.
 */
import { uploadMedia } from '@/api/posts'
import { takesUploads } from '../files'

takesUploads(uploadMedia)
