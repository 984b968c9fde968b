// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { nextTick, ref } from 'vue'
import { useEngravedText } from './engravedText'

const { readCart, hasLogin } = await vi.hoisted(async () => {
  const { ref: make } = await import('vue')
  return { readCart: vi.fn(), hasLogin: make(true) }
})
vi.mock('@/features/cart/serverCart', () => ({ readCart }))
vi.mock('@/features/cart/guestCart', () => ({ cart: { value: [] } }))
vi.mock('@/session/user', () => ({ hasLogin }))

test('each kind keeps its own text, and else begins with its line’s in the cart, or with the last one', async () => {
  readCart.mockResolvedValue([{ skuCode: 'white', letteringMsg: '妈妈' }])
  const kind = ref('green')
  const owner = {}
  const { text, known } = useEngravedText(
    () => kind.value,
    () => owner,
  )
  await known()
  const read = (sku: string) => {
    kind.value = sku
    return text.value
  }
  text.value = '爷爷'
  expect([read('white'), read('blue')]).toEqual(['妈妈', '爷爷'])
  text.value = '奶奶'
  expect([read('green'), read('blue')]).toEqual(['爷爷', '奶奶'])
})

test('the cart is read again after a login, and a cart that can’t be read isn’t taken for an empty one', async () => {
  const owner = {}
  hasLogin.value = false
  const { text, known } = useEngravedText(
    () => 'white',
    () => owner,
  )
  await known()
  expect(text.value).toBe('')
  const failure = { code: 1, msg: '', status: 502, told: true }
  readCart.mockRejectedValue(failure)
  hasLogin.value = true
  await nextTick()
  await expect(known()).rejects.toBe(failure)
  readCart.mockResolvedValue([{ skuCode: 'white', letteringMsg: '平安' }])
  await known()
  expect(text.value).toBe('平安')
})
