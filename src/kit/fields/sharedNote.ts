import type { Ref } from 'vue'
import { msg } from '@/common/msg'
import { bear, inBackground } from '@/common/request'

/**
 * For a note that colleagues write too: nobody overwrites unseen what another has written meanwhile. `before` is what the
 * page knew of it, `standing` asks what stands there now. Before saving, `await isStale()`: then the others' words have
 * come into the text, above what was typed here, and the user has been told to look again.
 */
export function sharedNote(text: Ref<string>, before: string, standing: () => Promise<string | null>) {
  let seen = before
  async function takeOthers() {
    const now = (await standing()) ?? ''
    if (now === seen || now === text.value.trim()) return false
    text.value = text.value === seen ? now : `${now}\n${text.value}`
    seen = now
    return true
  }
  void inBackground(takeOthers).catch(bear)
  return {
    async isStale() {
      const stale = await takeOthers()
      if (stale) msg.toast('同事刚刚修改过备注，请核对后再提交')
      return stale
    },
  }
}
