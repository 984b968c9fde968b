// From a search for a member to the page that shows what was found.
import { memberInquiry, type FoundMember } from '@/api/team'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { isFailure } from '@/common/request'
import { handOver, nav } from '@/platform/pages'

export interface Inquiry {
  /** What was searched for: an id or a phone number. */
  params: string
  rows: FoundMember[]
}

export function showMember(params: string, rows: FoundMember[], brandId: Id = '') {
  handOver({ params, rows } satisfies Inquiry)
  return nav.push(`/pages/cleanser/signed/resultByAgent?brandId=${brandId}`)
}

/** For the `catch` of a quiet call: says why it failed, and fails on. */
export function toastFailure(failure: unknown): never {
  if (isFailure(failure)) msg.toast(failure.msg)
  throw failure
}

export async function searchMember(params: string, brandId: Id = '') {
  const { data } = await memberInquiry({ params, brandId }).catch(toastFailure)
  await showMember(params, data, brandId)
}
