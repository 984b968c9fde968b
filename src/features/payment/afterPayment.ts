// Where the older pages' payment result leads after its countdown, or when the user goes back before.
import { PAY_FOR } from '@/api/payment'
import { pageUrl } from '@/common/pageUrl'
import { currentPages, nav } from '@/platform/pages'

interface Result {
  orderId: string
  payBusinessType: string
  cardId: string
  paid: boolean
}

const withCard = ({ orderId, cardId, payBusinessType }: Result) => ({ orderNum: orderId, cardId, payBusinessType })

/** A foundation card was bought: on to the wallet, which may lie open below. */
function toCards() {
  const above = currentPages()
    .toReversed()
    .findIndex(({ route }) => route === 'pages/card/card')
  return above > 0 ? nav.back(above) : nav.replace(pageUrl('card/card', { share: 'share' }))
}

export function goOn(result: Result) {
  const { orderId, paid } = result
  switch (Number(result.payBusinessType)) {
    case PAY_FOR.foundationCard:
      return toCards()
    case PAY_FOR.examination:
      return nav.replace(
        paid
          ? pageUrl('stemCells/physical/physicalSuccess', withCard(result))
          : pageUrl('stemCells/physical/physicalOrderList', { type: 0 }),
      )
    case PAY_FOR.experienceCard:
      return nav.replace(
        paid ? pageUrl('stemCells/serviceSuccess', withCard(result)) : '/pages/stemCells/experienceCardManagement',
      )
    // The page that opened the sheet shows how it stands.
    case PAY_FOR.donation:
      return nav.back()
    case PAY_FOR.proposal:
      return nav.replace(paid ? '/pages/poppetTest/detection/paySuccess' : pageUrl('poppetTest/my', { tib: 1 }))
    default:
      return nav.replace(
        paid
          ? pageUrl('order/orderSuccess', { id: orderId })
          : pageUrl('order/orderDetail', { orderId, paySuccess: 'paySuccess' }),
      )
  }
}

export function goBack({ payBusinessType }: Pick<Result, 'payBusinessType'>) {
  switch (Number(payBusinessType)) {
    case PAY_FOR.foundationCard:
      return toCards()
    case PAY_FOR.examination:
      return nav.replace(pageUrl('stemCells/physical/physicalOrderList', { type: 0, isPhysicalSuccess: true }))
    case PAY_FOR.experienceCard:
      return nav.replace(pageUrl('stemCells/experienceCardManagement', { act: 0 }))
    // An order below brings itself up to date.
    default:
      return nav.back()
  }
}
