import { GRADE, VIP_GRADE } from '@/api/user'
import { storeChain } from '@/common/project'
import { records } from '../subject'
import { picture } from '../units'

export interface Brand {
  id: number
  name: string
  logo: string
  payCompany: number
}

const lines: Brand[] = [
  { id: 10001, name: '碧泠', logo: picture('brand', 1), payCompany: 1 },
  { id: 10035, name: '赤岩', logo: picture('brand', 2), payCompany: 1 },
  { id: 10046, name: '泓屿门店', logo: picture('brand', 3), payCompany: 2 },
]
/** The store chain's app has a shop that sells its own brand and nothing else. */
export const brands = storeChain ? lines.slice(2) : lines

export const brand = (id: number | string) => brands.find((one) => one.id === Number(id)) ?? brands[0]!

/** One of the brand lines; every other brand belongs to the first. */
export const dealBrand = (id: number | string) =>
  brands.some((one) => one.id === Number(id)) ? Number(id) : brands[0]!.id

const gradeNames = ['', '总代', 'VIP客户', '普通会员']
export const gradeName = (grade: number, vipGrade: number = VIP_GRADE.customer) =>
  grade === GRADE.vip && vipGrade === VIP_GRADE.prospect ? '预备总代' : (gradeNames[grade] ?? '普通会员')

const remarks: Record<number, string> = {
  10001: '温和又干净的日常护理，每一款产品都经过第三方检测，成分与报告公开可查',
  10035: '来自高山的食养之道',
  10046: '家门口的健康生活馆',
}
export const remarkOf = (id: number) => remarks[id] ?? ''

/** Approved signings that their signer hasn't been shown yet: the name of the kind, by "user brand". */
export const signPopups = records('signPopups', () => new Map<string, string>())
