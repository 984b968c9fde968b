import { orDash } from './money'

type Text = string | number | null | undefined

/** 1234567.891 → "1,234,567.891" */
export function setNumFormat(value: Text) {
  const [whole, ...decimals] = orDash(value).split('.') as [string, ...string[]]
  return [whole.replace(/\B(?=(\d{3})+$)/g, ','), ...decimals].join('.')
}

/** Counts of likes and comments: 10000 → "1w", 10000000 → "1kw", 0 → "" */
export function numMoreThousand(count: number) {
  if (count === 0) return ''
  if (count > 9999999) return `${Math.floor(count / 10000000)}kw`
  return count > 9999 ? `${Math.floor(count / 10000)}w` : count
}

/** Counts on posts: 12345 → "1.2w", 123456789 → "12.3kw"; the rest is cut off, never rounded. */
export function switchNums(count?: number | null) {
  if (!count) return '0'
  const cut = count < 1e4 ? 0 : count < 1e8 ? 4 : 7
  if (!cut) return String(count)
  const [whole, next] = [Math.floor(count / 10 ** cut), Math.floor(count / 10 ** (cut - 1)) % 10]
  return `${whole}${next ? `.${next}` : ''}${cut === 4 ? 'w' : 'kw'}`
}

// The two halves of an amount, shown in different sizes around the point.

export function firstMoney(amount: Text) {
  return amount ? String(amount).split('.')[0]! : '0'
}

export function secondMoney(amount: Text) {
  return (amount && String(amount).split('.')[1]) || '00'
}
