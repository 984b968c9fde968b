// The app's pictures and icons. build/pictures/tables/ says what each picture shows; they are drawn when somebody asks for them, and all of them for a build.
import { createHash } from 'node:crypto'
import { mkdir, writeFile } from 'node:fs/promises'
import { dirname } from 'node:path'
import type { NodeTransform } from '@vue/compiler-core'
import type { Plugin } from 'vite'
import { render } from './pictures/render.ts'
import { sprite } from './pictures/sprite.ts'
import { table } from './pictures/table.ts'

const ICONS = '/static/icons.svg'

/** The form that a picture will have: told in the template, so that its room is kept until it comes. */
function ratioOf(source: string) {
  const found = [...source.matchAll(/\/static\/images\/[\w@./-]+/g)].map(([address]) => table.get(address))
  const [ratio, ...others] = new Set(found.map((one) => one && `${one.width}/${one.height}`))
  return others.length ? undefined : ratio
}
export const pictureRatios: NodeTransform = (node) => {
  if (node.type !== 1 || node.tag !== 'img') return
  const source = node.props.find((one) => (one.type === 6 ? one.name === 'src' : one.rawName === ':src'))
  const ratio = source && ratioOf(source.loc.source)
  if (!ratio) return
  const { loc } = node
  const value = { type: 2 as const, content: `--ratio:${ratio}`, loc }
  node.props.push({ type: 6, name: 'style', nameLoc: loc, value, loc })
}

export function pictures(): Plugin {
  let local = true
  return {
    name: 'pictures',
    // The goods of the local shop are of no use to a build that talks to a real one.
    configResolved({ define }) {
      local = define?.__LOCAL__ !== 'false'
    },
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const path = request.url!.split('?')[0]!.replaceAll('//', '/')
        const send = (type: string, body: string | Buffer) =>
          void response.setHeader('content-type', type).setHeader('cache-control', 'no-cache').end(body)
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
      return code.includes(ICONS)
        ? code.replaceAll(ICONS, `${ICONS}?${createHash('sha1').update(sprite()).digest('hex').slice(0, 8)}`)
        : null
    },
    // Written past the bundler, which would list every one of them.
    async writeBundle({ dir }) {
      const write = async (path: string, content: string | Buffer) => {
        await mkdir(dirname(`${dir}${path}`), { recursive: true })
        await writeFile(`${dir}${path}`, content)
      }
      const shipped = [...table].filter(([path]) => local || !path.startsWith('/static/images/shop/'))
      await Promise.all([
        write(ICONS, sprite()),
        ...shipped.map(async ([path, picture]) => write(path, await render(picture))),
      ])
    },
  }
}
