// What makes the web app one that can be installed and opens without a network: its name card and its service worker.
import { createHash } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import type { Plugin, Rolldown } from 'vite'
import { appName } from '../src/common/appName.ts'

/** The tabs, the pictures of a start, and the page that explains how to get a network. The home page comes with the app's own code. */
const offline = /\/src\/pages\/(tabBar\/(mall|entry|my)|cart\/cart|about\/checkNetwork|adv\/(start|index))\.vue$/
const pictures = ['/static/images/no-network.png', '/static/images/network-error.png']

const name = appName(process.env.PROJECT)
const card = {
  name,
  short_name: name,
  lang: 'zh-CN',
  start_url: '/',
  display: 'standalone',
  orientation: 'portrait',
  theme_color: '#ffffff',
  background_color: '#f5f6f8',
  icons: [{ src: '/static/images/appIcon.png', sizes: '300x300', type: 'image/png', purpose: 'any maskable' }],
}

/** The files of the pages that open without a network, with all that these load. */
function filesOf(bundle: Rolldown.OutputBundle) {
  const files = new Set<string>()
  const add = (file: string) => {
    const chunk = bundle[file]
    if (files.has(file) || chunk?.type !== 'chunk') return
    files.add(file)
    for (const style of chunk.viteMetadata?.importedCss ?? []) files.add(style)
    chunk.imports.forEach(add)
    // The table of pages names every page there is.
    if (!chunk.moduleIds.some((id) => id.endsWith('/src/findPage.ts'))) chunk.dynamicImports.forEach(add)
  }
  for (const chunk of Object.values(bundle)) {
    if (chunk.type === 'chunk' && (chunk.isEntry || offline.test(chunk.facadeModuleId ?? ''))) add(chunk.fileName)
  }
  return [...files].map((file) => `/${file}`)
}

export const installable = (): Plugin => ({
  name: 'installable',
  apply: 'build',
  transformIndexHtml: () => [{ tag: 'link', attrs: { rel: 'manifest', href: '/app.webmanifest' }, injectTo: 'head' }],
  generateBundle: {
    order: 'post',
    async handler(_, bundle) {
      const files = JSON.stringify([...pictures, ...filesOf(bundle)])
      const page = bundle['index.html'] as Rolldown.OutputAsset
      const build = createHash('sha1').update(files).update(page.source).digest('hex').slice(0, 8)
      const worker = await readFile(new URL('./worker.js', import.meta.url), 'utf8')
      this.emitFile({
        type: 'asset',
        fileName: 'worker.js',
        source: `const BUILD = '${build}'\nconst FILES = ${files}\n${worker}`,
      })
      this.emitFile({ type: 'asset', fileName: 'app.webmanifest', source: JSON.stringify(card) })
    },
  },
})
