// The plan of the house, where the linter can't see it.
import { readFileSync } from 'node:fs'
import { posix } from 'node:path'
import postcss, { type AtRule } from 'postcss'
import { expect, test } from 'vitest'

const sources = import.meta.glob<string>(['/src/**/*.{ts,vue}', '!**/*.test.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
})

/** What a file needs before it can run: no types, and nothing that it loads later. */
const importsOf = (file: string) =>
  [...sources[file]!.matchAll(/^(?:import|export) (?!type )(?:[^'=]*? from )?'([@.][^']*)'/gm)]
    .map(([, name]) => (name!.startsWith('@/') ? `/src${name!.slice(1)}` : posix.join(posix.dirname(file), name!)))
    .flatMap((name) => [name, `${name}.ts`].filter((one) => one in sources))
const imports = Object.keys(sources).flatMap((file) => importsOf(file).map((to) => [file, to] as const))

function circles(steps: (readonly [string, string])[]) {
  const next = new Map<string, Set<string>>()
  for (const [from, to] of steps) if (from !== to) next.set(from, (next.get(from) ?? new Set()).add(to))
  const done = new Set<string>()
  const found: string[] = []
  function walk(at: string, way: string[]) {
    if (way.includes(at)) found.push([...way.slice(way.indexOf(at)), at].join(' → '))
    else if (!done.has(at)) for (const to of next.get(at) ?? []) walk(to, [...way, at])
    done.add(at)
  }
  for (const from of next.keys()) walk(from, [])
  return found
}

test('no import goes in a circle', () => {
  expect(
    circles([
      ['a', 'b'],
      ['b', 'a'],
    ]),
  ).toEqual(['a → b → a'])
  expect(circles(imports)).toEqual([])
})

test('subjects build on each other without a circle: move what both need into the lower one', () => {
  const subject = (file: string) => /^\/src\/features\/(\w+)/.exec(file)?.[1]
  expect(
    circles(
      imports.flatMap(([from, to]) => (subject(from) && subject(to) ? [[subject(from)!, subject(to)!] as const] : [])),
    ),
  ).toEqual([])
})

test('pages/ holds only routes', async () => {
  const { routes } = await import('@/routes')
  expect(
    Object.keys(sources).filter(
      (file) => file.startsWith('/src/pages/') && !(file.slice('/src/'.length, -'.vue'.length) in routes),
    ),
  ).toEqual([])
})

test('styles of pages and subjects are scoped, since all pages share one document', () => {
  expect(
    Object.keys(sources).filter(
      (file) => /^\/src\/(pages|features)\//.test(file) && /^<style(?![^>]*\bscoped)/m.test(sources[file]!),
    ),
  ).toEqual([])
})

test('a style sheet that components import touches only what a class of its own subject marks', () => {
  const owners = new Map<string, Set<string>>()
  for (const [file, source] of Object.entries(sources))
    for (const [, from] of source.matchAll(/^import '(@\/features\/.*|\..*)\.css'/gm)) {
      const sheet = from!.startsWith('@') ? from!.replace('@', '/src') : posix.join(posix.dirname(file), from!)
      if (!sheet.startsWith('/src/features/')) continue
      postcss.parse(readFileSync(`.${sheet}.css`, 'utf8')).walkRules(({ selectors, parent }) => {
        if (parent?.type === 'atrule' && /keyframes/.test((parent as AtRule).name)) return
        for (const selector of selectors) {
          const mark = /^\.[a-z-]+/.exec(selector)?.[0] ?? selector
          owners.set(mark, (owners.get(mark) ?? new Set()).add(posix.dirname(sheet)))
        }
      })
    }
  expect([...owners].filter(([mark, subjects]) => !mark.startsWith('.') || subjects.size > 1)).toEqual([])
})

/** Rows of tabs, and what a page tells them is chosen. */
const CHOSEN =
  /<(?:\w*Tabs?|TabRow|TabPanes|HeadBar|RecordsHead|Pills)\s(?:[^>"]|"[^"]*")*?(?::select\w*(?:-\w+)?|v-model(?::\w+)?)="(\w+)"/g
const forgotten = (text: string) =>
  [...text.matchAll(CHOSEN)].filter(([, name]) => new RegExp(`const ${name} = (ref|shallowRef)[<(]`).test(text))
test('the chosen tab is a `pageRef`, so that a reload finds it again', () => {
  const page = (how: string) => `const at = ${how}(0)\n<VrTabs :list="['a > b']" :select-tabs="at" />`
  expect([page('ref'), page('pageRef')].map((text) => forgotten(text).length)).toEqual([1, 0])
  expect(
    Object.keys(sources).filter(
      (file) => /^\/src\/(pages|features\/(?!demos))/.test(file) && forgotten(sources[file]!).length,
    ),
  ).toEqual([])
})

const FORGETS = /await (?:import\(|Promise\.all\(\[(?:(?!\]\))[^])*?\bimport\()/
test('code that is fetched first is awaited by `asOwnWork`, or the page that asked is forgotten', () => {
  expect(FORGETS.test("await Promise.all([read(), import('./a')])")).toBe(true)
  expect(
    FORGETS.test("await asOwnWork(import('./a')); await Promise.all([read()]); const later = () => import('./b')"),
  ).toBe(false)
  // What lies beside the folders starts the app, before anybody is at work.
  const found = Object.keys(sources).filter((file) => /^\/src\/\w+\//.test(file) && FORGETS.test(sources[file]!))
  expect(found).toEqual([])
})

test('what a page is told is written by pageUrl() or toQuery(), which encode each value once', () => {
  const byHand = /['"`]\/?pages\/[^'"`\s]*\?|[?&]\w+=\$\{/
  expect(byHand.test('`/pages/a/b?name=${name}`')).toBe(true)
  expect(
    Object.keys(sources).filter(
      // A text to be signed is no address.
      (file) =>
        /^\/src\/(pages|features|kit|session)\//.test(file) &&
        !file.endsWith('/signed.ts') &&
        byHand.test(sources[file]!),
    ),
  ).toEqual([])
})

test('no call asks for more rows at once than a server gives: `readAll` and the lists go on page by page', () => {
  const tooMany = (source: string) =>
    [...source.matchAll(/\bpage: 1\b[^}]*\blimit: (\d+)|\blimit: (\d+)[^}]*\bpage: 1\b/g)].some(
      ([, one, other]) => Number(one ?? other) > 20,
    )
  expect([tooMany('{ page: 1, limit: 100 }'), tooMany('{ limit: 20, page: 1 }')]).toEqual([true, false])
  expect(Object.keys(sources).filter((file) => tooMany(sources[file]!))).toEqual([])
})
