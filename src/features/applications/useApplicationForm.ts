// A form whose draft the server keeps: restored at the start, saved when it is left changed, and turned into the application.
import { ref } from 'vue'
import { SAVE, SUBMIT, type Application, type Written } from '@/api/applications'
import type { Id } from '@/common/endpoint'
import { askToKeep, isWrong, msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { accountPhone, plainMobile, splitPhone } from '@/common/phone'
import { copyOf, merge, same } from '@/kit/edit/merge'
import { saveChanges } from '@/kit/edit/saveChanges'
import { useLater } from '@/kit/later'
import { uploadProblem } from '@/kit/upload/uploads'
import { nav, onHide, onLoad, pageRef, toItsEnd, useHold } from '@/platform/pages'
import { bearRefusal } from '@/platform/refusal'
import { sendOnce } from '@/session/sendOnce'
import { hasLogin, userInfo } from '@/session/user'
import { applicationProblem, KINDS, recordsUrl, type Kind } from './kinds'

const NO = 1
const TWICE = {
  content: '这份申请已在别处提交或删除，仍要提交吗？',
  confirmText: '仍要提交',
  wanted: 'cancel',
} as const

/** A server may give back what is empty in another form. */
const filled = (form: object) => Object.entries(form).filter(([, value]) => value)

/** `job`: what a job application is for; a saved one goes to whichever job is open. */
export function useApplicationForm(kind: Kind, job?: () => Pick<Written, 'jobRecruitId' | 'jobTitle'>) {
  const { saved, view, create, remove, fields } = KINDS[kind]
  let owner: Id | undefined
  const formData = pageRef<Written & { countryCode: string }>('form', {
    ...Object.fromEntries(fields.map(({ is, key }) => [key, is === 'yesNo' ? NO : ''])),
    countryCode: '86',
  }).value
  const step = ref<'restoring' | 'editing' | 'sending' | 'closed'>('restoring')
  /** Of the saved application that he goes on with. */
  const id = pageRef<Id>('id')
  /** What was restored, or saved last. */
  const opened = pageRef('opened', copyOf(formData))
  const changed = () => !same(formData, opened.value)

  const savedId = async () => {
    const { data } = await saved()
    return data && data !== '0' ? data : undefined
  }
  function formOf(record: Written): typeof formData {
    const { phone, countryCode } = splitPhone(record.phone)
    return {
      ...opened.value,
      ...Object.fromEntries(fields.flatMap(({ key }) => (record[key] === undefined ? [] : [[key, record[key]]]))),
      ...(phone ? { phone, countryCode } : splitPhone(userInfo.value.phone)),
      ...(record.province && { location: [record.province, record.city, record.area].join('-') }),
      ...(record.resumeUrl && { resumeName: record.resumeName }),
    }
  }
  /** What is saved by now: it may have been begun, written on, sent or deleted on another phone. */
  async function read() {
    const now = await savedId()
    const record = now && (await view({ id: now }).catch(bearRefusal))?.data
    if (!record) return
    id.value = now
    return formOf(record)
  }
  // Nothing is written before what was saved is known: an empty form would take its place.
  onLoad(async () => {
    const found = { ...opened.value, ...((await read()) ?? splitPhone(userInfo.value.phone)) }
    owner = userInfo.value.id
    // After a reload there's more than was saved.
    Object.assign(formData, changed() ? merge(opened.value, formData, found, rules).mine : found)
    opened.value = found
    step.value = 'editing'
  })

  const rules = {
    names: Object.fromEntries(fields.map(({ key, title }) => [key, title])),
    together: [['resumeUrl' as const, 'resumeName' as const]],
    notes: fields.flatMap(({ is, key }) => (is === 'long' ? (key as 'selfIntroduction') : [])),
  }
  /** Brings the form up to date before it's sent. False: there's something to look at first. */
  async function renew() {
    if (!id.value && !(await savedId())) return true
    const ended = await saveChanges({ opened: opened.value }, copyOf(formData), {
      read,
      add: async () => void (id.value = undefined),
      anew: TWICE,
      ...rules,
      together: [...rules.together, ['userName', 'countryCode', 'phone']],
    })
    Object.assign(formData, ended.draft)
    opened.value = copyOf(ended.opened)
    return ended.saved
  }

  /** One write at a time, so that a draft can't arrive after the application. */
  let writing: Promise<unknown> = Promise.resolve()
  function sendFormData(type: typeof SAVE | typeof SUBMIT) {
    const send = async () => {
      // A draft is saved without a question.
      if (type === SAVE) {
        const now = await read()
        if (now) Object.assign(formData, merge(opened.value, formData, now, rules).mine)
        else id.value = undefined
      }
      const state = copyOf(formData)
      await create({ ...written(), type, id: id.value })
      opened.value = state
      if (type === SAVE) id.value ??= await savedId()
      return true
    }
    const done = writing.then(() => toItsEnd(send))
    writing = done.catch(() => {})
    return done
  }
  function written(): Written {
    const { countryCode, phone = '', location = '', ...rest } = formData
    const [province, city, area] = location.split('-')
    const where = fields.some(({ is }) => is === 'region') && { province, city, area }
    return kind === 'recruit'
      ? { ...rest, ...where, location, phone: `${countryCode}-${phone}`, ...job?.() }
      : { ...rest, ...where, phone: accountPhone(phone, countryCode) }
  }

  onHide(() => {
    if (step.value === 'editing' && changed() && hasLogin.value && userInfo.value.id === owner)
      sendFormData(SAVE).catch(() => {})
  })
  const hold = useHold()

  /** The page stays open when it fails, or when there's something to look at first. */
  async function finish(work: () => Promise<unknown>) {
    step.value = 'sending'
    hold(true)
    try {
      const isDone = (await work()) !== false
      step.value = isDone ? 'closed' : 'editing'
      return isDone
    } catch (failure) {
      step.value = 'editing'
      throw failure
    } finally {
      hold(false)
    }
  }

  const later = useLater()
  const once = sendOnce(`application ${kind}`, {
    look: async (newest) => (await KINDS[kind].list(newest)).data.records,
    madeAt: ({ createTime }) => createTime,
    facts: (sent: Written, one: Partial<Application>) => [
      [plainMobile(sent.phone), plainMobile(one.phone)],
      ...(['userName', KINDS[kind].about] as const).map((key) => [sent[key], one[key]] as const),
    ],
    list: { name: '申请记录', url: recordsUrl(kind) },
    about: (sent) => sent[KINDS[kind].about],
  })
  async function saveForm() {
    if (isWrong(uploadProblem())) return
    await finish(() => sendFormData(SAVE))
    // Only a job's form stands until that has been read.
    const reading = kind === 'recruit' ? 2000 : 0
    msg.toast('保存成功！', 2000, reading > 0)
    void later(() => nav.back(), reading)
  }
  async function clearForm() {
    // Another phone may have written on since: that stays.
    async function drop() {
      const now = id.value && (await read())
      if (now && same(filled(now), filled(opened.value))) await remove({ id: id.value! })
    }
    await finish(() => writing.then(drop).catch(() => {}))
    await nav.back()
  }
  return {
    formData,
    step,
    async isEmptyInForm() {
      if (step.value === 'sending') return
      if (step.value !== 'editing' || !(changed() || uploadProblem())) return nav.back()
      const { confirm, cancel } = await askToKeep('保存已填写的内容？', '保存后，下次可以接着填写', '保存')
      if (confirm) await saveForm()
      else if (cancel) await clearForm()
    },
    async submit() {
      if (step.value !== 'editing' || isWrong(uploadProblem() || applicationProblem(kind, formData))) return
      if (
        await finish(() =>
          once(
            written(),
            () => sendFormData(SUBMIT),
            async () => (await renew()) && written(),
          ),
        )
      )
        await nav.replace(pageUrl('cooperation/submitSuccess', { serviceType: kind }))
    },
    async leaveFor(url: string) {
      if (step.value === 'sending') return
      if (step.value === 'editing' && changed()) await finish(() => sendFormData(SAVE))
      await nav.replace(url)
    },
  }
}
