// The laboratory's questions, and what may be wrong with the answers.
import type { Activation, PickUp, SamplingKit } from '@/api/flora'
import { isMobile } from '@/common/phone'
import { pageValue } from '@/platform/pages'
import { personal } from '@/session/saved'

const YES_NO = ['是', '否']
const NONE = '无'
/** The questions that are answered by their labels, in the form's order. */
export const QUESTIONS: {
  key: 'jk' | '1027' | '515' | '518' | '1034' | '1581' | '520'
  title: string
  labels: string[]
  several?: true
}[] = [
  { key: 'jk', title: '健康情况', labels: ['差', '一般', '很好'] },
  { key: '1027', title: '是否做过菌群移植', labels: YES_NO },
  { key: '515', title: '大便情况', labels: ['便秘', '腹泻', '粘液脓血便', '正常'] },
  {
    key: '518',
    title: '是否有不适症状（可多选）',
    labels: ['习惯性腹泻症状', '习惯性便秘', '长期睡眠综合征(打鼾、呼吸困难）', '神经衰弱、焦虑、抑郁、失眠', NONE],
    several: true,
  },
  {
    key: '1034',
    title: '是否有慢性病（可多选）',
    labels: ['糖尿病', '高血压', '高血脂', '痛风', '非酒精性脂肪性肝病、乙肝', '心脑血管类疾病', NONE],
    several: true,
  },
  { key: '1581', title: '近期是否使用抗生素', labels: YES_NO },
  { key: '520', title: '近期是否服用益生菌（选填）', labels: YES_NO },
]
export const SEXES = [
  ['男', 2],
  ['女', 1],
] as const

export const emptyAnswers = (): Omit<Activation, 'imeiCode'> => ({
  name: '',
  xb: '',
  1578: '',
  1025: '',
  1026: '',
  chusheng: '',
  jk: '',
  1027: '',
  515: '',
  518: '',
  1034: '',
  1581: '',
})

/** What has been answered so far, for which kit, and how often that was changed. `isRefused`: there is no such kit, and its number may be put right. */
interface Begun {
  imeiCode?: string
  answers?: ReturnType<typeof emptyAnswers>
  changes?: number
  isRefused?: boolean
}
/** The page on which the number is typed keeps them. */
export const begunAnswers = pageValue<Begun>('answers', {})
/** Of identity numbers, by name: they stay in memory. */
export const lastDigits = personal<Record<string, string>>(() => ({}))

export const isTicked = (answer: string | undefined, label: string) => !!answer?.split(',').includes(label)
/** The ticked labels stand in the order of their list. "无" and the others take each other away. */
export const toggledAnswer = (labels: string[], answer: string | undefined, label: string) =>
  labels
    .filter((one) => (one === label ? !isTicked(answer, one) : isTicked(answer, one) && label !== NONE && one !== NONE))
    .join()

const REQUIRED: [keyof ReturnType<typeof emptyAnswers>, string][] = [
  ['name', '请填写姓名'],
  ['xb', '请选择性别'],
  ['1578', '请填写身份证后4位'],
  ['1025', '请填写身高'],
  ['1026', '请填写体重'],
  ['chusheng', '请选择出生年月'],
  ['jk', '请选择健康情况'],
  ['1027', '请选择菌群移植'],
  ['515', '请选择大便情况'],
  ['518', '请选择是否有不适症状'],
  ['1034', '请选择是否有慢性病'],
  ['1581', '请选择近期是否使用抗生素'],
]
const between = (text: string, least: number, most: number) => Number(text) >= least && Number(text) <= most

export function activationProblem(msgData: ReturnType<typeof emptyAnswers>) {
  const missing = REQUIRED.find(([key]) => !msgData[key])
  if (missing) return missing[1]
  if (!between(msgData[1025], 60, 240)) return '请填写正确的身高'
  return between(msgData[1026], 20, 150) ? '' : '请填写正确的体重'
}

export const birthProblem = (date: string, today: string) =>
  date > today ? '所选日期不能大于当前时间' : date < '1903' ? '请选择正确的出生年份' : ''

export function pickUpProblem({ name, areaNum, phone, province, address }: PickUp) {
  if (!name) return '请输入寄件人姓名'
  if (!phone) return '请输入寄件人手机号'
  if (!(areaNum === '86' ? isMobile(phone) : /^\d{6,15}$/.test(phone))) return '请填写正确的手机号'
  if (!province) return '请选择地区'
  return address.length < 5 ? '详细地址至少5个字' : ''
}

export const hasCourier = ({ expressNum }: SamplingKit) => !!expressNum && expressNum !== '0'
