import { isFailure } from './request'

/** Nobody knows whether the server has done it. */
export const isUnanswered = (failure: unknown) => isFailure(failure) && (!failure.status || failure.status >= 500)

/** For what must not be asked for twice. Where an answer gets lost, `arrived` looks whether the server has it all the same: at once, and before the next try. */
export function sendOnce() {
  let unanswered = false
  return async (send: () => Promise<unknown>, arrived: () => Promise<boolean>) => {
    try {
      if (!unanswered || !(await arrived())) await send()
    } catch (failure) {
      unanswered = isUnanswered(failure)
      if (!unanswered || !(await arrived().catch(() => false))) throw failure
    }
    unanswered = false
  }
}
