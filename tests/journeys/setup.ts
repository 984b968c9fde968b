// One server for all journeys; each journey has a browser context and a shop of its own.
import { preview } from 'vite'
import type { TestProject } from 'vitest/node'
import { contractOf } from '../../build/openapi/write'

declare module 'vitest' {
  interface ProvidedContext {
    app: string
  }
}

/** `npm run journeys` builds the app and says where; APP names a running development server in its place. */
async function serve() {
  const { APP, BUILT } = process.env
  if (APP) return { url: APP.replace(/\/$/, ''), stop: async () => {} }
  if (!BUILT)
    throw new Error(
      'Use `npm run journeys`, or name a running app: APP=http://127.0.0.1:5173 npx vitest -c tests/journeys/vitest.config.ts',
    )
  const server = await preview({ build: { outDir: BUILT }, preview: { port: 4300 }, logLevel: 'warn' })
  return { url: server.resolvedUrls!.local[0]!.replace(/\/$/, ''), stop: () => server.close() }
}

export default async function setup({ provide }: TestProject) {
  const { url, stop } = await serve()
  // The back end takes a while to load: no journey's clock runs meanwhile. It is held to what other servers are built by.
  const body = JSON.stringify(await contractOf())
  const held = await fetch(`${url}/dev/contract`, {
    method: 'POST',
    body,
    headers: { 'content-type': 'application/json' },
  })
  if (!held.ok) throw new Error(await held.text())
  provide('app', url)
  return stop
}
