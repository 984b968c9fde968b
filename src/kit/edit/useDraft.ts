import { watch } from 'vue'
import { msg } from '@/common/msg'
import { pageRef } from '@/platform/pages'
import { personal, saved, withNewFields } from '@/session/saved'
import { copyOf, same } from './merge'

/** Of more, the one that was left longest ago goes. */
const MOST = 30

/** `half`: something secret was written, too. */
interface Draft {
  name: string
  form: object
  half?: boolean
}
/** What was chosen, and not written, lay here too until version 1: phones still hold it, by these names. */
const CHOSEN =
  /^(withdrawal card$|orderAddress |muted in |administrators of |invited to |circles of |price of |money |renewal |moving |recharge$|bill$|franchise |exchange (parcel |\S+ \d)|customer of device order |treatment |examination |examiner |registrant identity |medical report |tester |kit |detectionPurchase$|parcel |pick-up |留言 |bank card$|referrer application |line \S+ (?!summary))/
const kept = saved<Draft[]>('drafts', [], {
  version: 1,
  upgrade: (old: Draft[]) => old.filter(({ name }) => !CHOSEN.test(name)),
})
const secrets = personal((): Record<string, object | undefined> => ({}))

/** What was written and not sent, for a form that decides itself when it's kept: mostly `useDraft()` will do. */
export function draftOf<F extends object>(name: string): Partial<F> | undefined {
  const found = kept.value.find((one) => one.name === name)
  if (found?.half && !secrets.value[name]) msg.toast('页面已重新打开，为了安全请重新填写')
  return found && copyOf({ ...found.form, ...secrets.value[name] })
}
export function keepDraft<F extends object>(name: string, form: F, secret: readonly (keyof F)[] = []) {
  const [open, hidden] = [copyOf(form), {} as Partial<F>]
  for (const field of secret) {
    hidden[field] = open[field]
    delete (open as Partial<F>)[field]
  }
  dropDraft(name)
  if (secret.length) secrets.value = { ...secrets.value, [name]: hidden }
  const half = Object.values(hidden).some((value) => value && (value as { length?: number }).length !== 0)
  kept.value = [{ name, form: open, half }, ...kept.value].slice(0, MOST)
}
export function dropDraft(name: string) {
  if (secrets.value[name]) secrets.value = { ...secrets.value, [name]: undefined }
  const last = kept.value.find((one) => one.name === name)
  if (last) kept.value = kept.value.filter((one) => one !== last)
}

/**
 * A form on which somebody writes more than a line: it's there again whenever he comes back, until `forget()` says that it
 * has gone, or it's emptied. `name` says what it is about, such as `report ${commentId}`. `secret` fields last until the app
 * ends, and are never stored.
 */
export function useDraft<F extends object>(
  name: string,
  empty: F,
  secret: readonly (keyof F)[] = [],
  isBegun = (form: F) => !same(form, empty),
) {
  // Whoever has logged in may have begun it as a guest, too: the longer one counts.
  const found = kept.value.filter((one) => one.name === name)
  const [longest, ...others] = [...found].sort((a, b) => JSON.stringify(b.form).length - JSON.stringify(a.form).length)
  if (others.length) kept.value = kept.value.filter((one) => !others.includes(one))
  const draft = withNewFields({ ...draftOf<F>(name) }, copyOf(empty)) as F
  // A page that is loaded anew goes on with its own, whatever another window has written meanwhile.
  const form = pageRef(name, { ...empty, ...draft }, secret).value
  // One that comes back after a login holds the older text: the newer one is laid over it where it's the longer.
  if (others.length && longest === found[0]) Object.assign(form, draft)
  let gone: F | undefined
  watch(form, () => {
    if (isBegun(form) && !(gone && same(form, gone))) keepDraft(name, form, secret)
    else dropDraft(name)
  })
  return {
    form,
    /** It may stand there still: only what is written from now on is another one. */
    forget() {
      gone = copyOf(form)
      dropDraft(name)
    },
  }
}
