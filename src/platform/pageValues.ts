// Values that belong to a page: see kept.ts.
import { computed, getCurrentInstance, onScopeDispose, ref, watch, type Ref } from 'vue'
import { usePage } from './hooks'
import { keep, keptOf } from './kept'
import { currentPages, type Page } from './openPages'

/** By page: the names that are in use. */
const taken = new WeakMap<Page, Set<string>>()

/**
 * A `ref` for what a page keeps: a tab, a word, a form, or what it was opened for. A reload finds it as it was, but for a
 * record's `secret` fields. It goes with the page; in a component, once that isn't shown any more.
 */
export function pageRef<T>(name: string, first: T, secret?: readonly (keyof T)[]): Ref<T>
export function pageRef<T>(name: string): Ref<T | undefined>
export function pageRef<T>(name: string, first?: T, secret: readonly (keyof T)[] = []) {
  const page = usePage()
  const component = getCurrentInstance()!.type
  const names = taken.get(page) ?? new Set()
  taken.set(page, names)
  // Lists side by side have one each.
  let key = `${component.__name}.${name}`
  while (names.has(key)) key += "'"
  names.add(key)

  const value = ref(keptOf(page.id)[key] ?? first) as Ref<T>
  for (const field of secret) value.value[field] = first![field]
  const put = (now: unknown) => keep(page.id, { ...keptOf(page.id), [key]: now })
  watch(
    value,
    (now) => {
      const plain = secret.length ? { ...now } : now
      for (const field of secret) delete plain[field]
      put(plain)
    },
    { deep: true, immediate: true },
  )
  onScopeDispose(() => {
    names.delete(key)
    // A page that was taken down is built again as it was, and so is one that failed while it was drawn.
    if (page.component && page.component !== component) put(undefined)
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
    use({ id } = usePage()) {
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
