// How many pieces lie in the cart. Small enough for the first screen, where the tab bar shows it.
import { watch } from 'vue'
import { setCartBadge } from '@/common/cartBadge'
import { saved } from '@/session/saved'

export const len = saved('len', 0)
/** The same for the store chain's cart, which has no tab. */
export const haldenLen = saved('haldenLen', 0)

watch(len, setCartBadge, { immediate: true })
