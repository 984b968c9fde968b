import { records } from '../subject'

/** Settings that differ from the usual ones: value and the two extras. */
export type Settings = Record<string, [string, string?, string?]>
export const changedSettings = records('settings', (): Settings => ({}))
