/*
 * Runs `useDraft()` against the app's own storage, with only the page's memory replaced. Two calls
 * with one name share nothing but the kept drafts, so a second call shows what a page opened later
 * would find. Drafts are written by a watcher, hence `nextTick()` between typing and looking.
 */
import { expect, test, vi } from 'vitest'
import { nextTick, ref } from 'vue'
import { storage } from '@/common/storage'
import { storageKeys, getStorage } from '@/platform/smallStorage'
import { readStored } from '@/session/saved'
import { useDraft } from './useDraft'

// Each is on a page of its own, which may have been open before.
let own: object | undefined
vi.mock('@/platform/pages', () => ({ pageRef: (_: string, first: object) => ref(own ?? first) }))

test('what was written is there until it has gone, and nothing secret is stored', async () => {
  const begin = (about: string) =>
    useDraft(`letter ${about}`, { text: '', code: '', pictures: [] as string[] }, ['code'])
  const { form, forget } = begin('a')
  Object.assign(form, { text: '早上好', code: '4711' })
  form.pictures.push('a.jpg')
  await nextTick()
  expect(begin('a').form).toEqual({ text: '早上好', code: '4711', pictures: ['a.jpg'] })
  expect(begin('b').form).toEqual({ text: '', code: '', pictures: [] })
  // The code came back above from memory alone: `keepDraft()` takes secret fields out of the form
  // before it's stored.
  expect(JSON.stringify(storageKeys().map((key) => getStorage(key)))).toMatch(/早上好(?!.*4711)/)

  // It stands there until the page has closed.
  form.text = '早上好！'
  // Called before the watcher has run: `forget()` remembers the form as it stands, so the late run
  // drops the draft instead of keeping it again.
  forget()
  await nextTick()
  expect(begin('a').form.text).toBe('')
  form.text = '再见'
  await nextTick()
  expect(begin('a').form.text).toBe('再见')
  Object.assign(form, { text: '', code: '', pictures: [] })
  await nextTick()
  expect(getStorage('orl-drafts')).toMatchObject({ value: [] })
})

test('a member’s letter outlasts the few words that he has written as a guest in its place', async () => {
  const open = () => useDraft('letter of a guest', { text: '' })
  const asGuest = open()
  asGuest.form.text = '一'
  await nextTick()
  const { value, version } = storage.getByName<object[]>('drafts')
  const before = { name: 'letter of a guest', form: { text: '早上的露水' } }
  storage.setStore({ key: 'drafts', value: [...value!, before], version, type: 'sync' })
  readStored('orl-drafts')
  // His page stands there still, and he writes on.
  asGuest.form.text = '一句'
  // Keeping replaces just the first draft of that name, the guest's own. The member's stays behind
  // it, and wins with five characters against two.
  await nextTick()
  const { form, forget } = open()
  expect(form.text).toBe('早上的露水')
  forget()
  expect(open().form.text).toBe('')
})

test.each([
  ['comes back with the older text', '早上', '早上的露水还没干', '早上', '早上的露水还没干'],
  ['shows the newer text still', '早上的露水', '一', '一', '一'],
])('after a login, a page that %s', (_, before, since, shown, then) => {
  // The newest lies first. In the first row it's also the longest, so it's laid over the page's
  // text; in the second the longest is older, and the page keeps its own.
  const drafts = [since, before].map((text) => ({ name: 'letter', form: { text } }))
  storage.setStore({ key: 'drafts', value: drafts, version: 1, type: 'sync' })
  readStored('orl-drafts')
  own = { text: shown }
  expect(useDraft('letter', { text: '' }).form.text).toBe(then)
  own = undefined
})
