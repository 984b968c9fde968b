/*
 * Puts a mock in the place of the global fetch and checks both sides of request(): what it sends
 * for given options, and what it makes of a reply or a failure. sent() reads the mock's last call,
 * while the test of asking ahead counts the calls to see whether a reply was used again.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { request, type HttpRequest } from './http'

/**
 * Makes a new Response for each call, since a body can be read only once.
 */
const fetch = vi.fn(async (_url: string, _options: RequestInit) => new Response('{"code":0}'))
beforeEach(() => vi.stubGlobal('fetch', fetch))
afterEach(() => {
  fetch.mockClear()
  vi.unstubAllGlobals()
})

async function sent(options: HttpRequest) {
  await request(options)
  const [url, { method, headers, body }] = fetch.mock.lastCall!
  return { url, method, type: new Headers(headers).get('content-type'), body }
}

describe('request', () => {
  // Only the fields named in a row are compared. In a query, undefined and null are left out but 0
  // stays; in JSON null is sent.
  it.each<[string, HttpRequest, object]>([
    [
      'joins the data of a GET to the query',
      { url: '/a?x=1', data: { q: '茶 & 花', page: 0, none: undefined, no: null } },
      { url: '/a?x=1&q=%E8%8C%B6+%26+%E8%8A%B1&page=0', method: 'GET' },
    ],
    [
      'leaves an address without data alone',
      { url: '/a', method: 'get', data: {} },
      { url: '/a', method: 'GET', body: undefined },
    ],
    [
      'sends records as JSON',
      { url: '/a', method: 'put', data: { a: null } },
      { method: 'PUT', type: 'application/json', body: '{"a":null}' },
    ],
    [
      'sends texts unchanged',
      { url: '/a', method: 'PUT', data: '[{"id":1}]' },
      { type: 'application/json', body: '[{"id":1}]' },
    ],
    [
      'sends forms when the header says so',
      {
        url: '/a',
        method: 'POST',
        data: { scope: 'server', token: 'a+b' },
        header: { 'Content-Type': 'application/x-www-form-urlencoded' },
      },
      { type: 'application/x-www-form-urlencoded', body: 'scope=server&token=a%2Bb' },
    ],
  ])('%s', async (_, options, expected) => {
    expect(await sent(options)).toMatchObject(expected)
  })

  it('resolves with every status, and with text that is no JSON', async () => {
    fetch.mockResolvedValueOnce(new Response('<h1>Bad gateway</h1>', { status: 502 }))
    expect(await request({ url: '/a' })).toEqual({ status: 502, body: '<h1>Bad gateway</h1>' })
    // request() passes a failure on from a setTimeout, so this rejection needs running timers.
    fetch.mockRejectedValueOnce(new TypeError('Failed to fetch'))
    await expect(request({ url: '/a' })).rejects.toThrow('Failed to fetch')
  })

  it('hands what was asked ahead to whoever asks the same, once, unless it is old or something has changed since', async () => {
    vi.useFakeTimers()
    const calls = async (...options: HttpRequest[]) => {
      fetch.mockClear()
      // Never awaited, as a request that is asked ahead returns a promise that doesn't settle.
      void request({ url: '/a', data: { id: 1 }, ahead: true })
      for (const one of options) await request(one)
      return fetch.mock.calls.length
    }
    const same = { url: '/a?id=1' }
    expect(await calls(same)).toBe(1)
    // The first takes the reply that was asked ahead, the second finds none left and fetches: two
    // calls.
    expect(await calls(same, same)).toBe(2)
    expect(await calls({ url: '/a?id=2' })).toBe(2)
    // The POST empties what was kept, so the same question is fetched again: ahead, POST and GET
    // make three.
    expect(await calls({ url: '/b', method: 'POST' }, same)).toBe(3)
    // A POST counts as a change, so asking it ahead sends nothing and the count stays at three.
    void request({ url: '/b', method: 'POST', ahead: true })
    expect(fetch).toHaveBeenCalledTimes(3)
    const late = calls()
    // After 200 ms the kept reply is thrown away, so the next request adds one call.
    await vi.advanceTimersByTimeAsync(200)
    await request(same)
    expect(fetch).toHaveBeenCalledTimes((await late) + 1)
    vi.useRealTimers()
  })

  it('takes characters out that would turn the direction of writing, written out or not', async () => {
    // The first is the character itself and the second its JSON escape; in the third the backslash
    // is escaped, so the letters after it are plain text and stay.
    const text = '{"name":"官方\u202e服客","more":["\\u202Eab","C:\\\\u202e"]}'
    fetch.mockResolvedValueOnce(new Response(text))
    expect((await request({ url: '/a' })).body).toEqual({ name: '官方服客', more: ['ab', 'C:\\u202e'] })
  })
})
