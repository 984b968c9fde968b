// The calls as the app itself declares them, for a brand.
import type { Declaration } from '@/common/endpoint'
import { isReached } from '../../server/answer.ts'

import.meta.glob(['../../server/*/**/*.ts', '!../../server/**/*.test.ts'], { eager: true })

const modules = import.meta.glob<Record<string, unknown>>(['../../src/api/*.ts', '!../../src/api/*.test.ts'], {
  eager: true,
})

/** By file and name: "orders.orderDetails". */
export const declared = new Map<string, Declaration>(
  Object.entries(modules).flatMap(([file, exports]) =>
    Object.entries(exports).flatMap(([name, value]) => {
      const { declaration } = Object(value) as { declaration?: Declaration }
      return declaration && isReached(declaration)
        ? [[`${file.replace(/^.*\/|\.ts$/g, '')}.${name}`, declaration] as const]
        : []
    }),
  ),
)
