// The older checkout's order: lines that a page has left to it, priced by the server and placed.
import { computed, shallowRef } from 'vue'
import type { Address, Freight } from '@/api/address'
import { CART, type BrandReferee } from '@/api/cart'
import { getUserFinance } from '@/api/finance'
import { getGoodsDetails } from '@/api/goods'
import { orderPromotion, orderPromotionV2, type Discount, type DonationShare, type UsableCard } from '@/api/orderSubmit'
import { PAY_FOR } from '@/api/payment'
import { POINTS_GOODS } from '@/api/points'
import type { Id } from '@/common/endpoint'
import { latest } from '@/common/latest'
import { msg, whileLoading } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { inBackground } from '@/common/request'
import { chosenAddress, readChosen } from '@/features/address/address'
import { isSameReceiver } from '@/features/address/receiver'
import { changeLine } from '@/features/cart/cartEdits'
import type { CardPart, Confirmed } from '@/features/cart/checkout/orderDraft'
import {
  hasPromotion,
  remarkOn,
  withDonation,
  writeRemark,
  type Remarks,
  type OrderGroup,
  type OrderLine,
} from '@/features/cart/checkout/orderGroups'
import { askDonations, askFreight, checkOrderLines } from '@/features/cart/checkout/orderPreparation'
import { isFree, type PlacedOrder } from '@/features/cart/checkout/placeOnce'
import { usePlacing } from '@/features/cart/checkout/usePlacing'
import { removeByChecked } from '@/features/cart/guestCart'
import { loadCart } from '@/features/cart/shownCart'
import { countedSkus, preferredSku } from '@/features/goods/purchase'
import { depth, nav, onLoad, onReturn, pageRef, usePage } from '@/platform/pages'
import { userInfo } from '@/session/user'
import { brandGroups, goodsToPay, paidByCard, payable } from './firmOrder'
import { countOrders } from './order'
import { submitProduct, type HandedLine } from './submitProduct'

interface Choices {
  handed: HandedLine[]
  /** Not there until the address book has been read. */
  address?: Partial<Address>
  /** By SKU. */
  letters: Record<string, string>
  remarks: Remarks
  /** The foundation card is to pay what it can. */
  paysByCard: boolean
}
/**
 * What the server answers for the choices. It is replaced and not changed in place, because the
 * shallowRef that holds it notices nothing but a new object.
 */
interface Terms {
  lines: OrderLine[]
  card?: UsableCard | null
  discounts: Discount[]
  scores?: string
  /** Who brought the buyer to each brand. */
  rememberedRefereeList?: BrandReferee[]
}

/**
 * `to` is the address that the entries were asked for, by which a known freight can be told from
 * that of another address.
 */
type FreightState = { step: 'asking' | 'failed' } | { step: 'known'; entries: Freight[]; to?: Id }

/** A line may not say which SKU it means. */
async function complete(handed: HandedLine, promotionId?: string) {
  const { id, amount, skuCode, letterdata } = handed
  const letteringMsg = letterdata?.letter ?? ''
  // The amount may be text, and the flag follows from the lettering: '' gives 0, any other text 1.
  const line = { ...handed, amount: Number(amount), letteringMsg, isLettering: letteringMsg ? 1 : 0 } as OrderLine
  if (skuCode) return line
  const { data } = await getGoodsDetails({ goodsId: id, promotionId })
  const sku = preferredSku(countedSkus(data.saleType, data.goodsSkuStockList))
  // This rejects the whole reading of the terms, as the lines are completed together: one line
  // without a SKU to buy stops the order.
  if (!sku) throw { msg: '商品已下架，看看其他的吧' }
  return { ...line, skuCode: sku.id }
}

/**
 * Without `byCard` the discounts are asked for as if no card paid. An answer without data counts
 * as no discounts.
 */
const discountsOn = async (lines: OrderLine[], byCard?: CardPart) =>
  (await orderPromotion(goodsToPay(lines, byCard))).data ?? []

/**
 * There must be at least one line: the first one alone tells of a one-buy promotion, unless the
 * page was opened with an activity, which goes before it. Either sends that line's goods id along
 * and asks with 2 instead of 1.
 */
async function termsForMoney(lines: OrderLine[], { paysByCard }: Choices, activityId?: string): Promise<Terms> {
  const oneBuyId = activityId || lines[0]!.oneBuyPromotionVO?.id
  const { id: userId = '', userType = 3 } = userInfo.value
  const { data } = await orderPromotionV2(
    {
      userId,
      userType,
      orderConfirmGoodsList: goodsToPay(lines),
      ...(oneBuyId && { oneBuyId, goodsId: lines[0]!.id }),
    },
    oneBuyId ? 2 : 1,
  )
  // The server reckons with the card.
  return {
    lines,
    card: data.foundationCard,
    discounts: data.foundationCard && !paysByCard ? await discountsOn(lines) : (data.discounts ?? []),
  }
}

async function termsForPoints(lines: OrderLine[], { handed }: Choices): Promise<Terms> {
  const { data } = await getUserFinance()
  // Points come from the checked line, or else from the price handed over for the same goods: with
  // no scoreAmount and a handed price of '300' the line costs 300. A scoreAmount of 0 stands.
  const points = (line: OrderLine) =>
    Number(line.scoreAmount ?? handed.find(({ id }) => String(id) === String(line.id))?.price)
  return {
    lines: lines.map((line) => ({ ...line, buyType: POINTS_GOODS, scoreAmount: points(line), exchangePrice: 0 })),
    discounts: [],
    scores: data.scores,
  }
}

/**
 * The page's state is what the buyer chooses and what the server answers; lines, card part and
 * order are computed from these, so a change to either reaches the sums by itself. Freight is the
 * exception: it has to be asked for again after a change of lines, lettering or address.
 */
export function useFirmOrder() {
  const { query } = usePage()
  const choices = pageRef<Choices>('choices', {
    handed: submitProduct.take(),
    letters: {},
    paysByCard: true,
    remarks: {},
  })
  const choose = (change: Partial<Choices>) => {
    choices.value = { ...choices.value, ...change }
  }

  // Anything but 'product' in the query, a missing value too, makes this an order by points.
  const byPoints = query.productData !== 'product'
  const terms = shallowRef<Terms>({ lines: [], discounts: [] })
  const shares = shallowRef<DonationShare[]>([])
  // The last answer as it came. Readers use `freight`: when entries for address 5 are here and the
  // buyer chooses 8, that falls back to 'asking' until a new answer comes.
  const answered = shallowRef<FreightState>({ step: 'asking' })
  /** That of the address before is none. */
  const freight = computed<FreightState>(() =>
    answered.value.step === 'known' && answered.value.to !== choices.value.address?.id
      ? { step: 'asking' }
      : answered.value,
  )

  // A lettering chosen here goes before that of the line, and so does an emptied one, since ??
  // lets '' stand. The donation shares may arrive later and are then laid over the same lines.
  const lines = computed(() =>
    terms.value.lines.map((line) =>
      withDonation({ ...line, letteringMsg: choices.value.letters[line.skuCode] ?? line.letteringMsg }, shares.value),
    ),
  )
  // Reckoned even while the card is switched off, because payByCard needs it to ask for the sums
  // before it turns the switch.
  const cardPart = computed(() => (terms.value.card ? paidByCard(terms.value.card, lines.value) : undefined))
  const order = computed((): Confirmed => {
    const { address = {}, remarks, paysByCard } = choices.value
    const { discounts, rememberedRefereeList = [] } = terms.value
    const byCard = paysByCard ? cardPart.value : undefined
    // Until the freight is known the groups are built with no entries, so the total is provisional
    // then; freightStands is the check for that.
    const brandOrderList = brandGroups(lines.value, freight.value.step === 'known' ? freight.value.entries : []).map(
      (group) => ({ ...group, shopremarks: remarkOn(group, remarks), brandsRefereeList: rememberedRefereeList }),
    )
    return {
      brandOrderList,
      owner: {},
      address,
      byCard,
      discounts,
      productType: byPoints ? 'score' : hasPromotion(lines.value) ? 'oneYuan' : 'product',
      total: byPoints ? '0.00' : payable(brandOrderList, byCard, discounts),
      fromCart: !!query.fromCart,
      older: { goodsType: choices.value.handed[0]?.goodsType },
    }
  })

  const start = latest()
  // Answers may overtake one another: when the address changes from A to B during the asking, A's
  // late answer is dropped. The id is held from before the wait, so that the entries are marked
  // with the address they were really asked for.
  async function readFreight() {
    const isLatest = start()
    const addressId = choices.value.address?.id
    answered.value = { step: 'asking' }
    // Without an address, and for points, nothing is asked and the freight is known with no
    // entries. A failed request gives undefined, which is kept apart from an empty list and
    // becomes 'failed'.
    const entries = addressId && !byPoints ? await askFreight(lines.value, addressId).catch(() => undefined) : []
    if (isLatest()) answered.value = entries ? { step: 'known', entries, to: addressId } : { step: 'failed' }
  }

  const readAddress = async () => choose({ address: await readChosen(() => choices.value.address) })

  // The steps build on each other: lines get their SKU, then they are checked, and the checked
  // lines are priced.
  async function readTerms() {
    const { checked, checkedGroups } = await checkOrderLines(
      await Promise.all(choices.value.handed.map((line) => complete(line, query.activityId))),
    )
    // The prices don't wait for the donations; the computed lines take up the shares whenever they
    // come.
    if (!byPoints)
      void askDonations(checked).then((given) => {
        shares.value = given
      })
    // The first group's referees are later given to every brand group of the order, so the check
    // must return at least one group.
    const { brandsRefereeList: rememberedRefereeList } = checkedGroups[0]!
    const now = await (byPoints ? termsForPoints : termsForMoney)(checked, choices.value, query.activityId)
    return { ...now, rememberedRefereeList }
  }

  // Given lines, the handed ones are first brought into step with them, as the terms are read from
  // the handed ones. The letterings move into these, and the page's own letters are emptied so
  // that they don't cover them.
  async function readOrderAnew({ lines: now }: { lines?: OrderLine[] } = {}) {
    if (now)
      choose({
        handed: choices.value.handed.flatMap((line) => {
          // A line that is gone, or has an amount of 0, is dropped: from A with 2 and B with 1, an
          // answer of A with 1 leaves A with 1.
          const { amount, letteringMsg: letter } = now.find(({ skuCode }) => skuCode === line.skuCode) ?? {}
          return amount ? [{ ...line, amount, letterdata: { letter } }] : []
        }),
        letters: {},
      })
    ;[terms.value] = await Promise.all([readTerms(), readAddress()])
    // Comes last because it is asked with the lines and the address that have just been read.
    await readFreight()
  }

  /** The switch and the sums change together, or neither does. */
  async function payByCard(paysByCard: boolean) {
    // The card part is passed as the new switch position wants it, since the order still follows
    // the old one. A failure here leaves both the switch and the sums as they were.
    const discounts = await whileLoading(() => discountsOn(lines.value, paysByCard ? cardPart.value : undefined))
    terms.value = { ...terms.value, discounts }
    choose({ paysByCard })
  }

  /** Engraved goods travel by themselves, so the freight may change. */
  async function engrave(line: OrderLine, letteringMsg: string) {
    // The cart is changed first: if that fails, the page keeps the old lettering too.
    if (query.fromCart) await changeLine(line, { letteringMsg })
    choose({ letters: { ...choices.value.letters, [line.skuCode]: letteringMsg } })
    await readFreight()
  }

  function leadOn(placed: PlacedOrder, left: boolean) {
    // An order by points ends here, before the cart and the order count are touched.
    if (byPoints) return nav.replace(pageUrl('order/orderDetail', { orderId: placed.id, source: 'score' }))
    if (!left) msg.toast('提交成功！', 1300)
    if (!hasPromotion(lines.value)) {
      // The cart is loaded after the removal and not beside it, or it could come back with the
      // ordered goods still in it. Neither holds up the way to the payment.
      if (query.isRemoveProduct !== '1')
        void inBackground(() => removeByChecked({ type: CART.drop, product: lines.value })).then(() =>
          inBackground(loadCart),
        )
      void countOrders()
    }
    // A free order has nothing to pay and leads straight to its details.
    return nav.replace(
      isFree(placed)
        ? pageUrl('order/orderDetail', { orderId: placed.id })
        : pageUrl('payment/confirmPayment', { orderNum: placed.id, payBusinessType: PAY_FOR.mallOrder }),
    )
  }

  // Refuses while the freight is being asked for and also after it failed; both show the same
  // message.
  function freightStands() {
    if (freight.value.step !== 'known') msg.toast('运费还没有算出来，请稍后再试')
    return freight.value.step === 'known'
  }

  const { limit, justOpened, asks, submit } = usePlacing({
    order,
    check: freightStands,
    renew: readOrderAnew,
    leadOn,
  })

  const fromBook = chosenAddress.use()
  /** What the address book has for the page. */
  function takeAddress() {
    if (fromBook.value) choose({ address: fromBook.value })
    // Emptied once taken, so that a later return to the page doesn't put this address over a newer
    // choice.
    fromBook.value = undefined
  }

  onLoad(async () => {
    // With nothing handed over there is no order to show: back to the page below, or to the cart
    // when there is none.
    if (!choices.value.handed.length) return depth.value ? nav.back() : nav.replace('/pages/cart/cart')
    takeAddress()
    await readOrderAnew()
  })
  onReturn(async () => {
    // Held before the next two steps replace the address, for the comparison below.
    const { address: before = {} } = choices.value
    takeAddress()
    await readAddress()
    // Another address id has already turned the freight to 'asking'. The comparison is for an
    // address that was edited under the same id.
    if (freight.value.step !== 'known' || !isSameReceiver(before, choices.value.address ?? {})) await readFreight()
  })

  return {
    byPoints,
    order,
    terms,
    cardPart,
    freight,
    limit,
    justOpened,
    readFreight,
    payByCard,
    engrave,
    writeRemark: (group: OrderGroup, text: string) =>
      choose({ remarks: writeRemark(choices.value.remarks, group, text) }),
    asks,
    submit,
  }
}
