// A form whose draft the server keeps: restored at the start, saved when it is left changed, and turned into the application.
import { reactive, ref } from 'vue'
import { SAVE, SUBMIT, type Application, type Written } from '@/api/applications'
import type { Id } from '@/common/endpoint'
import { isWrong, msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { accountPhone, plainMobile, splitPhone } from '@/common/phone'
import { useLater } from '@/kit/later'
import { uploadProblem } from '@/kit/upload/uploads'
import { nav, onHide, onLoad, useHold } from '@/platform/pages'
import { bearRefusal } from '@/platform/refusal'
import { sendOnce } from '@/session/sendOnce'
import { hasLogin, userInfo } from '@/session/user'
import { applicationProblem, KINDS, recordsUrl, type Kind } from './kinds'

const NO = 1

/** `job`: what a job application is for; a saved one goes to whichever job is open. */
export function useApplicationForm(kind: Kind, job?: () => Pick<Written, 'jobRecruitId' | 'jobTitle'>) {
  const { saved, view, create, remove, fields } = KINDS[kind]
  let owner: Id | undefined
  const formData = reactive<Written & { countryCode: string }>({
    ...Object.fromEntries(fields.map(({ is, key }) => [key, is === 'yesNo' ? NO : ''])),
    countryCode: '86',
  })
  const step = ref<'restoring' | 'editing' | 'asking' | 'sending' | 'closed'>('restoring')
  let id: Id | undefined
  let oldFormData = ''
  const changed = () => JSON.stringify(formData) !== oldFormData

  const savedId = async () => {
    const { data } = await saved()
    return data && data !== '0' ? data : undefined
  }
  // Nothing is written before what was saved is known: an empty form would take its place.
  onLoad(async () => {
    id = await savedId()
    owner = userInfo.value.id
    Object.assign(formData, splitPhone(userInfo.value.phone))
    const record = id && (await view({ id }).catch(bearRefusal))?.data
    if (!record) id = undefined
    else {
      const { phone, countryCode } = splitPhone(record.phone)
      for (const { key } of fields)
        if (key !== 'phone') Object.assign(formData, { [key]: record[key] ?? formData[key] })
      if (phone) Object.assign(formData, { phone, countryCode })
      if (record.province) formData.location = [record.province, record.city, record.area].join('-')
      if (record.resumeUrl) formData.resumeName = record.resumeName
    }
    oldFormData = JSON.stringify(formData)
    step.value = 'editing'
  })

  /** One write at a time, so that a draft can't arrive after the application. */
  let writing: Promise<unknown> = Promise.resolve()
  function sendFormData(type: typeof SAVE | typeof SUBMIT, sent = written()) {
    const state = JSON.stringify(formData)
    const done = writing.then(async () => {
      await create({ ...sent, type, id })
      oldFormData = state
      if (type === SAVE) id ??= await savedId()
    })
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
    const isOpen = step.value === 'editing' || step.value === 'asking'
    if (isOpen && changed() && hasLogin.value && userInfo.value.id === owner) sendFormData(SAVE).catch(() => {})
  })
  const hold = useHold()

  /** The page stays open when it fails. */
  async function finish(work: () => Promise<unknown>) {
    step.value = 'sending'
    hold(true)
    try {
      await work()
      step.value = 'closed'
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
    answer: () => undefined as unknown,
    list: { name: '申请记录', url: recordsUrl(kind) },
    about: (sent) => sent[KINDS[kind].about],
  })
  return {
    formData,
    step,
    isEmptyinForm() {
      if (step.value === 'editing' && changed()) step.value = 'asking'
      else if (step.value !== 'sending') return nav.back()
    },
    async handlerSaveForm() {
      await finish(() => sendFormData(SAVE))
      msg.toast('保存成功！', 2000, true)
      void later(() => nav.back(), 2000)
    },
    async handlerClearForm() {
      await finish(() => writing.then(() => (id ? remove({ id }) : undefined)).catch(() => {}))
      await nav.back()
    },
    async submit() {
      if (step.value !== 'editing' || isWrong(applicationProblem(kind, formData) || uploadProblem())) return
      await finish(() => once(written(), (sent) => sendFormData(SUBMIT, sent)))
      await nav.replace(pageUrl('cooperation/submitSuccess', { serviceType: kind }))
    },
    async leaveFor(url: string) {
      if (step.value === 'sending') return
      if (step.value === 'editing' && changed()) await finish(() => sendFormData(SAVE))
      await nav.replace(url)
    },
  }
}
