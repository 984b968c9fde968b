/*
 * Compares the calls that the app's modules declare with those that the shop has answers for. The
 * declarations are gathered once, when this loads, while the answers are looked up when
 * `unanswered` is called. `missedByTheApp` then reads the sources as text and keeps the calls that
 * they import; the name "module.call" joins the two sides.
 */
import { readdirSync, readFileSync } from 'node:fs'
import type { Declaration } from '@/common/endpoint'
import { isAnswered, route, type Route } from './answer'

const modules = import.meta.glob<Record<string, unknown>>(['../src/api/**/*.ts', '!../src/api/**/*.test.ts'], {
  eager: true,
})

export interface Named extends Route {
  name: string
}

/**
 * `Object` turns null and undefined into an empty object, so an export of any kind can be asked.
 */
const declarationOf = (value: unknown) => (Object(value) as { declaration?: Declaration }).declaration

/** Every call that the app declares, named by its module: "user.getSummary". */
export const declared: Named[] = Object.entries(modules).flatMap(([file, exports]) =>
  Object.entries(exports).flatMap(([name, value]) => {
    const declaration = declarationOf(value)
    return declaration ? [{ ...route(declaration), name: `${file.replace(/^.*\/api\/|\.ts$/g, '')}.${name}` }] : []
  }),
)

/** The calls that this shop doesn't answer. */
export const unanswered = () =>
  declared
    .filter(({ declaration }) => !isAnswered(declaration))
    .map(({ name, declaration }) => `${name}  ${declaration.method} ${declaration.path}`)

/** Those among them that the app's sources import. */
export function missedByTheApp(src = 'src') {
  const used = new Set<string>()
  for (const file of readdirSync(src, { recursive: true, encoding: 'utf8' })) {
    if (!/\.(vue|ts)$/.test(file) || /^api\b|\.test\.ts$/.test(file)) continue
    const text = readFileSync(`${src}/${file}`, 'utf8')
    for (const [, names = '', all, module] of text.matchAll(
      /import (?:\{([^}]*)\}|\* as (\w+)) from '@\/api\/([\w/]+)'/g,
    )) {
      // With `* as api` the import names no calls, so they are taken from uses such as
      // `api.getList` in the same text.
      const inWhole = all ? [...text.matchAll(new RegExp(`\\b${all}\\.(\\w+)`, 'g'))].map(([, name]) => name!) : []
      // The first word is the exported name: "a as b" counts as `a`.
      for (const name of [...names.split(','), ...inWhole]) used.add(`${module}.${name.trim().split(' ')[0]}`)
    }
  }
  return unanswered().filter((line) => used.has(line.split(' ')[0]!))
}
