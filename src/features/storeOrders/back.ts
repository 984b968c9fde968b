import { HUB } from '@/features/stores/tabCloud'
import { depth, nav } from '@/platform/pages'

/** Staff who came by a link or from the cashier have no page below this one. */
export const backOrToHub = () => (depth.value ? nav.back() : nav.relaunch(HUB))
