/** An entry of an icon menu: where it leads, as the server names it. */
export interface MenuTarget { jumpType?: string; value?: string | number }

const MODULES: Record<string, string | undefined> = {
  organicfarm: '/pages/tabBar/land',
  zq: '/pages/poppetTest/index',
  intergral: '/pages/score/index',
  circle: '/pages/ecologyCircle/circles/index',
  authorized: '/pages/cleanser/signed/agentSearch',
  getCouponCenter: '/pages/coupon/couponCenter',
}
const PAGES: Record<string, string | undefined> = {
  brand: '/pages/cleanser/member?brandsId=',
  goods: '/pages/product/proDetails?goodsId=',
  activity: '/pages/activity/activity?activityId=',
  link: '/pages/join/companywebView?url=',
}

/** The page behind an entry; nothing for what the app doesn't know. */
export function menuTarget({ jumpType = '', value = '' }: MenuTarget) {
  if (jumpType === 'module') return MODULES[value]
  const page = PAGES[jumpType]
  return page && page + encodeURIComponent(value)
}
