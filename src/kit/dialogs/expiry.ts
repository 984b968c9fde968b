// What the notice about expiring grades says: everything follows the first brand's days.
import { GRADE, VIP_GRADE } from '@/api/user'
import { timeFormat } from '@/common/dates'
import { pageUrl } from '@/common/pageUrl'
import { presentMoment } from '@/platform/clock'

/**
 * A grade that somebody holds in one brand. Grades may come as numbers or as texts, so they are
 * converted before they are compared.
 */
export interface ExpireBrand {
  id: string | number
  brandsName: string
  /** 1 general agent, 2 VIP customer or agent by `vipGrade`, 3 ordinary member. */
  grade: number | string
  vipGrade: number | string | null
  gradeName: string
  /** Whole days until the grade ends, below 0 since it ended. */
  exportDate: number
  upGradeConfigId?: string | number
  freezePerformance?: number | string
}
/** One piece of a line; `strong` stands out, `tip` says what is lost. */
export interface Piece {
  text: string
  look?: 'strong' | 'tip'
}

const DAY = 86400000
/**
 * Lines appear on exactly the days in these three lists. On others, such as 2 or -16, the notice
 * has none.
 */
const BEFORE = [7, 3, 1]
const JUST_ENDED = -15
const FROZEN = [-31, -60, -90]

/** Without a `vipGrade` a VIP is neither. */
const isVipGrade = ({ vipGrade }: ExpireBrand, grade: number) => String(vipGrade) === String(grade)
const isVIP = (brand: ExpireBrand) => Number(brand.grade) === GRADE.vip && isVipGrade(brand, VIP_GRADE.customer)
/**
 * An agent by grade, or a VIP whose `vipGrade` is that of a prospect. The latter are told about
 * frozen income as well.
 */
const isAgent = (brand: ExpireBrand) =>
  Number(brand.grade) === GRADE.agent || (Number(brand.grade) === GRADE.vip && isVipGrade(brand, VIP_GRADE.prospect))
/**
 * Each name once, in the order of the brands: 总代, 代理, 代理 gives 总代/代理. No brands give an empty
 * text, which callers use as a "none".
 */
const names = (brands: ExpireBrand[]) => [...new Set(brands.map((brand) => brand.gradeName))].join('/')

function titleOf(days: number): Piece[] {
  if (days < 0) return [{ text: '您以下身份已过期' }]
  if (days === 1) return [{ text: '明天', look: 'strong' }, { text: '您的身份将到期' }]
  // Days without a title of their own, such as 0 or 2, give no pieces, whereas any day below 0 has
  // its title above.
  return days === 7 || days === 3 ? [{ text: String(days), look: 'strong' }, { text: '天后您的身份将到期' }] : []
}

const vipLine = (expireDays: number): Piece[] =>
  BEFORE.includes(expireDays)
    ? [{ text: 'VIP客户：购买指定产品完成续期，' }, { text: '若到期未续期，VIP身份将降为普通会员。', look: 'tip' }]
    : [{ text: 'VIP客户：您的身份已降为普通会员，' }, { text: '如需升级VIP，需再购买升级商品。', look: 'tip' }]

/**
 * `discountPowerOfGrade` holds the names of those whose income freezes; while it is empty, the
 * words about income are left out. `freezeIncomeDate` is used just on the day of `JUST_ENDED`.
 */
function agentLine(expireDays: number, discountPowerOfGrade: string, freezeIncomeDate: string): Piece[] {
  if (BEFORE.includes(expireDays)) {
    const line = [{ text: '立即消费一单即可续期' }]
    return discountPowerOfGrade
      ? [...line, { text: `，若到期未续期，${discountPowerOfGrade}的收益将冻结哦。`, look: 'tip' }]
      : line
  }
  // What is left here is -15 or one of the `FROZEN` days, since `expiryNotice` returns early on
  // all others.
  return expireDays === JUST_ENDED
    ? [
        { text: freezeIncomeDate, look: 'strong' },
        { text: '前任意消费一单即可成功续期' },
        { text: '，若上述期限内未续期，还将失去折扣权哦。', look: 'tip' },
      ]
    : [
        { text: '任意消费一单即可解冻' },
        { text: `，您当前已失去折扣权${discountPowerOfGrade && '，冻结了收益。'}`, look: 'tip' },
      ]
}

/**
 * `today` is in milliseconds and can be given, which makes the date in the text predictable.
 */
export function expiryNotice(expireBrands: ExpireBrand[], today = presentMoment()) {
  // The first brand speaks for all, so the list should hold brands with the same days. An empty
  // list counts as 0 days and gives neither title nor lines.
  const expireDays = expireBrands[0]?.exportDate ?? 0
  const title = titleOf(expireDays)
  // This early result has no buttons and no link, so callers must expect these fields to be
  // missing. The title may still be there, as on -16.
  if (![...BEFORE, JUST_ENDED, ...FROZEN].includes(expireDays)) return { title, lines: [] }

  // One VIP brand is enough: the line names no brand, and the link takes the first one's
  // `upGradeConfigId`.
  const VIPInfo = expireBrands.find(isVIP)
  const agents = expireBrands.filter(isAgent)
  const agentText = names(agents)
  const discountPowerOfGrade = names(agents.filter((brand) => isVipGrade(brand, VIP_GRADE.prospect)))
  const freezeIncomeDate = timeFormat(today + 16 * DAY, 'yyyy年mm月dd日')
  const lines: Piece[][] = []
  // The VIP line goes before the agents' line, so the first line is the agents' when there is no
  // VIP.
  if (VIPInfo) lines.push(vipLine(expireDays))
  if (agents.length)
    lines.push([{ text: `${agentText}：` }, ...agentLine(expireDays, discountPowerOfGrade, freezeIncomeDate)])
  return {
    title,
    lines,
    agentButton: agents.length ? `续期${agentText}` : undefined,
    vipButton: VIPInfo && (FROZEN.includes(expireDays) ? '升级VIP' : '续期VIP'),
    vipUrl: VIPInfo && pageUrl('product/upgradeZone', { id: VIPInfo.upGradeConfigId ?? '' }),
  }
}
