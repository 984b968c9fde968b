export const FIGURES = [
  { key: 'age', title: '年龄', unit: '岁', most: 130, forNegative: 1 },
  { key: 'height', title: '身高', unit: 'CM', most: 200, forNegative: 0 },
  { key: 'weight', title: '体重', unit: 'KG', most: 200, forNegative: 0 },
] as const
type Figure = (typeof FIGURES)[number]
export type TesterForm = Record<'name' | Figure['key'], string>

/** What a field keeps of a typed number. */
export function limited(text: string, { most, forNegative }: Figure) {
  if (Number(text) > most) return String(most)
  return Number(text) < 0 ? String(forNegative) : text
}

/** The first thing that the form lacks; empty when it's complete. */
export function testerProblem(form: TesterForm) {
  if (!form.name.trim()) return '请填写姓名'
  const missing = FIGURES.find(({ key }) => !Number(form[key]))
  return missing ? `请填写${missing.title}` : ''
}
