// What playwright does in the page itself works in every browser. It isn't exported: it stands in a bundle, as texts.
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'

const require = createRequire(import.meta.url)
/** How it compares addresses and writes selectors. */
export const { iso } = require('playwright-core/lib/coreBundle')

const lines = readFileSync(require.resolve('playwright-core/lib/coreBundle'), 'utf8').split('\n')
function exported(file: string, name: string) {
  const line = lines.find((one) => /^\s*source\d* = '/.test(one) && one.includes(`packages/injected/src/${file}.ts`))!
  const code = new Function(`return ${line.slice(line.indexOf("'"))}`)() as string
  return `(() => { const module = {}; ${code}; return module.exports.${name}() })()`
}

const OPTIONS = {
  sdkLanguage: 'javascript',
  testIdAttributeName: 'data-testid',
  stableRafCount: 1,
  browserName: 'webkit',
  customEngines: [],
}
/** Scripts for the page: the one finds and fills elements, the other plays its clock. */
export const finder = `window.injected = new (${exported('injectedScript', 'InjectedScript')})(window, ${JSON.stringify(OPTIONS)})`
export const clock = `window.clock ??= ${exported('clock', 'inject')}(window, 'webkit').controller`
