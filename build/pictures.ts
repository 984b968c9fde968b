// The app's pictures: drawn from open icon sets by the tables in build/pictures/, served as /static/images/….
import { createRequire } from 'node:module'
import sharp from 'sharp'
import type { Plugin } from 'vite'
import { sprite } from './pictures/sprite.ts'

const require = createRequire(import.meta.url)

async function draw(): Promise<Buffer> {
  const { body } = require('@iconify-json/tabler/icons.json').icons.photo
  return sharp(Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="-12 -12 48 48" color="#33C2B4">
    <rect x="-12" y="-12" width="48" height="48" fill="#F2F8F7"/>${body}</svg>`)).png({ palette: true }).toBuffer()
}

const ICONS = 'static/icons.svg'

export function pictures(): Plugin {
  return {
    name: 'pictures',
    configureServer(server) {
      server.middlewares.use(`/${ICONS}`, (_request, response) => {
        response.setHeader('content-type', 'image/svg+xml').setHeader('cache-control', 'no-cache').end(sprite())
      })
      server.middlewares.use('/static/images', (_request, response, next) => {
        draw().then((bytes) => response.setHeader('content-type', 'image/png').end(bytes), next)
      })
    },
    generateBundle() {
      this.emitFile({ type: 'asset', fileName: ICONS, source: sprite() })
    },
  }
}
