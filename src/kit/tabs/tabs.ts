import { useTemplateRef, watch } from 'vue'

const sameText = (a: unknown, b: unknown) => String(a) === String(b)

/** The position of the selected tab: `selected` itself, or the first tab whose `key` field equals it; undefined when there is none. */
export function selectedIndex(tabs: readonly unknown[], selected: unknown, key?: string) {
  if (!key) return Number(selected)
  const index = tabs.findIndex((tab) => sameText((tab as Record<string, unknown> | null)?.[key], selected))
  return index < 0 ? undefined : index
}

/** A tab's label: its `name` field, or the tab itself when it is a plain text. */
export const labelOf = (tab: unknown, name = 'name') =>
  (typeof tab === 'object' ? ((tab as Record<string, unknown> | null)?.[name] ?? '') : tab) as string

/** From the fourth tab on the row scrolls, so that one tab stays in view before the selected one. */
export const firstShown = (selected: number) => (selected > 2 ? selected - 1 : 0)

/**
 * In a row that scrolls, the tab that was `chosen` comes to the middle, also where the tabs come later. The template gives
 * the row the ref "row".
 */
export function useMiddle(chosen: () => unknown, count: () => number) {
  const row = useTemplateRef<HTMLElement>('row')
  watch(
    [row, chosen, count],
    () => {
      const tab = row.value?.querySelector('[aria-selected=true]')?.getBoundingClientRect()
      if (!tab) return
      const { left, width } = row.value!.getBoundingClientRect()
      row.value!.scrollBy({ left: tab.left - left + (tab.width - width) / 2, behavior: 'smooth' })
    },
    { flush: 'post' },
  )
}
