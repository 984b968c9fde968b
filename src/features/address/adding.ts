/*
 * Adds a delivery address through sendOnce and tells it how to find the same address in the book.
 * look reads the book and keeps the entries of the same name; facts then lays such an entry beside
 * the record, as pairs of a sent and a found value.
 */
import { fetchAddressList, type Address, type NewAddress } from '@/api/address'
import { addressProxyPage } from '@/api/customers'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { readAll } from '@/kit/lists/paged'
import { sendOnce } from '@/session/sendOnce'

const FIELDS = ['name', 'mobile', 'province', 'city', 'area', 'country', 'address'] as const
type Compared = Partial<Pick<Address, (typeof FIELDS)[number]>>

/** Adds an address and answers its id. */
export const addingOnce = sendOnce('address', {
  async look(_, { proxyUserId, userId, name }: NewAddress) {
    // With a proxyUserId that customer's book is read, else the one of userId.
    const book = await readAll(
      (page) => (proxyUserId ? addressProxyPage({ proxyUserId, ...page }) : fetchAddressList({ id: userId, ...page })),
      300,
    )
    return book.filter((one) => one.name === name)
  },
  // An older one that reads the same is as good.
  madeAt: 'marked',
  facts(record, one) {
    const pairs = (sent?: Compared | null, found?: Compared | null) =>
      FIELDS.map((field): [unknown, unknown] => [sent?.[field], found?.[field]])
    // The pairs of userAddress show where two addresses abroad differ only in the one at home.
    return [
      ...pairs(record, one),
      ...pairs(record.userAddress, one.userAddress),
      [record.isDefault || undefined, one.isDefault],
    ]
  },
  about: ({ name }) => name,
  answer: ({ id }): Id => id,
  list: ({ proxyUserId }) =>
    proxyUserId
      ? { name: '客户的收货地址' }
      : { name: '我的收货地址', url: pageUrl('setting/address/addressManage', { setting: 'setting' }) },
})
