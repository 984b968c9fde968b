// Six silent clips of five seconds for every subject that shows videos; the last one is wide. record.mjs films them.
import { readFile } from 'node:fs/promises'
import { Hono, type Context } from 'hono'
import { sendFile } from '../files'

const CLIPS = 6

/** Counted from 1, and round again. */
export function clip(number: number) {
  const address = `/dev/clips/${((number - 1) % CLIPS) + 1}`
  return { url: `${address}.mp4`, cover: `${address}.jpg` }
}

/** The address at which the media storage answers a video's first frame. */
export const coverOf = (video: string) => `${video}?x-oss-process=video/snapshot,t_0,f_jpg,w_800,m_fast`
const wantsCover = (c: Context) => c.req.query('x-oss-process')?.startsWith('video/snapshot')

export const routes = new Hono()
routes.get('/dev/clips/:name{[1-6]\\.(?:mp4|jpg)}', async (c) => {
  const name = wantsCover(c) ? c.req.param('name').replace('mp4', 'jpg') : c.req.param('name')
  const bytes = await readFile(new URL(name, import.meta.url))
  return sendFile(c, new Blob([bytes], { type: name.endsWith('mp4') ? 'video/mp4' : 'image/jpeg' }))
})
// Nothing here can look into an uploaded video: it gets a plain cover, and none at its own size ("w_0"), where the
// chat shows the first frame by itself.
routes.get('/dev/files/:name', async (c, next) => {
  if (!wantsCover(c)) return next()
  return c.req.query('x-oss-process')!.includes(',w_0,')
    ? c.body(null, 404)
    : c.redirect('/static/images/ecologyCircle/video-cover.png')
})
