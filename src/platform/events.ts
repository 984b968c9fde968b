import { getCurrentInstance, onUnmounted } from 'vue'

type Listener = (value?: any) => void
const listeners = new Map<string, Set<Listener>>()

/** Tells every listener, in the order in which they came. */
export const emit = (name: string, value?: unknown) => {
  for (const listener of [...(listeners.get(name) ?? [])]) listener(value)
}

export const off = (name: string, listener?: Listener) => {
  if (listener) listeners.get(name)?.delete(listener)
  else listeners.delete(name)
}

/** Inside a component the listener ends with it. */
export function on(name: string, listener: Listener) {
  if (!listeners.has(name)) listeners.set(name, new Set())
  listeners.get(name)!.add(listener)
  if (getCurrentInstance()) onUnmounted(() => off(name, listener))
}
