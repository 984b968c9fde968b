/** Runs when the phone has nothing better to do. */
export const whenIdle: (run: () => void) => unknown = 'requestIdleCallback' in globalThis
  ? (run) => requestIdleCallback(run, { timeout: 2000 })
  : (run) => setTimeout(run, 300)
