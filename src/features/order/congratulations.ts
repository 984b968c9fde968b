// What an order has made of its buyer, as one dialog for each grade.
import { GAIN, type GradeGain } from '@/api/orders'
import { GRADE, type UserBrandInfo } from '@/api/user'
import type { Id } from '@/common/endpoint'
import type { ConfirmOptions } from '@/kit/dialogs/confirm'

/**
 * The part of a buyer's brand record that the dialogs use; both the renewed brands and the other
 * brands of an upgrade are read from it.
 */
type Standing = Pick<UserBrandInfo, 'brandId' | 'brandName' | 'grade' | 'vipGrade' | 'gradeName'>
interface Buyer {
  id?: Id
  phone?: string
  userBrandInfos?: Standing[]
}

/** The picture's code for what somebody is in a brand. */
function getBrandIconId({ grade, vipGrade }: Standing) {
  if (Number(grade) === GRADE.agent) return 1
  // A VIP's vipGrade picks the code: 0 gives 20 and 1 gives 21. Any other vipGrade, or a grade
  // that is neither agent nor VIP, gives an empty one.
  return Number(grade) === GRADE.vip ? ({ 0: 20, 1: 21 }[vipGrade] ?? '') : ''
}

/** `isProxy`: somebody else placed the order for the buyer. */
export function congratulation(gain: GradeGain, buyer: Buyer, isProxy: boolean): ConfirmOptions {
  const { upgradeType, brandsIdStr: ids, brandsName, gradeName, expireTime } = gain
  const concerns = ({ brandId }: Standing) => ids.includes(brandId)
  const infos = buyer.userBrandInfos ?? []
  const who = {
    isCustomer: isProxy,
    customerId: String(buyer.id ?? ''),
    customerTel: buyer.phone ?? '',
    periodValidity: expireTime,
  }
  // Whatever isn't a rise is shown as a renewal, an undefined or unreadable upgradeType too,
  // because Number turns it into NaN.
  if (Number(upgradeType) !== GAIN.rise) {
    // The brands keep the order of the ids. An id without a record of the buyer adds nothing, so
    // the list can be shorter than the ids, or empty.
    const brands = ids
      .flatMap((id) => infos.filter(({ brandId }) => brandId === id))
      .map((info) => ({ brandName: info.brandName, userLevel: getBrandIconId(info) }))
    return { type: 'renewal', title: '恭喜续期成功', renewalInfo: { ...who, brands } }
  }
  // Only the exact name 'VIP' leads to level 20; every other gradeName gets 21 and the text that
  // adds commission.
  const isVip = gradeName === 'VIP'
  return {
    type: 'upgrade',
    title: '恭喜升级',
    upgradeInfo: {
      ...who,
      showLightBg: true,
      emoji: '/static/images/congratulations_upgrading.png',
      brandName: brandsName,
      userLevel: isVip ? '20' : '21',
      userLevelName: gradeName,
      obtainingEquity: isVip ? '获得7折折扣权' : '获得7折折扣权以及分佣权',
      otherBrands: infos
        .filter((info) => !concerns(info))
        .map((info) => `${info.brandName}-${info.gradeName}`)
        .join('、'),
    },
  }
}
