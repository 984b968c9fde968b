// What the types of src/api/ say, as JSON Schema.
import ts from 'typescript'
import { readApi } from '../apiTypes.ts'

export type Schema = Record<string, unknown>

/** What a server can't know of a declaration: its types, and the comment that stands above it. */
export interface Typed {
  input?: ts.Type
  answer: ts.Type
  comment: string
  /** No server is known to name the address. */
  own: boolean
}

/**
 * Two schemas count as the same when their JSON texts are equal, so fields in another order make
 * them differ. One that is left alone stands without the `allOf` or `anyOf` around it.
 */
export const together = (how: 'allOf' | 'anyOf', schemas: Schema[]): Schema => {
  const different = [...new Map(schemas.map((schema) => [JSON.stringify(schema), schema])).values()]
  return different.length === 1 ? different[0]! : { [how]: different }
}

/**
 * Reads the program once and hands out functions that share its checker, `names` and `components`.
 * `schemaOf` and `fieldsOf` may still add to `components` when they are called later, so write
 * that record out only after the last such call.
 */
export function readTypes() {
  const program = readApi()
  const checker = program.getTypeChecker()
  // `Object` gets another name here because the global `Object` is needed further down.
  const { Void, Undefined, Null, Any, Unknown, StringLike, NumberLike, BooleanLike, Object: record } = ts.TypeFlags

  const components: Record<string, Schema> = {}
  // Keyed by the checker's type itself, not by its name, so that two types of one name from
  // different files stay apart.
  const names = new Map<ts.Type, string>()
  const commentOf = (symbol: ts.Symbol) => ts.displayPartsToString(symbol.getDocumentationComment(checker)).trim()
  const isNothing = (type: ts.Type) => !!(type.flags & (Void | Undefined))

  function nameOf(type: ts.Type) {
    // A page of something, or a record with fewer fields, has no name of its own.
    const symbol = type.aliasSymbol ? !type.aliasTypeArguments && type.aliasSymbol : type.getSymbol()
    // Only a capitalised name will do: the checker calls a record written in place `__type`.
    // Generic types with arguments are left out too, since their bare name would stand for several
    // shapes.
    if (!symbol || !/^[A-Z]\w*$/.test(symbol.name) || (type as ts.TypeReference).typeArguments?.length) return
    let name = symbol.name
    // A second `Order` becomes `Order2`, a third `Order3`.
    for (let n = 2; components[name]; n++) name = `${symbol.name}${n}`
    return name
  }

  /** Records with a name stand once for all; others where they are used. */
  function schemaOf(type: ts.Type): Schema {
    if (names.has(type)) return { $ref: `#/components/schemas/${names.get(type)}` }
    // A union gets a component only if a record is among its kinds; a named union of mere words or
    // numbers is written out where it is used.
    const kinds = type.isUnion() ? type.types : [type]
    const name = kinds.some((kind) => kind.flags & (record | ts.TypeFlags.Intersection)) ? nameOf(type) : undefined
    if (!name || isList(type)) return written(type)
    // The name and an empty entry have to stand before `written` goes into the fields. A record
    // that contains itself then finds its `$ref` instead of recursing without end, and an inner
    // type of the same name takes the next number.
    names.set(type, name)
    components[name] = {}
    const comment = type.aliasSymbol ?? type.getSymbol()
    components[name] = { ...describe(comment && commentOf(comment)), ...written(type) }
    return { $ref: `#/components/schemas/${name}` }
  }
  const isList = (type: ts.Type) => checker.isArrayLikeType(type)
  const describe = (comment?: string) => (comment ? { description: comment } : {})

  // The order of the tests matters. Literals also carry the flags of their wide type, so they come
  // before `StringLike` and `NumberLike`, and tuples count as lists, so they come before `isList`.
  // What may be anything becomes `{}`, which admits every value.
  function written(type: ts.Type): Schema {
    if (type.flags & (Any | Unknown) || isNothing(type)) return {}
    if (type.isUnion()) return oneOf(type.types.filter((kind) => !isNothing(kind)))
    if (type.flags & Null) return { type: 'null' }
    if (type.isStringLiteral() || type.isNumberLiteral()) return { type: typeof type.value, const: type.value }
    if (type.flags & StringLike) return { type: 'string' }
    if (type.flags & NumberLike) return { type: 'number' }
    if (type.flags & ts.TypeFlags.BooleanLiteral) return { const: checker.typeToString(type) === 'true' }
    if (type.flags & BooleanLike) return { type: 'boolean' }
    if (checker.isTupleType(type)) {
      const parts = checker.getTypeArguments(type as ts.TypeReference).map(schemaOf)
      // `prefixItems` may not be empty in JSON Schema, so an empty tuple is told by its length.
      return parts.length ? { type: 'array', prefixItems: parts } : { type: 'array', maxItems: 0 }
    }
    if (isList(type)) return { type: 'array', items: schemaOf(checker.getTypeArguments(type as ts.TypeReference)[0]!) }
    return recordOf(type)
  }

  const kindsOf = (values: unknown[]) => [...new Set(values.map((value) => typeof value))]
  // Sorts the kinds of a union and writes each sort at its place: `0 | 1 | null` becomes an `enum`
  // of 0 and 1 with type `number`, beside `null`, under `anyOf`. Where words and numbers are mixed
  // in the `enum`, its `type` is left out.
  function oneOf(kinds: ts.Type[]): Schema {
    const { String: text, Number: number } = ts.TypeFlags
    const all = (flag: ts.TypeFlags) => kinds.filter(({ flags }) => flags & flag)
    // Wide types alone, no literals. Text and number together point to the component `Id`, which
    // is only referred to here, so the finished document has to hold it.
    const plain = all(text | number)
    const values = kinds.flatMap((kind) => (kind.isStringLiteral() || kind.isNumberLiteral() ? [kind.value] : []))
    // An amount that may come as a number or as its digits.
    const digits = all(ts.TypeFlags.TemplateLiteral).map(written)
    const schemas = [
      ...(plain.length === 2 ? [{ $ref: '#/components/schemas/Id' }] : plain.map(written)),
      ...digits,
      ...(values.length ? [{ ...(kindsOf(values).length === 1 && { type: kindsOf(values)[0] }), enum: values }] : []),
      ...(all(BooleanLike).length ? [{ type: 'boolean' }] : []),
      ...all(record | ts.TypeFlags.Intersection).map(schemaOf),
      ...(all(Null).length ? [{ type: 'null' }] : []),
    ]
    return schemas.length === 1 ? schemas[0]! : { anyOf: schemas }
  }

  function recordOf(type: ts.Type): Schema {
    const fields = checker.getPropertiesOfType(type)
    const [others] = checker.getIndexInfosOfType(type)
    // The question mark decides, not the type: a field declared as `string | undefined` without
    // one is still required.
    const required = fields.filter(({ flags }) => !(flags & ts.SymbolFlags.Optional)).map(({ name }) => name)
    return {
      type: 'object',
      ...(fields.length && {
        properties: Object.fromEntries(
          fields.map((field) => {
            const schema = schemaOf(checker.getTypeOfSymbol(field))
            // The field's own comment goes last and so wins over a description from the schema. It
            // may also stand beside a `$ref`, which newer drafts of JSON Schema allow.
            return [field.name, { ...schema, ...describe(commentOf(field)) }]
          }),
        ),
      }),
      ...(required.length && { required }),
      ...(others && { additionalProperties: schemaOf(others.type) }),
    }
  }

  /** What the numbers and words of a file's records stand for: its tables, as a list. */
  const meanings = (file: ts.SourceFile) =>
    checker.getExportsOfModule(checker.getSymbolAtLocation(file)!).flatMap((symbol) => {
      const made = (symbol.valueDeclaration as ts.VariableDeclaration | undefined)?.initializer
      if (!made) return []
      const own = checker.getTypeAtLocation(made)
      if (own.isLiteral()) return [`- ${symbol.name}: \`${String(own.value)}\`. ${commentOf(symbol)}`.trim()]
      // Lets tables written out in place through and keeps calls out, such as those that declare
      // an endpoint.
      if (!/^\{|^\[/.test(made.getText())) return []
      const values = checker.getPropertiesOfType(checker.getTypeOfSymbol(symbol)).flatMap((entry) => {
        const { name, valueDeclaration: at } = entry
        // Asks for the type of the initializer, which is still the literal 1; the property's own
        // type is widened to `number` unless the table is `as const`.
        const value = at && ts.isPropertyAssignment(at) ? checker.getTypeAtLocation(at.initializer) : undefined
        const comment = commentOf(entry).replace(/\.$/, '')
        return value?.isLiteral() ? [`\`${String(value.value)}\` ${name}${comment && ` (${comment})`}`] : []
      })
      // `{ OPEN: 1, SHUT: 2 }` named `STATE`, with "Can be paid." above `OPEN`, gives "- STATE:
      // `1` OPEN (Can be paid), `2` SHUT." A table without a single literal gives no line.
      return values.length
        ? [`- ${symbol.name}: ${values.join(', ')}. ${commentOf(symbol).replaceAll('\n', ' ')}`.trim()]
        : []
    })

  /** The types of each declaration, by file and name: "orders.orderDetails". */
  const calls = new Map<string, Typed>()
  const tables = new Map<string, string>()
  for (const path of program.getRootFileNames()) {
    const file = program.getSourceFile(path)!
    // `src/api/orders.ts` becomes `orders`, the first half of each key in `calls`.
    const area = path.replace(/^.*\/|\.ts$/g, '')
    // The opening counts only if it is the very first text of the file.
    const [, opening] = /^\/\/ (.*)/.exec(file.text) ?? []
    tables.set(area, [opening, meanings(file).join('\n')].filter(Boolean).join('\n\n'))
    for (const symbol of checker.getExportsOfModule(checker.getSymbolAtLocation(file)!)) {
      // What a JSON text holds is named in its field's comment alone.
      if (symbol.flags & ts.SymbolFlags.Type && new RegExp(`of \`${symbol.name}\\b`).test(file.text))
        schemaOf(checker.getDeclaredTypeOfSymbol(symbol))
      const made = (symbol.valueDeclaration as ts.VariableDeclaration | undefined)?.initializer
      if (!made || !ts.isCallExpression(made) || !/^(bareE|fileE|e)ndpoint$/.test(made.expression.getText())) continue
      // Nothing is inferred here: a declaration has to write out both types, the input first, with
      // `void` where there is none.
      const [input, answer] = (made.typeArguments ?? []).map((one) => checker.getTypeFromTypeNode(one))
      calls.set(`${area}.${symbol.name}`, {
        input: input && !isNothing(input) ? input : undefined,
        answer: answer!,
        comment: commentOf(symbol),
        own: symbol.getJsDocTags(checker).some(({ name }) => name === 'own'),
      })
    }
  }

  /** The fields of an input, or none where it's a list or a text. Of several records it may be any. */
  function fieldsOf(type?: ts.Type) {
    if (!type || isList(type) || !(type.flags & (record | ts.TypeFlags.Intersection | ts.TypeFlags.Union))) return
    const whole = checker.getNonNullableType(type)
    const shared = checker.getPropertiesOfType(whole)
    // For a union the checker lists only the fields that all its kinds share; the rest are
    // gathered kind by kind, so one that two of three kinds have comes twice.
    const others = (whole.isUnion() ? whole.types : []).flatMap((kind) =>
      checker.getPropertiesOfType(kind).filter(({ name }) => !shared.some((field) => field.name === name)),
    )
    const fields = new Map<string, { schema: Schema; required: boolean; comment: string }>()
    for (const field of [...shared, ...others]) {
      const known = fields.get(field.name)
      const schema = schemaOf(checker.getTypeOfSymbol(field))
      // With `{ id: string; a: number } | { id: string; b: string } | { id: string; b: number }`,
      // `id` is required, `a` and `b` are not, and `b` may be a text or a number. Where a field
      // comes twice, the later comment stays.
      fields.set(field.name, {
        schema: known ? together('anyOf', [known.schema, schema]) : { ...schema },
        required: shared.includes(field) && !(field.flags & ts.SymbolFlags.Optional),
        comment: commentOf(field),
      })
    }
    return fields
  }

  return {
    calls,
    /** By area, the first line of its file, and what the values of its fields stand for. */
    tables,
    components,
    schemaOf,
    fieldsOf,
    isNothing,
  }
}
