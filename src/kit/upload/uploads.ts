// Files between the phone and a form: what is on its way, what has arrived, and what is to be tried again.
import { computed, getCurrentInstance, onUnmounted, shallowReactive, shallowRef } from 'vue'
import { msg } from '@/common/msg'
import type { PickedFile } from '@/platform/media'
import { showProgress } from '@/platform/messages'
import { top, usePage, type Page } from '@/platform/pages'
import type { Progress } from '@/platform/transfer'

/** A file in its place among the others. It has an `item` once the server has it. */
export interface Slot<T> {
  key: number
  file?: PickedFile
  item?: T
  failed?: boolean
}

/** Sends a file; nothing comes back when the server refuses it, and its tile stays, as after any failure. */
export type Send<T> = (file: PickedFile, onProgress: Progress) => Promise<T | undefined>

let made = 0
const slot = <T>(given: Omit<Slot<T>, 'key'>): Slot<T> => shallowReactive({ key: ++made, ...given })

/** The files of the open forms, by the pages on which they stand. */
const forms = new Set<{ page: Page; problem: () => string }>()
/** Why the form can't be sent yet: a file of this page hasn't arrived. Every form that takes some asks it, with `isWrong`. */
export const uploadProblem = () =>
  [...forms].map((one) => (one.page === top.value ? one.problem() : '')).find(Boolean) ?? ''

interface Uploads<T> {
  send: Send<T>
  /** Told after each file that arrives and each that is taken away. */
  changed?: (items: T[]) => void
  /** What they are. */
  noun?: () => string
}

export function useUploads<T>({ send, changed = () => {}, noun = () => '图片' }: Uploads<T>) {
  const slots = shallowRef<Slot<T>[]>([])
  if (getCurrentInstance()) {
    const form = {
      page: usePage(),
      problem() {
        if (slots.value.some(({ failed }) => failed)) return `有${noun()}没有上传成功，请重试或删除`
        return slots.value.some(({ item }) => item === undefined) ? `${noun()}上传中，请稍候` : ''
      },
    }
    forms.add(form)
    onUnmounted(() => forms.delete(form))
  }
  const items = computed(() => slots.value.flatMap(({ item }) => (item === undefined ? [] : [item])))
  const drop = ({ key }: Slot<T>) => {
    slots.value = slots.value.filter((other) => other.key !== key)
  }

  /**
   * All at once. Each keeps its place; one that fails takes no other with it. Whoever has left the page hears no more of them:
   * then it answers false.
   */
  async function run(sent: Slot<T>[]) {
    if (!sent.length) return true
    const page = top.value
    const percents = sent.map(() => 0)
    const show = () =>
      page === top.value &&
      showProgress(`${noun()}上传中 ${Math.floor(percents.reduce((sum, one) => sum + one) / sent.length)}%`)
    show()
    await Promise.all(
      sent.map(async (one, at) => {
        one.failed = false
        const progress = (percent: number) => {
          percents[at] = percent
          show()
        }
        one.item = await send(one.file!, progress).catch(() => undefined)
        one.failed = one.item === undefined
        if (!one.failed) changed(items.value)
      }),
    )
    if (page !== top.value) return false
    msg.hideLoading()
    return true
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
      const isHere = await run(fresh)
      return fresh.flatMap(({ item }) => (!isHere || item === undefined ? [] : [item]))
    },
    again: (one: Slot<T>) => run([one]),
    async remove(one: Slot<T>, question = '确定要删除吗？') {
      if (one.item !== undefined && !(await msg.showModal({ content: question })).confirm) return
      drop(one)
      if (one.item !== undefined) changed(items.value)
    },
  }
}
