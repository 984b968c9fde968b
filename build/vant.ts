// Vant's styles, made fit to arrive late: they stand in a layer, so that the app's own styles win wherever they come
// from, and their icon font is a file of its own, fetched when an icon is drawn.
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Plugin as PostcssPlugin } from 'postcss'
import type { Plugin } from 'vite'

const styles = createRequire(import.meta.url).resolve('vant/lib/index.css')
const FONT = 'static/vant-icons.woff2'
const INLINED = /url\(data:font\/woff2;charset=utf-8;base64,([^)]+)\)/
const font = () => {
  const found = INLINED.exec(readFileSync(styles, 'utf8'))
  if (!found) throw new Error('Vant no longer carries its icon font in its styles: look at build/vant.ts')
  return Buffer.from(found[1]!, 'base64')
}

export const vantStyles = (): PostcssPlugin => ({
  postcssPlugin: 'vant-styles',
  Once(root, { AtRule }) {
    if (!root.source?.input.file?.includes('/vant/lib/')) return
    root.walkAtRules('font-face', (face) => {
      face.walkDecls('src', (src) => {
        src.value = `url(/${FONT}) format("woff2")`
      })
    })
    const layer = new AtRule({ name: 'layer', params: 'vant', nodes: [] })
    layer.append(root.nodes)
    root.removeAll()
    root.append(layer)
  },
})

export const vantFont = (): Plugin => ({
  name: 'vant-font',
  configureServer(server) {
    server.middlewares.use(`/${FONT}`, (_, response) => {
      response.setHeader('content-type', 'font/woff2').end(font())
    })
  },
  generateBundle() {
    this.emitFile({ type: 'asset', fileName: FONT, source: font() })
  },
})
