/*
 * Loads the card named in the page's address and hands the page that record with two actions.
 * Buying and sharing both read the loaded record, and both end in a login prompt for a user who
 * isn't logged in. Buying then either shows the objection to this user or goes on to the payment
 * page.
 */
import { cardDetailsV2 } from '@/api/foundationCard'
import { PAY_FOR } from '@/api/payment'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { sharer, shareLink } from '@/features/share/links'
import { orlShare } from '@/features/share/orlShare'
import { useRecord } from '@/kit/useRecord'
import { nav, usePage } from '@/platform/pages'
import { loginModel } from '@/session/login'
import { hasLogin, userInfo } from '@/session/user'
import { cardObjection, OFFER, type HELD } from './cards'

const loginFirst = () =>
  loginModel('', { content: '您当前未登录帐号,请登录!', login: () => nav.push('/pages/login/login') })

/** The page's card, an offer or a held one, and the ways to buy and to recommend it. */
export function useCard(type: typeof OFFER | typeof HELD) {
  const { cardId: id = '' } = usePage().query
  const cardDetail = useRecord(() => cardDetailsV2({ id, type }))

  async function buy() {
    if (!hasLogin.value) return loginFirst()
    // Call this only once the record has loaded: `!` checks nothing at run time.
    const card = cardDetail.value!
    const against = cardObjection(card, userInfo.value.userType)
    await (against
      ? msg.showModal({ ...against, showCancel: false })
      : nav.push(
          pageUrl('payment/confirmPayment', {
            orderNum: card.cardDefinitionId,
            payBusinessType: PAY_FOR.foundationCard,
          }),
        ))
  }
  function share() {
    if (!cardDetail.value) return
    if (!hasLogin.value) return loginFirst()
    const { cardDefinitionId, cardDefinitionName: title, rightDesc: description, pic: imgUrl } = cardDetail.value
    // A held card is shared as an offer too: the type is fixed, and the link takes the
    // definition's id instead of the page's `cardId`.
    return orlShare.open({
      cardType: OFFER,
      ...sharer(),
      title,
      description,
      imgUrl,
      url: shareLink(pageUrl('card/buy-card', { cardId: cardDefinitionId, shareFrom: 'share' })),
    })
  }
  return { cardDetail, buy, share }
}
