// @vitest-environment happy-dom
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { getStorage, setStorage } from '@/platform/smallStorage'
import { storage } from './storage'

beforeEach(() => localStorage.clear())
afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

describe('stored values', () => {
  it('keeps their type, and gives "" for what is missing or broken', () => {
    for (const value of [2, 0, false, '2', [1], { a: null }]) {
      setStorage('key', value)
      expect(getStorage('key')).toEqual(value)
    }
    localStorage.setItem('key', '{"half')
    expect(getStorage('key')).toBe('')
    expect(getStorage('never')).toBe('')
  })

  it('goes on working when the browser is full, and never brings an outdated value back', () => {
    setStorage('token', 'old')
    const disk = localStorage
    vi.stubGlobal('localStorage', {
      getItem: (key: string) => disk.getItem(key),
      removeItem: (key: string) => disk.removeItem(key),
      setItem() {
        throw new DOMException('', 'QuotaExceededError')
      },
    })
    setStorage('token', 'new')
    expect(getStorage('token')).toBe('new')
    expect(disk.getItem('token')).toBe(null)
    vi.unstubAllGlobals()
    setStorage('token', 'newer')
    expect(getStorage('token')).toBe('newer')
  })

  it('goes on working when the browser forbids storage', () => {
    vi.stubGlobal(
      'localStorage',
      new Proxy(
        {},
        {
          get() {
            throw new DOMException('', 'SecurityError')
          },
        },
      ),
    )
    setStorage('token', 'new')
    expect(getStorage('token')).toBe('new')
    vi.unstubAllGlobals()
  })
})

describe('records', () => {
  it('lie under "orl-" with the time of writing', () => {
    vi.spyOn(Date, 'now').mockReturnValue(1700000000000)
    storage.setStore({ key: 'len', value: 5, type: 'sync' })
    expect(localStorage.getItem('orl-len')).toBe('{"value":5,"dateTime":1700000000000}')
    expect(storage.getByName('len')).toEqual({ value: 5, dateTime: 1700000000000 })
  })

  it('shows a read the writes issued before it', async () => {
    const calls = [
      storage.setStore({ key: 'chat', value: 'first' }),
      storage.setStore({ key: 'chat', value: 'second' }),
      storage.getStore({ key: 'chat' }),
      storage.removeStore({ key: 'chat' }),
      storage.getStore({ key: 'chat' }),
    ]
    const [, , written, , removed] = await Promise.all(calls)
    expect(written).toMatchObject({ value: 'second' })
    expect(removed).toEqual({})
  })

  it('reads what other code left there, also without a record', async () => {
    expect(storage.getByName('never')).toEqual({ value: '' })
    setStorage('orl-Searchlist', '["a","b"]')
    expect(storage.getByName('Searchlist')).toEqual(['a', 'b'])
    setStorage('orl-broken', 'no record')
    expect(storage.getByName('broken')).toEqual({ value: '' })
    await expect(storage.getStore({ key: 'broken' })).rejects.toEqual({})
  })
})
