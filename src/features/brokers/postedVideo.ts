/** The video that the partner's page asks to have saved: the `action` of its last message, if that is an https address. */
export function postedVideo(posted: unknown): string | undefined {
  const { data = posted }: { data?: unknown } = Object(posted)
  const { action }: { action?: unknown } = Object([data].flat().at(-1))
  return typeof action === 'string' && /^https:\/\/[^\s/]/.test(action) ? action : undefined
}
