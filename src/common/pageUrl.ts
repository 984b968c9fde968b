import type { aliases, routes } from '@/routes'

/** A page by its route, without "pages/". */
type Route = keyof typeof routes | keyof typeof aliases
export type PageName = Route extends `pages/${infer Name}` ? Name : never

/** The pages below a folder. */
export type PageIn<Folder extends string> = PageName extends infer Name
  ? Name extends `${Folder}/${infer Rest}`
    ? Rest
    : never
  : never

export type Values = Record<string, string | number | boolean | null | undefined>

/** "a=1&b=2". A blank is written as %20, since pages read a "+" as it stands. */
export const toQuery = (values: Values) =>
  Object.entries(values)
    .flatMap(([key, value]) =>
      (value ?? undefined) === undefined ? [] : `${encodeURIComponent(key)}=${encodeURIComponent(value!)}`,
    )
    .join('&')

/** The address of a page of the app; what has no value is left out. */
export function pageUrl(page: PageName | `/pages/${PageName}`, values: Values = {}) {
  const query = toQuery(Object.fromEntries(Object.entries(values).filter(([, value]) => value !== '')))
  return `${page.startsWith('/') ? page : `/pages/${page}`}${query && `?${query}`}`
}
