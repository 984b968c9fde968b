/** Runs when the phone has nothing better to do. */
export const whenIdle: (run: () => void) => unknown =
  'requestIdleCallback' in globalThis
    ? (run) => requestIdleCallback(run, { timeout: 2000 })
    : (run) => setTimeout(run, 300)

/** Once what has just been drawn is on the screen; what can wait for that makes it come sooner. */
export const painted = (atMost = 100) =>
  new Promise<void>((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve))
    // A page in the background is never painted.
    setTimeout(resolve, atMost)
  })

/** Gets a picture that is likely to be shown next. */
export const fetchPicture = (src: string) => void Object.assign(new Image(), { fetchPriority: 'low', src })
