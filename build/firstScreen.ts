// Puts the home page's first screen into index.html, and the little code that runs before the app's own has arrived.
import { createHash } from 'node:crypto'
import { build, runnerImport, type InlineConfig, type Plugin, type Rolldown } from 'vite'

/** Markup is all that is wanted; the styles come with the app's. */
const withoutStyles: Plugin = {
  name: 'without-styles',
  enforce: 'pre',
  resolveId: (source) => (/\.css$/.test(source) ? '\0no-styles' : undefined),
  load: (id) => (id === '\0no-styles' ? '' : undefined),
}

export function firstScreen(vue: () => Plugin): Plugin {
  let shared: InlineConfig
  let early: { fileName: string; source: string }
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
          write: false,
          copyPublicDir: false,
          rolldownOptions: { input: 'src/early.ts', output: { format: 'iife' } },
        },
      })) as Rolldown.RolldownOutput
      const source = output[0].code
      early = { fileName: `assets/early-${createHash('sha1').update(source).digest('hex').slice(0, 8)}.js`, source }
    },
    generateBundle() {
      this.emitFile({ type: 'asset', ...early })
    },
    transformIndexHtml: {
      order: 'post',
      async handler(html) {
        const { module } = await runnerImport<typeof import('../src/firstScreen.ts')>(
          `${shared.root}/src/firstScreen.ts`,
          { ...shared, plugins: [withoutStyles, vue()] },
        )
        const [tag, app] = /<script type="module" crossorigin src="(.+?)"><\/script>/.exec(html)!
        return html
          .replace(
            tag!,
            `<link rel="preload" as="script" href="/${early.fileName}">\n    <link rel="modulepreload" crossorigin href="${app}">`,
          )
          .replace(
            '<div id="frame"></div>',
            `<div id="frame">${await module.firstScreen()}</div>\n    <script src="/${early.fileName}" data-app="${app}"></script>`,
          )
      },
    },
  }
}
