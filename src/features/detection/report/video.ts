// A report as a short video: its blocks become frames, and the server makes a film of them.
import { getAsyncJobResult, imageTransformVideo } from '@/api/detectionApi'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { toPicture } from '@/platform/capture'
import { pageOrigin } from '@/platform/origin'
import type { Pause } from '../poll'
import { uploadPicture } from '../upload'

export const NO_VIDEO = '视频生成失败，请稍后重试'
const ENDED: Record<string, string> = {
  QUEUING: '任务排队中,请稍后重试',
  TIMEOUT_FAILED: '任务超时未处理完成,请稍后重试',
  LIMIT_RETRY_FAILED: '超过最大重试次数',
}

/** Starts a job with the first `maximum` blocks; one more stands in for a frame that gets lost. */
export async function reportFrameCapture(blocks: Element[], maximum: number): Promise<Id | undefined> {
  const shareImageArr: string[] = []
  const wanted = Math.min(maximum, blocks.length)
  for (const block of blocks.slice(0, maximum + 1)) {
    const frame = await toPicture(block).then(uploadPicture, () => undefined)
    if (frame && shareImageArr.push(frame) === wanted) return (await imageTransformVideo(shareImageArr)).data
  }
}

/** The video's address; none when the job has ended without one, or isn't `wanted` any more. */
export async function finishedVideo(id: Id, pause: Pause, wanted: () => boolean) {
  for (await pause(2000); wanted(); await pause(2000)) {
    const { status, result } = (await getAsyncJobResult({ id })).data
    if (status === 'PROCESSING' || !wanted()) continue
    if (status !== 'PROCESS_SUCCESS') return void msg.toast(ENDED[status] ?? NO_VIDEO)
    const { VideoUrl }: { VideoUrl: string } = JSON.parse(result)
    return pageOrigin.startsWith('https:') ? VideoUrl.replace(/^\w+:/, 'https:') : VideoUrl
  }
}

/** How long the shown progress rests at a step: the job doesn't say how far it is. */
export const pauseAtPercent = (percent: number) =>
  percent >= 90 ? 900 : percent >= 80 ? 500 : percent >= 60 ? 300 : 100
