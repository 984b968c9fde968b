// Claiming a coupon, wherever it's offered.
import { CLAIM, couponGetCoupon, REFUSED, type Coupon } from '@/api/coupon'
import { msg } from '@/common/msg'
import { isFailure, type Failure } from '@/common/request'
import { preventRepeat } from '@/common/util'
import { loginModel } from '@/session/login'
import { hasLogin } from '@/session/user'

/** The button by `userCouponStatus`; only 0 and 1 claim. */
export const claimTexts = ['立即领取', '继续领取', '已领取', '已领完', '无领取权限', '无领取权限']
export const mayClaim = ({ userCouponStatus }: Pick<Coupon, 'userCouponStatus'>) =>
  userCouponStatus < CLAIM.limitReached
export const isClaimed = ({ userCouponStatus }: Pick<Coupon, 'userCouponStatus'>) =>
  userCouponStatus === CLAIM.more || userCouponStatus === CLAIM.limitReached
/** Of the claimed ones there may be none left. */
export const mayUse = (coupon: Pick<Coupon, 'userCouponStatus' | 'getCouponRecordsId'>) =>
  isClaimed(coupon) && !!coupon.getCouponRecordsId

/** Why nobody gets one, or only some (`limit`). With a title it's a dialog. */
function refusal(status: number, limit = ''): { title?: string; content: string } | undefined {
  switch (status) {
    case REFUSED.over:
      return { title: '领取已结束', content: '该优惠券已结束领取，去看看其他的券吧~' }
    case REFUSED.limitReached:
    case REFUSED.usedUp:
      return { content: '您已达到领券上限' }
    case REFUSED.noneLeft:
      return { content: '券已被领完啦，感谢您的参与~' }
    case REFUSED.notEntitled:
      return { title: '无领取权限', content: `该优惠券仅限:${limit}领取，去看看其他的券吧~` }
    default:
  }
}
function tell(status: number, limit?: string) {
  const why = refusal(status, limit)
  if (!why?.title) return msg.toast(why?.content ?? '')
  return msg.notice(why.content, { title: why.title, confirmText: '确定' })
}

interface Claiming {
  /** The screen that claims: 0 coupon centre, 2 goods, 3 coupon details. */
  channel: 0 | 2 | 3
  /** Brings the screen up to date. */
  reload: () => unknown
  /** The guest goes to the login. */
  leave?: () => unknown
  /** Another answer to "only for some". */
  notEntitled?: () => unknown
  loginTitle?: string
}

/** A coupon is claimed once, however fast somebody taps. */
export function useClaim({ channel, reload, leave = () => {}, notEntitled, loginTitle }: Claiming) {
  const refused = (status: number, limit: string) =>
    status === REFUSED.notEntitled && notEntitled ? notEntitled() : tell(status, limit)
  return preventRepeat(
    async (coupon: Coupon) => {
      if (!hasLogin.value) return (await loginModel(loginTitle)) && leave()
      if (!mayClaim(coupon)) return refused(coupon.userCouponStatus, coupon.userGradeLimitStr)
      try {
        const { data } = await couponGetCoupon({ couponId: coupon.id, channel })
        if (data !== 1) throw { code: data.status, msg: data.explain, status: 200, told: false } satisfies Failure
        msg.toast('领取成功，感谢您的参与~')
      } catch (failure) {
        // Its own way to say no comes under 200.
        if (!isFailure(failure) || failure.told || failure.status !== 200) throw failure
        await refused(Number(failure.code), failure.msg)
      }
      await reload()
    },
    ({ id }) => id,
  )
}
