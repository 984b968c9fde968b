import type { Declaration } from '@/common/endpoint'
import { isAnswered, route, type Route } from './answer'

const modules = import.meta.glob<Record<string, unknown>>('../src/api/**/*.ts', { eager: true })

export interface Named extends Route { name: string }

const declarationOf = (value: unknown) => (typeof value === 'function' && 'declaration' in value ? (value.declaration as Declaration) : undefined)

/** Every call that the app declares. */
export const declared: Named[] = Object.entries(modules).flatMap(([file, exports]) =>
  Object.entries(exports).flatMap(([name, value]) => {
    const declaration = declarationOf(value)
    return declaration ? [{ ...route(declaration), name: `${file.replace(/^.*\/api\/|\.ts$/g, '')}.${name}` }] : []
  }))

/** The calls that this shop answers with an empty success only, as "user.getSummary  GET /user/summary". */
export const unanswered = () =>
  declared.filter(({ declaration }) => !isAnswered(declaration)).map(({ name, declaration }) => `${name}  ${declaration.method} ${declaration.path}`)
