import { getCurrentInstance, onUnmounted } from 'vue'

type Listener = (value?: any) => void
const listeners = new Map<string, Set<Listener>>()

/** Tells every listener, in the order in which they came. */
export const emit = (name: string, value?: unknown) => {
  for (const listener of [...(listeners.get(name) ?? [])]) listener(value)
}

/** Inside a component the listener ends with it. */
export function on(name: string, listener: Listener) {
  const all = listeners.get(name) ?? new Set()
  listeners.set(name, all.add(listener))
  if (getCurrentInstance()) onUnmounted(() => all.delete(listener))
}
