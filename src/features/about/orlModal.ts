import { showOverlay } from '@/platform/overlay'

export interface UpdateOffer {
  content?: string
  /** Without it there is no way but forward. */
  cancelText?: string
  confirmText?: string
}

/** Asks whether to update now. Where nothing else is offered, the question comes back until it is answered. */
export async function orlModal({ content = '更新', confirmText = '确定', cancelText }: UpdateOffer): Promise<boolean> {
  const { default: OrlModal } = await import('./OrlModal.vue')
  const agreed = await showOverlay<boolean>(OrlModal, { content: content || '更新', confirmText, cancelText }, 'clear')
  return agreed ?? (cancelText ? false : orlModal({ content, confirmText }))
}
