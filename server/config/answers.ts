/*
 * Answers what the app asks about its configuration: settings, updates, the start picture, banners
 * and a few small questions. Each call of answer ties a declaration from the app's own API to a
 * function of the request's parameters and the world. Nearly all of it is fixed data. The settings
 * are the exception, as a world's changed ones are laid over the usual ones at each request, and
 * the start picture's period follows the world's clock.
 */
import * as api from '@/api/config'
import { version } from '../../package.json'
import { answer } from '../answer'
import { PAY_WITHIN, RECEIVED_AFTER } from '../order/time'
import { DAY, MINUTE, picture, timeText } from '../units'
import { changedSettings } from './settings'

/**
 * Extras that are left out go to the app as empty texts.
 */
type Entry = [value: string | number, ext1?: string, ext2?: string]

/**
 * The usual settings by the name the app asks for. Periods are numbers in milliseconds here and
 * texts in the answer: 5 * MINUTE goes out as "300000".
 */
const entries: Record<string, Entry> = {
  commonConfigsValidityPeriod: [5 * MINUTE],
  goodsValidityPeriod: [MINUTE],
  toviraValidityPeriod: [5 * MINUTE],
  hotGoodsValidityPeriod: [MINUTE],
  hotInfoValidityPeriod: [5 * MINUTE],
  orderCountValidityPeriod: [MINUTE],
  userFinanceValidityPeriod: [MINUTE],
  userInfoValidityPeriod: [5 * MINUTE],
  notificationValidityPeriod: [MINUTE],
  tokenValidityPeriod: [DAY],
  ordersAutoCancelTime: [PAY_WITHIN],
  ordersAutoFinishTime: [RECEIVED_AFTER],
  organicFarmSwitch: ['on', ''],
  organicUserTypeSwitch: ['off'],
  nonRecommendRegisterSwitch: ['off'],
  registerSwitch: ['off'],
  ChatSwitch: ['on'],
  salePowerSwitch: ['on'],
  CircleSwitch: ['on'],
  pointsPaySwitch: ['on'],
  upgradeProgress: ['on'],
  expendQuerySwitch: ['on'],
  AccountCancellation: ['on', version],
  velmoraReview: ['off', ''],
  velmoraIosVersion: ['on', ''],
  onePayToOriginalGoodsId: [''],
  goodsLettering: ['on', '支持免费刻字，刻字商品不支持无理由退换'],
  specialProducts: ['on', '534'],
  vrurlConfig: ['on', '/dev/partner/therapy'],
  wxLimitPay: ['on', '5000'],
  'wx-random-pay': ['on', '8'],
  openCardPayCompanySwitch: ['off', '', ''],
  velmoraAndroidLatestVersion: ['1.0.0'],
  velmoraIosLatestVersion: ['1.0.0', ''],
}

// A changed setting replaces the whole entry, not only its value: goodsLettering changed to
// ['off'] goes out with both extras empty, without its usual text. A changed name that isn't among
// the entries is added to the answer.
answer(api.getConfigs, (_, world) =>
  Object.fromEntries(
    Object.entries({ ...entries, ...changedSettings(world) }).map(([name, [value, ext1 = '', ext2 = '']]) => [
      name,
      { name, value: String(value), ext1, ext2 },
    ]),
  ),
)

// Code 1 here means maintenance; a fault stands in for it.
answer(api.maintaining, () => false)

// Sends the asker's own version back as the latest. This version is the request's parameter and
// hides the one imported from package.json.
answer(api.checkAppUpdate, ({ version }) => ({
  needUpdate: false,
  forceUpdate: false,
  latestVersion: version,
  latestVersionTime: '',
  updateLog: '',
  url: '',
  updateType: '',
}))

// The period runs from a day before the world's present to 30 days after it, so the picture stays
// current even when a journey puts the clock ahead.
answer(api.appStartList, (_, { now }) => [
  {
    img: [picture('start', 3), picture('start', 6)].join(','),
    appShow: 1,
    startTime: timeText(now() - DAY),
    endTime: timeText(now() + 30 * DAY),
  },
])

/**
 * The app gets the target's id as text: 11 becomes "11", and a page that needs none, such as
 * AIDetection, gets "".
 */
const banner = (number: number, taptype: string, tapto: string | number = '') => ({
  pic: picture('banner', number),
  taptype,
  tapto: String(tapto),
})
answer(api.slideshow, () => ({
  velmoraIndexDisplayPicsTop: [
    banner(1, 'classifyDetail', 11),
    banner(2, 'goodsDetail', 530),
    banner(4, 'oneActivityDetail', 71),
    banner(6, 'AIDetection'),
  ],
  integralShopPics: [
    banner(6, 'integralClassDetail', 10202),
    banner(3, 'integralGoodsInfo', 805),
    banner(1, 'integralClassDetail', 10203),
  ],
  hdnIndexDisplayPics: [banner(6, 'AIDetection'), banner(2, 'goodsDetail', 529), banner(3, 'goodsDetail', 603)],
  indexDisplayPicsCentre: [
    banner(3, 'goodsDetail', 516),
    banner(5, 'classifyDetail', 16),
    banner(2, 'integralShopIndex'),
    banner(7, 'zqIndex'),
  ],
}))

// An address that leads nowhere would be worse than a long one.
answer(api.longUrl, ({ longUrl }) => longUrl)

// Unlike getConfigs, this answers a list of name and value, not a record keyed by name.
answer(api.getCommonConfigAll, () => [{ name: 'velmora.vip_upgrade_configuration.switch', value: '1' }])
