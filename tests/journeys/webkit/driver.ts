// WebKitGTK by plain WebDriver calls. Each browser has a screen and a message bus of its own.
import { spawn } from 'node:child_process'
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as after } from 'node:timers/promises'
import { findWebKit } from '../../../build/webkit.mjs'

const IPHONE =
  'Mozilla/5.0 (iPhone; CPU iPhone OS 18_6 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/26.0 Mobile/15E148 Safari/604.1'

/** The window's own bars take no room, and letters are as wide as they are drawn. */
const LOOKS = {
  'gtk.css':
    'toolbar, toolbar *, entry, button, headerbar, tabs, tab, notebook header, infobar, infobar * { min-width: 0; min-height: 0; padding: 0; margin: 0; font-size: 1px; border: 0; -gtk-icon-transform: scale(0.1); }',
  'settings.ini':
    '[Settings]\ngtk-enable-animations=0\ngtk-xft-hinting=0\ngtk-xft-hintstyle=hintnone\ngtk-xft-rgba=none',
}

/** Nobody manages the windows: the one below the pointer has the focus, and that rests in the middle of the screen. */
const SCREEN = '2400x1800'
const PLACE = { x: 1200, y: 900 }

const freePort = () =>
  new Promise<number>((resolve) => {
    const probe = createServer().listen(0, '127.0.0.1', () => {
      const { port } = probe.address() as { port: number }
      probe.close(() => resolve(port))
    })
  })

/** Its number, once it's there. */
function openScreen(size: string) {
  const screen = spawn('Xvfb', ['-displayfd', '3', '-screen', '0', `${size}x24`, '-nolisten', 'tcp'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  })
  return new Promise<{ display: string; close: () => void }>((resolve, reject) => {
    screen.on('error', reject)
    screen.stdio[3]!.on('data', (number) =>
      resolve({ display: `:${String(number).trim()}`, close: () => screen.kill() }),
    )
  })
}

export interface Size {
  width: number
  height: number
}
export type Driver = Awaited<ReturnType<typeof startBrowser>>
export type Window = Driver['first']

export async function startBrowser() {
  const [port, screen] = await Promise.all([freePort(), openScreen(SCREEN)])
  const settings = mkdtempSync(join(tmpdir(), 'webkit-'))
  mkdirSync(join(settings, 'gtk-3.0'))
  for (const [name, text] of Object.entries(LOOKS)) writeFileSync(join(settings, 'gtk-3.0', name), text)
  const { driver, browser } = findWebKit()!
  const child = spawn('dbus-run-session', ['--', driver, `--port=${port}`], {
    env: {
      ...process.env,
      DISPLAY: screen.display,
      XDG_CONFIG_HOME: settings,
      TZ: 'Asia/Shanghai',
      LANG: 'zh_CN.UTF-8',
      LANGUAGE: 'zh_CN',
      GTK_A11Y: 'none',
      NO_AT_BRIDGE: '1',
      LIBGL_ALWAYS_SOFTWARE: '1',
    },
    stdio: 'ignore',
    detached: true,
  })
  const stop = () => {
    process.off('exit', stop)
    screen.close()
    rmSync(settings, { recursive: true, force: true })
    try {
      process.kill(-child.pid!)
    } catch {
      // It has ended by itself.
    }
  }
  process.on('exit', stop)

  const base = `http://127.0.0.1:${port}`
  async function call<T>(method: string, path: string, body: unknown = {}): Promise<T> {
    const answer = await fetch(base + path, {
      method,
      body: method === 'POST' ? JSON.stringify(body) : undefined,
      signal: AbortSignal.timeout(60_000),
    })
    const { value } = (await answer.json()) as { value: any }
    if (!answer.ok) throw new Error(`${value.error}: ${value.message}`)
    return value
  }
  for (let left = 100; left && !(await call('GET', '/status').catch(() => false)); left--) await after(100)
  const { sessionId } = await call<{ sessionId: string }>('POST', '/session', {
    capabilities: {
      alwaysMatch: {
        browserName: 'MiniBrowser',
        pageLoadStrategy: 'none',
        'webkitgtk:browserOptions': { binary: browser, args: ['--automation', `--user-agent=${IPHONE}`] },
      },
    },
  })
  const at = `/session/${sessionId}`

  /** Commands go to the window that is in front; others wait until those for the one before are through. */
  const underWay = new Set<Promise<unknown>>()
  const track = <T>(one: Promise<T>) => {
    underWay.add(one)
    return one.finally(() => underWay.delete(one))
  }
  let front = await call<string>('GET', `${at}/window`)
  let turned: Promise<unknown> = Promise.resolve()
  async function turnTo(handle: string) {
    while (front !== handle) {
      await Promise.allSettled(underWay)
      if (underWay.size || front === handle) continue
      front = handle
      turned = track(call('POST', `${at}/window`, { handle }))
    }
    await turned
  }

  function windowOf(handle: string) {
    async function ask<T>(method: string, path: string, body?: unknown) {
      await turnTo(handle)
      return track(call<T>(method, at + path, body))
    }
    /** A document that just goes can't answer; the next one will. */
    async function post<T>(path: string, body?: unknown): Promise<T> {
      for (let left = 20; ; left--)
        try {
          return await ask<T>('POST', path, body)
        } catch (fault) {
          if (!left || !/no such frame|unload event/.test((fault as Error).message)) throw fault
          await after(150)
        }
    }
    /** What the script's function body answers; the browser's address comes with it. */
    const run = <T>(script: string, ...args: unknown[]) => post<T>('/execute/sync', { script, args })
    return {
      post,
      run,
      runAsync: <T>(script: string, ...args: unknown[]) => post<T>('/execute/async', { script, args }),
      picture: async () => Buffer.from(await ask<string>('GET', '/screenshot'), 'base64'),
      /** The window is larger than the page by its bars, which come late. */
      async resize({ width, height }: Size) {
        for (let left = 10; left; left--) {
          const [w, h] = await run<[number, number]>('return [innerWidth, innerHeight]')
          if (w === width && h === height) return
          const outer = await ask<Size>('GET', '/window/rect')
          await post('/window/rect', { ...PLACE, width: outer.width + width - w, height: outer.height + height - h })
          await after(100)
        }
      },
      close: () => ask('DELETE', '/window'),
    }
  }

  return {
    first: windowOf(front),
    openWindow: async () =>
      windowOf((await call<{ handle: string }>('POST', `${at}/window/new`, { type: 'window' })).handle),
    async close() {
      await call('DELETE', at).catch(() => {})
      stop()
    },
  }
}
