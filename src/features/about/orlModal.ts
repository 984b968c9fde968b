import { showOverlay } from '@/platform/overlay'
import { forApp } from '@/platform/pages'

interface UpdateOffer {
  content?: string
  /** Without it there is no way but forward. */
  cancelText?: string
  confirmText?: string
}

/** Where nothing else is offered, the question comes back until it is answered. */
async function ask({ content = '更新', confirmText = '确定', cancelText }: UpdateOffer): Promise<boolean> {
  const props = { content: content || '更新', confirmText, cancelText }
  const agreed = await forApp(() => showOverlay<boolean>(() => import('./OrlModal.vue'), props, 'clear'))
  return agreed ?? (cancelText ? false : ask(props))
}

let asking: Promise<boolean> | undefined
/** Asks whether to update now, wherever the user is, and only once at a time. */
export const orlModal = (offer: UpdateOffer) =>
  (asking ??= ask(offer).finally(() => {
    asking = undefined
  }))
