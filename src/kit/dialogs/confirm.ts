import { GRADE, VIP_GRADE } from '@/api/user'

/** What an opening of the confirm dialog may say. A title, text or record that it leaves out stays as it was. */
export interface ConfirmOptions {
  show?: boolean
  title?: string
  /** May hold markup. */
  tips?: string
  /** On what it acts: an order's number, a name. */
  about?: string
  /** Buttons without a label aren't there. */
  btnCancel?: string
  btnSubmit?: string
  /** Shows the page's own content: slot "content", "tips" below an input, "upgrade" in the upgrade notice. */
  slot?: boolean
  /** "bottom": a sheet that holds nothing but the slot "content". */
  position?: 'center' | 'bottom'
  type?: 'message' | 'input' | 'gradetips' | 'instructions' | 'upgrade' | 'renewal'
  /** What the field of the input type holds. */
  input?: string
  placeholder?: string
  isNumber?: boolean
  /** false: the submit button leaves the dialog open, and the page closes it. An input dialog always stays. */
  submitClose?: boolean
  /** Gets true, or the typed text of an input dialog. While the promise that it returns is pending the button rests. */
  submit?(value: true | string): unknown
  /** When the dialog closes in any way but by the submit button. */
  cancel?(value: true): unknown
  gradetips?: { title: string; gradename: string[] }
  upgradeInfo?: Partial<UpgradeInfo>
  renewalInfo?: Partial<RenewalInfo>
  userText?: string
  brandText?: string
  upgradeTime?: string
}

interface UpgradeInfo {
  showLightBg: boolean
  /** Somebody bought it for a customer. */
  isCustomer: boolean
  customerId: string
  customerTel: string
  emoji: string
  brandName: string
  userLevel: string | number
  userLevelName: string
  obtainingEquity: string
  periodValidity: string
  otherBrands: string
}

interface RenewalInfo {
  isCustomer: boolean
  customerId: string
  customerTel: string
  periodValidity: string
  brands: { brandName: string; userLevel: string | number }[]
}

export const beforeFirstOpening = () => ({
  show: false,
  title: '',
  tips: '',
  about: '',
  btnCancel: '',
  btnSubmit: '',
  slot: false,
  position: 'center' as 'center' | 'bottom',
  type: 'message' as NonNullable<ConfirmOptions['type']>,
  input: '',
  placeholder: '请输入商品数量',
  isNumber: false,
  submitClose: true,
  submit: undefined as ConfirmOptions['submit'],
  cancel: undefined as ConfirmOptions['cancel'],
  gradetips: { title: '', gradename: [] as string[] },
  upgradeInfo: {} as Partial<UpgradeInfo>,
  renewalInfo: { brands: [{ brandName: '碧泠', userLevel: '3' }] } as Partial<RenewalInfo>,
  userText: '',
  brandText: '',
  upgradeTime: '',
})
export type ConfirmState = ReturnType<typeof beforeFirstOpening>

/** The picture of a grade: general agent, agent to be, VIP customer, and everybody else. */
export function getLevelIcon(code: string | number | undefined) {
  const known = ['1', '20', '21'].includes(String(code)) ? code : 3
  return `/static/images/grand/vip${known}.png`
}

/** The picture of what somebody is in a brand. */
export const gradeIcon = ({ grade, vipGrade }: { grade: number | string; vipGrade: number | string | null }) =>
  getLevelIcon(Number(grade) === GRADE.vip ? (String(vipGrade) === String(VIP_GRADE.prospect) ? 20 : 21) : grade)
