import { serverAnswers } from './code'
import { isOffline } from './device'
import { asOwnWork } from './work'

interface Connection {
  type?: string
  effectiveType?: string
}

/** "none" without a network, else "wifi", "4g" … or "unknown". Some browsers say wrongly that there is none, so it's tried. */
export async function getNetworkType() {
  if (isOffline() && !(await asOwnWork(serverAnswers()))) return 'none'
  const { type, effectiveType } = (navigator as { connection?: Connection }).connection ?? {}
  return type === 'wifi' || type === 'ethernet' ? type : (effectiveType ?? 'unknown')
}

/** A phone that changes networks is offline for a moment, and the last answer of a line may still come after it has gone. */
const SETTLE = 1000

export function onNetworkChange(tell: (state: { connected: boolean }) => void, signal?: AbortSignal) {
  const look = async () => tell({ connected: (await getNetworkType()) !== 'none' })
  addEventListener('online', look, { signal })
  addEventListener('offline', () => setTimeout(look, SETTLE), { signal })
}
