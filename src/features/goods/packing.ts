import type { Packing } from '@/api/points'

/** What the freight of an article is reckoned from, out of all that is known of it. */
export const packingOf = <P extends Partial<Packing>>({
  weight,
  deliverWeight,
  packageBoxWeight,
  ifDeliverAlone,
  packageLimit,
  ifInsurance,
  specifyExpress,
  expressFeeTemplateId,
  presellOn,
}: P) => ({
  weight,
  deliverWeight,
  packageBoxWeight,
  ifDeliverAlone,
  packageLimit,
  ifInsurance,
  specifyExpress,
  expressFeeTemplateId,
  presellOn,
})
