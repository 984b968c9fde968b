import { keepFile } from './files'

/** Shows what a camera sees in a video element, until the returned function is called; rejects when there is none or it's forbidden. */
export async function showCamera(video: HTMLVideoElement, facing: 'environment' | 'user' = 'environment', lines = 720) {
  const stream = await navigator.mediaDevices.getUserMedia({
    video: { facingMode: facing, width: { ideal: (lines * 16) / 9 }, height: { ideal: lines } },
  })
  video.srcObject = stream
  video.playsInline = video.muted = true
  const stop = () => {
    for (const track of stream.getTracks()) track.stop()
  }
  await video.play().catch((failure: unknown) => {
    stop()
    throw failure
  })
  return stop
}

/** What the camera sees at this moment, as a picture file. */
export async function takePicture(video: HTMLVideoElement) {
  const canvas = document.createElement('canvas')
  canvas.width = video.videoWidth
  canvas.height = video.videoHeight
  canvas.getContext('2d')!.drawImage(video, 0, 0)
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.9))
  return keepFile(new File([blob!], 'photo.jpg', { type: 'image/jpeg' }))
}

export const hasCamera = async () =>
  (await navigator.mediaDevices?.enumerateDevices().catch(() => []))?.some(({ kind }) => kind === 'videoinput') ?? false
