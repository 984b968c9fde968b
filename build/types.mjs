// Checks all types in four processes, each with a quarter of the files and what these import.
import { spawn } from 'node:child_process'
import { mkdirSync, statSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import ts from 'typescript'
import { writeBrowserTypes } from './browserTypes.mjs'

/** `npm run types features/cart pages/cart` checks only the files whose path says so, in one process. */
const only = process.argv.slice(2)
const SHARDS = only.length ? 1 : 4
const root = fileURLToPath(new URL('..', import.meta.url))
const cache = `${root}node_modules/.cache/types`
const vue = { extension: '.vue', isMixedContent: true, scriptKind: ts.ScriptKind.Deferred }

/** Exactly the files that tsconfig.json names, so that a new folder can't be left out. */
const { config } = ts.readConfigFile(`${root}tsconfig.json`, ts.sys.readFile)
const { fileNames } = ts.parseJsonConfigFileContent(config, ts.sys, root, undefined, undefined, undefined, [vue])
const shared = fileNames.filter((file) => file.endsWith('.d.ts'))
const own = fileNames
  .filter((file) => !file.endsWith('.d.ts') && (!only.length || only.some((part) => file.includes(part))))
  .sort()

const size = (file) => statSync(file).size
const all = own.reduce((sum, file) => sum + size(file), 0)
const shards = Array.from({ length: SHARDS }, () => [])
let before = 0
for (const file of own) {
  shards[Math.floor((before / all) * SHARDS)].push(file)
  before += size(file)
}

writeBrowserTypes()
mkdirSync(cache, { recursive: true })
const check = (files, shard) =>
  new Promise((resolve) => {
    const project = `${cache}/${shard}.json`
    const compilerOptions = { tsBuildInfoFile: `${cache}/${only.length ? 'some' : shard}.tsbuildinfo` }
    writeFileSync(
      project,
      JSON.stringify({ extends: `${root}tsconfig.json`, compilerOptions, include: [...shared, ...files] }),
    )
    const run = spawn(
      process.execPath,
      [`${root}node_modules/vue-tsc/bin/vue-tsc.js`, '--noEmit', '--pretty', 'false', '-p', project],
      { cwd: root },
    )
    let output = ''
    run.stdout.on('data', (text) => {
      output += text
    })
    run.stderr.on('data', (text) => {
      output += text
    })
    run.on('close', (code) => resolve({ code, output }))
  })
const results = await Promise.all(shards.filter((files) => files.length).map(check))

// What several shards import is reported by each of them.
const problems = new Set(results.flatMap(({ output }) => output.split(/\n(?! )/)).filter((text) => text.trim()))
for (const problem of problems) console.log(problem)
process.exitCode = results.some(({ code }) => code !== 0) ? 1 : 0
