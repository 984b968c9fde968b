// The local back end on the app's own port: reloaded on change by `vite`, loaded once by `vite preview`.
import { fileURLToPath } from 'node:url'
import { getRequestListener } from '@hono/node-server'
import { loadEnv, runnerImport, type Connect, type Plugin } from 'vite'
import { callTypes } from './callTypes.ts'
import { project, settingsOf } from './settings.ts'

type Main = typeof import('../server/main.ts')

const entry = '/server/main.ts'
const ours = /^\/(api|acc|dev)\//

function serve(load: () => Promise<Main>): Connect.NextHandleFunction {
  return (request, response, next) => {
    if (!ours.test(request.url!)) return next()
    load()
      .then(({ app }) => getRequestListener(app.fetch, { overrideGlobalObjects: false })(request, response))
      .catch(next)
  }
}

/** The answers need what the calls declare, and not the layer that sends them, which lives in a browser. */
export const declarationsOnly: Plugin = {
  name: 'declarations-only',
  enforce: 'pre',
  resolveId: (source, importer) =>
    source === './request' && importer?.endsWith('/common/endpoint.ts') ? '\0no-request' : undefined,
  load: (id) => (id === '\0no-request' ? 'export const send = undefined' : undefined),
}

export function localBackEnd(): Plugin[] {
  return [
    { ...declarationsOnly, applyToEnvironment: (environment) => environment.name === 'ssr' },
    {
      name: 'local-back-end',
      configureServer(server) {
        server.middlewares.use(serve(() => server.ssrLoadModule(entry) as Promise<Main>))
      },
      configurePreviewServer(server) {
        const main = loadBackEnd()
        server.middlewares.use(serve(() => main))
      },
    },
  ]
}

/** The back end without a development server. */
export async function loadBackEnd(): Promise<Main> {
  const root = fileURLToPath(new URL('..', import.meta.url))
  const { module } = await runnerImport<Main>(root + entry.slice(1), {
    root,
    logLevel: 'error',
    define: {
      __PROJECT__: JSON.stringify(project),
      __LOCAL__: 'true',
      __SETTINGS__: JSON.stringify(settingsOf(project, loadEnv('production', root), true)),
    },
    resolve: { alias: { '@': root + 'src' } },
    plugins: [callTypes(), declarationsOnly],
  })
  return module
}
