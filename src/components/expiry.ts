// What the notice about expiring grades says: everything follows the first brand's days.
import { timeFormat } from '@/common/dates'

export interface ExpireBrand {
  id: string | number
  brandsName: string
  /** 1 general agent, 2 VIP customer or agent by `vipGrade`, 3 ordinary member. */
  grade: number | string
  vipGrade: number | string
  gradeName: string
  /** Whole days until the grade ends, below 0 since it ended. */
  exportDate: number
  upGradeConfigId?: string | number
  freezePerformance?: number | string
}
/** One piece of a line; `strong` stands out, `tip` says what is lost. */
export interface Piece { text: string; look?: 'strong' | 'tip' }

const BEFORE = [7, 3, 1]
const FROZEN = [-31, -60, -90]
const JUST_ENDED = -15
const DAY = 86400000

const isVip = (brand: ExpireBrand) => Number(brand.grade) === 2 && Number(brand.vipGrade) === 1
const isAgent = (brand: ExpireBrand) => Number(brand.grade) === 1 || (Number(brand.grade) === 2 && Number(brand.vipGrade) === 0)
const names = (brands: ExpireBrand[]) => [...new Set(brands.map((brand) => brand.gradeName))].join('/')

function title(days: number): Piece[] {
  if (days < 0) return [{ text: '您以下身份已过期' }]
  if (days === 1) return [{ text: '明天', look: 'strong' }, { text: '您的身份将到期' }]
  return days === 7 || days === 3 ? [{ text: String(days), look: 'strong' }, { text: '天后您的身份将到期' }] : []
}

function vipLine(days: number): Piece[] {
  return BEFORE.includes(days)
    ? [{ text: 'VIP客户：购买指定产品完成续期，' }, { text: '若到期未续期，VIP身份将降为普通会员。', look: 'tip' }]
    : [{ text: 'VIP客户：您的身份已降为普通会员，' }, { text: '如需升级VIP，需再购买升级商品。', look: 'tip' }]
}

function agentLine(days: number, agents: ExpireBrand[], today: number): Piece[] {
  const who: Piece = { text: `${names(agents)}：` }
  const discount = names(agents.filter((brand) => Number(brand.vipGrade) === 0))
  if (BEFORE.includes(days)) {
    const line = [who, { text: '立即消费一单即可续期' }]
    return discount ? [...line, { text: `，若到期未续期，${discount}的收益将冻结哦。`, look: 'tip' }] : line
  }
  if (days === JUST_ENDED) {
    return [
      who, { text: timeFormat(today + 16 * DAY, 'yyyy年mm月dd日'), look: 'strong' }, { text: '前任意消费一单即可成功续期' },
      { text: '，若上述期限内未续期，还将失去折扣权哦。', look: 'tip' },
    ]
  }
  return [who, { text: '任意消费一单即可解冻' }, { text: `，您当前已失去折扣权${discount && '，冻结了收益。'}`, look: 'tip' }]
}

export function expiryNotice(brands: ExpireBrand[], today = Date.now()) {
  const days = brands[0]?.exportDate ?? 0
  const vip = brands.find(isVip)
  const agents = brands.filter(isAgent)
  if (![...BEFORE, JUST_ENDED, ...FROZEN].includes(days)) return { title: title(days), lines: [] }
  return {
    title: title(days),
    lines: [...(vip ? [vipLine(days)] : []), ...(agents.length ? [agentLine(days, agents, today)] : [])],
    agentButton: agents.length ? `续期${names(agents)}` : undefined,
    vipButton: vip && (FROZEN.includes(days) ? '升级VIP' : '续期VIP'),
    vipUrl: vip && `/pages/product/upgradeZone?id=${vip.upGradeConfigId ?? ''}`,
  }
}
