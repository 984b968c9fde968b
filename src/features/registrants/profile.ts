// The health profile: its questions, how a record fills the form, what is still missing, and what is sent.
import type { Habit, KeptProfile, Profile, ProfileCode, ProfileSwitch, ProfileText } from '@/api/registrants'
import { isAge } from '@/common/age'
import { splitList } from '@/common/util'

export interface Option {
  id: string
  name: string
}
/**
 * The place of a name is its code: options('女', '男') gives 女 '0' and 男 '1'. Inserting or moving a
 * name would change the meaning of codes already stored.
 */
const options = (...names: string[]): Option[] => names.map((name, id) => ({ id: String(id), name }))

export const SEXES = options('女', '男')
export const OCCUPATIONS = options(
  '其它',
  '高级管理者',
  '管理人员',
  '营销人员',
  '传媒业者',
  '教育业者',
  '科研人员',
  'IT业者',
  '文艺业者',
  '司机',
  '零售/服务业者',
  '体力工作者',
  '离退休人员',
  '自由职业',
)
export const RELATIONS = options('家人', '朋友', '同事', '其它')
export const CONSTITUTIONS = options(
  '平和质',
  '气虚质',
  '阳虚质',
  '阴虚质',
  '痰湿质',
  '湿热质',
  '血瘀质',
  '气郁质',
  '特禀质',
  '体质不清楚',
)
export const THERAPIES = options('健康定制', '免疫力健康定制')
/**
 * The answers are listed in the order shown. For exerciseHabit that differs from the codes: the
 * first has '3' written by hand, and the spread ones after it count from '0' to '2'.
 */
export const HABITS: { field: Habit; label: string; answers: Option[] }[] = [
  { field: 'psychologicalPressure', label: '心理压力', answers: options('大', '一般', '小') },
  { field: 'sleepQuality', label: '睡眠情况', answers: options('很差', '差', '一般', '良好') },
  { field: 'eatingHabits', label: '饮食习惯', answers: options('素食者', '肉食者', '其他') },
  { field: 'drinkingHabits', label: '饮酒习惯', answers: options('不饮', '适量', '过度（高度白酒每日>一两）') },
  { field: 'smokingHistory', label: '吸烟史', answers: options('不吸', '偶尔吸', '经常吸', '已戒烟', '被动吸') },
  {
    field: 'exerciseHabit',
    label: '运动习惯',
    answers: [{ id: '3', name: '从没锻炼过' }, ...options('每周锻炼次数≤2次', '每周锻炼3~4次', '每周锻炼≥5次')],
  },
  {
    field: 'exerciseTime',
    label: '每次锻炼时间',
    answers: options('锻炼时间≤20分钟', '锻炼时间21-40分钟', '锻炼时间41-60分钟', '锻炼时间＞60分钟'),
  },
]
/**
 * Comparing as strings lets 0 and '0' find the same answer. Null, undefined or an unknown code
 * match no id and give an empty string, which fill uses as its test for a known code.
 */
export const answerName = (answers: Option[], code: string | number | null | undefined) =>
  answers.find(({ id }) => id === String(code))?.name ?? ''

const HELPS = '有助于专家更详细的了解您'
export const TEXTS: Record<ProfileText, { name: string; tips: string; maxLength: number }> = {
  physicalHealthThreeMonths: { name: '近3个月的身体健康状况', tips: `必填，${HELPS}`, maxLength: 2000 },
  ownMedicalHistory: { name: '本人病史', tips: `选填，${HELPS}`, maxLength: 2000 },
  familyMedicalHistory: { name: '家族病史', tips: `选填，${HELPS}`, maxLength: 2000 },
  stemCellHistoryFactory: { name: '提供厂家', tips: '必填，输入厂家名称', maxLength: 20 },
  stemCellHistoryDesc: { name: '健康定制治疗情况', tips: '必填，详细描述治疗时的情况', maxLength: 1000 },
  ownAllergyDesc: { name: '本人过敏史', tips: '必填，请详细描述本人的过敏源', maxLength: 1000 },
  drugAllergyDesc: { name: '药物过敏史', tips: `必填，${HELPS}`, maxLength: 1000 },
}

export interface Contact {
  name: string
  phone: string
  relation: string
}
export const noContact = (): Contact => ({ name: '', phone: '', relation: '' })

/**
 * The fields held as strings. Switches are taken out because the form keeps them as booleans, and
 * profileOf turns them back into codes.
 */
type Field = Exclude<ProfileCode | ProfileText | 'email', ProfileSwitch>
export type ProfileForm = Record<Field, string> &
  Record<ProfileSwitch, boolean> & { phone: string; contacts: Contact[]; imgList: string[]; questionsIds: string[] }

/** What a switch asks for while it is on. */
const ASKS: Record<ProfileSwitch, Field[]> = {
  ownAllergy: ['ownAllergyDesc'],
  drugAllergy: ['drugAllergyDesc'],
  isStemCellHistory: ['stemCellHistoryType', 'stemCellHistoryFactory', 'stemCellHistoryDesc'],
}
/**
 * The order of ASKS carries over to the groups in SHARED.together and to the loops in fill and
 * profileOf.
 */
const SWITCHES = Object.keys(ASKS) as ProfileSwitch[]
/** For those who change a profile at the same time. */
export const SHARED = {
  names: {
    phone: '手机号：',
    sex: '性别',
    age: '年龄：',
    email: '邮箱：',
    occupation: '职业',
    contacts: '联系人',
    ownConstitution: '本人体质',
    ...(Object.fromEntries(HABITS.map(({ field, label }) => [field, label])) as Record<Habit, string>),
    ...(Object.fromEntries(Object.entries(TEXTS).map(([field, { name }]) => [field, name])) as Record<
      ProfileText,
      string
    >),
    ownAllergy: '过敏史',
    drugAllergy: '药物过敏史',
    isStemCellHistory: '健康定制治疗',
    imgList: '病史图片',
    questionsIds: '预约意向',
  },
  together: SWITCHES.map((name) => [name, ...ASKS[name]]),
  notes: Object.keys(TEXTS) as ProfileText[],
}
const HABIT_FIELDS = HABITS.map(({ field }) => field)

/**
 * Builds new arrays and a new contact at each call, so two forms never share them. The one blank
 * contact makes the health step incomplete until it is filled in or replaced.
 */
export const emptyForm = (): ProfileForm => ({
  phone: '',
  sex: '',
  age: '',
  email: '',
  occupation: '',
  ownConstitution: '',
  psychologicalPressure: '',
  sleepQuality: '',
  eatingHabits: '',
  drinkingHabits: '',
  smokingHistory: '',
  exerciseHabit: '',
  exerciseTime: '',
  physicalHealthThreeMonths: '',
  ownMedicalHistory: '',
  familyMedicalHistory: '',
  ownAllergy: false,
  ownAllergyDesc: '',
  drugAllergy: false,
  drugAllergyDesc: '',
  isStemCellHistory: false,
  stemCellHistoryType: '',
  stemCellHistoryFactory: '',
  stemCellHistoryDesc: '',
  contacts: [noContact()],
  imgList: [],
  questionsIds: [],
})

/**
 * Empty text, broken JSON and JSON that is not a list all end in the catch and give an empty list,
 * which fill takes as no contacts. Numeric phones and relations become strings, so relation 0
 * turns into '0' and counts as an answer.
 */
function contactsOf(json: string): Contact[] {
  try {
    return JSON.parse(json).map(({ name, phone, relation }: Partial<Contact>) => ({
      name: name ?? '',
      phone: String(phone ?? ''),
      relation: String(relation ?? ''),
    }))
  } catch {
    return []
  }
}

/** Writes a record, or a draft after it, into the form. What it leaves empty stays, but for the three free texts. */
export function fill(form: ProfileForm, kept: KeptProfile) {
  // Only null and undefined become empty; a numeric 0 becomes '0', which is truthy, so the tests
  // below do not mistake it for a missing answer.
  const text = (field: Field | ProfileSwitch) => String(kept[field] ?? '')
  for (const field of ['age', 'email'] as const) form[field] = text(field) || form[field]
  // A code is taken over only if its list knows it. Occupation 99 over '0' leaves '0', and so does
  // an empty one.
  for (const { field, answers } of [
    ...HABITS,
    { field: 'sex', answers: SEXES },
    { field: 'occupation', answers: OCCUPATIONS },
    { field: 'ownConstitution', answers: CONSTITUTIONS },
  ] as const)
    if (answerName(answers, text(field))) form[field] = text(field)
  // Written even when empty, so that a draft can clear a text the record had.
  for (const field of ['physicalHealthThreeMonths', 'ownMedicalHistory', 'familyMedicalHistory'] as const)
    form[field] = text(field)
  // A switch with no value is skipped along with its details, but '0' passes the filter. The
  // details are then overwritten too: ownAllergy 0 with a null description over '花粉' gives false
  // and an empty text.
  for (const name of SWITCHES.filter(text)) {
    form[name] = text(name) === '1'
    for (const field of ASKS[name]) form[field] = text(field)
  }
  const contacts = contactsOf(kept.contactJson ?? '')
  // An empty or unreadable list keeps the contacts already in the form, as do the missing pictures
  // and intents below.
  if (contacts.length) form.contacts = contacts
  if (kept.ownMedicalHistoryImgs) form.imgList = splitList(kept.ownMedicalHistoryImgs)
  if (kept.questionsIds?.length) form.questionsIds = kept.questionsIds.map(String)
  return form
}

export type Step = 'health' | 'intent'
export type Missing = Field | 'contacts' | 'questionsIds'

/**
 * Returns the names of unanswered fields in a fixed order, and an empty list means the step is
 * complete. Each step reports only its own fields, so a whole profile needs both.
 */
export function missingIn(form: ProfileForm, step: Step): Missing[] {
  // Details are required only under a switch that is on.
  const asked = (...names: ProfileSwitch[]) => names.flatMap((name) => (form[name] ? ASKS[name] : []))
  // Text made of spaces alone counts as empty.
  const empty = (...fields: Field[]) => fields.filter((field) => !form[field].trim())
  if (step === 'intent')
    return [...empty(...asked('isStemCellHistory')), ...(form.questionsIds.length ? [] : ['questionsIds' as const])]
  // One half-filled contact is enough to report contacts, while an empty list passes.
  const contactsAreWhole = form.contacts.every(({ name, phone, relation }) => name && phone && relation)
  return [
    ...empty('sex'),
    ...(isAge(form.age) ? [] : ['age' as const]),
    ...empty(
      'occupation',
      ...HABIT_FIELDS,
      'ownConstitution',
      ...asked('ownAllergy', 'drugAllergy'),
      'physicalHealthThreeMonths',
    ),
    ...(contactsAreWhole ? [] : ['contacts' as const]),
  ]
}

/** The phone is sent beside it, once the profile is complete. */
export function profileOf(profile: ProfileForm): Profile {
  // Takes phone out of what is sent, and takes out contacts and imgList because they go under
  // other names, as JSON and as a comma-joined string.
  const { phone: _, contacts, imgList, ...form } = profile
  // The empty switch values change these fields from boolean to string; the loop below then gives
  // each its '1' or '0'.
  const sent = {
    ...form,
    ownAllergy: '',
    drugAllergy: '',
    isStemCellHistory: '',
    contactJson: JSON.stringify(contacts),
    ownMedicalHistoryImgs: imgList.join(),
  }
  // Blanks the details of each switch that is off. Only the copy is changed, so the form keeps the
  // text in case the switch is turned on again.
  for (const name of SWITCHES) {
    sent[name] = form[name] ? '1' : '0'
    if (!form[name]) for (const field of ASKS[name]) sent[field] = ''
  }
  return sent
}
