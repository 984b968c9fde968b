// What makes the web app one that can be installed and opens without a network: its name card and its service worker.
import { readFile } from 'node:fs/promises'
import type { Plugin } from 'vite'
import { appName } from '../src/common/appName.ts'

/** What the app shows when the network is gone. */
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

export const installable = (): Plugin => ({
  name: 'installable',
  apply: 'build',
  transformIndexHtml: html => ({
    html: html.replace(/(?<=<title>).*(?=<\/title>)/, name),
    tags: [{ tag: 'link', attrs: { rel: 'manifest', href: '/app.webmanifest' }, injectTo: 'head' }],
  }),
  generateBundle: {
    order: 'post',
    async handler(_, bundle) {
      const code = Object.keys(bundle).filter((name) => /\.(js|css|woff2)$/.test(name)).map((name) => `/${name}`)
      const worker = await readFile(new URL('./worker.js', import.meta.url), 'utf8')
      this.emitFile({ type: 'asset', fileName: 'worker.js', source: `const FILES = ${JSON.stringify([...code, ...pictures])}\n${worker}` })
      this.emitFile({ type: 'asset', fileName: 'app.webmanifest', source: JSON.stringify(card) })
    },
  },
})
