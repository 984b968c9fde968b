// Hands each call of src/api what its types say, so that the request layer can make up for what a server leaves out or
// writes otherwise: `endpoint<void, Finance>('GET /finance')` gets the shape of its reply, `{ data: { scores: '', … } }`,
// as its third argument. The local back end keeps to the same shapes; for it they also tell what does the app no harm,
// and what a call may send.
import ts from 'typescript'
import type { Plugin } from 'vite'
import { readApi } from './apiTypes.ts'

export function callTypes(): Plugin {
  let program: ts.Program | undefined
  let forUsers = false
  return {
    name: 'call-types',
    enforce: 'pre',
    configResolved({ command }) {
      forUsers = command === 'build'
    },
    transform: {
      filter: { id: /\/src\/api\/\w+\.ts$/ },
      handler(code, id) {
        const known = program?.getSourceFile(id)
        const now = known?.text === code ? program! : (program = readApi(program))
        return { code: withShapes(now.getSourceFile(id)!, now.getTypeChecker(), forUsers), map: null }
      },
    },
  }
}

const { String: text, Number: number, Object: record, Intersection: both } = ts.TypeFlags
const { NumberLike, TemplateLiteral } = ts.TypeFlags

/** The file's code, its calls with their shapes. A record is written as a function, since types may contain themselves. */
function withShapes(file: ts.SourceFile, checker: ts.TypeChecker, forUsers: boolean) {
  const names = new Map<ts.Type, string>()
  const records: string[] = []
  const isRecord = (type: ts.Type) => !!(type.flags & (record | both)) && !checker.isArrayLikeType(type)
  /** A record that the type names as one of several things, or as nothing, can't be made up. */
  const isSure = (type: ts.Type) =>
    checker.getNonNullableType(type) === type && !(type.isUnion() && type.types.some(isRecord))

  /** "" where the app needs to know nothing of it. */
  function shape(type: ts.Type): string {
    if (type.flags & text) return "''"
    if (checker.isArrayLikeType(type) && !checker.isTupleType(type)) {
      const [item] = checker.getTypeArguments(type as ts.TypeReference)
      return `[${item ? shape(checker.getNonNullableType(item)) : ''}]`
    }
    const kinds = type.isUnion() ? type.types : [type]
    if (kinds.some(({ flags }) => flags & text) && kinds.some(({ flags }) => flags & number)) return '0'
    const fields = kinds.filter(isRecord).flatMap((kind) => fieldsOf(kind, kinds.length > 1))
    if (kinds.some(isRecord)) return named(type, () => fields)
    if (kinds.every(({ flags }) => flags & NumberLike)) return '1'
    if (forUsers) return ''
    return kinds.every(({ flags }) => flags & (NumberLike | TemplateLiteral)) ? "'decimal'" : '2'
  }
  function fieldsOf(type: ts.Type, perhaps: boolean): [key: string, type: ts.Type][] {
    const [others] = checker.getIndexInfosOfType(type).map((info) => info.type)
    return [
      ...type.getProperties().map((field): [string, ts.Type] => {
        const given = checker.getTypeOfSymbol(field)
        const promised = !perhaps && isSure(given) && !(field.flags & ts.SymbolFlags.Optional)
        return [`${promised ? '' : '?'}${field.name}`, checker.getNonNullableType(given)]
      }),
      ...(others ? [['*', checker.getNonNullableType(others)] as [string, ts.Type]] : []),
    ]
  }
  function named(type: ts.Type, fields: () => [key: string, type: ts.Type][]) {
    const known = names.get(type)
    if (known !== undefined) return known
    const name = `$${records.length}`
    names.set(type, name)
    const at = records.push('') - 1
    const written = new Map<string, string>()
    for (const [key, part] of fields()) {
      const its = shape(part)
      // A text that may be missing needs no help.
      if (its && !(forUsers && its === "''" && /^[?*]/.test(key)))
        written.set(key, written.has(key) && written.get(key) !== its ? '2' : its)
    }
    records[at] = `const ${name}=()=>({${[...written].map(([key, its]) => `'${key}':${its}`).join()}})`
    return name
  }

  // Of a file's answer the app reads only the address.
  const declares = forUsers ? /^(bareE|e)ndpoint$/ : /^(bareE|fileE|e)ndpoint$/
  let code = file.text
  const calls: [end: number, added: string][] = []
  const visit = (node: ts.Node) => {
    const made = ts.isCallExpression(node) && declares.test(node.expression.getText(file)) && node
    if (made && made.typeArguments) {
      const [input, answer] = made.typeArguments.map((one) => checker.getTypeFromTypeNode(one)) as [ts.Type, ts.Type]
      const part = answer.flags & ts.TypeFlags.Void ? '' : shape(checker.getNonNullableType(answer))
      const whole = made.expression.getText(file) !== 'bareEndpoint'
      const reply = part && whole ? `()=>({'${isSure(answer) ? '' : '?'}data':${part}})` : part
      const sent = forUsers
        ? ''
        : `,${input.flags & ts.TypeFlags.Void ? '()=>({})' : shape(checker.getNonNullableType(input))}`
      if (reply || sent)
        calls.push([
          made.arguments.at(-1)!.end,
          `${made.arguments.length < 2 ? ',{}' : ''},${reply || '()=>({})'}${sent}`,
        ])
    }
    ts.forEachChild(node, visit)
  }
  visit(file)
  for (const [end, added] of calls.reverse()) code = code.slice(0, end) + added + code.slice(end)
  return `${records.join(';')};${code}`
}
