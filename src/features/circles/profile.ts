/*
 * Loads a circle's details and keeps the chosen profile fields as an editable draft. `load` fills
 * both `circle` and the draft from one answer, so until it has run `manages` is false and the
 * fields are empty strings.
 */
import { computed, shallowRef } from 'vue'
import { chatGroupDetail, updateInfo, type CircleDetail, type CircleProfile } from '@/api/circleAdmin'
import { useEdit } from '@/kit/edit/useEdit'
import { usePage } from '@/platform/pages'
import { circleId } from './circle'

/** What the circle says of itself, as a form of these fields. */
export function useCircleProfile(...fields: (keyof CircleProfile)[]) {
  const id = circleId()
  const circle = shallowRef<CircleDetail>()
  const manages = computed(() => Boolean(circle.value?.isMaster))
  // A field the server leaves out becomes '', so the draft has each requested key from the start.
  const formOf = (known: Partial<CircleProfile>) =>
    Object.fromEntries(fields.map((field) => [field, known[field] ?? ''])) as unknown as CircleProfile
  async function read() {
    circle.value = (await chatGroupDetail({ id })).data
    return formOf(circle.value)
  }
  const { draft, isChanged, take, save, forget } = useEdit('circle', formOf({}), {
    // Each of the pages keeps its own changes.
    of: `${id} ${usePage().query.index ?? ''}`,
    read,
    write: (profile) => updateInfo({ id, ...profile }),
    names: { groupName: '圈子名称：', introduction: '圈子介绍：', groupLogoPic: '圈子头像' },
  })
  return { id, circle, manages, draft, isChanged, load: async () => take(await read()), save, forget }
}
