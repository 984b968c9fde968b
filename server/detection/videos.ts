// Nothing here can cut a video: a job takes its frames, runs for a moment and answers one of the shop's clips.
import * as api from '@/api/detectionApi'
import { answer, refuse } from '../answer'
import { clip } from '../clips/clips'
import { records } from '../subject'
import { ownPhoto } from './photos'

const JOB_MS = 3000
const LABORATORY = 5
const jobs = records('reportVideos', () => new Map<string, { userId: string; readyAt: number }>())

answer(api.imageTransformVideo, (frames, world) => {
  if (!frames.length) refuse('请先生成报告图片')
  for (const frame of frames) ownPhoto(world, frame)
  const id = crypto.randomUUID()
  jobs(world).set(id, { userId: world.user.id, readyAt: world.now() + JOB_MS })
  return id
})
answer(api.getAsyncJobResult, ({ id }, world) => {
  const job = jobs(world).get(String(id))
  if (job?.userId !== world.user.id) refuse('任务不存在')
  return world.now() < job.readyAt
    ? { status: 'PROCESSING', result: '' }
    : { status: 'PROCESS_SUCCESS', result: JSON.stringify({ VideoUrl: world.origin + clip(LABORATORY).url }) }
})
