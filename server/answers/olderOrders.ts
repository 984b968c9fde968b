// Orders that this shop doesn't take yet: cards, examinations, donations and proposals.
import { getCardOrderDetail } from '@/api/cardOrders'
import { cardDetails } from '@/api/foundationCard'
import * as api from '@/api/payment'
import { answer, refuse } from '../answer'

// The calls below refuse without reading their input, so no id leads to an order or card.
answer(api.stemCellsPhysicalsOrderOrderId, () => refuse('订单不存在'))
answer(api.stemCellsOrderOrderId, () => refuse('订单不存在'))
answer(api.projectOrderDetail, () => refuse('订单不存在'))
answer(api.proposalDetail, () => refuse('订单不存在'))
answer(api.proposalPaymentResults, () => refuse('订单不存在'))
answer(cardDetails, () => refuse('没有这张卡'))
answer(getCardOrderDetail, () => refuse('订单不存在'))
// A list of records is refused too, not answered as empty, so its caller has to handle a refusal.
answer(api.getMultipartPayRecords, () => refuse('订单不存在'))
