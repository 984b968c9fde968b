/*
 * Looks up a request's action by the label of its button. Two of the actions go through `ask`,
 * which confirms, sends and then refreshes; the others only open a page.
 */
import { cancel, confirm, type AfterSaleRecord } from '@/api/afterSale'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { nav } from '@/platform/pages'
import { againUrl, type AfterSaleButton } from './afterSale'

type Acted = Pick<AfterSaleRecord, 'id' | 'type' | 'orderGoodsId' | 'amount'>

/** What the buttons of a request do. `refresh` follows whatever the server says: a refusal means that something has changed. */
export function useAfterSale(refresh: () => unknown) {
  async function ask({ id }: Acted, title: string, content: string, done: string, send: typeof cancel) {
    // Declining ends before the `try`, so nothing is sent and nothing refreshed.
    if (!(await msg.showModal({ title, about: `售后编号：${id}`, content, confirmText: '确定' })).confirm) return
    try {
      await send({ afterSaleId: id })
      msg.toast(done)
    } finally {
      // A failed send skips the toast, refreshes, and then still rejects to the caller.
      await refresh()
    }
  }
  const toLogistics = ({ id }: Acted) => nav.push(pageUrl('refund/logisticsInfo', { id }))
  const actions: Record<AfterSaleButton, (record: Acted) => Promise<void>> = {
    撤销申请: (record) => ask(record, '撤销申请', '您确定要撤销当前售后申请吗?', '取消成功', cancel),
    确认收货: (record) => ask(record, '确认收货', '确认已收到换货商品了吗?', '收货成功', confirm),
    填写退货物流: toLogistics,
    修改退货物流: toLogistics,
    // An amount of "3" hands over 3 pieces; a missing, zero or unreadable one becomes 1.
    再次申请: (record) => nav.push(againUrl(record), { hand: { pieces: Number(record.amount) || 1 } }),
  }
  return (button: AfterSaleButton, record: Acted) => actions[button](record)
}
