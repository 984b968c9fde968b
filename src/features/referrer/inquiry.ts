// From a search for a member to the page that shows what was found.
import { memberInquiry, type FoundMember } from '@/api/team'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { nav } from '@/platform/pages'

export interface Inquiry {
  /** What was searched for: an id or a phone number. */
  params: string
  rows: FoundMember[]
}

export function showMember(params: string, rows: FoundMember[], brandId: Id = '') {
  return nav.push(pageUrl('cleanser/signed/resultByAgent', { brandId }), {
    hand: { params, rows } satisfies Inquiry,
  })
}

export async function searchMember(params: string, brandId: Id = '') {
  const { data } = await memberInquiry({ params, brandId })
  await showMember(params, data, brandId)
}

/** What the result page hands to the form: the customer in one brand, and in how many the agent could take over. */
export interface TakeOver {
  customer: FoundMember
  brands: number
}
