// A card that was bought for somebody goes to the phone that proves itself. Only looking at it needs a login.
import { computed, ref } from 'vue'
import { CARD_ORDER, noLoginOrderDetail } from '@/api/cardOrders'
import { mobileCode } from '@/api/login'
import { ACTIVATION_CODE, haldenUserHaldenCardsActive, userHaldenCardsActive } from '@/api/serviceCards'
import { isWrong, msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { accountPhone, dealPhone, phoneProblem } from '@/common/phone'
import { reasonOf } from '@/common/request'
import { findAccount } from '@/features/account/useAccount'
import { MY_CARDS } from '@/features/booking/links'
import { useRecord } from '@/kit/useRecord'
import { nav, pageRef, usePage } from '@/platform/pages'
import { loginModel } from '@/session/login'
import { isUnanswered } from '@/session/sendOnce'
import { hasLogin, isMe, isRefereeId, reRefereeId, userInfo } from '@/session/user'
import { cardUrl } from '../held/heldCard'

/**
 * Compared with the server's reason word for word, so it must stay exactly as the server writes
 * it.
 */
const ALREADY_ACTIVE = '卡片已激活，请刷新页面'
/**
 * Login comes first: without one, the user is asked for it even where `allowed` is false.
 */
const openIf = (allowed: boolean, url: string) =>
  !hasLogin.value ? loginModel('提示') : allowed ? nav.push(url) : msg.notice('您不是卡主/开卡人，无法查看此卡')

export function useActivation() {
  const { orderId = '', time, reRefereeId: sender } = usePage().query
  // The sender counts as referee only if the link also carries a time.
  if (time && isRefereeId(sender)) reRefereeId.value = sender

  const detail = useRecord(async () => {
    const { data } = await noLoginOrderDetail({ orderId })
    // Only the buyer and the card's owner see the whole phone; for others it is masked before the
    // page gets it.
    const knows = isMe(data.buyerId) || isMe(data.belongUserId)
    return { data: { ...data, userPhone: knows ? data.userPhone : dealPhone(data.userPhone) } }
  })
  // The code is read in another app, and the phone may throw the page away meanwhile.
  const phone = pageRef('phone', '')
  const countryCode = pageRef('countryCode', '86')
  const code = ref('')
  /** Not every server tells an order's status here: then it has said so when it was asked to activate. */
  const activated = ref(false)
  // The local flag outranks the server, and a missing status counts as still to be activated.
  const status = computed(() => (activated.value ? CARD_ORDER.done : (detail.value?.status ?? CARD_ORDER.toActivate)))

  // The flag is set even if the reading fails, so the page doesn't offer the activation again.
  const showActivated = () => detail.read().finally(() => (activated.value = true))

  const whose = () => ({ phone: phone.value, countryCode: countryCode.value, cardId: detail.value!.userCardId ?? '' })
  const testMobile = () => !isWrong(phoneProblem(phone.value, countryCode.value) && '请输入正确的手机号')

  // Answers the data that sendCode needs, or false once the user has been told why not. What
  // findAccount gives is laid over what was typed, so the code goes to the number it names. Only
  // the text 'false' counts as a refusal.
  async function mayHaveCode() {
    if (!testMobile()) return false
    const { mobile, ...found } = await findAccount({ mobile: phone, countryCode })
    const asked = { ...whose(), ...found, phone: mobile }
    if ((await userHaldenCardsActive(asked)).data !== 'false') return asked
    await msg.notice('该用户已拥有自主开卡权，请更换其他手机号激活卡片')
    return false
  }
  const sendCode = (_: 0 | 1, { phone: mobile, countryCode }: ReturnType<typeof whose>) =>
    mobileCode({ mobile, countryCode, type: ACTIVATION_CODE })

  async function submit() {
    if (!testMobile() || isWrong(code.value ? '' : '请输入验证码')) return
    const { buyerId } = detail.value!
    // Kept from before the request, so the later comparison uses the phone that was sent, even if
    // the field changes meanwhile.
    const owner = whose()
    try {
      await haldenUserHaldenCardsActive({ ...owner, userId: buyerId, code: code.value })
    } catch (failure) {
      const reason = reasonOf(failure)
      if (reason === ALREADY_ACTIVE) return msg.notice(reason).then(showActivated)
      // Perhaps only the answer got lost.
      if (isUnanswered(failure)) await detail.read().catch(() => {})
      // If the reading after a lost answer shows the card as active, the activation did arrive and
      // no failure is shown.
      if (status.value === CARD_ORDER.toActivate) msg.toast(reason)
      return
    }
    // Not awaited, so the good news appears while the order is still being read.
    void showActivated()
    const { confirm } = await msg.showModal({
      title: '温馨提示',
      content: '卡片已成功激活',
      cancelText: '好的',
      confirmText: '前去看看',
    })
    // The card's new owner goes to the plain list of cards, a buyer who isn't the owner to the one
    // with act 1; anybody else gets the notice from openIf.
    const isOwner = userInfo.value.phone === accountPhone(owner.phone, owner.countryCode)
    if (confirm) await openIf(isOwner || isMe(buyerId), isOwner ? MY_CARDS : pageUrl(MY_CARDS, { act: 1 }))
  }

  function toExperienceCardManagement() {
    const { belongUserId, buyerId, userCardId } = detail.value!
    return openIf(isMe(belongUserId) || isMe(buyerId), cardUrl({ userCardId: userCardId ?? '' }))
  }

  return { detail, status, phone, countryCode, code, mayHaveCode, sendCode, submit, toExperienceCardManagement }
}
