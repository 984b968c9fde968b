// Values that belong to a page: see kept.ts.
import { computed, getCurrentInstance, onScopeDispose, reactive, ref, watch, type Ref } from 'vue'
import { takeOver, usePage } from './hooks'
import { keep, keptOf } from './kept'
import { currentPages, type Page } from './openPages'

/** By page: the names that are in use. */
const taken = new WeakMap<Page, Set<string>>()

/**
 * A `ref` for what somebody chooses or looks for on a page, such as a tab, a filter or a word: a reload finds it again. It
 * goes with its component, and starts with `first` when that is shown anew.
 */
export function pageRef<T>(name: string, first: T): Ref<T>
export function pageRef<T>(name: string): Ref<T | undefined>
export function pageRef<T>(name: string, first?: T) {
  const page = usePage()
  const names = taken.get(page) ?? new Set()
  taken.set(page, names)
  // Lists side by side have one each.
  let key = `${getCurrentInstance()!.type.__name}.${name}`
  while (names.has(key)) key += "'"
  names.add(key)

  const value = ref(keptOf(page.id)[key] ?? first) as Ref<T>
  const put = (now: unknown) => keep(page.id, { ...keptOf(page.id), [key]: now })
  watch(value, put, { deep: true })
  onScopeDispose(() => {
    names.delete(key)
    // A page that was taken down is built again as it was.
    if (page.component && key in keptOf(page.id)) put(undefined)
  })
  return value
}

/**
 * What is chosen for a page, often on another one: `use()` it in the page, `give()` it from a page above, and go back. It
 * reaches the page also when that has yet to be built anew. Nothing secret: it's stored as it is.
 */
export function pageValue<T>(name: string, empty: T) {
  const of = (id: string) => (keptOf(id)[name] ?? empty) as T
  const put = (id: string, value: T) => keep(id, { ...keptOf(id), [name]: value ?? null })
  const below = () =>
    currentPages()
      .slice(0, -1)
      .findLast(({ id }) => name in keptOf(id))
  return {
    use() {
      const { id } = usePage()
      if (!(name in keptOf(id))) put(id, null as T)
      return computed<T>({ get: () => of(id), set: (value) => put(id, value) })
    },
    /** What the page below has so far, for the one that offers the choice. */
    given() {
      const page = below()
      return page ? of(page.id) : empty
    },
    /** False when no page waits for it. */
    give(value: T) {
      const page = below()
      if (page) put(page.id, value)
      return !!page
    },
  }
}

/** A form that is half typed: it's there again after a reload, and gone with its page. The fields in `secret` aren't kept. */
export function usePageForm<F extends object>(name: string, empty: F, secret: readonly (keyof F)[] = []): F {
  const kept = pageValue<Partial<F>>(name, {}).use()
  const form = reactive({ ...empty, ...kept.value }) as F
  watch(
    form,
    () => {
      const plain: Partial<F> = { ...form }
      for (const field of secret) delete plain[field]
      kept.value = plain
    },
    { immediate: true },
  )
  return form
}

/** Half-written texts, each with what it is about: one for a person never turns up under another's name. */
export function usePageTexts(name: string, about: () => string | number) {
  const kept = pageValue<Record<string, string>>(name, {}).use()
  const keepText = (place: string | number, text: string) => {
    kept.value = { ...kept.value, [place]: text }
  }
  const text = computed({
    get: () => kept.value[about()] ?? '',
    set: (now) => keepText(about(), now),
  })
  /** Takes away what goes now, once it has gone. What has been written on meanwhile is the next one; answers whether there is any. */
  function goes() {
    const [place, sent] = [about(), text.value]
    return () => {
      const now = kept.value[place] ?? ''
      const rest = now.startsWith(sent) ? now.slice(sent.length) : now
      keepText(place, '')
      if (rest) text.value += rest
      return !!rest
    }
  }
  return { text, goes }
}

/**
 * What the window was about when the page was opened. It stays the page's own: by the time that this is built anew, another
 * page may have chosen something else. Nothing secret: it's stored as it is.
 */
export const asOpened = <T>(name: string, value: T) =>
  usePageForm<Record<string, T>>(name, { [name]: value })[name] as T

/** What the opener gave with `hand`, also after a reload. */
export const keptHand = <T>() => asOpened('hand', takeOver<T>())
