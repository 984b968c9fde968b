/** Amounts come as numbers or as the server's texts ("12.50"); what isn't numeric makes the result NaN. */
export type Amount = number | string | null | undefined

const decimals = (value: number) => String(value).split('.')[1]?.length ?? 0
const digits = (value: number) => Number(String(value).replace('.', ''))

/** Where nothing is added an amount may be missing, such as a discount; a price may not. */
const known = (x: Amount) => (x === '' || x === null ? NaN : Number(x))

// Scaled to whole numbers, a sum of amounts has no tail such as 0.30000000000000004.
function sum(x: number, y: number) {
  const scale = 10 ** Math.max(decimals(x), decimals(y))
  return (Math.round(x * scale) + Math.round(y * scale)) / scale
}

/** The first amount that is known; 0 is. */
export const firstKnown = <A extends Amount>(...amounts: A[]) => amounts.find((x) => !Number.isNaN(known(x)))

export const add = (x: Amount, y: Amount) => sum(Number(x), Number(y))
export const sub = (x: Amount, y: Amount) => sum(Number(x), -Number(y))

export function mul(x: Amount, y: Amount) {
  const [a, b] = [known(x), known(y)]
  return (digits(a) * digits(b)) / 10 ** (decimals(a) + decimals(b))
}

export function div(x: Amount, y: Amount) {
  const [a, b] = [known(x), known(y)]
  return Number(((digits(a) / digits(b)) * 10 ** (decimals(b) - decimals(a))).toPrecision(15))
}

/** Half a cent goes up, though 1.005 is a little less for the machine. */
export const round = (x: Amount) => Math.round(Number((Number(x) * 100).toPrecision(15))) / 100

// Amounts and counts on the screen: one that isn't known reads "--".

/** As the server has written it. */
export const orDash = (x: Amount) => (x || x === 0 ? String(x) : '--')
/** Without needless zeros: "12.5". What isn't an amount is shown as it is. */
export const plain = (x: Amount) => (Number.isNaN(known(x)) ? orDash(x) : String(round(x)))
/** As carts, orders and the server write it: "12.50" */
export const money = (x: Amount) => (Number.isNaN(known(x)) ? '--' : round(x).toFixed(2))
/** Said to whoever would pay it. */
export const AMOUNT_UNKNOWN = '应付金额还没有加载出来，请稍后再试'

/** How many pieces the lines of an order hold. */
export const piecesText = (lines?: readonly { count?: Amount }[] | null) =>
  lines?.length ? orDash(lines.reduce((sum, { count }) => sum + Number(count ?? NaN), 0)) : '--'

/** A movement of money: what has come in has a plus. */
export const signed = (x: Amount) => (Number(x) < 0 || orDash(x) === '--' ? orDash(x) : `+${x}`)

/** `x` written with exactly `places` decimals. */
export const fixed = (x: Amount, places: number | string = 2) => Number(x).toFixed(Number(places))

const LONGEST_AMOUNT = 10

/**
 * The amount that somebody has typed or pasted, with a point and two decimals: "¥ 1,234.50", "12，5" and "158 cm" are
 * `clear`. So isn't what has more decimals, which are left out, nor "1,234", a thousand to one and little more than one to
 * another, nor "97斤" and "3万", which mean another number.
 */
export function typedAmount(text: string) {
  const plain = text
    .normalize('NFKC')
    .replaceAll('。', '.')
    .replace(/^\s*(¥|RMB|CNY)?\s*|\s*(元|cm|厘米|kg|公斤|千克|岁|件)?\s*$/gi, '')
  const inThousands = /^\d{1,3}(,\d{3})+\.|^\d{1,3}(,\d{3}){2,}$/.test(plain)
  const number = inThousands ? plain.replaceAll(',', '') : plain.replace(/,(?!\d{3}$)/, '.')
  const [kept] = /^\d*(\.\d{0,2})?/.exec(number)!
  const rest = number.slice(kept.length)
  const amount = /^(\d*|[^\d\p{Script=Han}]*)$/u.test(rest) ? kept.slice(0, LONGEST_AMOUNT) : ''
  return {
    amount: amount.replace(/^0+/, Number(amount) > 1 ? '' : '0').replace(/^\./, '0.'),
    clear: amount === number,
  }
}
