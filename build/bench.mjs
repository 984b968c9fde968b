// How fast the app feels on a phone with a quarter of this machine's speed: `npm run bench`. It only tells:
// slowness is no failure, but a scene that breaks off is.
// Each function that a file in bench/ exports is a scene; `npm run bench home checkout` runs only these.
// BEFORE=<folder of an earlier build> measures that one too, turn by turn, since the machine is never the same twice.
import { readdirSync, rmSync } from 'node:fs'
import { chromium } from 'playwright-core'
import { build, preview } from 'vite'
import { findChromium, quiet } from './chromium.mjs'

const ROUNDS = Number(process.env.ROUNDS) || 5
const LATENCY = Number(process.env.LATENCY) || 60

const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]

/** Every answer comes from afar, so that calls which wait for each other show. No build may take one from the browser's cache. */
const latency = {
  name: 'latency',
  enforce: 'pre',
  configurePreviewServer: ({ middlewares }) =>
    void middlewares.use(({ url }, response, next) => {
      if (/^\/(api|acc)\//.test(url)) response.setHeader('cache-control', 'no-store')
      setTimeout(next, LATENCY)
    }),
}

async function serve(outDir) {
  const server = await preview({ build: { outDir }, preview: { port: 4400 }, plugins: [latency], logLevel: 'error' })
  const url = server.resolvedUrls.local[0].replace(/\/$/, '')
  await fetch(`${url}/acc/app-configs`) // the local back end wakes up at its first call
  return { server, url, found: new Map() }
}

/** Whether every scene was played to its end. */
export async function measure(only) {
  const files = readdirSync('build/bench').filter((file) => file !== 'phone.mjs')
  const scenes = (await Promise.all(files.map((file) => import(`./bench/${file}`))))
    .flatMap(Object.entries)
    .filter(([name]) => !only.length || only.includes(name))
  const outDir = `node_modules/.cache/bench-${process.pid}`
  await build({ mode: 'bench', logLevel: 'error', build: { outDir } })
  const apps = [await serve(outDir), ...(process.env.BEFORE ? [await serve(process.env.BEFORE)] : [])]
  const browser = await chromium.launch({ executablePath: findChromium(), args: quiet })
  let complete = true
  try {
    for (const [i, [scene, play]] of scenes.entries()) {
      console.log(`${scene}, scene ${i + 1} of ${scenes.length}`)
      for (let round = 0; round < ROUNDS; round++)
        for (const { url, found } of round % 2 ? apps.toReversed() : apps) {
          const note = (name, value, mark, unit = 'ms') =>
            found.set(name, { mark, unit, values: [...(found.get(name)?.values ?? []), value] })
          await play({ browser, url, note }).catch((error) => {
            complete = false
            console.log(`${scene} broke off: ${error.message.split('\n').slice(0, 3).join(' ')}`)
          })
          for (const context of browser.contexts()) await context.close()
        }
    }
  } finally {
    await browser.close()
    for (const { server } of apps) await server.close()
    rmSync(outDir, { recursive: true, force: true })
  }

  console.log(`Every answer is ${LATENCY} ms away.\n`)
  for (const [name, { values, mark, unit }] of apps[0].found) {
    const figure = (value) => `${String(Math.round(value)).padStart(5)} ${unit}`
    const before = apps[1]?.found.get(name)?.values
    console.log(
      [
        name.padEnd(40) + figure(median(values)),
        `mark ${figure(mark)}`,
        `best ${figure(Math.min(...values))}`,
        before
          ? `before ${figure(median(before))}   in pairs ${median(values.map((value, i) => value / before[i])).toFixed(2)}`
          : '',
      ].join('   '),
    )
  }
  return complete
}
