import { watch } from 'vue'
import { msg } from '@/common/msg'
import { top } from '@/platform/pages'
import { fastLogin } from './login'
import { hasLogin } from './user'

let forget = () => {}

/** Offers a guest the login. `then` is done once, when the guest comes back to this page from that very login. */
export async function askLogin(content: string, then?: () => unknown) {
  forget()
  const { confirm } = await msg.showModal({ title: '温馨提示', content, confirmText: '立即登录' })
  if (!confirm) return
  const page = top.value
  let waiting = true
  const stop = watch(top, (now, before) => {
    if (now === page) void arrive()
    else if (before === page && !now?.route.startsWith('pages/login/')) forget()
  })
  forget = () => {
    waiting = false
    stop()
  }
  async function arrive() {
    const due = waiting && hasLogin.value
    forget()
    if (due) await then?.()
  }
  // The login page may take over, and then this never settles: the button that asked mustn't wait for it.
  void fastLogin().then(arrive)
}

/** The same offer where nothing waits for the login. Whoever registers now is the customer of `refereeId`. */
export async function offerLogin(content = '您还未登录，请先登录!', { title = '提示', refereeId = '' } = {}) {
  if ((await msg.showModal({ title, content, confirmText: '去登录' })).confirm) void fastLogin(refereeId)
}
