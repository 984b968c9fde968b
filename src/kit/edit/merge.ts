import { isRecord } from '@/platform/smallStorage'

/** Forms are plain values: they outlive a reload. */
export const copyOf = <F>(form: F) => JSON.parse(JSON.stringify(form)) as F
/** Servers keep no blanks around a text, nor the order of a record's fields. */
const plain = (_: string, value: unknown) =>
  typeof value === 'string' ? value.trim() : isRecord(value) ? Object.fromEntries(Object.entries(value).sort()) : value
export const same = (a: unknown, b: unknown) => JSON.stringify(a, plain) === JSON.stringify(b, plain)

/** The fields of a form, and of the records in it. */
export type Field<F> = {
  [K in keyof F & string]: NonNullable<F[K]> extends unknown[]
    ? K
    : NonNullable<F[K]> extends object
      ? Field<NonNullable<F[K]>>
      : K
}[keyof F & string]

/** What people fill in as one thing: half of it from one and half from another would be nobody's. */
const TOGETHER = [
  ['name', 'countryCode', 'phone'],
  ['province', 'city', 'area', 'region', 'location', 'address'],
]
export interface Rules<F> {
  /** Further ones, such as a switch and what it asks for; a field that it names is in no other group. */
  together?: Field<F>[][]
  /** Texts that people add to: nobody's words go for somebody else's. */
  notes?: Field<F>[]
}

/**
 * What the user knows of the record: what he saw when he opened it, and what he has `sent` since, though he wasn't told
 * that it arrived.
 */
export function knownOf<F extends object>(opened: F, sent: F | null, now: F): F {
  const known = { ...opened }
  for (const field of Object.keys(sent ?? {}) as (keyof F)[]) {
    const [was, gone, stands] = [opened[field], sent![field], now[field]]
    if (same(gone, stands)) known[field] = stands
    else if (isRecord(was) && isRecord(gone) && isRecord(stands))
      known[field] = knownOf(was, gone, stands) as F[typeof field]
  }
  return known
}

/** Where a text was changed: from the first to the last sign that is another one. */
function changeOf(was: string[], now: string[]) {
  const most = Math.min(was.length, now.length)
  let from = 0
  while (from < most && was[from] === now[from]) from++
  let rest = 0
  while (rest < most - from && was.at(-1 - rest) === now.at(-1 - rest)) rest++
  return { from, to: was.length - rest, text: now.slice(from, now.length - rest).join('') }
}
/** A text with the changes of both. Where they have written at the same place, the others' words come first. */
function joined(...texts: [was: unknown, typed: unknown, stands: unknown]) {
  const [was, typed, stands] = texts.map((text) => [...String(text ?? '')]) as [string[], string[], string[]]
  const [own, other] = [changeOf(was, typed), changeOf(was, stands)]
  const [first, next] = own.from < other.from ? [own, other] : [other, own]
  if (first.to > next.from) return `${stands.join('')}\n${typed.join('')}`
  const between = was.slice(first.to, next.from).join('')
  const text = between ? next.text : `\n${next.text.replace(/^[\s，。；、,.;]+/, '')}`
  return `${was.slice(0, first.from).join('')}${first.text}${between}${text}${was.slice(next.to).join('')}`.trim()
}

/**
 * The user's own changes over what stands now; `opened` is what he saw before them. Where somebody else has changed the
 * same, `both` says what stands there: `mine` has what the user wants, `theirs` what stands, and `seen`, which is `now` elsewhere,
 * what he saw. Notes of both become one text: they are `added`.
 */
export function merge<F extends object>(opened: F, mine: F, now: F, rules: Rules<F> = {}) {
  const merged = {
    mine: { ...now },
    theirs: { ...now },
    seen: { ...now },
    both: {} as Record<string, unknown>,
    added: [] as string[],
  }
  const own = (rules.together ?? []) as string[][]
  const groups = [...own, ...TOGETHER.map((group) => group.filter((field) => !own.flat().includes(field)))]
  const notes: readonly string[] = rules.notes ?? []
  const fields = Object.keys(mine) as (keyof F & string)[]
  const things = [
    ...groups.map((group) => fields.filter((field) => group.includes(field))),
    ...fields.filter((field) => !groups.flat().includes(field)).map((field) => [field]),
  ]
  for (const thing of things) {
    const [was, typed, stands] = [opened, mine, now].map((form) => thing.map((field) => form[field])) as [
      unknown[],
      unknown[],
      unknown[],
    ]
    if (same(typed, was) || same(typed, stands)) continue
    const set = (values: unknown[], ...sides: ('mine' | 'theirs' | 'seen')[]) => {
      for (const side of sides)
        for (const [i, field] of thing.entries()) merged[side][field] = values[i] as F[typeof field]
    }
    if (isRecord(was[0]) && isRecord(typed[0]) && isRecord(stands[0])) {
      const part = merge(was[0], typed[0], stands[0], rules as object)
      for (const side of ['mine', 'theirs', 'seen'] as const) set([part[side]], side)
      Object.assign(merged.both, part.both)
      merged.added.push(...part.added)
    } else if (same(was, stands)) set(typed, 'mine', 'theirs')
    else if (thing.every((field, i) => notes.includes(field) || same(typed[i], stands[i]))) {
      set(
        typed.map((text, i) => (same(text, stands[i]) ? text : joined(was[i], text, stands[i]))),
        'mine',
        'theirs',
      )
      merged.added.push(...thing.filter((_, i) => !same(typed[i], stands[i])))
    } else {
      set(typed, 'mine')
      set(was, 'seen')
      for (const [i, field] of thing.entries()) merged.both[field] = stands[i]
    }
  }
  return merged
}
