// TypeScript's own types of the browser, but for one thing: what the oldest browsers lack may be undefined.
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import ts from 'typescript'
import { OLDEST } from './browsers.mjs'

const require = createRequire(import.meta.url)
/** TypeScript takes it in place of its own types of the browser, by its name alone. */
const FOLDER = new URL('../node_modules/@typescript/lib-dom/', import.meta.url)

/** Node has it, and its own types ask for it. */
const SIZE = 'URLSearchParams.size'

const since = ({ version_added, flags, prefix, alternative_name }) =>
  !version_added || flags || prefix || alternative_name ? Infinity : parseFloat(version_added.replace('≤', ''))
const isEverywhere = ({ __compat: { support } }) =>
  Object.entries(OLDEST).every(([browser, oldest]) => [support[browser]].flat().some((one) => since(one) <= oldest))

/**
 * What an old browser lacks may be undefined: whoever uses it has to look first, as in `navigator.setAppBadge?.(1)`.
 * Written anew when something here, or what is known of browsers, has changed.
 */
export function writeBrowserTypes() {
  const own = require.resolve('typescript/lib/lib.dom.d.ts')
  const data = require.resolve('@mdn/browser-compat-data')
  const { version: dataVersion } = JSON.parse(readFileSync(join(dirname(data), 'package.json'), 'utf8'))
  const version = JSON.stringify([OLDEST, ts.version, dataVersion])
  const stamp = new URL('version', FOLDER)
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === version) return

  const { api } = JSON.parse(readFileSync(data, 'utf8'))
  const text = readFileSync(own, 'utf8')
  const { statements } = ts.createSourceFile(own, text, ts.ScriptTarget.Latest)
  const interfaces = statements.filter(ts.isInterfaceDeclaration)
  const isHeirOf =
    (parent) =>
    ({ heritageClauses = [] }) =>
      heritageClauses.some(({ types }) => types.some(({ expression }) => expression.text === parent))
  /** What several interfaces share is declared in one that browsers don't know by name. */
  const known = (name) =>
    api[name] ? [api[name]] : interfaces.filter(isHeirOf(name)).flatMap((heir) => known(heir.name.text))

  const newer = []
  function look(owner, members, ending = '') {
    const facts = known(owner)
    for (const member of members) {
      const { name, questionToken } = member
      const canLack =
        !questionToken &&
        `${owner}.${name?.text}` !== SIZE &&
        (ts.isMethodSignature(member) || ts.isPropertySignature(member))
      const fact = canLack && facts.find((one) => one[name.text + ending])?.[name.text + ending]
      if (fact?.__compat && !isEverywhere(fact)) newer.push(name.end)
    }
  }
  for (const { name, members } of interfaces) look(name.text, members)
  for (const { declarationList } of statements.filter(ts.isVariableStatement))
    for (const { name, type } of declarationList.declarations)
      if (type?.members) look(name.text, type.members, '_static')

  let at = 0
  const parts = newer.sort((a, b) => a - b).map((end) => text.slice(at, (at = end)))
  mkdirSync(FOLDER, { recursive: true })
  writeFileSync(new URL('index.d.ts', FOLDER), [...parts, text.slice(at)].join('?'))
  writeFileSync(new URL('package.json', FOLDER), '{ "name": "@typescript/lib-dom", "version": "0.0.0" }')
  writeFileSync(stamp, version)
}
