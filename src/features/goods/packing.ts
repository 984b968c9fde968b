import type { Packing } from '@/api/goods'

const FACTS: readonly (keyof Packing)[] = [
  'weight',
  'deliverWeight',
  'packageBoxWeight',
  'ifDeliverAlone',
  'packageLimit',
  'ifInsurance',
  'specifyExpress',
  'expressFeeTemplateId',
  'presellOn',
]
/** What the freight of an article is reckoned from, out of all that is known of it. */
export const packingOf = <G extends Partial<Packing>>(goods: G) =>
  Object.fromEntries(FACTS.map((fact) => [fact, goods[fact]])) as Pick<G, keyof G & keyof Packing>
