import type { Id } from './endpoint'
import { gradeIn, type BrandGrade } from './grade'
import { FIRST_BRAND } from './project'

type Level = string | number | null | undefined

export const GRADES: readonly string[] = ['总代', 'VIP客户', '普通会员']
/** What somebody is called by the two codes of their grade. Those on their way to be agents are VIP customers by code. */
export const rankName = (grade: Level, vipGrade?: Level) =>
  Number(grade) === 2 && String(vipGrade) === '0' ? '预备总代' : (GRADES[Number(grade) - 1] ?? '普通会员')
/** The codes, where a call gives only the name. */
export function rankNamed(name: string) {
  if (name === '预备总代') return { grade: 2, vipGrade: 0 }
  return { grade: name === '总代' ? 1 : name.toUpperCase().startsWith('VIP') ? 2 : 3, vipGrade: 1 }
}

const MENTOR_GRADES = ['总代', '导师', '预备导师']

/** That grade by name; general agents of the first brand are called by their mentor rank. */
export function getlevel(brandId: Id, grades: readonly BrandGrade[] = []) {
  const found = gradeIn(brandId, grades)
  if (!found) return
  return Number(found.brandId) === FIRST_BRAND && Number(found.grade) === 1
    ? MENTOR_GRADES[found.master]
    : found.gradeName
}

/** Levels count from 1; anything below has no name. */
export function userLevelsSwitch(level: Level, names: readonly string[] = []) {
  const at = Number.parseInt(String(level)) - 1
  return at >= 0 ? (names.length ? names : GRADES)[at] : ''
}

/**
 * Who may buy something, by name. `grades` is a list such as "1,20,21", where 20 and 21 are the two kinds of VIP
 * customer; `masters` names the ranks of general agents, counted from 1, and `mentors` are their names in the brand.
 */
export function membershipLevel(
  grades = '',
  masters: string | null = '',
  mentors: readonly string[] = ['导师', '预备导师'],
  identities = GRADES,
) {
  const allowed = grades.split(',')
  const ranks = masters ?? ''
  const ranked = allowed.includes('1') ? mentors.filter((_, index) => ranks.includes(String(index + 1))) : []
  // Where ranks have no names, general agents are named all the same.
  const onlyMentors = ranked.length > 0 && ranks.includes('1') && !ranks.includes('0')
  const names = identities.map((name, index) => {
    if (allowed.includes(String(index + 1))) return index === 0 && onlyMentors ? '' : name
    if (index !== 1) return ''
    return [allowed.includes('20') && '预备总代', allowed.includes('21') && 'VIP客户'].filter(Boolean).join('/')
  })
  return [...ranked, ...names].filter(Boolean)
}
