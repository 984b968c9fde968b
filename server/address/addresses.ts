/*
 * Holds the addresses of all users in one list, seeded with two for the member and one each for
 * the vip and the agent. `userId` alone tells whose an address is, so readers have to filter by
 * it. Each seeded owner has exactly one default.
 */
import type { Address } from '@/api/address'
import { LIES } from '@/api/address'
import { USER } from '../account/users'
import { records } from '../subject'

/**
 * Spread first in each seeded address, so a row could still set one of these fields itself.
 */
const home = { isInternal: LIES.inland, country: '', countryCode: '', userAddress: null }

/** `keptBy`: who else has written it down for its owner. */
export const allAddresses = records('addresses', (): (Address & { keptBy?: string })[] => [
  {
    ...home,
    id: 401,
    userId: USER.member,
    name: '林晓月',
    mobile: '86-13800000001',
    province: '浙江省',
    city: '杭州市',
    area: '西湖区',
    address: '文三路 100 号云栖小区 3 幢 502 室',
    isDefault: 1,
    postcode: '310012',
  },
  {
    ...home,
    id: 402,
    userId: USER.member,
    name: '林晓月（公司）',
    mobile: '86-13800000001',
    province: '浙江省',
    city: '杭州市',
    area: '滨江区',
    address: '江南大道 88 号创意园 B 座 9 层',
    isDefault: 0,
    postcode: '310051',
  },
  {
    ...home,
    id: 403,
    userId: USER.vip,
    name: '王雨桐',
    mobile: '86-13800000003',
    province: '湖北省',
    city: '武汉市',
    area: '江岸区',
    address: '沿江大道 12 号 2 单元 1801 室',
    isDefault: 1,
    postcode: '430010',
  },
  {
    ...home,
    id: 404,
    userId: USER.agent,
    name: '李建国',
    mobile: '86-13800000004',
    province: '江苏省',
    city: '南京市',
    area: '玄武区',
    address: '珠江路 66 号 1 幢 301 室',
    isDefault: 1,
    postcode: '210018',
  },
])
