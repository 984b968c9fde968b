import { getStorage } from './platform/storage'

export const HOME = 'pages/tabBar/index'

/** Where the app starts when the address names no page: with the pictures that an earlier start has fetched, or at home. */
export const firstRoute = () => (getStorage('adv') ? 'pages/adv/start' : HOME)
