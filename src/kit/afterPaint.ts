import { onMounted, ref } from 'vue'
import { painted } from '@/platform/idle'

/** False for the first frame: what waits for it lets the rest come sooner. */
export function useAfterPaint() {
  const done = ref(false)
  onMounted(async () => {
    await painted()
    done.value = true
  })
  return done
}
