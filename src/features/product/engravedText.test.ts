// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { nextTick, ref, shallowRef } from 'vue'
import { useEngravedText } from './engravedText'

/**
 * The mock factory below is hoisted over the imports, so the function it hands out has to be
 * hoisted too.
 */
const readCart = vi.hoisted(() => vi.fn())
vi.mock('@/features/cart/serverCart', () => ({ readCart }))
vi.mock('@/features/cart/guestCart', () => ({ cart: shallowRef([]), guestCartJoined() {} }))
vi.mock('@/session/user', () => ({ hasLogin: ref(true) }))

test('each kind keeps its own text, and else begins with its line’s in the cart, or with the last one', async () => {
  readCart.mockResolvedValue([{ skuCode: 'white', letteringMsg: '妈妈' }])
  const kind = ref('green')
  const owner = {}
  const { text } = useEngravedText(
    () => kind.value,
    () => owner,
    () => true,
  )
  // The composable's immediate watch has begun to read the cart; its lines have to arrive before
  // the text is read.
  await nextTick()
  const read = (sku: string) => {
    kind.value = sku
    return text.value
  }
  text.value = '爷爷'
  // White has no text of its own, so its cart line wins over the last one written; blue has no
  // line and falls back to 爷爷.
  expect([read('white'), read('blue')]).toEqual(['妈妈', '爷爷'])
  text.value = '奶奶'
  expect([read('green'), read('blue')]).toEqual(['爷爷', '奶奶'])
})

test('a cart that can’t be read isn’t taken for one without an engraving', async () => {
  const failure = { code: 1, msg: '', status: 502, told: true }
  readCart.mockRejectedValue(failure)
  const owner = {}
  const { mayChange } = useEngravedText(
    () => 'white',
    () => owner,
    () => true,
  )
  // The watch's background read fails the same way but ends in `bear`; `mayChange` awaits its own
  // read, so the failure reaches the caller.
  await expect(mayChange('')).rejects.toBe(failure)
})
