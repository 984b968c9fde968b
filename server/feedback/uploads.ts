import { takesUploads } from '../files'

takesUploads('/user/work-order/upload', {
  answer: ({ address }) => ({ data: { content_url: address, token: address.split('/').at(-1) } }),
})
takesUploads('/user/new-work-order/upload')
