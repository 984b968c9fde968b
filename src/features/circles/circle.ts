// What the pages of one circle share: its record, which also says what the user may do there.
import { computed, shallowRef } from 'vue'
import { chatGroupDetail, type CircleDetail, type Listed, type MemberChange } from '@/api/circleAdmin'
import { latest } from '@/common/latest'
import { bear } from '@/common/request'
import { toItsEnd, usePage, onLoad, onReturn } from '@/platform/pages'

export function circleId() {
  const { query } = usePage()
  return query.chatGroupId ?? query.id ?? ''
}

export function useCircle() {
  const id = circleId()
  const circle = shallowRef<CircleDetail>()
  const reading = latest()

  async function readCircle() {
    const isLatest = reading()
    const { data } = await chatGroupDetail({ id })
    if (isLatest()) circle.value = data
  }
  onLoad(readCircle)
  onReturn(readCircle)

  /**
   * A switch moves at once, and back when the server refuses. One write after the other, so that the last tap holds; each
   * goes over the circle as it stands by then, which others administer too.
   */
  let writing: Promise<unknown> = Promise.resolve()
  const flipping = latest()
  async function flip<K extends keyof CircleDetail>(
    field: K,
    value: CircleDetail[K],
    write: (circle: CircleDetail) => Promise<unknown>,
  ) {
    const before = circle.value![field]
    const isLast = flipping()
    reading()
    circle.value = { ...circle.value!, [field]: value }
    const written = writing.then(() =>
      toItsEnd(async () => {
        await write({ ...(await chatGroupDetail({ id })).data, [field]: value })
        if (isLast()) await readCircle().catch(bear)
      }),
    )
    writing = written.catch(() => (circle.value = { ...circle.value!, [field]: before }))
    await written
  }

  return { id, circle, flip, manages: computed(() => Boolean(circle.value?.isMaster)) }
}

export const memberWrite = ({ chatGroupId, id, userClientIdBindResp: { userId } }: Listed, change: MemberChange) => ({
  chatGroupId,
  id,
  userId,
  ...change,
})
