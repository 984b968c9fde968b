// The app may be open in several windows of this browser: what one of them has written the others hear of.
const channels = new Map<string, BroadcastChannel>()
function channel(name: string) {
  if (!channels.has(name)) channels.set(name, new BroadcastChannel(name))
  return channels.get(name)!
}

export const tellWindows = (name: string, value: string) => channel(name).postMessage(value)
export const onWindowTells = (name: string, run: (value: string) => unknown) => {
  channel(name).onmessage = ({ data }: MessageEvent<string>) => run(data)
}
