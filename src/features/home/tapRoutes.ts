// Where the server's pictures and icon menus lead: it names the kind of target and which one.
import type { Id } from '@/common/endpoint'
import { pageUrl, type PageName, type Values } from '@/common/pageUrl'
import { mainBrand } from '@/common/project'
import { asOwnWork, nav } from '@/platform/pages'
import { hasLogin, userInfo } from '@/session/user'

/** The address that the target's id makes. */
type To = string | ((id: Id) => string)
type Door = To | { to: To; how?: 'switchTab' | 'relaunch'; needLogin?: boolean }
export type Doors = Record<string, Door | undefined>

/** The page that is told the target's id by this name. */
const by =
  (name: string, page: PageName, more?: Values): To =>
  (id) =>
    pageUrl(page, { ...more, [name]: id })

const GOODS = by('goodsId', 'product/proDetails')
const GROUP = by('id', 'cleanser/classification')
const NEWCOMERS = by('promotionId', 'oneYuanActivties/entry')
const POINTS_ACTIVITY = by('scoresActivityId', 'product/pointsActivityDetailsMany')
const POINTS_MALL = '/pages/score/index'
const TESTING = '/pages/poppetTest/index'
const WEB_PAGE = by('url', 'join/companywebView')

const pictureDoors: Doors = {
  prd: GOODS,
  goodsDetail: GOODS,
  farmGoodsDetail: by('goodsId', 'product/proDetails', { proType: 1 }),
  inf: by('detailDate', 'hotInfo/hotInfoDetail'),
  getManure: '/pages/land/getManure/getBigManure/getBigManure',
  zqIndex: TESTING,
  zqProposal: TESTING,
  zqPlan: '/pages/quillo/plan/plan',
  zqProposalInfo: by('id', 'quillo/mynook/proposalDetails'),
  zqLoveWeekRanking: by('id', 'quillo/mynook/championList'),
  zqServiceDetail: by('id', 'poppetTest/detection/detectionService'),
  zqDynamicInfo: by('id', 'poppetTest/index/detail'),
  zqReportDetail: by('id', 'poppetTest/index/detectionResult', { type: true }),
  integralShopIndex: POINTS_MALL,
  integralGoodsInfo: by('goodsId', 'score/goods/detail'),
  integralClassDetail: by('groupId', 'score/goods/list', { groupName: '分类详情' }),
  classifyDetail: GROUP,
  shopclassDetail: GROUP,
  jfActivityDetail: POINTS_ACTIVITY,
  oneActivityDetail: NEWCOMERS,
  url: WEB_PAGE,
  AIDetection: '/pages/detection/detection',
  easyConstitution: '/pages/stemCellsCloud/leanConstitution/customizedSolutions',
  vesperSea: {
    to: () => pageUrl('stemCells/physicianBrokerPromotion', { userId: userInfo.value.id }),
    needLogin: true,
  },
}

const menuDoors: Doors = {
  'module organicfarm': '/pages/tabBar/land',
  'module zq': TESTING,
  'module intergral': POINTS_MALL,
  'module circle': '/pages/ecologyCircle/circles/index',
  'module authorized': '/pages/cleanser/signed/agentSearch',
  'module getCouponCenter': '/pages/coupon/couponCenter',
  'module halden': { to: '/pages/stemCells/serviceEntry', how: 'switchTab' },
  'module upgrade': { to: pageUrl('upgradeQuery/index', { brandsId: mainBrand.id }), needLogin: true },
  brand: by('brandsId', 'cleanser/member'),
  goods: GOODS,
  activity: POINTS_ACTIVITY,
  link: WEB_PAGE,
  oneYuan: NEWCOMERS,
}

export async function open(door: Door | undefined, id: Id = '') {
  if (!door) return
  const { to, how = 'push', needLogin } = typeof door === 'object' ? door : { to: door }
  if (needLogin && !hasLogin.value) return (await asOwnWork(import('@/session/login'))).loginModel('提示')
  await nav[how](typeof to === 'string' ? to : to(id))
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
