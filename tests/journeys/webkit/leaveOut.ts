import { TestRunner } from 'vitest'

declare module 'vitest' {
  interface TaskMeta {
    /** What this journey is left out for. */
    needs?: string
  }
}
/** Ends the journey that asks for what there isn't; the report names it. */
export function leaveOut(what: string): never {
  const test = TestRunner.getCurrentTest()!
  test.meta.needs = what
  return test.context.skip(`needs ${what}`)
}
