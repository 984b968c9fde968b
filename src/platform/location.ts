import { openAddress } from './addresses'

export interface Position {
  latitude: number
  longitude: number
}
interface Place extends Position {
  name?: string
}

/** Where the phone is (WGS84); rejects when it doesn't know in time or mustn't tell. */
export const getPosition = (timeout = 10000) =>
  new Promise<Position>((resolve, reject) => {
    // The browser's own limit begins only once the user has answered its question.
    setTimeout(reject, timeout, new Error('The position is not known in time'))
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve({ latitude: coords.latitude, longitude: coords.longitude }),
      reject,
      { timeout },
    )
  })

/** A browser can't know, and the map's website takes the app's place. */
export const isAppInstalled = (_app: { pname?: string; action?: string }) => true

const place = ({ latitude, longitude, name }: Place) =>
  `${longitude},${latitude}${name ? `,${encodeURIComponent(name)}` : ''}`

/** Shows a place on the map. */
export const openMap = ({ name, ...position }: Place) =>
  openAddress(`https://uri.amap.com/marker?position=${place(position)}&name=${encodeURIComponent(name ?? '')}`)
