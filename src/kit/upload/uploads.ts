// Files between the phone and a form: what is on its way, what has arrived, and what is to be tried again.
import { computed, shallowReactive, shallowRef } from 'vue'
import { msg } from '@/common/msg'
import { uploadImgRequest } from '@/common/upload'
import type { PickedFile } from '@/platform/media'
import { showProgress } from '@/platform/messages'
import type { Progress } from '@/platform/transfer'

/** A file in its place among the others. It has an `item` once the server has it. */
export interface Slot<T> {
  key: number
  file?: PickedFile
  item?: T
  failed?: boolean
}

/** Sends a file; nothing comes back when the server refuses it. */
export type Send<T> = (file: PickedFile, onProgress: Progress) => Promise<T | undefined>

let made = 0
const slot = <T>(given: Omit<Slot<T>, 'key'>): Slot<T> => shallowReactive({ key: ++made, ...given })

interface Uploads<T> {
  send: Send<T>
  /** Told after each file that arrives and each that is taken away. */
  changed?: (items: T[]) => void
  text?: () => string
}

export function useUploads<T>({ send, changed = () => {}, text = () => '图片上传中' }: Uploads<T>) {
  const slots = shallowRef<Slot<T>[]>([])
  const items = computed(() => slots.value.flatMap(({ item }) => (item === undefined ? [] : [item])))
  const drop = ({ key }: Slot<T>) => {
    slots.value = slots.value.filter((other) => other.key !== key)
  }

  /** All at once. Each keeps its place; one that fails takes no other with it. */
  async function run(sent: Slot<T>[]) {
    if (!sent.length) return
    const percents = sent.map(() => 0)
    const show = () => showProgress(`${text()} ${Math.floor(percents.reduce((sum, one) => sum + one) / sent.length)}%`)
    show()
    await Promise.all(
      sent.map(async (one, at) => {
        one.failed = false
        try {
          one.item = await send(one.file!, (percent) => {
            percents[at] = percent
            show()
          })
          if (one.item === undefined) drop(one)
          else changed(items.value)
        } catch {
          one.failed = true
        }
      }),
    )
    msg.hideLoading()
  }

  return {
    slots,
    items,
    /** What the form already holds. */
    start: (given: readonly T[]) => {
      slots.value = given.map((item) => slot({ item }))
    },
    async add(files: PickedFile[]) {
      const fresh = files.map((file) => slot<T>({ file }))
      slots.value = [...slots.value, ...fresh]
      await run(fresh)
      return fresh.flatMap(({ item }) => (item === undefined ? [] : [item]))
    },
    again: (one: Slot<T>) => run([one]),
    async remove(one: Slot<T>, question = '确定要删除吗？') {
      if (one.item !== undefined && !(await msg.showModal({ content: question })).confirm) return
      drop(one)
      if (one.item !== undefined) changed(items.value)
    },
  }
}

/** The usual way: the reply's `data`. A refusal is told in the server's words, or in `refusal`. */
export async function sendFile<T = string>(
  url: string,
  { path }: PickedFile,
  onProgress: Progress,
  { formData, refusal }: { formData?: Record<string, unknown>; refusal?: string } = {},
) {
  const { code, msg: why, data } = await uploadImgRequest<T>({ url, filePath: path, formData, onProgress })
  if (code === 0 || (code === undefined && data)) return data
  msg.toast(refusal || why || '上传失败', 2000, true)
}
