// What returns in many pictures: the brands, people, grades, ways to share.
import { appName } from '../../src/common/appName.ts'
import * as c from './colours.ts'
import { write } from './letters.ts'
import { ownBrand } from './marks.ts'
import { disc, picture, put, shade, tag, type Picture, type Table } from './shapes.ts'

/** One picture under several file names; .png unless the name says otherwise. */
export const all = (names: string, one: Picture): Table =>
  Object.fromEntries(names.split(' ').map((name) => [/\.\w+$/.test(name) ? name : `${name}.png`, one]))

/** The pictures of one folder. */
export const within = (folder: string, table: Table): Table =>
  Object.fromEntries(Object.entries(table).map(([name, one]) => [`${folder}/${name}`, one]))

export const productName = appName(process.env.PROJECT)

const brands = {
  velmora: { from: '#5AD1C5', to: '#22A89B', word: 'velmora' },
  quillo: { from: '#8FA6F2', to: '#5F73DB', word: 'quillo' },
  halden: { from: '#5FC6E0', to: '#2C8FC4', word: 'halden' },
  vespersea: { from: '#8C83DB', to: '#5A4FB0', word: 'vespersea' },
}
type Brand = keyof typeof brands | 'app'
const looks = (brand: Brand) => brands[brand === 'app' ? ownBrand : brand]

export function logo(brand: Brand, corners = 66): Picture {
  const { from, to } = looks(brand)
  return picture(
    300,
    300,
    () => `${shade('ground', from, to)}<rect width="300" height="300" rx="${corners}" fill="url(#ground)"/>
    ${put(`own:${brand}`, 150, 150, 196)}`,
  )
}

/** The brand's name, with its mark before it. */
export const lettering = (brand: Brand, colour: string, marked = true): Picture =>
  picture(420, 105, () => {
    const text = write(looks(brand).word, 72, 'brand', 1)
    const left = marked ? 84 : 0
    const start = (420 - left - text.width) / 2
    return `${marked ? put(`own:${brand}`, start + 36, 52, 72, colour) : ''}${text.at(start + left + text.width / 2, 50, colour)}`
  })

/** Somebody without a picture, or a figure on a coloured ground. Fills its square: pages round it as they like. */
export const avatar = (colour = '#CFEDE9', name?: string): Picture =>
  picture(
    240,
    240,
    () => `
  <rect width="240" height="240" fill="${colour}"/>
  ${
    name
      ? put(name, 120, 132, 190)
      : `<g fill="#fff"><circle cx="120" cy="96" r="42"/>
    <path d="M36 240c0-52 36-86 84-86s84 34 84 86Z"/></g>`
  }`,
  )

const grades = {
  总代: tag('总代', ['#F0C778', '#C98F3D'], 'crown-filled'),
  预备总代: tag('预备总代', ['#A5A6F2', '#7677D6'], 'crown'),
  VIP客户: tag('VIP客户', ['#FFB877', '#F58A4B'], 'diamond'),
  普通会员: tag('普通会员', ['#E4F5F3', '#D3EFEB', c.greenDeep], 'user'),
}
export const grade = (name: keyof typeof grades) => grades[name]

export const channels = {
  chat: disc('message-2', '#3FC15D'),
  moments: disc('aperture', '#63B946'),
  friends: disc('users', c.blue),
  blog: disc('speakerphone', '#F2694A'),
  video: disc('movie', '#3B4048'),
}

/** The upper part of a phone that shows something. */
export const phone = (width: number, height: number, screen: () => string): Picture =>
  picture(
    width,
    height,
    () => `
  <rect width="${width}" height="${height}" rx="24" fill="#F0F7F6"/>
  <path d="M${width / 2 - 190} ${height}V56a32 32 0 0 1 32-32h316a32 32 0 0 1 32 32v${height - 56}" fill="#fff" stroke="#C7D2D1" stroke-width="6"/>
  <rect x="${width / 2 - 40}" y="36" width="80" height="10" rx="5" fill="#DDE3E2"/>${screen()}`,
  )
