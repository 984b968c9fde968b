import { watch } from 'vue'
import type { FileEndpoint } from '@/common/endpoint'
import { sendFile } from '@/common/upload'
import { onUnload } from '@/platform/pages'
import { personal } from '@/session/saved'
import { useUploads, type Slot } from './uploads'

/** Those that never arrived; their files end with the app. */
const unsent = personal(() => new Map<string, Slot<string>[]>())

/** The pictures of the form that `useDraft()` keeps by that name; they go `to` one place. */
export function useDraftPictures(name: string, form: { pictures: string[] }, to: FileEndpoint<void>) {
  const uploads = useUploads<string>({
    send: ({ path: filePath }, onProgress) => sendFile({ to, filePath, onProgress }),
  })
  const missing = () => uploads.slots.value.filter(({ item }) => item === undefined)
  uploads.start(form.pictures)
  const files = unsent.value
  uploads.slots.value = [...uploads.slots.value, ...(files.get(name) ?? [])]
  // Also those that were on their way when the page was left, and have arrived since.
  watch(
    uploads.items,
    (items) => {
      form.pictures = items
    },
    { immediate: true },
  )
  onUnload(() => {
    files.set(name, missing())
  })
  return uploads
}
