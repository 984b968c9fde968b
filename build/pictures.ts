// The app's pictures and icons. build/pictures/tables/ says what each picture shows; they are drawn when somebody asks for them, and all of them for a build.
import { createHash } from 'node:crypto'
import type { Plugin } from 'vite'
import { render } from './pictures/render.ts'
import { sprite } from './pictures/sprite.ts'
import { table } from './pictures/table.ts'

const ICONS = '/static/icons.svg'

export function pictures(): Plugin {
  return {
    name: 'pictures',
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const path = decodeURI(request.url!.split('?')[0]!).replaceAll('//', '/')
        const send = (type: string, body: string | Buffer) => void response.setHeader('content-type', type).setHeader('cache-control', 'no-cache').end(body)
        const picture = table.get(path)
        if (path === ICONS) return send('image/svg+xml', sprite())
        if (picture) return void render(picture).then((bytes) => send('image/png', bytes), next)
        if (!path.startsWith('/static/images/')) return next()
        server.config.logger.warn(`There is no picture ${path}: add it to build/pictures/tables/.`, { timestamp: true })
        response.writeHead(404).end()
      })
    },
    // A phone may keep the icons for long and still gets the new ones with the next release.
    renderChunk(code) {
      return code.includes(ICONS) ? code.replaceAll(ICONS, `${ICONS}?${createHash('sha1').update(sprite()).digest('hex').slice(0, 8)}`) : null
    },
    async generateBundle() {
      this.emitFile({ type: 'asset', fileName: ICONS.slice(1), source: sprite() })
      await Promise.all(Array.from(table, async ([path, picture]) => this.emitFile({ type: 'asset', fileName: path.slice(1), source: await render(picture) })))
    },
  }
}
