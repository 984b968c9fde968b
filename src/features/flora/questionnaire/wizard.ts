// What the steps of the questionnaire share.
import { inject, type InjectionKey } from 'vue'
import { FLAG, SEX, type SchemeAnswers, type TestRecord } from '@/api/schemes'
import { timeFormat } from '@/common/dates'
import type { UploadedFile } from '@/kit/upload/upload'

/** A test that has a report, or an uploaded file, with the tab that it came from. */
export type ChosenReport = (TestRecord & { from: 'list' | 'number' }) | (UploadedFile & { from: 'file' })
export type PhysicalInfo = Partial<Omit<SchemeAnswers, 'imeiCode' | 'report' | 'storeId'>> & {
  reportInfo?: ChosenReport
}

export interface Wizard {
  physicalInfo: PhysicalInfo
  /** Counted from 0. */
  pageIndex: number
  totalPage: number
  nextStep(): unknown
  prevStep(): void
  quit(): void
  /** Leaves for good, without a question. */
  exit(): unknown
}
export const WIZARD: InjectionKey<Wizard> = Symbol('wizard')
export const useWizard = () => inject(WIZARD)!

export const firstOfMonth = (date = timeFormat()) => `${date.slice(0, 7)}-01`

export const bodyOf = ({ sex, height, weight }: PhysicalInfo) => ({
  height: height ?? (sex === SEX.male ? 175 : 165),
  weight: weight ?? (sex === SEX.male ? 65 : 55),
})

/** What is sent, once every step has been passed. */
export function answersOf({ reportInfo, ...info }: PhysicalInfo, storeId: string) {
  const report = info.checkFlag === FLAG.yes ? reportInfo : undefined
  return {
    ...info,
    ...(report && (report.from === 'file' ? { report: report.file } : { imeiCode: report.imeiCode })),
    trDate: info.trFlag === FLAG.yes ? info.trDate : '',
    storeId,
  } as SchemeAnswers
}

const [KB, MB] = [1024, 1048576]
export const sizeText = (bytes: number) =>
  bytes ? `${Number((bytes / (bytes < MB ? KB : MB)).toFixed(1))}${bytes < MB ? 'KB' : 'MB'}` : ''
