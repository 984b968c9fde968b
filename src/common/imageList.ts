// Pictures that components and pages name by a short key.

export interface ListedImage {
  path: string
  /** Size in rpx. */
  initwidth: number
  initheight: number
  /** The angles at which the picture is offered. */
  rotate?: readonly number[]
}

const common = (file: string, initwidth = 16, initheight = 24): ListedImage => ({
  path: `/static/images/commonIcon/${file}.png`,
  initwidth,
  initheight,
})
const turns = [0, 90, 180, -90] as const

export const imageList: Record<string, ListedImage | undefined> = {
  head: { path: '/static/images/personPic.png', initwidth: 80, initheight: 80 },
  // Sort marks: no order chosen, one direction, the other one.
  1: common('1'),
  2: common('2'),
  3: common('3'),
  // The files of 4 and 5 have each other's number.
  4: { ...common('5'), rotate: turns },
  5: { ...common('4', 15, 30), rotate: turns },
}

const iconKeys = Array.from({ length: 44 }, (_, i) => `icon${String(i + 1).padStart(2, '0')}`)

/** The first brand's pictures by key: icon01 to icon44, logo01 and logoText01. icon13 has none. */
export const iconObj: Record<string, string> = {
  ...Object.fromEntries(
    iconKeys.map((key) => [key, key === 'icon13' ? '' : `/static/images/velmora_ui/icon/${key}.png`]),
  ),
  logo01: '/static/images/velmora_ui/logo/velmora_logo.png',
  logoText01: '/static/images/velmora_ui/logo/velmora_text.png',
}
