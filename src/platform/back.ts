// Who takes the back key: the layer that was opened last, then the page.
const layers: (() => void)[] = []

/** Registers an open layer; the back key closes it. Returns what takes it off the list again. */
export function onBack(close: () => void): () => void {
  layers.push(close)
  return () => {
    const at = layers.lastIndexOf(close)
    if (at >= 0) layers.splice(at, 1)
  }
}

/** True when a layer took the press. */
export function backPressed(): boolean {
  const close = layers.at(-1)
  close?.()
  return Boolean(close)
}
