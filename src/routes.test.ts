/*
 * Checks the table of routes against the sources, which are read as text, so no page has to be
 * loaded. Page paths quoted in the code, the .vue files under src/pages and the targets of the
 * aliases are compared with the table's keys. A path is followed through one alias at most; that
 * is enough, as an alias must lead straight to a route.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import * as table from './routes'

const { aliases, routes }: Record<'aliases' | 'routes', Record<string, unknown>> = table

/**
 * A path counts only when a quote, ?, & or # ends it: '/pages/a/b?id=1' gives pages/a/b, while one
 * that goes on with ${ is passed over.
 */
const named = /["'`]\/?(pages\/[\w./-]*\w)(?=["'`?&#])/g
/** The WeChat mini program's, not ours. */
const foreign = ['pages/index/index']
const comment = /^\s*(\/\/|\/?\*).*$/gm

test('every page that the app opens is in the table', () => {
  const unknown = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.(vue|ts)$/.test(file) && !file.endsWith('.test.ts'))
    .flatMap((file) =>
      [...readFileSync(`src/${file}`, 'utf8').replace(comment, '').matchAll(named)].map(([, route]) => ({
        file,
        route: route!,
      })),
    )
    // A few pictures lie among the pages.
    .filter(({ route }) => !route.endsWith('.png'))
    .filter(({ route }) => !(String(aliases[route] ?? route) in routes) && !foreign.includes(route))
  expect(unknown).toEqual([])
})

test('every line of the table has its page, and every page its line', () => {
  const pages = readdirSync('src/pages', { recursive: true, encoding: 'utf8' }).map((file) => `pages/${file}`)
  const built = pages.filter((file) => file.endsWith('.vue')).map((file) => file.slice(0, -'.vue'.length))
  expect(Object.keys(routes).sort()).toEqual(built.sort())
})

test('an alias leads to a page, and is none itself', () => {
  for (const [alias, route] of Object.entries(aliases))
    expect([alias in routes, String(route) in routes]).toEqual([false, true])
})

test('what a page says of its window stands either in the table or in the page', () => {
  const twice = Object.entries(routes).flatMap(([route, window]) => {
    const own = /^defineOptions\(\{[^]*?\}\)$/m.exec(readFileSync(`src/${route}.vue`, 'utf8'))?.[0] ?? ''
    return Object.keys(window as object).flatMap((key) => (own.includes(` ${key}: `) ? `${route}: ${key}` : []))
  })
  // The home page is on the screen before the table is loaded.
  expect(twice.filter((key) => !key.startsWith('pages/tabBar/index:'))).toEqual([])
  // Proves that the search still finds something: if it matched nothing, the list would be empty
  // and the check above would pass all the same.
  expect(twice).toContain('pages/tabBar/index: title')
})
