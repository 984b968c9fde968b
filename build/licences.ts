// What others have made and the built app carries, with the terms that they ask to be passed on: dist/licences.txt.
import { readdirSync, readFileSync } from 'node:fs'
import type { Plugin } from 'vite'
import { isLocal } from './settings.ts'

/** What comes into the app by another way than as a module of a package. */
const PARTS = [
  ['Tabler Icons', 'Copyright (c) Paweł Kuna', 'MIT'],
  ['Fluent Emoji', 'Copyright (c) Microsoft Corporation', 'MIT'],
  ['Noto Sans SC', '© 2014-2021 Adobe (http://www.adobe.com/)', 'OFL-1.1'],
  ['Quicksand', 'Copyright 2019 The Quicksand Project Authors, with Reserved Font Name "Quicksand"', 'OFL-1.1'],
  ['ZXing-C++', 'Copyright (c) the ZXing-C++ authors (https://github.com/zxing-cpp/zxing-cpp)', 'Apache-2.0'],
] as const

const textOf = (licence: string) => readFileSync(new URL(`licences/${licence}.txt`, import.meta.url), 'utf8')

/** The last of the folders, where one package lies in another. */
const folderOf = (module: string) => /^.*\/node_modules\/(?:@[^/]+\/)?[^/]+(?=\/)/.exec(module)?.[0]
function packageIn(folder: string) {
  const { name, license } = JSON.parse(readFileSync(`${folder}/package.json`, 'utf8')) as Record<string, string>
  const files = readdirSync(folder).filter((file) => /^(licen[cs]e|notice)/i.test(file))
  return [name, ...(files.length ? files.map((file) => readFileSync(`${folder}/${file}`, 'utf8')) : [license])]
}

export const licences = (): Plugin => ({
  name: 'licences',
  apply: (_, env) => !isLocal(env),
  generateBundle(_, bundle) {
    const modules = Object.values(bundle).flatMap((file) => (file.type === 'chunk' ? file.moduleIds : []))
    const folders = [...new Set(modules.flatMap((module) => folderOf(module) ?? []))].sort()
    const carried = [
      ...folders.map(packageIn),
      ...PARTS.map(([name, holder, licence]) => [name, holder, textOf(licence)]),
    ]
    const source = carried.map((one) => one.map((text) => text!.trim()).join('\n\n')).join(`\n\n${'='.repeat(80)}\n\n`)
    this.emitFile({ type: 'asset', fileName: 'licences.txt', source: `${source}\n` })
  },
})
