// Ties a call that the app declares in src/api/ to what this shop answers.
import type { Declaration } from '@/common/endpoint'
import { register } from './subject'
import type { World } from './world'

export { refuse } from './refusal'

interface Declared<I, O> {
  declaration: Declaration
  types?: [I, O]
}

/** Path and query bring text, whatever type the caller gave; a body that is a whole list arrives parsed. */
type Arrived<I> = [I] extends [string]
  ? unknown
  : NonNullable<I> extends readonly unknown[]
    ? NonNullable<I>
    : { [K in keyof NonNullable<I>]: number extends NonNullable<I>[K] ? NonNullable<I>[K] | string : NonNullable<I>[K] }

type Handler = (input: never, world: World) => unknown

/** `answer(orderCancelV2, ({ id }, world) => …)`: the input holds path, query and body in one record. */
export function answer<I, O>(
  { declaration }: Declared<I, O>,
  handler: (input: Arrived<I>, world: World) => NoInfer<O> | Promise<NoInfer<O>>,
) {
  register(answers, address(declaration), { ...route(declaration), handler: handler as Handler }, 'answer to')
}

export interface Route {
  declaration: Declaration
  pattern: RegExp
  names: string[]
  fixed: string[]
  order: string
  handler?: Handler
}
const answers = new Map<string, Route>()

const split = ({ path }: Declaration) => {
  const [route, query = ''] = path.split('?') as [string, string?]
  return { route: route.replace(/\/$/, ''), fixed: query.split('&').filter((part) => part.includes('=')) }
}

/** The same for every declaration that reaches one place: parameters may have other names there. */
export function address(declaration: Declaration) {
  const { route, fixed } = split(declaration)
  return [
    declaration.service ?? 'api',
    declaration.method.toUpperCase(),
    route.replace(/:\w+\*?/g, ':'),
    ...fixed,
  ].join(' ')
}

export function route(declaration: Declaration): Route {
  const { route, fixed } = split(declaration)
  return {
    declaration,
    fixed,
    pattern: new RegExp(`^${route.replace(/[.+]/g, '\\$&').replace(/:\w+\*?/g, '([^/]*)')}/?$`),
    names: [...route.matchAll(/:(\w+)/g)].map(([, name]) => name!),
    // Sorts "/order/page" before "/order/:id", and a fixed query before none.
    order:
      route
        .split('/')
        .map((part) => (part.startsWith(':') ? 1 : 0))
        .join('') + (fixed.length ? 0 : 1),
  }
}

export const isAnswered = (declaration: Declaration) => answers.has(address(declaration))

const placeOf = (declaration: Declaration) => address(declaration).split(' ', 3).join(' ')
/** Whether its address is answered at all, whatever its query always says. */
export const isReached = (declaration: Declaration) =>
  [...answers.values()].some((one) => placeOf(one.declaration) === placeOf(declaration))

/** The route that a request means, answered if it can be, and what its path says. */
export function find<R extends Route>(
  routes: R[],
  service: 'api' | 'acc',
  method: string,
  path: string,
  query: URLSearchParams,
) {
  const [best] = routes
    .filter(
      ({ declaration, pattern, fixed }) =>
        (declaration.service ?? 'api') === service &&
        declaration.method.toUpperCase() === method &&
        pattern.test(path) &&
        fixed.every((part) => query.get(part.split('=')[0]!) === part.split('=')[1]),
    )
    .sort((a, b) => (a.order < b.order ? -1 : 1))
  if (!best) return
  // The answer may be tied to another declaration of the same address, with names of its own.
  const route: R | Route = answers.get(address(best.declaration)) ?? best
  const [, ...values] = best.pattern.exec(path)!
  return { route, params: Object.fromEntries(route.names.map((name, i) => [name, decodeURIComponent(values[i]!)])) }
}
