import { keepFile } from './files'

/** What every phone can play; not every one can record it. */
const FORMATS = ['audio/mp4;codecs=mp4a.40.2', 'audio/mp4']

export interface Recording {
  /** Ends it; the path of the sound file. */
  stop: () => Promise<string>
}

/** Records what the microphone hears; rejects when there is none or it's forbidden. */
export async function recordAudio(): Promise<Recording> {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: true })
  const mimeType = FORMATS.find((type) => MediaRecorder.isTypeSupported(type))
  const recorder = new MediaRecorder(stream, { mimeType })
  const parts: Blob[] = []
  const ended = new Promise<string>((resolve) => {
    recorder.ondataavailable = ({ data }) => parts.push(data)
    recorder.onstop = () => {
      for (const track of stream.getTracks()) track.stop()
      resolve(keepFile(new File(parts, mimeType ? 'voice.m4a' : 'voice.webm', { type: recorder.mimeType })))
    }
  })
  recorder.start()
  return {
    stop() {
      if (recorder.state !== 'inactive') recorder.stop()
      return ended
    },
  }
}

let playing: HTMLAudioElement | undefined

/** Plays a sound in place of the one that plays; resolves when it ends or is stopped. */
export async function playAudio(path: string) {
  stopAudio()
  const sound = (playing = new Audio(path))
  const ended = new Promise((resolve) => {
    sound.onended = sound.onpause = resolve
  })
  await sound.play()
  await ended
}

export const stopAudio = () => playing?.pause()
