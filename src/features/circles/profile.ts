import { updateInfo, type CircleProfile } from '@/api/circleAdmin'
import { useEdit } from '@/kit/edit/useEdit'
import { useCircle } from './circle'

/** What the circle says of itself, as a form of these fields. */
export function useCircleProfile(...fields: (keyof CircleProfile)[]) {
  const { id, circle, readCircle, manages } = useCircle()
  async function read() {
    await readCircle()
    return Object.fromEntries(fields.map((field) => [field, circle.value![field] ?? ''])) as unknown as CircleProfile
  }
  const { draft, isChanged, take, save } = useEdit(
    'circle',
    { groupName: '', introduction: '', groupLogoPic: '' },
    {
      read,
      write: (profile) => updateInfo({ id, ...profile }),
      names: { groupName: '圈子名称：', introduction: '圈子介绍：', groupLogoPic: '圈子头像' },
    },
  )
  return { id, circle, manages, draft, isChanged, load: async () => take(await read()), save }
}
