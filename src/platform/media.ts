import { choose } from './choose'
import { getPlatform, inWeChat } from './device'
import { keepFile, openFile } from './files'
import { toast } from './messages'
import { withoutTraces } from './traces'

export interface PickedFile {
  path: string
  name: string
  size: number
}
type Source = 'album' | 'camera'
export interface PickPictures {
  count?: number
  sizeType?: ('original' | 'compressed')[]
  sourceType?: Source[]
  /** In bytes. A phone's camera makes larger ones: they are made smaller. */
  most?: number
}

const keep = (file: File): PickedFile => ({ path: keepFile(file), name: file.name, size: file.size })

interface Choice {
  accept?: string
  count?: number
  camera?: boolean
}
function openWindow({ accept = '', count = 1, camera = false }: Choice) {
  return new Promise<File[]>((resolve, reject) => {
    const input = document.createElement('input')
    input.type = 'file'
    input.accept = accept
    input.multiple = count > 1
    input.hidden = true
    if (camera) input.setAttribute('capture', 'environment')
    input.oncancel = () => {
      input.remove()
      reject(new Error('Nothing was picked'))
    }
    input.onchange = () => {
      input.remove()
      const files = [...input.files!]
      if (files.length > count) toast(`最多只能选择${count}个`)
      resolve(files.slice(0, count))
    }
    document.body.append(input)
    input.click()
  })
}

const opened = (file: File) =>
  new Promise<HTMLImageElement>((resolve, reject) => {
    const picture = new Image()
    picture.onload = () => resolve(picture)
    picture.onerror = () => reject(new Error(`${file.name} can't be drawn`))
    picture.src = URL.createObjectURL(file)
  })
const isPicture = ({ type }: File) => type.startsWith('image/')
/**
 * Those that can be used, the pictures ready to draw with. Of one that is none, or of a kind that this browser can't show, he
 * is told. Rejects when nothing is left.
 */
async function usable(files: File[], areAllPictures = false) {
  const found = await Promise.all(
    files.map(async (file) => ({
      file,
      picture: areAllPictures || isPicture(file) ? await opened(file).catch(() => null) : undefined,
    })),
  )
  const taken = found.filter(({ picture }) => picture !== null)
  const refused = found.length - taken.length
  if (refused) toast(taken.length ? `有${refused}张图片格式不支持，未添加` : '文件格式不支持')
  if (!taken.length) throw new Error('Nothing that was picked can be used')
  return taken
}

/** The phone's own window for files; rejects when the user leaves it. Needs a tap just before. */
export async function pickFiles(choice: Choice) {
  const files = await usable(await openWindow(choice))
  return Promise.all(files.map(async ({ file }) => keep((await withoutTraces(file)) ?? file)))
}

/** Album or camera? iPhones ask by themselves, Android's picture window has no camera. */
async function wantsCamera(sources: Source[], take: string) {
  if (sources.length === 1) return sources[0] === 'camera'
  if (!/Android/.test(navigator.userAgent)) return false
  const chosen = await choose([take, '从相册选择'])
  if (chosen === undefined) throw new Error('Nothing was picked')
  return chosen === 0
}

/** Pictures in picking order; rejects when none is picked that can be drawn. */
export async function pickPictures({
  count = 9,
  sizeType = ['original'],
  sourceType = ['album', 'camera'],
  most = Infinity,
}: PickPictures = {}) {
  const files = await openWindow({ accept: 'image/*', count, camera: await wantsCamera(sourceType, '拍照') })
  return Promise.all(
    (await usable(files, true)).map(async ({ file, picture }) => {
      const plain = await withoutTraces(file)
      // An animation would stand still.
      const stays = /\.gif$/i.test(file.name) || (sizeType.includes('original') && file.size <= most)
      if (plain && stays) return keep(plain)
      const drawn = await drawAnew(picture!, file.name).catch(() => null)
      return keep(drawn && (!plain || drawn.size < plain.size) ? drawn : (plain ?? file))
    }),
  )
}

export async function pickVideo({
  extension = [],
  sourceType = ['album', 'camera'],
}: { extension?: string[]; sourceType?: Source[] } = {}) {
  const accept = extension.length ? extension.map((one) => `.${one.replace(/^\./, '')}`).join() : 'video/*'
  const [video] = await pickFiles({ accept, camera: await wantsCamera(sourceType, '拍摄') })
  return video!
}

/** A picture to draw with; another host must allow that, or what it's drawn on couldn't be saved. */
export async function loadPicture(path: string) {
  const picture = new Image()
  picture.crossOrigin = 'anonymous'
  picture.src = path
  await picture.decode()
  return picture
}

/** Size in px and length in seconds; all 0 for a video that this phone can't play. */
export function videoFacts(path: string) {
  const video = document.createElement('video')
  return new Promise<{ width: number; height: number; seconds: number }>((resolve) => {
    const tell = () =>
      resolve({
        width: video.videoWidth,
        height: video.videoHeight,
        seconds: Number.isFinite(video.duration) ? Math.round(video.duration) : 0,
      })
    video.onloadedmetadata = video.onerror = tell
    // A phone that saves power may load nothing until it's played.
    setTimeout(tell, 2000)
    video.preload = 'metadata'
    video.src = path
  })
}

/** A smaller copy, which stands upright and has no notes; nothing where the phone can't make it. */
async function drawAnew(picture: HTMLImageElement, name: string) {
  await picture.decode()
  const scale = Math.min(1, 1920 / Math.max(picture.naturalWidth, picture.naturalHeight))
  const canvas = document.createElement('canvas')
  canvas.width = picture.naturalWidth * scale
  canvas.height = picture.naturalHeight * scale
  const context = canvas.getContext('2d')!
  // What is transparent would turn black.
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(picture, 0, 0, canvas.width, canvas.height)
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.85))
  return blob && new File([blob], name.replace(/\.\w+$/, '.jpg'), { type: blob.type })
}

/** What an iPhone downloads lies among its files: only its share window leads to the album. */
async function intoAlbum(files: File[]): Promise<'saved' | 'closed' | 'no window'> {
  if (getPlatform() !== 'ios' || !navigator.maxTouchPoints) return 'no window'
  if (!files.every(({ type }) => /^(image|video)/.test(type)) || !navigator.canShare?.({ files })) return 'no window'
  try {
    await navigator.share({ files })
    return 'saved'
  } catch (error) {
    return (error as Error).name === 'AbortError' ? 'closed' : 'no window'
  }
}
function download(file: File) {
  const link = document.createElement('a')
  link.href = keepFile(file)
  link.download = file.name
  link.click()
}

/**
 * Puts pictures and videos (paths, data URLs or addresses) into the phone's album, or among its downloads. False when the
 * user changes his mind.
 */
export async function saveFiles(paths: string[]): Promise<boolean> {
  const found = await Promise.allSettled(paths.map(openFile))
  const files = found.flatMap((one) => (one.status === 'fulfilled' ? one.value : []))
  const outcome = files.length ? await intoAlbum(files) : 'no window'
  if (outcome === 'closed') return false
  if (outcome === 'no window') files.forEach(download)
  const lost = found.find(({ status }) => status === 'rejected') as PromiseRejectedResult | undefined
  if (lost) throw lost.reason
  // It downloads nothing, and doesn't say so.
  if (outcome === 'no window' && inWeChat())
    throw { code: 1, msg: '微信中无法保存，请在浏览器中打开', status: 0, told: false }
  return true
}
export const saveFile = (path: string) => saveFiles([path])

/** The same, with a word on how it went. Whoever changes his mind hears `closed`, or nothing. */
export const saveAndTell = (path: string | Promise<string>, failed = '保存失败', closed = '') =>
  Promise.resolve(path)
    .then(saveFile)
    .then(
      (isSaved) => toast(isSaved ? '保存成功' : closed),
      ({ msg: why = failed }: { msg?: string }) => toast(why),
    )
/** A video is fetched first. */
export async function saveVideo(path: string, failed?: string) {
  const video = await openFile(path).catch(() => undefined)
  if (!video) return toast(failed ?? '失败啦')
  await saveAndTell(keepFile(video), failed ?? '保存失败，请稍后重试')
}
