import { bareEndpoint, endpoint, type Id } from '@/common/endpoint'
import { firstBrand } from '@/common/project'

/** One server setting; what `value` and the extras mean depends on its name. */
export interface ConfigEntry {
  name: string
  value: string
  ext1?: string
  ext2?: string
  files?: string
}
export type ConfigMap = Record<string, ConfigEntry | undefined>

/** The first entry's `img`, addresses joined by ",", is shown at the app's next start, whatever the other fields say. */
export interface StartContent {
  img: string
  appShow: number
  startTime: string
  endTime: string
}

export interface AppUpdate {
  /** The app compares no versions, but offers none again that it has updated to: each release has its own `latestVersion`. */
  needUpdate: boolean
  forceUpdate: boolean
  latestVersion: string
  latestVersionTime: string
  updateLog: string
  url: string
  /** "hotUpdate": a package that is applied in place. */
  updateType: string
}

/**
 * A picture that opens something: `taptype` says what, `tapto` which one.
 * - `goodsDetail` or `prd`, `farmGoodsDetail`: goods; `classifyDetail` or `shopclassDetail`: a group of them
 * - `oneActivityDetail`, `jfActivityDetail`: the newcomers' promotion, and the activity that brings more points
 * - `integralShopIndex`, `integralClassDetail`, `integralGoodsInfo`: the points mall, a group and goods there
 * - `inf`: an article of the news; `url`: a page by its whole address, with `https`, one of the app's own too
 * - `AIDetection`, `easyConstitution`, `vesperSea`: AI detection, the scheme's questions, the doctor; `getManure`: the farm
 * - `zqIndex`, `zqProposal`, `zqPlan`, `zqProposalInfo`, `zqServiceDetail`, `zqDynamicInfo`, `zqReportDetail`,
 *   `zqLoveWeekRanking`: the testing community
 */
export interface ContentPicture {
  pic: string
  taptype: Id
  tapto: string
}
/** With `component` `velmoraIndexPopUp` it's shown once on each phone, and opens the activity `tapto`. Any other isn't. */
export interface ContentEntry {
  id: Id
  component: string
  tapto: string
  pic: string
}

/** Code 1 while the service is being maintained; `msg` says so. */
export const maintaining = endpoint<void, unknown>('GET /app-configs/maintaining', {
  service: 'acc',
  auth: 'none',
  quiet: true,
})
/**
 * What the app goes by.
 *
 * A switch is on with "on" in `value`; one that is missing is off, unless said otherwise. Several values in a text are joined by
 * ",". A version in `ext1` means just that one, as `config_checkAppUpdate` sends it, and no later one.
 *
 * Times, as ms in `value`:
 * - `tokenValidityPeriod`: an older login is renewed at the app's next start
 * - `ordersAutoCancelTime`, `ordersAutoFinishTime`: how long the server leaves an order unpaid, and a shipped one open; the app
 *   counts down
 * - `commonConfigsValidityPeriod`: how long banners stay as they were read
 *
 * Who may come in:
 * - `registerSwitch`: who has no account is turned away, unless a member's link has led him here
 * - `GraphicVerification`: a puzzle comes before a code is sent
 * - `AccountCancellation`: the version in `ext1` offers to close an account, so each release needs its own there
 *
 * What is there:
 * - `ChatSwitch`: circles
 * - `organicFarmSwitch`: the farm and the testing community; on when missing. The version in `ext1` has none on Android
 * - `workOrderStatus`: the user's own questions to the service; on when missing
 * - `pointsPaySwitch`, `upgradeProgress`, `expendQuerySwitch`: entries of the "my" tab
 * - `velmoraReview`: the version in `ext1` offers nothing medical, and speaks of no earnings
 * - `velmoraIosVersion`: "off" hides sharing on iPhones, in the version in `ext1`
 * - `salePowerSwitch`: whoever has lost the right to sell a brand (`user_rightToSell`) reads so in its member centre
 *
 * Buying and paying:
 * - `wx-random-pay`, with the channels in `ext1`, and `openCardPayCompanySwitch`: without both of them nobody pays the store
 *   chain by WeChat. While the second is on, the kinds in its `ext1`, by `PAY_FOR` of `payment`, are paid to the company in `ext2`;
 *   but a mall order by its buyer to its `goodsPayCompany`
 * - `wxLimitPay`: `ext1` is the most that WeChat pays at once
 * - `specialProducts`: the goods whose ids stand in `ext1` are ordered alone
 * - `onePayToOriginalGoodsId`: `value` is the goods at full price where a newcomers' promotion names none
 *
 * Texts and addresses: `ext1` of `goodsLettering` stands beside goods that are engraved, `ext1` of `vrurlConfig` is a page of
 * your own about the therapy.
 *
 * Downloads: `files` of `velmoraAndroidLatestVersion`, `ext1` of `velmoraIosLatestVersion`.
 */
export const getConfigs = endpoint<void, ConfigMap>('GET /app-configs', { service: 'acc', auth: 'none', quiet: true })
export const appStartList = endpoint<void, StartContent[]>('GET /appStart/list', { service: 'acc', quiet: true })
export const checkAppUpdate = endpoint<{ version: string; platform: string; uniVersion: string }, AppUpdate>(
  firstBrand ? 'GET /app-configs/check-app-update' : 'GET /app-configs/halden/check-app-update',
  { service: 'acc', auth: 'none', quiet: true },
)
export const generalContentV2 = endpoint<void, ContentEntry[]>('GET /app_common_contents/list', {
  service: 'acc',
  auth: 'none',
  quiet: true,
})
/**
 * Wide pictures by their place.
 *
 * `velmoraIndexDisplayPicsTop` and `indexDisplayPicsCentre` are on the first page, `hdnIndexDisplayPics` on that of the stores,
 * `integralShopPics` in the points mall. Those of `velmoraIndexDisplayPicsTop` bear 进入详情, so each has to lead somewhere.
 */
export const slideshow = endpoint<void, Record<string, ContentPicture[] | undefined>>(
  'GET /app_common_contents/v2/list',
  { service: 'acc', quiet: true },
)
/** A short address for a long one, only where that is on one of your own web hosts. Guests ask, too. */
export const longUrl = endpoint<{ longUrl: string }, string>('POST /shortUrl/generate', {
  changes: false,
  service: 'acc',
})
export const shortUrlGenerate = longUrl

/** Settings of the business side in a bare list: those that the app may know, since guests read them. */
export const getCommonConfigAll = bareEndpoint<void, ConfigEntry[]>(
  'GET /content/backend-configs/getCommonConfig?name=',
)

/** A text that the operators keep, by its name; `value` is HTML. */
export const getBackendConfigs = bareEndpoint<{ name: string }, { value?: string }>(
  'GET /content/backend-configs/pub/info',
)
