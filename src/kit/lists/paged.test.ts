/*
 * Runs `usePaged` and `readAll` against servers held in memory, and checks the rows held, the
 * state and the number of calls. Several tests share `listOf`, whose `server` object is changed
 * between calls to switch the list, fail or answer late; the others bring their own `load`, to
 * shift rows, cut pages short or ignore the page number. A first page has to come through `reload`
 * or `restart` before `more` asks for anything, and the loops on `'more'` stop only once the
 * reader says that the list has ended.
 */
import { expect, test, vi } from 'vitest'
import { readAll, usePaged } from './paged'
import { sifted } from './sifted'

/** A server with 25 rows in each list, which fails when told to. */
function listOf() {
  const server = { list: 'a', failing: false, pause: 0 }
  const load = vi.fn(async ({ page, limit }: { page: number; limit: number }) => {
    // The settings are taken before the pause, so a change to `server` reaches the next call, not
    // one already under way.
    const { list, failing, pause } = server
    await new Promise((resolve) => setTimeout(resolve, pause))
    // What is rejected is no `Error`, so `fetchPages` sets `'failed'` without throwing it again,
    // and the tests can simply await the call.
    if (failing) return Promise.reject({ code: 1, msg: 'no' })
    const records = Array.from({ length: 25 }, (_, n) => `${list}${n}`).slice((page - 1) * limit, page * limit)
    return { code: 0, msg: '', data: { records, total: 25 } }
  })
  return { server, load, paged: usePaged(load as never as Parameters<typeof usePaged<string>>[0]) }
}

test('another list that does not come leaves nothing of the one before, and is asked for again', async () => {
  const { server, paged } = listOf()
  await paged.reload()
  await paged.more()
  Object.assign(server, { list: 'b', failing: true })
  // Not awaited yet: the 20 old rows must still be there while the new list is on its way.
  const asked = paged.restart()
  expect(paged.items.value).toHaveLength(20)
  await asked
  // `restart` marked the rows as outdated, so the failure clears them. `first` is true again,
  // which keeps `more` from asking.
  expect([paged.items.value, paged.state.value, paged.first.value]).toEqual([[], 'failed', true])
  server.failing = false
  await paged.retry()
  expect([paged.items.value.length, paged.items.value[0], paged.state.value]).toEqual([10, 'b0', 'more'])
})

// The reader adds up what came. Without a total, or with 9 of 10, only the empty third page ends
// the list; with a total of 9, the second page does, as 4 + 5 = 9. The pages differ in length
// because two equal ones would be taken for the same page.
test.each([
  ['names no total', undefined, [4, 5, 0], 9],
  ['counts a row that it left out', 10, [4, 5, 0], 9],
  ['has no more', 9, [4, 5], 9],
])('a page that is a row short ends no list; where the server %s', async (_, total, pages, rows) => {
  const load = vi.fn(async ({ page }: { page: number }) => ({
    code: 0,
    msg: '',
    data: { records: Array(pages[page - 1]).fill('row'), total } as never,
  }))
  const paged = usePaged(load, 5)
  await paged.reload()
  while (paged.state.value === 'more') await paged.more()
  expect([paged.items.value.length, load.mock.calls.length]).toEqual([rows, pages.length])
})

test('a row that a new one has moved to the next page stands there once, and the list still ends', async () => {
  const rows = Array.from({ length: 12 }, (_, id) => ({ id }))
  const paged = usePaged<{ id: number }>(
    async ({ page, limit }) => ({
      code: 0,
      msg: '',
      data: { records: rows.slice((page - 1) * limit, page * limit), total: rows.length } as never,
    }),
    5,
  )
  await paged.reload()
  // Page two now holds ids 4 to 8, and 4 is dropped as known. It still counts as come: 5 + 5 + 3
  // makes the new total of 13, so page three ends the list. Id 99 stays out, since page one isn't
  // asked for again.
  rows.unshift({ id: 99 })
  while (paged.state.value === 'more') await paged.more()
  expect(paged.items.value.map(({ id }) => id)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11])
})

test('a list waits for whoever has to ask for its first page', async () => {
  const { load, paged } = listOf()
  await paged.more()
  expect(load).not.toHaveBeenCalled()
})

test('a page that fails keeps the ones before it, and comes at the second try', async () => {
  const { server, load, paged } = listOf()
  await paged.reload()
  server.failing = true
  await paged.more()
  // In the state `'failed'` this asks for nothing, so the count of calls stays at 2; only `retry`
  // goes on from here.
  await paged.more()
  expect([paged.items.value.length, paged.state.value, load.mock.calls.length]).toEqual([10, 'failed', 2])
  server.failing = false
  await paged.retry()
  await paged.more()
  expect([paged.items.value.at(-1), paged.items.value.length, paged.state.value]).toEqual(['a24', 25, 'end'])
})

test('an answer that a newer question has overtaken is dropped', async () => {
  const { server, paged } = listOf()
  server.pause = 20
  const slow = paged.reload()
  // The slow call has already taken list a and its 20 ms. The restart raises `latest`, so the late
  // answer finds itself overtaken and returns before it touches the rows.
  Object.assign(server, { list: 'b', pause: 0 })
  await Promise.all([paged.restart(), slow])
  expect(paged.items.value[0]).toBe('b0')
})

test('a server that gives few rows at once gives all of them, also on the way back to a long list', async () => {
  const rows = Array.from({ length: 47 }, (_, id) => ({ id }))
  const load = vi.fn(async ({ page, limit }: { page: number; limit: number }) => {
    // However many rows are asked for, 20 come at most, so `readAll` with a limit of 100 needs
    // three pages: 20, 20 and 6.
    const most = Math.min(limit, 20)
    return { code: 0, msg: '', data: { records: rows.slice((page - 1) * most, page * most), total: rows.length } }
  })
  const paged = usePaged<{ id: number }>(load)
  const ids = () => paged.items.value.map(({ id }) => id)
  await paged.reload()
  await paged.more()
  await paged.more()
  rows.splice(3, 1)
  // Three pages have come and `next` is 4, so pages 1 to 3 are loaded again. The removed row moves
  // the others up, and 30 rows stand there as before.
  await paged.refresh()
  expect(ids()).toEqual(rows.slice(0, 30).map(({ id }) => id))
  while (paged.state.value === 'more') await paged.more()
  expect(ids()).toEqual(rows.map(({ id }) => id))
  expect(await readAll(load, 100)).toEqual(rows)
})

test.each([undefined, Infinity])(
  'a server that knows no pages is asked for them no more than twice (%s)',
  async (total) => {
    const load = vi.fn(async () => ({ code: 0, msg: '', data: { records: ['a', 'b'], total } as never }))
    expect(await readAll(load)).toEqual(['a', 'b'])
    expect(load).toHaveBeenCalledTimes(2)
    // Both need two calls, but at different times. The plain list makes its second in `more`,
    // where the repeated page ends it. The sifted one makes both within `reload`, then reports a
    // total of 1, so `more` has nothing to ask for.
    for (const [from, rows] of [
      [load, ['a', 'b']],
      [sifted<object, string>(load, (row) => row === 'b'), ['b']],
    ] as const) {
      load.mockClear()
      const paged = usePaged<string>(from)
      await paged.reload()
      await paged.more()
      expect([paged.items.value, paged.state.value, load.mock.calls.length]).toEqual([rows, 'end', 2])
    }
  },
)

test('ten new rows at the top of a list, which bring the same page once more, end it no earlier', async () => {
  const rows = Array.from({ length: 25 }, (_, id) => ({ id }))
  const paged = usePaged<{ id: number }>(async ({ page, limit }) => ({
    code: 0,
    msg: '',
    data: { records: rows.slice((page - 1) * limit, page * limit), total: rows.length },
  }))
  await paged.reload()
  // Page two is now ids 0 to 9 again, the same text as page one, so it brings nothing new. As the
  // total of 35 is finite, that alone doesn't end the list: pages three and four bring the count
  // to 35.
  rows.unshift(...Array.from({ length: 10 }, (_, n) => ({ id: 100 + n })))
  while (paged.state.value === 'more') await paged.more()
  expect(paged.items.value.map(({ id }) => id)).toEqual(Array.from({ length: 25 }, (_, id) => id))
})
