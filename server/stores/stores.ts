// The chain's stores and clinics, and who works where.
import { SCOPE, type BookingPlace, type Store, type StoreDetail } from '@/api/stores'
import { stores as fronts } from '../../build/pictures/shop'
import { allUsers, person, personId, type User } from '../account/users'
import { clip } from '../clips/clips'
import { refuse } from '../refusal'
import { records } from '../subject'
import { picture } from '../units'
import type { World } from '../world'

/**
 * Ids come from the position, so 杭州市 is 1 and 武汉市 is 2. Add new cities at the end: inserting or
 * reordering shifts the cityId of the stores and of any query that carries one.
 */
export const cities = [
  { name: '杭州市', letter: 'H', province: '浙江省', phoneCode: '0571' },
  { name: '武汉市', letter: 'W', province: '湖北省', phoneCode: '027' },
  { name: '长沙市', letter: 'C', province: '湖南省', phoneCode: '0731' },
  { name: '成都市', letter: 'C', province: '四川省', phoneCode: '028' },
  { name: '南京市', letter: 'N', province: '江苏省', phoneCode: '025' },
  { name: '深圳市', letter: 'S', province: '广东省', phoneCode: '0755' },
  { name: '呼和浩特市', letter: 'H', province: '内蒙古自治区', phoneCode: '0471' },
].map((city, i) => ({ id: i + 1, ...city }))

export type Place = Store & StoreDetail & BookingPlace & { id: number; cityId: number }
/**
 * The position is "longitude,latitude", in that order, as distance() expects. A row that leaves
 * out its scope gets USUAL, whereas an empty string is kept, so the clinics end up with no scope
 * at all.
 */
type Row = [name: string, city: string, area: string, address: string, position: string, scope?: string]

/**
 * Scopes are kept as codes joined by commas, the form that hasScope() splits again.
 */
const EVERYTHING = Object.values(SCOPE).join()
const USUAL = [SCOPE.oxygen, SCOPE.beauty, SCOPE.graphene, SCOPE.cards].join()

const rows: Row[] = [
  ['滨江旗舰店', '杭州市', '滨江区', '江南大道 188 号 1 层', '120.2108,30.2084', EVERYTHING],
  ['中山路体验店', '杭州市', '上城区', '中山中路 56 号', '120.1716,30.2458'],
  ['湖滨生活馆', '杭州市', '西湖区', '湖滨路 21 号 2 层', '120.1601,30.2545'],
  ['高新区服务中心', '武汉市', '洪山区', '高新大道 770 号', '114.4022,30.5068'],
  ['老城门店', '武汉市', '江岸区', '黎黄陂路 12 号', '114.305215,30.592935', EVERYTHING],
  ['大学城店', '武汉市', '武昌区', '珞喻路 99 号', '114.3594,30.5281'],
  ['江滩会员中心', '武汉市', '江岸区', '沿江大道 159 号', '114.3098,30.5902', String(SCOPE.cards)],
  ['三阳路店', '武汉市', '江岸区', '三阳路 88 号 3 层', '114.3011,30.6004'],
  ['永清街轻食店', '武汉市', '江岸区', '永清街 36 号', '114.3126,30.6071', `${SCOPE.meals},${SCOPE.goods}`],
  ['后湖生活馆', '武汉市', '江岸区', '后湖大道 210 号', '114.3189,30.6512'],
  ['汉阳钟家村店', '武汉市', '汉阳区', '汉阳大道 134 号', '114.2687,30.5494'],
  ['城西银泰店', '杭州市', '拱墅区', '丰潭路 380 号 4 层', '120.1087,30.3001'],
  ['未来科技城店', '杭州市', '余杭区', '文一西路 1008 号', '120.0215,30.2806'],
  ['五一广场店', '长沙市', '芙蓉区', '五一大道 717 号', '112.9822,28.1953'],
  ['梅溪湖店', '长沙市', '岳麓区', '环湖路 1177 号', '112.9011,28.1902'],
  ['锦江体验店', '成都市', '锦江区', '东大街 99 号', '104.0871,30.6512'],
  ['天府三街店', '成都市', '武侯区', '天府三街 288 号', '104.0587,30.5465'],
  ['新街口店', '南京市', '秦淮区', '中山南路 49 号', '118.7842,32.0389'],
  ['河西生活馆', '南京市', '建邺区', '江东中路 258 号', '118.7241,32.0043'],
  ['南山海岸店', '深圳市', '南山区', '文心五路 33 号', '113.9356,22.5171'],
  ['福田中心店', '深圳市', '福田区', '福华三路 168 号', '114.0602,22.5338'],
  ['宝安壹方店', '深圳市', '宝安区', '新湖路 99 号', '113.8874,22.5531'],
  ['青城体验店', '呼和浩特市', '赛罕区', '新华东街 26 号', '111.7376,40.8314'],
]
const clinicRows: Row[] = [
  ['泓屿武汉门诊部', '武汉市', '江岸区', '中山大道 1268 号 5 层', '114.3021,30.5968', ''],
  ['泓屿杭州门诊部', '杭州市', '滨江区', '江陵路 1916 号 6 层', '120.2151,30.2106', ''],
]

/**
 * Builds the full record from a short row; the city's id, province and phone code are looked up,
 * not repeated in each row.
 */
function place(id: number, [name, cityName, area, address, latitudeLongitude, businessScope = USUAL]: Row): Place {
  // The name must match an entry of cities exactly, or reading the city's fields fails while the
  // module loads.
  const city = cities.find((one) => one.name === cityName)!
  // Picture numbers start at 1 and wrap round after the last front, so any id gives a valid one.
  // Store 3001 starts at picture 1, and its steps 1 and 2 move on from there.
  const front = (step: number) => picture('store', ((id - 3001 + step) % fronts.length) + 1)
  // Only rows given EVERYTHING have a film; the others get empty strings for the video and its
  // cover.
  const film = businessScope === EVERYTHING ? clip(6) : undefined
  return {
    id,
    name,
    province: city.province,
    city: cityName,
    cityId: city.id,
    area,
    address,
    latitudeLongitude,
    businessScope,
    storePic: front(0),
    departmentPic: front(0),
    storePicture: [0, 1, 2].map(front).join(),
    storeVideo: film?.url ?? '',
    storeVideoCover: film?.cover ?? '',
    phoneCode: city.phoneCode,
    phone: `0000${id}`,
    openingHours: '09:00-21:00',
    introduce: `<p>${name}位于${cityName}${area}，交通便利，设有独立的服务间和安静的休息区。</p><p>到店后由健康顾问为您做一次简单的评估，再按您的身体状况安排项目。所有用品一客一换，设备每日消毒。</p><p>建议提前一天预约，并比预约时间早十分钟到店。</p>`,
    aptitudeName: ['门店外景', '接待大厅', '休息区'].map((title, i) => ({ name: title, url: front(i) })),
  }
}

/**
 * The row's position fixes the id: the first is 3001, the fourth, 高新区服务中心, is 3004. Staff posts,
 * default buyers and WITHOUT_SLOTS name such ids, so new stores belong at the end.
 */
export const stores = rows.map((row, i) => place(3001 + i, row))
/**
 * Clinics start at 3101, which leaves room for a hundred stores before the ids would collide.
 */
export const clinics = clinicRows.map((row, i) => place(3101 + i, row))
/** It lists services, but has published no times yet. */
export const WITHOUT_SLOTS = 3010

/**
 * Knows stores only: a clinic's id is refused here, though placeById() accepts it.
 */
export const storeById = (id: string | number) => stores.find((one) => one.id === Number(id)) ?? refuse('门店不存在')
/** A store or a clinic. */
export const findPlace = (id: string | number) => [...stores, ...clinics].find((one) => one.id === Number(id))
export const placeById = (id: string | number) => findPlace(id) ?? refuse('门店不存在')
/**
 * Splits before comparing, so that a code doesn't match as part of a longer one. Unknown ids and
 * clinics give false.
 */
export const hasScope = (id: string | number, code: number) =>
  stores.some((one) => one.id === Number(id) && one.businessScope.split(',').includes(String(code)))

/** By role: where somebody works, and whether they may order for customers. */
export const allStaff = records('staff', (): Record<string, { storeId: number; mayOrder: boolean }> => ({
  staff: { storeId: 3001, mayOrder: true },
  clerk: { storeId: 3001, mayOrder: false },
  otherStaff: { storeId: 3004, mayOrder: true },
}))
/**
 * Undefined for a role without a post. Otherwise it returns the very object from stores, so
 * callers may compare results with ===.
 */
export function staffStoreOf(world: World, user: User) {
  const post = allStaff(world)[user.role]
  return post && storeById(post.storeId)
}

/** The first who works there stands for the store's own account. */
export const accountIdOf = (world: World, storeId: number) =>
  world.users.find((user) => staffStoreOf(world, user)?.id === storeId)?.id ?? ''

/**
 * Store 3001 gives 101 and store 3004 gives 104.
 */
const guestOf = (storeId: number) => 100 + storeId - 3000
/** Stands for whoever buys at a store without saying who they are. */
export const defaultBuyerId = (storeId: number) => personId(guestOf(storeId))
// Guests exist just for the stores where the seeded staff work. A post at another store needs its
// id added here, or defaultBuyerId() would name a user this seed hasn't created.
allUsers.alsoSeed('default buyers', (users) => {
  for (const storeId of [3001, 3004])
    users.push(person(guestOf(storeId), { nickName: '门店游客', realName: '', locked: true, standings: [] }))
})

/** In metres, near enough for a list. */
export function distance(from: string, { latitudeLongitude }: Pick<StoreDetail, 'latitudeLongitude'>) {
  const [x1 = 0, y1 = 0] = from.split(',').map(Number)
  const [x2 = 0, y2 = 0] = latitudeLongitude.split(',').map(Number)
  // Treats the map as flat, with 96 km to a degree of longitude, which holds near 30° north, and
  // 111 km to a degree of latitude. From 滨江旗舰店 to 中山路体验店 that is 0.0392 × 96000 = 3763 and 0.0374
  // × 111000 = 4151, together 5603 metres.
  return Math.round(Math.hypot((x1 - x2) * 96_000, (y1 - y2) * 111_000))
}
