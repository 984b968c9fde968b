// What the seeded posts have attached.
import { Hono } from 'hono'
import type { PostFile } from '@/api/posts'
import { clip } from '../clips/clips'
import { sendFile } from '../files'
import { sendPdf } from '../pdf'
import { picture } from '../units'

export const routes = new Hono()
routes.get('/dev/documents/list.pdf', (c) =>
  sendPdf(c, '换季护肤清单', '早：温和洁面、精华水、防晒', '晚：卸妆、精华、面霜'),
)
routes.get('/dev/documents/diary.csv', (c) =>
  sendFile(c, new Blob(['日期,早,晚\n周一,精华水,面霜\n'], { type: 'text/csv' })),
)

/**
 * The first two urls repeat the route paths above by hand, so a path changed in one place must
 * change in the other. The seed hangs this one array on both the guide and the first video, so the
 * two posts share it.
 */
export const attachments: PostFile[] = [
  { url: '/dev/documents/list.pdf', fileName: '换季护肤清单.pdf', fileSize: 86, format: 'pdf' },
  { url: '/dev/documents/diary.csv', fileName: '七天记录表.csv', fileSize: 12.5, format: 'exc' },
  { url: clip(1).url, fileName: '手法演示.mp4', fileSize: 1536, format: 'mp4' },
  { url: picture('goods', 1, '-a'), fileName: '成分表.png', fileSize: 240, format: 'png', type: 1 },
]
