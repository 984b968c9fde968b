// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { getCartLines, type CartLine } from '@/api/cart'
import { msg } from '@/common/msg'
import { forgetPerson } from '@/session/logout'
import { userInfo } from '@/session/user'
import { addOnce, readyToAdd } from './serverCart'

// Only `getCartLines` is replaced. The rest of the module stays real, so `CART` and its codes are
// the ones the cart code uses.
vi.mock('@/api/cart', async (original) => ({ ...(await original<object>()), getCartLines: vi.fn() }))

const LINE = { skuCode: '50101', amount: 1 }
const lost = { code: 1, msg: '网络不太顺畅', status: 502, told: true }

/** What lies in the cart, and how long the server takes to say so. */
let pieces = 0
let slowness = 0
beforeEach(() => {
  // Promises stay real, so only waits made with `setTimeout` need the clock to be moved on.
  vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] })
  vi.spyOn(msg, 'showModal').mockResolvedValue({ confirm: false, cancel: true })
  forgetPerson()
  userInfo.value = { id: '9' }
  ;[pieces, slowness] = [2, 0]
  vi.mocked(getCartLines).mockReset()
  vi.mocked(getCartLines).mockImplementation(async () => {
    // Copied before the wait: an answer tells what lay there when it was asked for, however late
    // it comes. The last test rests on this.
    const data = [{ ...LINE, amount: pieces } as CartLine]
    await new Promise((later) => setTimeout(later, slowness))
    return { code: 0, msg: '', data }
  })
})

/** Adds one piece; `how` says what becomes of it on its way. */
async function add(how: 'answered' | 'answer lost' | 'lost', takes = 0) {
  const send = vi.fn(async () => {
    await new Promise((later) => setTimeout(later, takes))
    if (how !== 'lost') pieces++
    if (how !== 'answered') throw lost
    return { code: 0, msg: '', data: {} }
  })
  // Both ends become words at once, so a rejection while the clock runs is already handled.
  const outcome = addOnce({}, [LINE], send).then(
    () => 'added',
    () => 'not added',
  )
  await vi.advanceTimersByTimeAsync(20_000)
  return [await outcome, send.mock.calls.length]
}

test('what the sheet has asked as it opened the tap asks no more', async () => {
  // The sheet's read is still on its way when the addition starts, which has to share it instead
  // of asking again.
  slowness = 500
  readyToAdd()
  expect(await add('answered')).toEqual(['added', 1])
  expect(getCartLines).toHaveBeenCalledTimes(1)
})

test.each([
  ['answer lost', 'added'],
  ['lost', 'not added'],
] as const)('%s: the cart tells whether it is there', async (how, outcome) => {
  readyToAdd()
  // Lets the first read end with 2 pieces. After the failure the cart holds 3 if only the answer
  // was lost, else still 2; neither case may send twice.
  await vi.advanceTimersByTimeAsync(1000)
  expect(await add(how)).toEqual([outcome, 1])
})

test('a cart that was read across an addition proves nothing of the next one', async () => {
  const first = add('answered', 70_000)
  await vi.advanceTimersByTimeAsync(45_000)
  // Another sheet opens, and hears what was there before, after the goods have arrived.
  slowness = 10_000
  readyToAdd()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await first).toEqual(['added', 1])
  // The first addition made 3 of 2 pieces. Measured against the late answer of 2, those 3 would
  // pass for the arrival of this lost one.
  expect(await add('lost')).toEqual(['not added', 1])
})
