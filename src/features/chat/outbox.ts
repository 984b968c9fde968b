import { dateTime } from '@/common/dates'
import { presentMoment } from '@/platform/clock'
import { pageRef } from '@/platform/pages'

/**
 * What is typed in a conversation, and what is on its way. A text leaves the field at once and goes when those before it have
 * arrived. One that can't be sent comes back, with all behind it; so does what a reload breaks off. `send` answers false where it
 * has refused.
 */
export function useOutbox(send: (text: string) => Promise<unknown>) {
  const typed = pageRef('typed', '')
  const onWay = pageRef<{ content: string; createTime: string }[]>('onWay', [])
  function takeBack() {
    typed.value = [...onWay.value.map(({ content }) => content), typed.value].filter(Boolean).join('\n')
    onWay.value = []
  }
  takeBack()

  async function post() {
    const content = typed.value
    if (!content) return onWay.value.length ? undefined : send('')
    typed.value = ''
    onWay.value = [...onWay.value, { content, createTime: dateTime(presentMoment()) }]
    if (onWay.value.length > 1) return
    try {
      while (onWay.value[0] && (await send(onWay.value[0].content)) !== false) onWay.value = onWay.value.slice(1)
    } finally {
      takeBack()
    }
  }
  return { typed, onWay, post }
}
