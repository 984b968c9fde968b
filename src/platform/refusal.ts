/** The words of a failure for good: the server has answered, and neither asks for patience nor speaks of a fault. Another try would bring the same. */
export function refusalOf(failure: unknown) {
  const { status = 200, msg = '' } = (failure ?? {}) as { status?: number; msg?: string }
  return status === 200 && !/稍[后候等]|[重再]试|刷新|繁忙|失败|异常/.test(msg) ? msg : ''
}
