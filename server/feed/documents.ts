// What the seeded posts have attached.
import { Hono } from 'hono'
import type { PostFile } from '@/api/posts'
import { clip } from '../clips/clips'
import { sendFile } from '../files'
import { picture } from '../units'

const PDF = `%PDF-1.1
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj
3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 300 144]/Contents 4 0 R/Resources<</Font<</F<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>>>>>>>endobj
4 0 obj<</Length 43>>stream
BT /F 18 Tf 40 70 Td (Skin care list) Tj ET
endstream endobj
trailer<</Root 1 0 R>>`

export const routes = new Hono()
routes.get('/dev/documents/list.pdf', (c) => sendFile(c, new Blob([PDF], { type: 'application/pdf' })))
routes.get('/dev/documents/diary.csv', (c) =>
  sendFile(c, new Blob(['日期,早,晚\n周一,精华水,面霜\n'], { type: 'text/csv' })),
)

export const attachments: PostFile[] = [
  { url: '/dev/documents/list.pdf', fileName: '换季护肤清单.pdf', fileSize: 86, format: 'pdf' },
  { url: '/dev/documents/diary.csv', fileName: '七天记录表.csv', fileSize: 12.5, format: 'exc' },
  { url: clip(1).url, fileName: '手法演示.mp4', fileSize: 1536, format: 'mp4' },
  { url: picture('goods', 1, '-a'), fileName: '成分表.png', fileSize: 240, format: 'png', Img: true, type: 1 },
]
