// The request to pay as a picture: whoever scans its code sees the order.
import { cutWhole } from '@/common/emoji'
import { orDash } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'
import { velmoraName } from '@/common/project'
import { box, centred, GREEN, line, qr, roundPicture, row, SOFT, text } from '@/features/share/board'
import { shareLink } from '@/features/share/links'
import { hideLoading, showLoading } from '@/platform/messages'
import { showOverlay } from '@/platform/overlay'
import { paint } from '@/platform/painter'

interface Asked {
  orderId: string
  userId: string
  isSpecial: string
}
interface Message {
  orderUserAvatar: string
  orderUserName: string
  totalMoney: string
}

/** Opens the page as the friend sees it. */
export const friendLink = ({ orderId, userId, isSpecial }: Asked) =>
  shareLink(pageUrl('replace/subPayment/index', { orderId, isShare: 'true', userId, isSpecial }), {
    by: null,
    time: null,
  })

/**
 * Up to 10 UTF-16 units a name stays whole; one of 11 is cut by `cutWhole` to 9 and gets three
 * dots.
 */
const shortName = (name: string) => (name.length > 10 ? `${cutWhole(name, 9)}...` : name)

/**
 * Only describes the picture; `paint` turns it into one. The link goes nowhere but into the code,
 * and an empty avatar gives way to a picture of the app's own.
 */
const board = (link: string, { orderUserAvatar, orderUserName, totalMoney }: Message) =>
  centred(
    { width: 600, height: 866, padding: '44px 58px 0', borderRadius: 20, background: '#fff' },
    roundPicture(orderUserAvatar || '/static/images/inviteAvatar.png', 142),
    line(shortName(orderUserName), 34, { marginTop: 16, color: '#1b2120' }),
    text('拜托你，帮我付一笔订单~', 27, { marginTop: 12, color: SOFT }),
    text(`¥ ${orDash(totalMoney)}`, 46, { marginTop: 20, color: '#1b2120' }),
    qr(link, 250, { margin: '10px 0', color: GREEN }),
    text('长按识别/扫码帮我付款', 23, { marginTop: 8, color: SOFT }),
    box({ alignSelf: 'stretch', height: 2, margin: '20px 0', background: '#f6f6f6' }),
    row(
      { gap: 12 },
      roundPicture('/static/images/newLogo.jpg', 48, { borderRadius: 8 }),
      text(velmoraName, 23, { color: SOFT }),
    ),
  )

async function draw(order: Asked, message: Message) {
  showLoading('海报绘制中')
  try {
    // The `await` has to stand inside the `try`: without it the loading notice would go before the
    // picture is painted.
    return { picture: await paint(board(friendLink(order), message)), cross: true }
  } finally {
    // Also when painting fails; the failure still reaches whoever waits for the promise.
    hideLoading()
  }
}
/**
 * `draw` is called here and now, so painting begins without waiting for the sheet, whose import is
 * only handed over as a function. The overlay gets the promise, not the finished picture.
 */
export const sharePoster = (order: Asked, message: Message) =>
  showOverlay<void>(() => import('@/features/share/PosterSheet.vue'), draw(order, message), 'clear')
