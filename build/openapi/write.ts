/*
 * Draws up the description of a brand's calls and saves it as JSON in the project's root.
 * `contractOf` loads the declarations and the writer side by side and passes the one to the other;
 * `writeContract` stores the result, and the plugin runs it once a bundle is written.
 */
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { runnerImport, type Plugin } from 'vite'
import { declarationsOnly } from '../localBackEnd.ts'
import { isLocal } from '../settings.ts'

const root = join(import.meta.dirname, '../../')
export const FILE = 'openapi.json'

/** What a brand's app asks of its server. */
export async function contractOf(project = process.env.PROJECT ?? 'shopping') {
  // The project's own Vite config isn't read here, so the alias `@` and the constants must be
  // given again.
  const load = <T>(file: string) =>
    runnerImport<T>(`${root}build/openapi/${file}`, {
      root,
      configFile: false,
      logLevel: 'error',
      define: { __PROJECT__: JSON.stringify(project), __LOCAL__: 'false', __SETTINGS__: '{}' },
      resolve: { alias: { '@': `${root}src` } },
      plugins: [declarationsOnly],
    })
  const [{ module: calls }, { module: writer }] = await Promise.all([
    load<typeof import('./declared.ts')>('declared.ts'),
    load<typeof import('./document.ts')>('document.ts'),
  ])
  return writer.describe(project, calls.declared)
}
export async function writeContract() {
  const document = await contractOf()
  await writeFile(root + FILE, `${JSON.stringify(document, null, 1)}\n`)
  return document
}

/** Beside each build for users lies what it asks of their server. */
export const contract = (): Plugin => ({
  name: 'contract',
  // Local builds leave the file as it is.
  apply: (_, env) => !isLocal(env),
  async writeBundle() {
    await writeContract()
  },
})
