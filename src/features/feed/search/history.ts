import { saved } from '@/session/saved'

const MOST = 10
export const Searchlist = saved<string[]>('Searchlist', [])

/** The newest different ones, and never an empty one. */
export const withKeyword = (history: readonly string[], keyword = '') =>
  [...new Set([keyword, ...history])].filter(Boolean).slice(0, MOST)
