/*
 * Turns a registrant's status into the tip a list shows and into tests for its first and last
 * stages, and builds the addresses of the registrant's pages. The status is made a number at each
 * use, so '1' and 1 act alike.
 */
import { REGISTRANT, type Registrant } from '@/api/registrants'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'

const [WAITING, TO_BE_EXAMINED] = ['个人信息已填写，请耐心等候专家意见', '请根据专家建议体检后，上传体检报告']
/** By status, in the words of each list. */
const TIPS = {
  registration: ['完善个人信息，可以获得专家的意见哟', WAITING, TO_BE_EXAMINED, '专家的意见已发表，前去看看吧'],
  card: ['完善个人信息,可以获得专家的意见哟', WAITING, TO_BE_EXAMINED, '专家的意见已发表 '],
  booking: ['完善个人信息，可以获得专家专业的预约建议哟', WAITING, TO_BE_EXAMINED, '专家的预约意见已发表，前去看看吧'],
}
export type Wording = keyof typeof TIPS
/**
 * The status is the index into the tips, so their order matters. One that finds no tip, such as
 * undefined, gets the advised wording.
 */
export const tipOf = ({ status }: Registrant, wording: Wording) =>
  TIPS[wording][Number(status)] ?? TIPS[wording][REGISTRANT.advised]

export const isIncomplete = ({ status }: Registrant) => Number(status) === REGISTRANT.incomplete
export const isAdvised = ({ status }: Registrant) => Number(status) === REGISTRANT.advised
export const formUrl = (id: Id) => pageUrl('stemCells/ImproveInformation', { id })
export const registrantUrl = (id: Id) => pageUrl('stemCells/personalInfoDetails', { id })
export const opinionUrl = (personsId: Id, id?: Id) => pageUrl('stemCells/expertOpinionDetailsl', { personsId, id })
export const EXPERT_PICTURE = '/static/images/expert_icon_logo.png'
