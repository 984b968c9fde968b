import { toRefs } from 'vue'
import { addAddress, changeAddress, readAddress, type NewAddress } from '@/api/address'
import type { Id } from '@/common/endpoint'
import { useEdit } from '@/kit/edit/useEdit'
import { emit, usePage, usePageForm } from '@/platform/pages'
import { addingOnce } from './adding'
import { emptyForm, toForm, type AddressForm } from './addressForm'

/** An address that is written down, or changed. `recordOf` says what is sent of it. */
export function useAddressForm(known: Id | undefined, recordOf: (form: AddressForm) => NewAddress) {
  const page = usePage()
  const { id } = toRefs(usePageForm('edited', { id: known }))
  const edit = useEdit('address form', emptyForm(), {
    isNew: () => id.value === undefined,
    async read() {
      const { data } = await readAddress({ id: id.value! })
      return data && toForm(data)
    },
    write: (form) => changeAddress({ ...recordOf(form), id: id.value! }),
    // From here on it's saved: whatever fails now, another tap changes this address and adds no second one.
    async add(form) {
      const record = recordOf(form)
      id.value = await addingOnce({ form: page.id, record }, async () => (await addAddress({ ...record, id: '' })).data)
      emit('updateAddressId', { id: id.value })
    },
    names: { name: '收货人：', phone: '手机号：', region: '地区：', address: '详细地址：', isDefault: '默认地址' },
  })
  return { id, ...edit }
}
