// What `npm start`, `npm test` and their sisters do. Without packages of its own, since it also installs them.
import { spawn, spawnSync } from 'node:child_process'
import { existsSync, readFileSync, rmSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { stripVTControlCharacters } from 'node:util'
import { findChromium } from './chromium.mjs'
import { findWebKit, webkitPackages } from './webkit.mjs'

const CACHE = 'node_modules/.cache'
const { PROJECT = 'shopping' } = process.env
const built = (project) => `${CACHE}/journeys-${project}-${process.pid}`

/** Ends with one sentence on what to do. */
function giveUp(advice) {
  console.error(`\n${advice}`)
  process.exit(1)
}
const loudly = (command, ...args) => spawnSync(command, args, { stdio: ['ignore', 'inherit', 'inherit'] }).status === 0

/** npm keeps a list of what it installed; where the lock file names something else, packages are missing. */
function installPackages() {
  const packages = (file) => (existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')).packages : {})
  const installed = packages('node_modules/.package-lock.json')
  const complete = Object.entries(packages('package-lock.json')).every(
    ([name, { version, optional }]) => !name || optional || installed[name]?.version === version,
  )
  if (complete) return
  console.log('Installing packages …')
  if (!loudly('npm', existsSync('node_modules') ? 'install' : 'ci'))
    giveUp('npm could not install the packages: check that it reaches its registry, then try again.')
}

/** From Debian, where that can be. */
function install(packages) {
  if (!packages.length || process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) return
  console.log(`Installing ${packages.join(', ')} …`)
  loudly('apt-get', 'update', '-qq')
  loudly('apt-get', 'install', '-y', '-qq', '--no-install-recommends', ...packages)
}
const says = (command, ...args) => spawnSync(command, args, { encoding: 'utf8' }).stdout ?? ''
const letters = () => (says('fc-list', ':lang=zh') ? [] : ['fonts-noto-cjk'])

/** Journeys need a browser, and letters for Chinese texts. */
function installBrowser() {
  install([...(findChromium() ? [] : ['chromium-headless-shell']), ...letters()])
  const found = findChromium()
  if (!found)
    giveUp(
      'The journeys need Chromium: install it (Debian: apt-get install chromium-headless-shell fonts-noto-cjk) or name one: CHROMIUM=/path/to/chromium npm test',
    )
  if (!existsSync(found)) giveUp(`CHROMIUM names ${found}, which isn't there: give the browser's full path.`)
}
/** The one of all iPhones; it speaks Chinese only where the system does. */
function installWebKit() {
  install([...(findWebKit() ? [] : webkitPackages), ...letters()])
  if (!findWebKit()) giveUp(`These journeys need WebKitGTK: on Debian, apt-get install ${webkitPackages.join(' ')}`)
  if (!/zh_CN.utf-?8/i.test(says('locale', '-a')) && !loudly('localedef', '-i', 'zh_CN', '-f', 'UTF-8', 'zh_CN.UTF-8'))
    giveUp('These journeys need the Chinese locale: localedef -i zh_CN -f UTF-8 zh_CN.UTF-8')
}

async function start() {
  const { createServer } = await import('vite')
  const server = await createServer({ server: { port: Number(process.env.PORT) || 5173 } })
  await server.listen()
  console.log(`\n  欢迎光临 · The app is open at ${server.resolvedUrls.local[0]}  (Ctrl+C)\n`)
}

// The checks. Each resolves with {passed, failed}; what went wrong is printed when it ends.

function run(file, args, env = {}) {
  return new Promise((resolve) => {
    const child = spawn(process.execPath, [file, ...args], {
      env: { ...process.env, ...env },
      stdio: ['ignore', 'pipe', 'pipe'],
    })
    let output = ''
    child.stdout.on('data', (text) => {
      output += text
    })
    child.stderr.on('data', (text) => {
      output += text
    })
    child.on('close', (code) => resolve({ ok: code === 0, output }))
  })
}
const tool = async (...command) => {
  const { ok, output } = await run(...command)
  return { passed: Number(ok), failed: Number(!ok), output }
}
async function vitest(name, args, env) {
  const file = `${CACHE}/${name}-${process.pid}.json`
  const { ok, output } = await run(
    'node_modules/vitest/vitest.mjs',
    ['run', '--reporter=minimal', '--reporter=json', `--outputFile.json=${file}`, ...args],
    env,
  )
  const {
    numPassedTests: passed = 0,
    numFailedTests = 0,
    testResults = [],
  } = existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {}
  for (const { title, meta } of testResults.flatMap(({ assertionResults }) => assertionResults))
    if (meta.needs) console.log(`left out: ${title} (needs ${meta.needs})`)
  rmSync(file, { force: true })
  // A file that can't even be loaded has no failed tests.
  return { passed, failed: numFailedTests || Number(!ok), output }
}

const steps = {
  lint: () => tool('node_modules/oxlint/bin/oxlint', []),
  format: () => tool('node_modules/oxfmt/bin/oxfmt', ['--check']),
  types: () => tool('build/types.mjs', []),
  rules: () => vitest('rules', []),
  build: (_, project = PROJECT) =>
    tool(
      'node_modules/vite/bin/vite.js',
      ['build', '--bypass-lock', '--mode', 'journeys', '--outDir', built(project)],
      { PROJECT: project },
    ),
  journeys: (files, project = PROJECT) =>
    vitest(`journeys-${project}`, ['-c', 'tests/journeys/vitest.config.ts', ...files], {
      PROJECT: project,
      BUILT: built(project),
      CHROMIUM: findChromium(),
    }),
  /** As an operator builds it: the build itself looks for what must not reach users. */
  users: () =>
    tool('node_modules/vite/bin/vite.js', ['build', '--bypass-lock', '--outDir', built('users')], {
      VITE_CLIENT_CREDENTIAL: 'b3BlcmF0b3I6c2VjcmV0',
      VITE_SIGNING_KEY: 'sixteen-letters!',
      VITE_FALLBACK_REFEREE_ID: '200000001',
    }),
  quillo: () => otherApp('quillo'),
  halden: () => otherApp('halden'),
}

/** The apps of the other brands are built too, and somebody buys in each. */
async function otherApp(project) {
  const build = await steps.build([], project)
  return build.failed ? build : steps.journeys(['brands'], project)
}

let passed = 0
let failed = 0
async function step(name, files = []) {
  const began = Date.now()
  const result = await steps[name](files)
  passed += result.passed
  failed += result.failed
  if (result.failed) console.log(`\n${stripVTControlCharacters(result.output).trim()}\n`)
  const counts = result.passed + result.failed > 1 ? `  ${result.passed} passed, ${result.failed} failed` : ''
  console.log(
    `${result.failed ? 'FAILED' : 'ok    '}  ${name.padEnd(8)} ${((Date.now() - began) / 1000).toFixed(1).padStart(6)} s${counts}`,
  )
  return !result.failed
}

function finish() {
  for (const project of [PROJECT, 'users', 'quillo', 'halden']) rmSync(built(project), { recursive: true, force: true })
  console.log(`\n${passed} passed, ${failed} failed`)
  process.exit(failed ? 1 : 0)
}

const all = (...names) => Promise.all(names.map((name) => step(name)))

/** What can be said of a change without a browser. */
async function check() {
  await all('lint', 'format', 'types', 'rules')
  finish()
}

/** Journeys have the machine to themselves: beside other checks, what they wait for may come too late. */
async function test() {
  installBrowser()
  const [built] = await all('build', 'lint', 'format', 'types', 'rules')
  if (built) await step('journeys')
  await all('users', 'quillo', 'halden')
  finish()
}

/** `npm run journeys stack` runs those whose file name says so. */
async function journeys(files) {
  if (process.env.ENGINE === 'webkit') installWebKit()
  else installBrowser()
  if (process.env.APP || (await step('build'))) await step('journeys', files)
  finish()
}

/** `npm run crawl order/ offline,hollow` opens the pages whose route says so, on these days; without words all on all. */
async function crawl([routes = '', days = 'all']) {
  Object.assign(process.env, { CRAWL_ROUTES: routes, CRAWL_DAYS: days })
  await journeys(['everyPage'])
}

/** The calls that the app declares and the local back end doesn't answer. */
async function unanswered() {
  const { runnerImport } = await import('vite')
  const { module } = await runnerImport('./build/localBackEnd.ts')
  const missing = (await module.loadBackEnd()).unanswered()
  console.log([...missing, '', `${missing.length} calls have no answer`].join('\n'))
}

/** Writes what the app asks of a server. */
async function contract() {
  const { runnerImport } = await import('vite')
  const { module } = await runnerImport('./build/openapi/write.ts')
  const { paths } = await module.writeContract()
  const operations = Object.values(paths).flatMap((path) => Object.keys(path))
  console.log(`${module.FILE} describes the ${operations.length} calls of the app`)
}

/** How fast the app feels. Only a scene that breaks off is a failure. */
async function bench(scenes) {
  installBrowser()
  const { measure } = await import('./bench.mjs')
  process.exit((await measure(scenes)) ? 0 : 1)
}

process.chdir(fileURLToPath(new URL('..', import.meta.url)))
const [major, minor] = process.versions.node.split('.').map(Number)
if (major < 20 || (major === 20 && minor < 19))
  giveUp(`This is Node ${process.versions.node}: install Node 20.19 or newer, then try again.`)

/** The journeys on a slow line, with every tap made twice; or with RELOAD on a phone that throws pages away. */
async function rough(files) {
  const { RELOAD, LINE = RELOAD ? '' : 'slow', HANDS = RELOAD ? 'once' : 'twice', SEED = '1' } = process.env
  const REPORT = `${CACHE}/reload.txt`
  Object.assign(process.env, { LINE, HANDS, SEED, REPORT })
  rmSync(REPORT, { force: true })
  process.on('exit', () => existsSync(REPORT) && console.log(`What read otherwise after a reload: ${REPORT}`))
  await journeys(files)
}

const commands = { start, test, check, journeys, crawl, rough, bench, contract, unanswered }
const [name, ...rest] = process.argv.slice(2)
if (!commands[name]) giveUp(`No command "${name ?? ''}": there are ${Object.keys(commands).join(', ')}.`)
installPackages()
await commands[name](rest)
