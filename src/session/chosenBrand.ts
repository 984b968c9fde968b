import type { BrandSummary } from '@/api/finance'
import type { Id } from '@/common/endpoint'
import { atKey, ofWindow } from './saved'

type Chosen = Omit<BrandSummary, 'grade'> & { grade: Id }
/** The brand whose team, orders and earnings the older pages show; or, of an order's owner, the grade alone. */
export const chosenBrand = ofWindow<Partial<Chosen>>('points', {}, atKey('points', {}))
