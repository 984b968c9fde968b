import { ofWindow } from '@/session/saved'

/** The booking tab chosen last; it outlives the hub's page. */
export const appointmentTab = ofWindow('booking tab', 0)
