/** More keywords aren't kept. */
export const MOST = 20

/** Puts a keyword first, once. */
export const remember = (history: readonly string[], keyword: string) =>
  [keyword, ...history.filter((old) => old !== keyword)].slice(0, MOST)
