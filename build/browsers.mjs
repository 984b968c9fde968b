// The oldest browsers that the app serves: the build writes what they can read, and types know what they lack.
export const OLDEST = { safari_ios: 16.4, chrome_android: 111 }
export const target = [`ios${OLDEST.safari_ios}`, `chrome${OLDEST.chrome_android}`]
