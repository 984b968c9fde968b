// Where the server's pictures and icon menus lead: it names the kind of target and which one.
import type { Id } from '@/common/endpoint'
import { mainBrand } from '@/common/project'
import { asOwnWork, nav } from '@/platform/pages'
import { hasLogin, userInfo } from '@/session/user'

/** An address in which "*" stands for the target's id, and "@" for the user's own. */
type Door = string | { to: string; how?: 'switchTab' | 'relaunch'; needLogin?: boolean }
export type Doors = Record<string, Door | undefined>

const GOODS = '/pages/product/proDetails?goodsId=*'
const GROUP = '/pages/cleanser/classification?id=*'
const NEWCOMERS = '/pages/oneYuanActivties/entry?promotionId=*'
const POINTS_ACTIVITY = '/pages/product/pointsActivityDetailsMany?scoresActivityId=*'
const POINTS_MALL = '/pages/score/index'
const TESTING = '/pages/poppetTest/index'
const WEB_PAGE = '/pages/join/companywebView?url=*'

const pictureDoors: Doors = {
  prd: GOODS,
  goodsDetail: GOODS,
  farmGoodsDetail: '/pages/product/proDetails?proType=1&goodsId=*',
  inf: '/pages/hotInfo/hotInfoDetail?detailDate=*',
  getManure: '/pages/land/getManure/getBigManure/getBigManure',
  zqIndex: TESTING,
  zqProposal: TESTING,
  zqPlan: '/pages/quillo/plan/plan',
  zqProposalInfo: '/pages/quillo/mynook/proposalDetails?id=*',
  zqLoveWeekRanking: '/pages/quillo/mynook/championList?id=*',
  zqServiceDetail: '/pages/poppetTest/detection/detectionService?id=*',
  zqDynamicInfo: '/pages/poppetTest/index/detail?id=*',
  zqReportDetail: '/pages/poppetTest/index/detectionResult?type=true&id=*',
  integralShopIndex: POINTS_MALL,
  integralGoodsInfo: '/pages/score/goods/detail?goodsId=*',
  integralClassDetail: '/pages/score/goods/list?groupId=*&groupName=分类详情',
  classifyDetail: GROUP,
  shopclassDetail: GROUP,
  jfActivityDetail: POINTS_ACTIVITY,
  oneActivityDetail: NEWCOMERS,
  url: WEB_PAGE,
  AIDetection: '/pages/detection/detection',
  easyConstitution: '/pages/stemCellsCloud/leanConstitution/customizedSolutions',
  vesperSea: { to: '/pages/stemCells/physicianBrokerPromotion?userId=@', needLogin: true },
}

const menuDoors: Doors = {
  'module organicfarm': '/pages/tabBar/land',
  'module zq': TESTING,
  'module intergral': POINTS_MALL,
  'module circle': '/pages/ecologyCircle/circles/index',
  'module authorized': '/pages/cleanser/signed/agentSearch',
  'module getCouponCenter': '/pages/coupon/couponCenter',
  'module halden': { to: '/pages/stemCells/serviceEntry', how: 'switchTab' },
  'module upgrade': { to: `/pages/upgradeQuery/index?brandsId=${mainBrand.id}`, needLogin: true },
  brand: '/pages/cleanser/member?brandsId=*',
  goods: GOODS,
  activity: POINTS_ACTIVITY,
  link: WEB_PAGE,
  oneYuan: NEWCOMERS,
}

export async function open(door: Door | undefined, id: Id = '') {
  if (!door) return
  const { to, how = 'push', needLogin } = typeof door === 'string' ? { to: door } : door
  if (needLogin && !hasLogin.value) return (await asOwnWork(import('@/session/login'))).loginModel('提示')
  await nav[how](to.replace('*', encodeURIComponent(id)).replace('@', encodeURIComponent(userInfo.value.id ?? '')))
}

/** A picture of the common contents, as carousels show it. */
export interface Banner {
  picUrl: string
  type: Id
  id: string
}
export const toBanner = ({ pic, taptype, tapto }: { pic: string; taptype: Id; tapto: string }): Banner => ({
  picUrl: pic,
  type: taptype,
  id: tapto,
})

/** Opens what a picture leads to; `instead` names the doors that are others for this caller. */
export const openPicture = ({ type, id }: Omit<Banner, 'picUrl'>, instead: Doors = {}) =>
  open({ ...pictureDoors, ...instead }[type], id)

export interface MenuTarget {
  jumpType?: string
  value?: Id
}
/** Opens what an entry of an icon menu leads to. */
export const openMenuEntry = ({ jumpType = '', value = '' }: MenuTarget, instead: Doors = {}) =>
  open({ ...menuDoors, ...instead }[jumpType === 'module' ? `module ${value}` : jumpType], value)
