/** Hears what a frame posts, as long as it shows the site that it was opened on. Answers the way to stop. */
export function onFrameMessage(frame: () => HTMLIFrameElement | null, tell: (data: unknown) => void) {
  function hear({ source, origin, data }: MessageEvent) {
    const own = frame()
    if (own && source === own.contentWindow && origin === new URL(own.src).origin) tell(data)
  }
  addEventListener('message', hear)
  return () => removeEventListener('message', hear)
}
