/*
 * Picks the ledger type for a payment by stored value from a fixed table, in which several kinds
 * may share one type.
 */
import { BALANCE, PAY_FOR } from '@/api/payment'

/** By business kind: how paying it by stored value is written down. */
const entries: Record<number, number | undefined> = {
  [PAY_FOR.foundationCard]: BALANCE.foundationCard,
  [PAY_FOR.experienceCard]: BALANCE.card,
  [PAY_FOR.examination]: BALANCE.examination,
  [PAY_FOR.card]: BALANCE.card,
  [PAY_FOR.renewal]: BALANCE.card,
  [PAY_FOR.clinicVisit]: BALANCE.clinicVisit,
  [PAY_FOR.storeVisit]: BALANCE.storeOrder,
  [PAY_FOR.staffOrder]: BALANCE.storeOrder,
  [PAY_FOR.detection]: BALANCE.detection,
  [PAY_FOR.storeGoods]: BALANCE.storeOrder,
}
/**
 * A kind without a row, such as PAY_FOR.mallOrder, is written down as a purchase.
 */
export const entryOf = (kind: number) => entries[kind] ?? BALANCE.purchase
