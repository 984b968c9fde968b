// Every start waits for the first script. The build fails when the app's growth reaches it.
import { gzipSync } from 'node:zlib'
import type { Plugin } from 'vite'

const MOST_KB = 60
/** What can wait until the home page is painted: every library but Vue, and push. */
const CAN_WAIT = /node_modules\/(?!@?vue\/)|src\/platform\/push/

export const firstLoad = (): Plugin => ({
  name: 'first-load',
  apply: 'build',
  writeBundle(_, bundle) {
    const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
    const first = new Set(chunks.filter(({ isEntry }) => isEntry))
    for (const { imports } of first) for (const chunk of chunks) if (imports.includes(chunk.fileName)) first.add(chunk)

    const tooEarly = [...first].flatMap(({ moduleIds }) => moduleIds.filter((id) => CAN_WAIT.test(id)))
    if (tooEarly.length) this.error(`Load these with import(), after the first paint: ${tooEarly.join(', ')}`)
    const kB = [...first].reduce((sum, { code }) => sum + gzipSync(code).length, 0) / 1024
    if (kB > MOST_KB)
      this.error(
        `The first script is ${kB.toFixed(1)} KB compressed, over ${MOST_KB}: load what can wait with import().`,
      )
    this.info(`the first script is ${kB.toFixed(1)} KB compressed`)
  },
})
