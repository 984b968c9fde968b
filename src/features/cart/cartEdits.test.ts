/*
 * Drives edits through the real cart record and a played server, comparing what the screen shows
 * with what is written. An edit changes the lists at once and waits in a map; `cartSaved` then
 * writes it over the cart as read from the server and reloads. The record is shared by the tests,
 * so each begins by showing a fresh cart.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { CART, type CartLine } from '@/api/cart'
import { SALE } from '@/api/goods'
import { userInfo } from '@/session/user'
import { len } from './cartCount'
import { cartSaved, changeLine, editCart } from './cartEdits'
import { cartOf } from './cartOf'
import type { BrandLine } from './cartRules'
import { readCart, writeCart } from './serverCart'
import { loadCart, showCart } from './shownCart'

// Only the server is played; the lists are the real ones.
vi.mock('./shownCart', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  loadCart: vi.fn(),
}))
vi.mock('./serverCart', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  readCart: vi.fn(),
  writeCart: vi.fn(),
}))
const write = vi.mocked(writeCart)
const load = vi.mocked(loadCart)
const read = vi.mocked(readCart)

const { lines, brandSaleList, content } = cartOf()
const cart = (...amounts: number[]) =>
  amounts.map((amount, i) => ({ brandsName: '碧泠', skuCode: String(i), amount, radio: true }) as BrandLine)
const amounts = () => lines.value.map(({ amount }) => amount)
const setAmount = (code: string, amount: number) =>
  editCart(({ skuCode }) => (skuCode === code ? { amount } : undefined))
const sent = () =>
  write.mock.calls.map(([, lines]) => lines.map(({ skuCode, amount }) => `${skuCode}:${amount}`).join())

beforeEach(() => {
  vi.resetAllMocks()
  load.mockResolvedValue([])
  // Without an answer about the standing cart, the lines on the screen are what gets written.
  read.mockRejectedValue({ code: 1, msg: '', status: 0, told: true })
  // A refused write puts the cart back only while there is a user id.
  userInfo.value = { id: '1' }
  showCart(cart(1, 1))
})

test('quick taps show at once and reach the server in one call', async () => {
  write.mockResolvedValue({ code: 0, msg: '', data: {} })
  setAmount('0', 2)
  setAmount('0', 3)
  setAmount('1', 5)
  expect([amounts(), len.value]).toEqual([[3, 5], 8])
  // Saving starts here without waiting for the pause after the last tap.
  await cartSaved()
  expect(sent()).toEqual(['0:3,1:5'])
  expect(load).toHaveBeenCalledOnce()
})

test('a tick puts back no amount that the other phone has changed, nor a line that it has ordered', async () => {
  write.mockResolvedValue({ code: 0, msg: '', data: {} })
  // The screen holds 1 and 1, the server only SKU 0 with 5. The edit carries just `radio`, so 5 is
  // kept and SKU 1 is dropped.
  read.mockResolvedValue([{ skuCode: '0', amount: 5, isSelect: 1 }] as CartLine[])
  editCart(() => ({ radio: false }))
  await cartSaved()
  expect(sent()).toEqual(['0:5'])
  expect(write.mock.calls[0]![1]).toMatchObject([{ radio: false }])
})

test('nor does another amount of what is not on sale yet put back an engraving', async () => {
  write.mockResolvedValue({ code: 0, msg: '', data: {} })
  read.mockResolvedValue([{ skuCode: '7', amount: 1, letteringMsg: '平安' }] as CartLine[])
  showCart([{ skuCode: '7', amount: 1, letteringMsg: '', status: SALE.toCome }] as BrandLine[])
  setAmount('7', 2)
  expect(brandSaleList.value).toMatchObject([{ amount: 2 }])
  await cartSaved()
  expect(write.mock.calls[0]![1]).toMatchObject([{ amount: 2, letteringMsg: '平安' }])
})

// The standing line is looked up by the old SKU 0, which gives the amount 5; the change is laid
// over it last and brings SKU 3.
test('another kind of the goods takes the place of the line with the amount that stands there now', async () => {
  write.mockResolvedValue({ code: 0, msg: '', data: {} })
  read.mockResolvedValue([{ skuCode: '0', amount: 5 }] as CartLine[])
  const [line] = lines.value
  await changeLine(line!, { skuCode: '3', removeSkuCode: '0' }, {}, CART.replace)
  expect(write.mock.calls[0]).toMatchObject([
    CART.replace,
    [{ skuCode: '3', removeSkuCode: '0', amount: 5 }],
    {},
    { keepTicks: true },
  ])
})

test('what is changed while the server is busy is sent afterwards', async () => {
  write
    .mockImplementationOnce(async () => {
      // The changes being written were already taken out of the map, so this one lands in a new
      // map and needs a second round.
      setAmount('1', 9)
      return { code: 0, msg: '', data: {} }
    })
    .mockResolvedValue({ code: 0, msg: '', data: {} })
  setAmount('0', 2)
  await cartSaved()
  expect(sent()).toEqual(['0:2', '1:9'])
  expect(amounts()).toEqual([2, 9])
})

test('an engraving that is still on its way is not put back by the next amount', async () => {
  let lines = [{ skuCode: '0', amount: 3, letteringMsg: '小明' }] as CartLine[]
  read.mockImplementation(async () => lines)
  write.mockImplementation(async (_, written) => {
    // This edit asks for the cart before `lines` is replaced, so that answer can still hold the
    // old engraving. `send` therefore asks again once the first write is through.
    if (write.mock.calls.length === 1) setAmount('0', 2)
    await Promise.resolve()
    lines = written as CartLine[]
    return { code: 0, msg: '', data: {} }
  })
  editCart(() => ({ letteringMsg: '小敏' }))
  await cartSaved()
  expect(lines).toMatchObject([{ amount: 2, letteringMsg: '小敏' }])
})

test('a refusal puts back what the server last knew', async () => {
  write
    .mockResolvedValueOnce({ code: 0, msg: '', data: {} })
    .mockRejectedValueOnce({ code: 1, msg: '库存不足', told: true })
  // The edit arrives during the reload, when 2 and 1 are already confirmed. The loop goes round
  // again, and its refusal falls back to those amounts, not to the 1 and 1 at the start.
  load.mockImplementationOnce(async () => {
    setAmount('1', 99)
    return []
  })
  setAmount('0', 2)
  await expect(cartSaved()).rejects.toMatchObject({ msg: '库存不足' })
  expect(amounts()).toEqual([2, 1])
})

test('nothing comes back after a logout', async () => {
  write.mockImplementationOnce(async () => {
    // With the id gone before the write fails, the confirmed lines aren't shown again and the
    // emptied cart stays empty.
    userInfo.value = {}
    showCart([])
    throw { code: 1, msg: '', told: true }
  })
  setAmount('0', 2)
  await expect(cartSaved()).rejects.toBeDefined()
  expect(content.value).toEqual([])
})
