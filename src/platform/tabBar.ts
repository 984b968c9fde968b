import { reactive } from 'vue'

export interface Tab {
  route: string
  text: string
  icon: string
  iconOn: string
}

/** Texts on the tabs, by position. */
export const badges = reactive<Record<number, string>>({})

export const setTabBadge = (position: number, text: string) => {
  if (text) badges[position] = text
  else delete badges[position]
}
