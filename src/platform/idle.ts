/** Runs when the phone has nothing better to do. */
export const whenIdle: (run: () => void) => unknown = globalThis.requestIdleCallback
  ? (run) => requestIdleCallback(run, { timeout: 2000 })
  : (run) => setTimeout(run, 300)
