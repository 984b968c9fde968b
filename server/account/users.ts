import type { GrowthRecord } from '@/api/gradeApi'
import { GRADE, VIP_GRADE, type BankCard } from '@/api/user'
import { people } from '../../build/pictures/shop'
import { brands } from '../brands/brands'
import { records } from '../subject'
import { cents, HOUR, picture } from '../units'

export interface Standing {
  brandId: number
  grade: number
  vipGrade: number
  master: number
  /** Where it isn't the user's own `refereeId`; empty: nobody. Read these through brands/standings.ts. */
  refereeId?: string
  /** Without them: long ago. `activeAt` is null until the first paid order. */
  joinedAt?: number
  activeAt?: number | null
  /** An agent's district. */
  districtId?: number
  /** Became a general agent early, and earns nothing yet. */
  noCommission?: boolean
  /** The right to sell has been withdrawn. */
  lapsed?: boolean
  /** 1 and 2: the grade is about to run out; 3: it has. */
  expireWarn?: number
}

export interface User {
  /** Nine digits: links to share carry it. */
  id: string
  /** How development and journeys name the user. */
  role: string
  nickName: string
  realName: string
  avatar: string
  /** The number alone for country code 86, else country code, "-" and number. */
  phone: string
  password: string
  payPassword: string
  privacyType: '0' | '1'
  sex: number
  birthday: string
  summary: string
  standings: Standing[]
  idCard: string
  weixin: string
  mail: string
  /** Province, city and area. */
  region: string[]
  bankCards: BankCard[]
  refereeId: string
  /** Of those who came later than the shop itself. */
  registeredAt?: number
  locked: boolean
  /** By the provider's number, and what he is called there. */
  openIds: Record<string, string>
  openNames: Record<string, string>
  /** Stored value and earnings in cents, points in pieces. */
  balance: number
  earnings: number
  points: number
  /** Changes of the growth value, the latest first. Read them through growth/levels.ts. */
  growth?: GrowthRecord[]
}

/** Who is there from the start, by role. */
export const USER = {
  member: '600010001',
  fresh: '600010002',
  vip: '600010003',
  agent: '600010004',
  locked: '600010005',
  abroad: '600010006',
  customer: '600010007',
  vipCustomer: '600010008',
  staff: '600010009',
  clerk: '600010010',
  otherStaff: '600010011',
  manager: '600010012',
}

/** Test data of the local shop: it opens nothing anywhere else. */
export const TEST_PASSWORD = 'shop123456'
export const TEST_PAY_PASSWORD = '123456'

export const everywhere = (grade: number, vipGrade: number = VIP_GRADE.prospect, master = 0): Standing[] =>
  brands.map(({ id: brandId }) => ({ brandId, grade, vipGrade, master }))

function user(number: number, role: string, phone: string, more: Partial<User>): User {
  const name = people[number - 1]!.name
  return {
    id: String(600010000 + number),
    role,
    nickName: name,
    realName: name,
    avatar: picture('people', number),
    phone,
    password: TEST_PASSWORD,
    payPassword: TEST_PAY_PASSWORD,
    privacyType: '0',
    sex: number % 2 ? 0 : 1,
    birthday: '',
    summary: '',
    standings: everywhere(GRADE.member),
    idCard: '',
    weixin: '',
    mail: '',
    region: [],
    bankCards: [],
    refereeId: USER.agent,
    locked: false,
    openIds: {},
    openNames: {},
    balance: 0,
    earnings: 0,
    points: 0,
    ...more,
  }
}

const SURNAMES = '张刘杨胡朱高马罗梁宋唐许韩冯邓曹彭曾萧田董袁潘'
const GIVEN = [
  '欣怡',
  '俊杰',
  '诗涵',
  '宇航',
  '雅琴',
  '文博',
  '若曦',
  '志强',
  '丽华',
  '天佑',
  '静雯',
  '海峰',
  '美玲',
  '嘉诚',
  '慧敏',
  '振华',
  '梦瑶',
  '国栋',
  '小满',
  '立新',
]
/** So many customers of the agent are there from the start, as `person(1)` and on. */
export const CROWD = 45
export const personId = (number: number) => String(140000000 + number)

/** One of the many: id "140" and phone "137" with this number, role "person12". A subject adds its own by `allUsers.alsoSeed`. */
export function person(number: number, more: Partial<User> = {}): User {
  const name = SURNAMES[number % SURNAMES.length]! + GIVEN[(number - 1) % GIVEN.length]!
  const like = user(((number - 1) % people.length) + 1, `person${number}`, String(13700000000 + number), {
    refereeId: '',
  })
  return { ...like, id: personId(number), nickName: name, realName: name, ...more }
}

export const allUsers = records('users', ({ now }): User[] => [
  user(1, 'member', '13800000001', {
    balance: cents(300),
    points: 860,
    birthday: '1992-05-18',
    summary: '喜欢喝茶，也喜欢早睡',
  }),
  user(2, 'fresh', '13800000002', { payPassword: '', realName: '' }),
  user(3, 'vip', '13800000003', {
    balance: cents(1500),
    points: 3200,
    standings: everywhere(GRADE.vip, VIP_GRADE.customer).map((one) => ({ ...one, expireWarn: 1 })),
  }),
  user(4, 'agent', '13800000004', {
    balance: cents(5200),
    points: 12800,
    standings: everywhere(GRADE.agent, VIP_GRADE.prospect, 1),
    refereeId: '',
    bankCards: [
      {
        id: 4000,
        userId: USER.agent,
        realName: '本地测试',
        bankAccount: '6222021234567890123',
        bankName: '本地测试银行',
        bankLogo: '/static/images/bank.png',
        branchName: '滨江支行',
      },
    ],
    earnings: cents(2680.5),
  }),
  user(5, 'locked', '13800000005', { locked: true }),
  user(6, 'abroad', '852-61234567', { balance: cents(88) }),
  user(7, 'customer', '13800000007', { points: 120 }),
  user(8, 'customer', '13800000008', { points: 60, standings: everywhere(GRADE.vip, VIP_GRADE.customer) }),
  user(9, 'staff', '13800000009', { balance: cents(2000), refereeId: '' }),
  user(10, 'clerk', '13800000010', { refereeId: '' }),
  user(11, 'otherStaff', '13800000011', { refereeId: '' }),
  user(12, 'manager', '13800000012', { refereeId: '' }),
  ...Array.from({ length: CROWD }, (_, i) =>
    person(i + 1, {
      refereeId: USER.agent,
      ...(i < 4 && { registeredAt: now() - (i + 1) * 5 * HOUR }),
      standings: i % 4 === 3 ? everywhere(GRADE.vip, VIP_GRADE.customer) : everywhere(GRADE.member),
    }),
  ),
])

/** Somebody who has just registered. */
export const newUser = (id: number, phone: string, refereeId: string): User => ({
  ...user(2, 'registered', phone, { payPassword: '', password: '', realName: '', refereeId, standings: [] }),
  id: String(id),
  nickName: `用户${phone.slice(-4)}`,
})
