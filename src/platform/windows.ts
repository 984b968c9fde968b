/** The app may be open in several windows of this browser: `run` hears what the others tell by the function that it gives. */
export function betweenWindows(name: string, run: (value: string) => unknown) {
  const channel = new BroadcastChannel(name)
  channel.onmessage = ({ data }: MessageEvent<string>) => run(data)
  return (value: string) => channel.postMessage(value)
}
