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

/** Asked for anything else, it leaves the journey out. */
export const orLeftOut = <T extends object>(name: string, has: T) =>
  new Proxy(has, {
    get: (target, key) =>
      key in target || typeof key === 'symbol' || key === 'then'
        ? Reflect.get(target, key, target)
        : leaveOut(`${name}.${key}`),
  })
