// `vite preview` as a web server for users would do it: compressed, and phones keep what doesn't change.
import { readFile } from 'node:fs/promises'
import { extname, normalize, resolve } from 'node:path'
import { brotliCompressSync, constants } from 'node:zlib'
import type { Plugin } from 'vite'

const types: Record<string, string> = {
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
}
const packed = new Set(['.js', '.css', '.json', '.svg', '.wasm'])
const DAY = 86_400

const headers = {
  'x-content-type-options': 'nosniff',
  // Payment providers look at the host that sends them a customer, and nobody needs more.
  'referrer-policy': 'strict-origin-when-cross-origin',
  'strict-transport-security': `max-age=${365 * DAY}`,
}
/** WeChat shows this page in a frame of its own. */
const FRAMED = '/pages/goldPlan/tamsel'

async function load(path: string) {
  const file = await readFile(path)
  // A wider window takes the packer some 40 ms to set up, however small the file, and a page has up to 90 of them.
  const bits = file.length < 2 ** 16 ? 16 : 22
  return packed.has(extname(path))
    ? brotliCompressSync(file, {
        params: { [constants.BROTLI_PARAM_QUALITY]: 9, [constants.BROTLI_PARAM_LGWIN]: bits },
      })
    : file
}

export const webServer = (): Plugin => ({
  name: 'web-server',
  configurePreviewServer({ config, middlewares }) {
    const files = new Map<string, Promise<Buffer>>()
    middlewares.use((request, response, next) => {
      const path = normalize(decodeURI(request.url!.split('?')[0]!))
      for (const [name, value] of Object.entries(headers)) response.setHeader(name, value)
      if (path !== FRAMED) response.setHeader('content-security-policy', "frame-ancestors 'self'")
      const kind = extname(path)
      if (!/^\/(assets|static)\//.test(path) || !types[kind]) return next()
      if (!files.has(path)) files.set(path, load(resolve(config.root, config.build.outDir, `.${path}`)))
      files.get(path)!.then(
        (file) => {
          response.setHeader('content-type', types[kind]!)
          response.setHeader(
            'cache-control',
            path.startsWith('/assets/') ? `max-age=${365 * DAY}, immutable` : `max-age=${DAY}`,
          )
          if (packed.has(kind)) response.setHeader('content-encoding', 'br')
          response.end(file)
        },
        () => {
          files.delete(path)
          response.writeHead(404).end()
        },
      )
    })
  },
})
