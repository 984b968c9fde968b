// The table of all pages: 20 KB that nobody needs before the first one is on the screen.
import type { Component } from 'vue'
import type { PageOptions } from './platform/stack'
import { aliases, routes } from './routes'

type Loader = () => Promise<{ default: Component }>
const files = import.meta.glob<{ default: Component }>(['./pages/**/*.vue', '!./pages/**/components/**'])

/** The page's code; a page that is planned but not built opens a plain one that says so. */
export async function findPage(route: string): Promise<{ component: Component; window?: PageOptions } | undefined> {
  const name = aliases[route] ?? route
  const file: Loader | undefined = files[`./${name}.vue`]
  if (file) return open(await file())
  const planned = routes[name]
  return planned && { component: (await import('./components/NotBuilt.vue')).default, window: { ...planned, bar: 'native', noScroll: false } }
}

export const open = ({ default: component }: { default: Component }) =>
  ({ component, window: (component as { page?: PageOptions }).page })
