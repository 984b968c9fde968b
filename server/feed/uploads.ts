import { takesUploads } from '../files'

takesUploads('/circle/dynamic/upload')
