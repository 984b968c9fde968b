// The table of all pages: 20 KB that nobody needs before the first one is on the screen.
import type { Component } from 'vue'
import type { PageOptions } from './platform/openPages'
import type { FoundPage } from './platform/stack'
import { aliases, routes } from './routes'

type Files = Record<string, () => Promise<{ default: Component }>>
const files: Files = import.meta.glob<{ default: Component }>('./pages/**/*.vue')
// Pages that try out the page stack itself; a build for users has none of them.
if (import.meta.env.DEV || import.meta.env.MODE === 'journeys')
  Object.assign(files, import.meta.glob('./pages/**/*.vue', { base: '../tests/journeys' }))

/** The page's code and window; nothing for an address that names no page. */
export async function findPage(route: string): Promise<FoundPage | undefined> {
  const name = (aliases as Record<string, string>)[route] ?? route
  const file = files[`./${name}.vue`]
  return file && { default: (await file()).default, window: (routes as Record<string, PageOptions>)[name] }
}
