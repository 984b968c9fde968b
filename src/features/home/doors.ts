// What the server's pictures and menu entries can lead to, by the names that it gives them.
import { pageUrl, type PageName, type Values } from '@/common/pageUrl'
import { mainBrand } from '@/common/project'
import { userInfo } from '@/session/user'
import type { Doors, To } from './tapRoutes'

/** The page that is told the target's id by this name. */
const by =
  (name: string, page: PageName, more?: Values): To =>
  (id) =>
    pageUrl(page, { ...more, [name]: id })

/**
 * The doors made with `by` are functions that still wait for the target's id; the plain strings
 * among these constants lead to one fixed page. Both tables below share them, so a changed path or
 * parameter name here reaches pictures and menu entries alike.
 */
const GOODS = by('goodsId', 'product/proDetails')
const GROUP = by('id', 'cleanser/classification')
const NEWCOMERS = by('promotionId', 'oneYuanActivties/entry')
const POINTS_ACTIVITY = by('scoresActivityId', 'product/pointsActivityDetailsMany')
const POINTS_MALL = '/pages/score/index'
const TESTING = '/pages/poppetTest/index'
const WEB_PAGE = by('url', 'join/companywebView')

/**
 * Looked up by the server's own names, so a renamed key no longer matches what it sends. Several
 * names may share one door. Where `by` gets a third argument, those values go into the address
 * beside the id.
 */
export const pictureDoors: Doors = {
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
    // A function, so the user's id is read when the door is used. A ready-made address would keep
    // whatever id was there when this module loaded.
    to: () => pageUrl('stemCells/physicianBrokerPromotion', { userId: userInfo.value.id }),
    needLogin: true,
  },
}

/**
 * The same kinds of door as for pictures, under the names of menu entries. The address of 'module
 * upgrade' is built once, as this module loads, with the main brand's id.
 */
export const menuDoors: Doors = {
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
