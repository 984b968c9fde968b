/*
 * Turns a request into one input for an answer, along with a masked copy of it that may be kept.
 * The body is read once, by its content type, and merged with query and route parameters; the copy
 * goes through the same values again and blanks those whose names match SECRETS.
 */
import type { HonoRequest } from 'hono'
import type { find } from './answer'
import type { SeenRequest } from './world'

/**
 * Code and its neighbours must match the whole name, pwd and passw match anywhere: code and
 * oldPassword are hidden, codeType isn't.
 */
const SECRETS = /^(code|sign|sourceCode|token|accessToken)$|pwd|passw|_token$/i

/** For what is printed: long numbers in an address may be passwords, codes or phones. */
export const withoutSecrets = (path: string) => path.replace(/\/\d{4,}(?=\/|$)/g, '/…')

function hide(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(hide)
  if (typeof value !== 'object' || value === null || value instanceof File)
    return value instanceof File ? value.name : value
  return Object.fromEntries(Object.entries(value).map(([name, part]) => [name, SECRETS.test(name) ? '…' : hide(part)]))
}

export const parsed = (text: string): unknown => {
  try {
    return text ? JSON.parse(text) : undefined
  } catch {
    return text
  }
}

async function readBody(request: HonoRequest) {
  const type = request.header('content-type') ?? ''
  if (/form/.test(type)) return await request.parseBody()
  return parsed(await request.text())
}

/** Path, query and body in one record, the body as it came, and what of it may be kept for a look. */
export async function readInput(
  request: HonoRequest,
  found: ReturnType<typeof find>,
  path: string,
): Promise<{ input: unknown; body: unknown; seen: Omit<SeenRequest, 'at'> }> {
  const query = request.query()
  const body = /^(get|head)$/i.test(request.method) ? undefined : await readBody(request)
  const declaration = found?.route.declaration
  const record = typeof body === 'object' && body !== null && !Array.isArray(body)
  // Later spreads win: body id 1, query id 2 and route id 3 give 3.
  const rest = { ...(record && !declaration?.body ? body : {}), ...query, ...found?.params }
  // A body with a declared name is laid over the rest. An array or bare text can't be merged, so
  // it becomes the input alone.
  const input = declaration?.body ? { ...rest, [declaration.body]: body } : record || body === undefined ? rest : body

  const shownPath =
    declaration && found
      ? declaration.path
          .split('?')[0]!
          .replace(/:(\w+)\*?/g, (_, name: string) => (SECRETS.test(name) ? '…' : found.params[name]!))
      : withoutSecrets(path)
  return {
    input,
    body,
    seen: { method: request.method, path: shownPath, query: hide(query) as Record<string, string>, body: hide(body) },
  }
}
