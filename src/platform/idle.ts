/** Once what has just been drawn is on the screen; what can wait for that makes it come sooner. */
export const painted = (atMost = 100) =>
  new Promise<void>((resolve) => {
    globalThis.requestAnimationFrame?.(() => setTimeout(resolve))
    // A page in the background is never painted, nor is one that has no window.
    setTimeout(resolve, atMost)
  })

const idle: (run: () => void) => unknown =
  'requestIdleCallback' in globalThis
    ? (run) => requestIdleCallback(run, { timeout: 300 })
    : (run) => setTimeout(run, 300)
/** What has been drawn needs about that long to reach the screen, and a browser may call itself idle before. */
const SHOWN = 50
/** Runs when the phone has nothing better to do. */
export const whenIdle = (run: () => void): unknown => painted().then(() => setTimeout(idle, SHOWN, run))

/** Gets a picture that is likely to be shown next. */
export const fetchPicture = (src: string) => void Object.assign(new Image(), { fetchPriority: 'low', src })
