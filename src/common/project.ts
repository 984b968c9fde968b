import { pageOrigin } from '@/platform/origin'
import { getStorage } from '@/platform/smallStorage'
import { appName } from './appName'

// The local back end loads this file too, outside the build: there none of the constants exists.
const settings = typeof __SETTINGS__ === 'undefined' ? {} : __SETTINGS__
const project = typeof __PROJECT__ === 'undefined' ? 'shopping' : __PROJECT__
export const firstBrand = project === 'shopping'
export const storeChain = project === 'halden'

/** They are described in .env.example; the brand's own have lost its name. */
const setting = (name: string) => settings[name] ?? ''

interface Hosts {
  appId: string
  testAppId: string
  test: string
  preProduction: string
  api: string
  acc: string
  web: string
}

/** The business API, the account-and-configuration service and the web host of this start; a host that isn't set is the page's own. */
export function endpointBases(hosts: Hosts, isSim: boolean, origin: string) {
  const together = (host: string) => ({
    API_BASE: `${host}/api`,
    ACC_BASE: `${host}/acc`,
    URL_BASE: `${host || origin}/`,
  })
  if (hosts.testAppId && hosts.appId === hosts.testAppId) return together(hosts.test)
  if (isSim) return together(hosts.preProduction)
  const own = together('')
  return {
    API_BASE: hosts.api || own.API_BASE,
    ACC_BASE: hosts.acc || own.ACC_BASE,
    URL_BASE: `${hosts.web || origin}/`,
  }
}

const hosts: Hosts = {
  appId: setting('APP_ID'),
  testAppId: setting('TEST_APP_ID'),
  test: setting('TEST_HOST'),
  preProduction: setting('PRE_HOST'),
  api: setting('API_HOST'),
  acc: setting('ACC_HOST'),
  web: setting('WEB_HOST'),
}

// Read once: the hidden switch of the about page starts the app anew.
export const isSim = getStorage('is_sim') === 'yes'
export const { API_BASE, ACC_BASE, URL_BASE } = endpointBases(hosts, isSim, pageOrigin)
/** Talks to the test host, whatever was switched on. */
export const isTestBuild = !!hosts.testAppId && hosts.appId === hosts.testAppId

/** What this build is. */
export const orlData = {
  environment: 'app',
  brandsIdCloud: 10046,
  manifest: './publish/商城/manifest-prod.json',
  url: hosts.web || pageOrigin,
  projectName: appName(project),
  project,
  smallId: setting('WECHAT_MINI_ID'),
  smallType: 0,
  tabbarIndex: '',
  tabbarMy: '',
}

/** The store chain's brand. */
export const { brandsIdCloud } = orlData
/** The store chain's app shows orders, coupons and goods of its own brand only. */
export const ownBrandId = storeChain ? brandsIdCloud : undefined
/** The app's own name, in whatever it says or shares. */
export const velmoraName = orlData.projectName
export const haldenName = appName('halden')
/** The app with one of its brands, as posters name them. */
export const nameWithBrand = (brand?: unknown) =>
  brand && brand !== velmoraName ? `${velmoraName}-${brand}` : velmoraName
/** The mall's first brand, whose VIPs have two grades, and the one whose agents look after districts. */
export const FIRST_BRAND = 10001
export const DISTRICT_BRAND = 10035
/** The brand that the app leads with, and all that have circles and referrers of their own. */
export const mainBrand = storeChain ? { id: brandsIdCloud, name: haldenName } : { id: FIRST_BRAND, name: '碧泠' }
export const brandLines = storeChain ? [mainBrand] : [mainBrand, { id: DISTRICT_BRAND, name: '赤岩' }]

/** Whether cards and their orders show the price before a discount. */
export const _initPay = false

/** One of the three brand lines that have grades, goods and texts of their own. */
export const dealBrandsId = (id: string | number) =>
  [DISTRICT_BRAND, brandsIdCloud].includes(Number(id)) ? id : FIRST_BRAND

const [first, second, third, fourth] = [1, 2, 3, 4].map((n) => setting(`WECHAT_APP_ID_${n}`)) as [
  string,
  string,
  string,
  string,
]

/** The web pages with the brand's agreements; without them the app shows texts of its own. */
export const agreementHost = setting('AGREEMENTS')
export const companySite = setting('SITE')
export const companyName = setting('COMPANY') || `${velmoraName}运营方`

/** WeChat app ids by the cashier's pay source or by the paying company's code. */
export const appId: Record<string, string> = {
  shoppingmall: first,
  halden: first,
  1: first,
  2: first,
  special: second,
  3: second,
  7: third,
  8: third,
  9: third,
  4: fourth,
  5: fourth,
  6: fourth,
}

/** "Authorization: Basic …" of calls made before anybody is logged in. */
export const clientCredential = setting('CLIENT_CREDENTIAL')
/** Key and start value of signed parameters: 16 characters. */
export const signingKey = setting('SIGNING_KEY')
export const mapKey = setting('MAP_KEY')
/** Where the pictures of a map come from, with {x}, {y} and {z}. */
export const mapTiles = setting('MAP_TILES')
/** Stands in links shared by somebody who isn't logged in; nobody becomes this user's customer. */
export const fallbackRefereeId = setting('FALLBACK_REFEREE_ID')
/** Whose QR codes the app follows: its own web host's, and those of hosts that stand on codes printed earlier. */
export const codeHosts = [
  new URL(URL_BASE || '/', pageOrigin || 'http://localhost').host,
  ...setting('CODE_HOSTS').split(',').filter(Boolean),
]
/** The event stream below the business API; "" when the server has none. */
export const pushPath = setting('PUSH_PATH').replace(/^off$/, '')
/** Who runs the app may have none: then nobody is offered a call. */
export const servicePhone = setting('SERVICE_PHONE')
