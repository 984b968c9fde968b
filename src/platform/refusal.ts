/** The words of a failure for good: the server has answered, and asks for no patience. Another try would bring the same. */
export function refusalOf(failure: unknown) {
  const { status = 200, msg = '' } = (failure ?? {}) as { status?: number; msg?: string }
  return status === 200 && !/稍[后候等]|[重再]试|刷新|繁忙/.test(msg) ? msg : ''
}
