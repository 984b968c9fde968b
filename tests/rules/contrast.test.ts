// Words in the colours of the house can be read on its grounds, by everybody and in the sun.
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

const styles = readFileSync('src/styles.css', 'utf8')
const colours = Object.fromEntries(
  [...styles.matchAll(/--([\w-]+): (#\w{3,6});/g)].map(([, name, value]) => [name, value]),
)

function light(colour: string) {
  const full = colour.length === 4 ? colour.replace(/\w/g, '$&$&') : colour
  const [red, green, blue] = [1, 3, 5].map((at) => {
    const part = parseInt(full.slice(at, at + 2), 16) / 255
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4
  }) as [number, number, number]
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}
function contrast(one: string, other: string) {
  const [dark, bright] = [light(one), light(other)].sort((a, b) => a - b) as [number, number]
  return (bright + 0.05) / (dark + 0.05)
}

test('words on green can be read', () => {
  expect(contrast(colours['on-green']!, colours.green!)).toBeGreaterThanOrEqual(4.5)
})
test.each([
  ['ink', []],
  ['ink-soft', []],
  ['ink-faint', []],
  ['green-deep', ['green-pale']],
  ['orange-deep', ['orange-pale']],
  ['blue-deep', []],
  ['price', []],
])('%s is dark enough for small words', (ink, own) => {
  for (const ground of ['card', 'ground', ...own])
    expect(contrast(colours[ink]!, colours[ground]!), `on --${ground}`).toBeGreaterThanOrEqual(4.5)
})
