import { isAge, OLDEST } from '@/common/age'

export const FIGURES = [
  { key: 'age', title: '年龄', unit: '岁', most: OLDEST },
  { key: 'height', title: '身高', unit: 'CM', most: 200 },
  { key: 'weight', title: '体重', unit: 'KG', most: 200 },
] as const
type Figure = (typeof FIGURES)[number]
export type TesterForm = Record<'name' | Figure['key'], string>

/** What a field keeps of a typed number. */
export const limited = (text: string, { most }: Figure) => (Number(text) > most ? String(most) : text)

/** The first thing that the form lacks; empty when it's complete. */
export function testerProblem(form: TesterForm) {
  if (!form.name.trim()) return '请填写姓名'
  const missing = FIGURES.find(({ key }) => !Number(form[key]))
  if (missing) return `请填写${missing.title}`
  return isAge(form.age) ? '' : '请输入正确的年龄'
}
