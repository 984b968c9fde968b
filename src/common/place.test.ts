import { expect, test, vi } from 'vitest'
import { defaultPlace, mapLocateInformation } from './place'

const here = { latitude: 31.23, longitude: 121.48 }
const shanghai = { province: '上海市', city: [], district: '黄浦区', adcode: '310101' }

test('the app goes on while the question for the position is unanswered', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition() {} } })
  const place = mapLocateInformation()
  await vi.advanceTimersByTimeAsync(5000)
  expect(await place).toEqual(defaultPlace)
  vi.useRealTimers()
})

test.each<[string, 'granted' | 'denied', unknown, object]>([
  ['in a city that belongs to none', 'granted', shanghai, { ...here, ...shanghai, city: '' }],
  ['where the map service knows nothing', 'granted', undefined, { ...defaultPlace, ...here }],
  ['where the phone may not tell', 'denied', shanghai, defaultPlace],
])('the place of a user %s', async (_, state, addressComponent, place) => {
  vi.stubGlobal('navigator', {
    permissions: { query: async () => ({ state }) },
    geolocation: { getCurrentPosition: (tell: (found: object) => void) => tell({ coords: here }) },
  })
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify({ regeocode: { addressComponent } })))
  expect(await mapLocateInformation()).toEqual(place)
})
