// A form whose draft the server keeps: restored at the start, saved when it is left changed, and turned into the application.
import { ref } from 'vue'
import { SAVE, SUBMIT, type Written } from '@/api/applications'
import type { Id } from '@/common/endpoint'
import { askToKeep, isWrong, msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { accountPhone, splitPhone } from '@/common/phone'
import { copyOf, knownOf, merge, same } from '@/kit/edit/merge'
import { saveChanges } from '@/kit/edit/saveChanges'
import { useDraft } from '@/kit/edit/useDraft'
import { useLater } from '@/kit/later'
import { uploadProblem } from '@/kit/upload/uploads'
import { sameUser } from '@/platform/owner'
import { nav, onHide, onLoad, toItsEnd, useHold } from '@/platform/pages'
import { bearRefusal } from '@/platform/refusal'
import { behind } from '@/platform/work'
import { sendOnce } from '@/session/sendOnce'
import { hasLogin, userInfo } from '@/session/user'
import { applicationProblem, KINDS, recordsUrl, type Kind } from './kinds'

const NO = 1
const TWICE = {
  content: '这份申请已在别处提交或删除，仍要提交吗？',
  confirmText: '仍要提交',
  wanted: 'cancel',
} as const

/** One write at a time, so that a draft can't arrive after the application; also one of a page that was left. */
let writing: Promise<unknown> = Promise.resolve()

/** A server may give back what is empty in another form. */
const filled = (form: object) => Object.entries(form).filter(([, value]) => value)

/** `job`: what a job application is for; a saved one goes to whichever job is open. */
export function useApplicationForm(kind: Kind, job?: () => Pick<Written, 'jobRecruitId' | 'jobTitle'>) {
  const { saved, view, create, remove, fields } = KINDS[kind]
  let owner: Id | undefined
  const empty: Written & { countryCode: string } = {
    ...Object.fromEntries(fields.map(({ is, key }) => [key, is === 'yesNo' ? NO : ''])),
    countryCode: '86',
  }
  /** `opened`: what was restored, or saved last, as `id`. `sent`: what nobody has answered yet. */
  const { form: kept, forget } = useDraft(
    `application ${kind}`,
    { form: empty, opened: empty, sent: null as typeof empty | null, id: '' as Id },
    [],
    ({ form, opened }) => !same(form, opened),
  )
  const { form: formData } = kept
  const once = sendOnce(`application ${kind}`, { asks: true, list: { name: '我的申请', url: recordsUrl(kind) } })
  const step = ref<'restoring' | 'editing' | 'sending' | 'closed'>('restoring')
  /** What may have been sent isn't saved beside that. */
  const changed = () => !same(formData, kept.opened) && !once.unanswered((sent) => same(sent, written()))

  const savedId = async () => {
    const { data } = await saved()
    return data && data !== '0' ? data : undefined
  }
  function formOf(record: Written): typeof formData {
    const { phone, countryCode } = splitPhone(record.phone)
    return {
      ...kept.opened,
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
    kept.id = now
    return formOf(record)
  }
  // Nothing is written before what was saved is known: an empty form would take its place.
  onLoad(async () => {
    take({ ...kept.opened, ...((await read()) ?? splitPhone(userInfo.value.phone)) })
    owner = userInfo.value.id
    step.value = 'editing'
  })

  const rules = {
    names: Object.fromEntries(fields.map(({ key, title }) => [key, title])),
    together: [['resumeUrl' as const, 'resumeName' as const]],
    notes: fields.flatMap(({ is, key }) => (is === 'long' ? (key as 'selfIntroduction') : [])),
  }
  /** What stands by now comes into the form, beside what was typed since. */
  function take(now: typeof formData) {
    const known = knownOf(kept.opened, kept.sent, now)
    const { mine, seen } = merge(known, formData, now, rules)
    Object.assign(formData, mine)
    kept.opened = seen
  }
  /** Brings the form up to date before it's sent. False: there's something to look at first. */
  async function renew() {
    await behind(writing)
    if (!kept.id && !(await savedId())) return true
    const ended = await saveChanges(copyOf(kept), copyOf(formData), {
      read,
      add: async () => void (kept.id = ''),
      anew: TWICE,
      ...rules,
      together: [...rules.together, ['userName', 'countryCode', 'phone']],
    })
    Object.assign(formData, ended.draft)
    kept.opened = copyOf(ended.opened)
    return ended.saved
  }

  function sendFormData(type: typeof SAVE | typeof SUBMIT) {
    kept.sent ??= copyOf(formData)
    const send = async () => {
      // A draft is saved without a question.
      if (type === SAVE) {
        const now = await read()
        if (now) take(now)
        else kept.id = ''
      }
      const state = copyOf(formData)
      kept.sent = state
      await create({ ...written(), type, id: kept.id || undefined })
      Object.assign(kept, { opened: state, sent: null })
      if (!changed()) forget()
      if (type === SAVE) kept.id ||= (await savedId()) ?? ''
      return true
    }
    const isHere = sameUser()
    // `renew()` has waited for what was being written.
    const done = type === SUBMIT ? toItsEnd(send) : behind(writing).then(() => isHere() && toItsEnd(send))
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
      const now = await read()
      if (now && same(filled(now), filled(knownOf(kept.opened, kept.sent, now)))) await remove({ id: kept.id })
    }
    await finish(() =>
      behind(writing)
        .then(drop)
        .catch(() => {}),
    )
    forget()
    await nav.back()
  }
  return {
    formData,
    step,
    async isEmptyInForm() {
      if (hold.lasts()) return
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
      ) {
        forget()
        await nav.replace(pageUrl('cooperation/submitSuccess', { serviceType: kind }))
      }
    },
    async leaveFor(url: string) {
      if (step.value === 'sending') return
      if (step.value === 'editing' && changed()) await finish(() => sendFormData(SAVE))
      await nav.replace(url)
    },
  }
}
