import type { Id } from './endpoint'
import { dealBrandsId } from './project'

/** What somebody is in one brand. */
export interface BrandGrade {
  brandId: Id
  gradeName: string
  grade: number
  master: number
}

/** What somebody is in a brand, among their grades in all: the last one counts. Nothing where they haven't joined. */
export function gradeIn<G extends Pick<BrandGrade, 'brandId'>>(brandsId: Id, grades: readonly G[] = []) {
  const brand = Number(dealBrandsId(brandsId))
  return grades.findLast(({ brandId }) => Number(brandId) === brand)
}
