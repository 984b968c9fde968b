import { top, usePage } from '@/platform/pages'

/** Runs something in a moment, such as going back after a message, unless the user has left the page by then. */
export function useLater() {
  const page = usePage()
  return async (action: () => unknown, ms: number) => {
    await new Promise((resolve) => setTimeout(resolve, ms))
    if (top.value === page) await action()
  }
}
