import { expect, test } from 'vitest'
import { sprite } from '../../build/pictures/sprite'
import { table } from '../../build/pictures/table'

const sources = import.meta.glob<string>('/{src,server}/**/*.{ts,vue,css}', {
  query: '?raw',
  import: 'default',
  eager: true,
})
const addresses = [...table.keys()]

/** Addresses that stand in a text; what is filled in later may be anything: "/static/images/grand/vip${grade}.png". */
function unknown(text: string) {
  return [...text.matchAll(/\/static\/images\/(?:\$\{[^}]*\}|[\w@./-])*/g)]
    .map(([address]) => address)
    .filter((address) => {
      const pattern = address
        .split(/\$\{[^}]*\}/)
        .map((part) => part.replaceAll('.', '\\.'))
        .join('[^/]+')
      // Without a file's ending it's the first part of an address.
      const wanted = new RegExp(`^${pattern.replace('images//', 'images/')}${/\.\w+$/.test(address) ? '$' : ''}`)
      return !addresses.some((known) => wanted.test(known))
    })
}

test('pictures that the source names can be drawn', () => {
  expect(unknown("'/static/images/noSuchPicture.png' `/static/images/grand/vip${grade}.png`")).toEqual([
    '/static/images/noSuchPicture.png',
  ])
  expect(
    Object.entries(sources).flatMap(([file, text]) => unknown(text).map((address) => `${file}: ${address}`)),
  ).toEqual([])
})

test('every picture and icon finds its glyphs and letters', () => {
  const broken = [...table].flatMap(([address, picture]) => {
    try {
      return picture.body(0).includes('undefined') || picture.body(0).includes('NaN') ? [address] : []
    } catch (error) {
      return [`${address}: ${String(error)}`]
    }
  })
  expect(broken).toEqual([])
  expect(sprite()).toContain('id="more-one"')
})
