import { isOffline } from './platform/device'
import { getStorage } from './platform/smallStorage'

export const HOME = 'pages/tabBar/index'

/** Where the app starts when the address names no page: with the pictures that an earlier start has fetched, or at home. Without a network their page may be missing. */
export const firstRoute = () => (getStorage('adv') && !isOffline() ? 'pages/adv/start' : HOME)
