import { expensesRecord, recordList, type CustomerExpense, type CustomerOrder } from '@/api/teamCustomers'
import type { Id, Page, Reply } from '@/common/endpoint'
import { bear } from '@/common/request'
import { pageReader } from '@/kit/lists/paged'

type KnownOrder = CustomerOrder & Partial<Pick<CustomerExpense, 'createTime' | 'totalMoney'>>
/** Both lists name an order's goods in the same order. */
const withExpense = (order: CustomerOrder, expense?: CustomerExpense): KnownOrder =>
  expense
    ? {
        ...order,
        createTime: expense.createTime,
        totalMoney: expense.totalMoney,
        orderGoods: order.orderGoods.map((line, i) => ({ ...line, ...expense.orderGoods[i] })),
      }
    : order

type Asked = { userId: Id; brandId: Id; status: number; page: number; limit: number }

/** The list by status tells how orders stand; what was in them stands in the records of the expenses, which are read as far as needed. */
export function customerOrders() {
  const expenses = new Map<Id, CustomerExpense>()
  let next = 1
  let read = pageReader<CustomerExpense>()
  async function readMore({ userId, brandId, limit }: Asked) {
    const page = next++
    // The list may begin anew meanwhile.
    const readThis = read
    const { data } = await expensesRecord({ userId, brandsId: brandId, page, limit })
    for (const one of data.records) expenses.set(one.id, one)
    if (readThis(data).ended || data.records.length < limit) next = Infinity
  }
  return async (asked: Asked): Promise<Reply<Page<KnownOrder>>> => {
    const reply = await recordList(asked)
    // A list that begins anew may hold an order that has come since.
    if (asked.page === 1) {
      next = 1
      read = pageReader()
    }
    const { records } = reply.data
    const isMissing = () => next < Infinity && records.some(({ id }) => !expenses.has(id))
    try {
      // One after the other: the next page is asked for only where this one wasn't enough.
      // oxlint-disable-next-line no-await-in-loop
      while (isMissing()) await readMore(asked)
    } catch (failure) {
      bear(failure)
    }
    return {
      ...reply,
      data: { ...reply.data, records: records.map((one) => withExpense(one, expenses.get(one.id))) },
    }
  }
}
