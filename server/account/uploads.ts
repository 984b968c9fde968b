import { takesUploads } from '../files'

takesUploads('/user/upload')
takesUploads('/user/certification/upload')
takesUploads('/user/updateReferre/upload')
