/** Lists and records arrive as JSON text where a query carries them, and encoded once more where old calls do so. */
export function fromText<T>(value: unknown): T {
  if (typeof value !== 'string') return value as T
  return JSON.parse(value.startsWith('%') ? decodeURIComponent(value) : value)
}
