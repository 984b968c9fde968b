// Puts the home page's first screen into index.html, and the little code that runs before the app's own has arrived.
import { build, runnerImport, type InlineConfig, type Plugin, type Rolldown } from 'vite'
import type { PageOptions } from '../src/platform/openPages.ts'
import type { LinkedPage } from '../src/platform/started.ts'
import { target } from './browsers.mjs'

/** Markup is all that is wanted; the styles come with the app's. */
const withoutStyles: Plugin = {
  name: 'without-styles',
  enforce: 'pre',
  resolveId: (source) => (/\.css$/.test(source) ? '\0no-styles' : undefined),
  load: (id) => (id === '\0no-styles' ? '' : undefined),
}

/** The first styles stand in the page itself: as a file they would hold the first frame up for one answer more. */
function firstStyles(): Plugin {
  let styles = ''
  return {
    name: 'first-styles',
    apply: 'build',
    generateBundle: {
      // Before other pages name the file among what they need.
      order: 'pre',
      handler(_, bundle) {
        const first = Object.values(bundle).find(
          (file) => file.type === 'chunk' && file.isEntry,
        ) as Rolldown.OutputChunk
        const { importedCss } = first.viteMetadata!
        for (const file of importedCss) {
          styles += (bundle[file] as Rolldown.OutputAsset).source
          delete bundle[file]
        }
        importedCss.clear()
      },
    },
    transformIndexHtml: { order: 'post', handler: () => [{ tag: 'style', children: styles, injectTo: 'head' }] },
  }
}

export const firstScreen = (vue: () => Plugin) => [firstStyles(), firstMarkup(vue)]

/** Most of a library, and of the table of all pages, is never called. */
const SELDOM_CALLED = /\/node_modules\/|\/src\/pages\.ts$/

function firstMarkup(vue: () => Plugin): Plugin {
  let shared: InlineConfig
  let early: string
  return {
    name: 'first-screen',
    apply: 'build',
    configResolved({ root, mode, define, resolve: { alias } }) {
      shared = { configFile: false, root, mode, define, resolve: { alias }, logLevel: 'error' }
    },
    async buildStart() {
      const { output } = (await build({
        ...shared,
        build: {
          target,
          write: false,
          copyPublicDir: false,
          rolldownOptions: { input: 'src/early.ts', output: { format: 'iife' } },
        },
      })) as Rolldown.RolldownOutput
      early = output[0].code.trim()
    },
    /** Beside the first script lies a list for each page: what else must be there before the page can be drawn. */
    generateBundle: {
      // By then files that held nothing but styles are gone.
      order: 'post',
      async handler(_, bundle) {
        const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
        /** With all that it imports; styles of what is imported come first, as when the app loads the page. */
        function filesOf(fileName: string, found = new Set<string>()) {
          const { imports, viteMetadata } = bundle[fileName] as Rolldown.OutputChunk
          found.add(fileName)
          for (const name of imports) if (!found.has(name)) filesOf(name, found)
          for (const styles of viteMetadata!.importedCss) found.add(styles)
          return found
        }
        const first = chunks.find(({ isEntry }) => isEntry)!
        // The browser gets all of it ready beside the main thread, in place of each function at its first call.
        for (const chunk of chunks)
          if (chunk === first || !chunk.moduleIds.some((id) => SELDOM_CALLED.test(id)))
            chunk.code = `//# allFunctionsCalledOnLoad\n${chunk.code}`
        const there = filesOf(first.fileName)
        const { module } = await runnerImport<typeof import('../src/routes.ts')>(`${shared.root}/src/routes.ts`, shared)
        const aliases = Object.entries(module.aliases)
        for (const page of chunks) {
          const [, route] = /\/src\/(pages\/.+)\.vue$/.exec(page.facadeModuleId ?? '') ?? []
          if (!route) continue
          const source = JSON.stringify({
            file: `/${page.fileName}`,
            window: (module.routes as Record<string, PageOptions>)[route],
            files: [...filesOf(page.fileName)].filter((file) => !there.has(file)),
          } satisfies LinkedPage)
          for (const name of [route, ...aliases.flatMap(([alias, of]) => (of === route ? [alias] : []))])
            this.emitFile({ type: 'asset', fileName: `${first.fileName.replace('.js', '')}/${name}.json`, source })
        }
      },
    },
    transformIndexHtml: {
      order: 'post',
      async handler(html) {
        const { module } = await runnerImport<typeof import('../src/firstScreen.ts')>(
          `${shared.root}/src/firstScreen.ts`,
          { ...shared, plugins: [withoutStyles, vue()] },
        )
        // Pictures come with the app: asked for here they would make the banner wait.
        const screen = (await module.firstScreen()).replace(/<img [^>]+>/g, '')
        const [tag, app] = /<script type="module" crossorigin src="(.+?)"><\/script>/.exec(html)!
        return html
          .replace(
            tag!,
            () =>
              `<script data-app="${app}">${early}</script>\n    <link rel="modulepreload" crossorigin href="${app}">`,
          )
          .replace('<div id="frame"></div>', () => `<div id="frame">${screen}</div>`)
      },
    },
  }
}
