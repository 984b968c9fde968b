/*
 * Runs the notice for a list of brands at a given number of days from the end, and compares title,
 * first line and button with the full texts. The pieces of a line are joined before that, so their
 * looks aren't checked.
 */
import { expect, it } from 'vitest'
import { expiryNotice, type ExpireBrand, type Piece } from './expiry'

const vip = { id: 1, brandsName: '云养', grade: 2, vipGrade: 1, gradeName: 'VIP客户', upGradeConfigId: 9 }
const agent = { id: 2, brandsName: '碧泠', grade: 1, vipGrade: 1, gradeName: '总代' }
const lesser = { id: 3, brandsName: '花房', grade: '2', vipGrade: '0', gradeName: '代理' }
/**
 * Gives all brands the same days and fixes today at 20 February 2024. In the leap year 16 days
 * later is 7 March, the date in the row for -15.
 */
const ends = (exportDate: number, ...brands: Omit<ExpireBrand, 'exportDate'>[]) =>
  expiryNotice(
    brands.map((brand) => ({ ...brand, exportDate })),
    Date.UTC(2024, 1, 20),
  )
const read = (pieces: Piece[] | undefined) => pieces?.map((piece) => piece.text).join('')

it.each([
  [7, [vip], '7天后您的身份将到期', 'VIP客户：购买指定产品完成续期，若到期未续期，VIP身份将降为普通会员。', '续期VIP'],
  [-15, [vip], '您以下身份已过期', 'VIP客户：您的身份已降为普通会员，如需升级VIP，需再购买升级商品。', '续期VIP'],
  [-31, [vip], '您以下身份已过期', 'VIP客户：您的身份已降为普通会员，如需升级VIP，需再购买升级商品。', '升级VIP'],
  [1, [agent], '明天您的身份将到期', '总代：立即消费一单即可续期', '续期总代'],
  [
    3,
    [agent, lesser, lesser],
    '3天后您的身份将到期',
    '总代/代理：立即消费一单即可续期，若到期未续期，代理的收益将冻结哦。',
    '续期总代/代理',
  ],
  [
    -15,
    [agent],
    '您以下身份已过期',
    '总代：2024年03月07日前任意消费一单即可成功续期，若上述期限内未续期，还将失去折扣权哦。',
    '续期总代',
  ],
  [-60, [agent], '您以下身份已过期', '总代：任意消费一单即可解冻，您当前已失去折扣权', '续期总代'],
  [-90, [lesser], '您以下身份已过期', '代理：任意消费一单即可解冻，您当前已失去折扣权，冻结了收益。', '续期代理'],
  [2, [vip, agent], '', undefined, undefined],
])('%i days from the end', (days, brands, title, line, button) => {
  const notice = ends(days, ...brands)
  expect(read(notice.title)).toBe(title)
  expect(read(notice.lines[0])).toBe(line)
  // With agents and a VIP together this would read the agents' button.
  expect(notice.agentButton ?? notice.vipButton).toBe(button)
})
