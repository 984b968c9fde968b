import { addAddress, changeAddress, readAddress, removeAddress, type NewAddress } from '@/api/address'
import type { Id } from '@/common/endpoint'
import { msg, whileLoading } from '@/common/msg'
import { actAsSeen } from '@/kit/edit/saveChanges'
import { useEdit } from '@/kit/edit/useEdit'
import { pageRef } from '@/platform/pages'
import { idOf, sendOnce } from '@/session/sendOnce'
import { addedAddress } from './address'
import { emptyForm, toForm, type AddressForm } from './addressForm'

const once = sendOnce('address', { list: { name: '收货地址' } })
const placeOf = ({ main }: AddressForm) => ({ place: [main.name, ...main.region, main.address].join(' ') })

/** An address that is written down, or changed. `recordOf` says what is sent of it, and `whose` a new one is. */
export function useAddressForm(known: Id | undefined, recordOf: (form: AddressForm) => NewAddress, whose: Id = 'own') {
  const id = pageRef('id', known)
  async function read() {
    const { data } = await readAddress({ id: id.value! })
    return data && toForm(data)
  }
  const edit = useEdit('address form', emptyForm(), {
    of: known ?? whose,
    isNew: () => id.value === undefined,
    read,
    write: (form) => changeAddress({ ...recordOf(form), id: id.value! }),
    // From here on it's saved: whatever fails now, another tap changes this address and adds no second one.
    async add(form) {
      const record = recordOf(form)
      id.value = await once(record, () => idOf(addAddress({ ...record, id: '' })))
      addedAddress.give(id.value)
    },
    names: { name: '收货人：', phone: '手机号：', region: '地区：', address: '详细地址：', isDefault: '默认地址' },
  })
  /** False: it stays, and the form shows how it reads by now. */
  async function remove() {
    const { name, address } = edit.draft.value.main
    const { confirm } = await msg.showModal({
      about: `${name} ${address}`,
      content: '确定要删除这个地址吗？',
      confirmText: '删除',
    })
    if (!confirm) return false
    const gone = await actAsSeen(placeOf(edit.opened.value!), {
      async read() {
        const now = await read()
        return now && placeOf(now)
      },
      write: () => whileLoading(() => removeAddress({ id: id.value! }), '删除中...'),
      names: { place: '地址：' },
    })
    if (!gone) await edit.load()
    return gone
  }
  return { id, ...edit, remove }
}
