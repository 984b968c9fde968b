/*
 * Opens what a message leads to. A target is either an address, which is pushed, or an object
 * whose `gone` text is shown instead; an undefined one does nothing. A brand's content is fetched
 * before its page opens, because the address carries `vip`.
 */
import { brandHomeContent } from '@/api/brand'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { storeChain } from '@/common/project'
import { nav } from '@/platform/pages'
import type { Target } from './targets'

export async function follow(target: Target) {
  if (typeof target === 'string') await nav.push(target)
  else if (target) msg.toast(target.gone)
}

/** The store chain's app has no brand pages. */
export async function openBrand(brandsId: Id | undefined) {
  if (storeChain || !brandsId) return
  const { data } = await brandHomeContent({ brandsId })
  // A flag of 1 gives vip=0, anything else gives 1.
  await nav.push(pageUrl('cleanser/member', { brandsId, vip: data.storeClassificationFlag === 1 ? 0 : 1 }))
}
