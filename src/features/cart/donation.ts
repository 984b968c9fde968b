import { GIVES } from '@/api/goods'
import { organicFarmSwitch } from '@/session/common'

export interface Share {
  zqPrice?: string
  /** `GIVES` */
  donateMoneyType?: number
}

/** What the brand gives away when something is sold; nothing where it gives nothing. */
export function donationText({ zqPrice, donateMoneyType }: Share = {}) {
  if (!Number(zqPrice) || organicFarmSwitch.value !== 'on') return ''
  return `成交后品牌方将捐赠${donateMoneyType === GIVES.percent ? `商品金额的${zqPrice}%` : `${zqPrice}元`}给蔻朵检测计划`
}
