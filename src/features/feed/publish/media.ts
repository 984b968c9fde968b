/*
 * Ties the uploads of a form to its fields. Picked files are checked for size and handed to the
 * uploads, whose finished addresses are written back to `form.urls`. Whether the form holds a
 * video or pictures is one flag, shared with the form itself.
 */
import { computed, toRef, watch } from 'vue'
import { uploadMedia } from '@/api/posts'
import { msg } from '@/common/msg'
import { sendFile } from '@/common/upload'
import { useUploads } from '@/kit/upload/uploads'
import { pickPictures, pickVideo, type PickedFile } from '@/platform/media'
import { MOST_PICTURES } from './writing'

const OF_POSTS = {
  to: uploadMedia,
  picture: { bytes: 20971520, tooBig: '请选择大小不超过20M的图片~' },
  video: { bytes: 104857600, tooBig: '请选择大小不超过100M的视频~' },
}
const VIDEO_KINDS = '.mp4 .mpg .mlv .mpe .mpeg .avi .navi .mov .flv .rmvb .3gp .rm .wmv .asf'.split(' ')

/** The pictures of a form, or its video: never both. */
export function useMedia(form: { urls: string[]; isVideo: boolean }, { to, picture, video } = OF_POSTS) {
  // A ref onto the form's own field: setting it in `add` changes the form too.
  const isVideo = toRef(form, 'isVideo')
  const uploads = useUploads<string>({
    noun: () => (isVideo.value ? '视频' : '图片'),
    send: ({ path: filePath }, onProgress) => sendFile({ to, filePath, onProgress }),
  })

  uploads.start(form.urls)
  watch(uploads.items, (urls) => {
    form.urls = urls
  })

  async function add(files: PickedFile[], asVideo: boolean) {
    // A cancelled or failed choice arrives here as an empty list and must leave `isVideo` as it
    // was.
    if (!files.length) return
    isVideo.value = asVideo
    // Told only when as many came through as were picked.
    if ((await uploads.add(files)).length === files.length) msg.toast('上传成功')
  }

  return {
    ...uploads,
    isVideo,
    /** Some are on their way, or have to be sent again. */
    unfinished: computed(() => uploads.slots.value.length > uploads.items.value.length),
    async addPictures() {
      // Slots count, not finished addresses, so pictures still on their way use up places: with 9
      // allowed and 4 slots taken, 5 may be picked.
      const files = await pickPictures({
        count: MOST_PICTURES - uploads.slots.value.length,
        sizeType: ['compressed'],
        sourceType: ['album'],
      }).catch(() => [])
      // One picture that is too big turns down the whole choice; one of exactly 20971520 bytes
      // still passes.
      return files.some(({ size }) => size > picture.bytes) ? msg.toast(picture.tooBig) : add(files, false)
    },
    async addVideo() {
      const file = await pickVideo({ extension: VIDEO_KINDS, sourceType: ['album'] }).catch(() => undefined)
      if (file) return file.size > video.bytes ? msg.toast(video.tooBig) : add([file], true)
    },
  }
}
export type Media = ReturnType<typeof useMedia>
