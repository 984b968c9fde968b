// The carriers also bring what no order of the mall has sent.
import type { ParcelTrack } from '@/api/orders'
import { register } from '../subject'
import type { World } from '../world'

type Tracker = (world: World, waybill: string) => ParcelTrack | undefined
const trackers = new Map<string, Tracker>()
export const sendsParcels = (who: string, tracker: Tracker) => register(trackers, who, tracker, 'parcels of')
export const otherParcel = (world: World, waybill: string) =>
  [...trackers.values()].map((track) => track(world, waybill)).find(Boolean) ?? null
