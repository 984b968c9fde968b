// The entries of the service hub's order and appointment counts.
import * as c from '../colours.ts'
import { within } from '../motifs.ts'
import { chip, type Table } from '../shapes.ts'

/**
 * Maps the file names in the records folder to round-up icons made by chip, one glyph for each
 * entry. Where no colour is given, chip falls back on its own default. Entries that share a colour
 * are told apart by their glyph alone.
 */
export const records: Table = within('records', {
  'wallet.png': chip('wallet', c.orange),
  'review.png': chip('file-search', c.blue),
  'confirm.png': chip('calendar-check', c.blue),
  'store.png': chip('building-store'),
  'service.png': chip('heart-handshake', c.pink),
  'pack.png': chip('package-export'),
  'truck.png': chip('truck', c.blue),
  'hourglass.png': chip('hourglass', c.yellow),
  'done.png': chip('circle-check'),
  'drop.png': chip('droplet-up', c.pink),
  'meal.png': chip('soup', c.yellow),
  'bag.png': chip('shopping-bag'),
  'refund.png': chip('receipt-refund', c.violet),
  'order.png': chip('receipt', c.orange),
  'scan.png': chip('scan', c.blue),
  'flora.png': chip('test-pipe', c.violet),
  'examination.png': chip('stethoscope'),
})
