// The goods of an order that staff make up for a customer, on their way from the goods' page back to the order's.
import type { CartGroup } from '@/features/cart/cartRules'
import { chosenHere } from '@/session/saved'

export const repairOrder = chosenHere<CartGroup[]>('repairOrder', [])
