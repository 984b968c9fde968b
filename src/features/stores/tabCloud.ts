// Where the hub stands, and the texts of the store chain; for as long as the app runs.
import { computed, ref, shallowRef } from 'vue'
import { stemCellsGetListConfig } from '@/api/stores'
import { pageUrl } from '@/common/pageUrl'

export const HUB = '/pages/stemCells/serviceEntry'
export const TAB = { home: 1, store: 2, mall: 3, mine: 4, centre: 5 } as const

export const serviceTab = ref<number>(TAB.home)
/** In "mine" an index; in the store "purchase", "record" or "store". */
export const serviceTabOne = ref<number | string>(0)
/** What the store's "purchase" shows. */
export const serviceTabTwo = ref<number | string>(0)

export function openTab(tab: number | string, one: number | string = 0, two: number | string = 0) {
  serviceTab.value = Number(tab)
  serviceTabOne.value = one
  serviceTabTwo.value = two
}

let asked = false
/** For a page that is about to open the hub: it then starts on this tab, and not on its first. */
export function changeServiceTab(tab: number | string) {
  openTab(tab)
  asked = true
}
export function takeAskedTab() {
  const was = asked
  asked = false
  return was
}

export type Category = 'card' | 'appointment' | 'restaurant' | 'product'
/** The address of the current store's cards, services, meals or goods. */
export const storeShopUrl = (category: Category) =>
  pageUrl(HUB, { serviceTab: TAB.store, serviceTabOne: 'purchase', serviceTabTwo: category })

const config = shallowRef(new Map<string, string>())
export async function getConfigCell() {
  const { data } = await stemCellsGetListConfig()
  config.value = new Map(data?.map(({ name, value }) => [name, value]))
}
/** An entry of the chain's configuration, by its name behind "velmora.". */
export const configValue = (name: string) => config.value.get(`velmora.${name}`)

const ofArea = (name: string) => configValue(`stem-cells.config.${name}`)
const ofFlora = (name: string) => configValue(`halden.rt.microflora.share.config.${name}`)
export const cellIntro = computed(() => ({
  logo: ofArea('logo'),
  name: ofArea('name'),
  des: ofArea('description'),
  intro: ofArea('notice'),
  shareTitle: ofArea('shareTitle'),
  shareDescribe: ofArea('shareDescribe'),
  shareMap: ofArea('shareMap'),
  bacteriumShareTitle: ofFlora('title'),
  bacteriumShareDescribe: ofFlora('describe'),
  bacteriumShareMap: ofFlora('shareImage'),
}))
/** HTML: the steps that activate a sampling kit. */
export const samplingActivation = computed(() => configValue('halden.rt.flora.check.configuration') ?? '')
