// A form that was not sent yet: it's there again after a way back, and where it's stored after a reload.
import { reactive, watch, type Ref } from 'vue'
import { sendFile } from '@/common/upload'
import { onUnload } from '@/platform/pages'
import { personal, saved } from '@/session/saved'
import { useUploads, type Slot } from './uploads'

const MOST_DRAFTS = 5

interface Draft<F> {
  of: string
  form: F
}

/** Keeps the latest forms of one kind until they are sent. */
export function keptForms<F extends object>(kept: Ref<Draft<F>[]>) {
  /** `of`: the order or the line that it is about. `former`: what to begin with where there is no draft. */
  return function useForm(of: string, empty: F, former?: Partial<F>) {
    const form = reactive({ ...empty, ...(kept.value.find((draft) => draft.of === of)?.form ?? former) }) as F
    const others = () => kept.value.filter((draft) => draft.of !== of)
    const untouched = JSON.stringify(empty)
    const stop = watch(
      form,
      () => {
        kept.value =
          JSON.stringify(form) === untouched ? others() : [{ of, form: { ...form } }, ...others()].slice(0, MOST_DRAFTS)
      },
      { immediate: true },
    )
    return {
      form,
      /** For a page that closes once it has sent the form. */
      forget() {
        stop()
        kept.value = others()
      },
    }
  }
}

/** The same for forms with pictures, which go to `path`. */
export function drafts<F extends { pictures: string[] }>(name: string, path: string) {
  const useForm = keptForms(saved<Draft<F>[]>(name, []))
  /** Pictures that never arrived; their files end with the app. */
  const unsent = personal(() => new Map<string, Slot<string>[]>())

  return function useDraft(of: string, empty: F, former?: Partial<F>) {
    const { form, forget } = useForm(of, empty, former)
    const uploads = useUploads<string>({
      send: ({ path: filePath }, onProgress) => sendFile({ url: path, filePath, onProgress }),
    })
    const missing = () => uploads.slots.value.filter(({ item }) => item === undefined)
    uploads.start(form.pictures)
    const files = unsent.value
    uploads.slots.value = [...uploads.slots.value, ...(files.get(of) ?? [])]
    // Also those that were on their way when the page was left, and have arrived since.
    watch(
      uploads.items,
      (items) => {
        form.pictures = items
      },
      { immediate: true },
    )
    onUnload(() => {
      files.set(of, missing())
    })

    return {
      form,
      uploads,
      forget,
    }
  }
}
