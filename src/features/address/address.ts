import { fetchAddressList, type Address } from '@/api/address'
import type { Id } from '@/common/endpoint'
import { same } from '@/kit/edit/merge'
import { readAll } from '@/kit/lists/paged'
import { pageValue } from '@/platform/pages'
import { chosenHere, saved } from '@/session/saved'
import { userInfo } from '@/session/user'

/** The one that was written down for the page below. */
export const addedAddress = pageValue<Id>('addedAddress', '')
/** The user's delivery addresses, the default first: one book for all windows. */
export const addressList = saved<Address[]>('addressList', [])
/** The one that orders go to. */
export const addressCur = chosenHere<Partial<Address>>('addressCur', {})

/** How often one was chosen here. */
let choices = 0
export const GET_ADDRESS_CUR = (address: Partial<Address>) => {
  choices++
  addressCur.value = address
}

/** The default one, else the first: where everything goes for which nothing else is chosen. */
export const usualAddress = (): Partial<Address> => addressList.value[0] ?? {}
export const forgetChoice = () => {
  addressCur.value = usualAddress()
}

let [asked, answered] = [0, 0]

/**
 * Reads the list anew; false when the server could not be asked. The current one stays while it's there. `toDefault`: it was
 * chosen for nothing that is still open, and the default one takes its place, unless somebody chooses meanwhile.
 */
export async function getAddress({ toDefault = false } = {}): Promise<boolean> {
  const { id } = userInfo.value
  if (!id) return false
  const before = choices
  const own = ++asked
  try {
    const list: Address[] = []
    for (const address of await readAll((page) => fetchAddressList({ id, ...page }), 300)) {
      if (address.isDefault === 1) list.unshift(address)
      else list.push(address)
    }
    // What was asked later knows more.
    if (own < answered) return true
    answered = own
    // What shows it isn't drawn anew for nothing.
    if (!same(list, addressList.value)) addressList.value = list
    // A choice made since then may not be in it yet.
    if (choices !== before) return true
    const current = !toDefault && list.find(({ id: one }) => one === addressCur.value.id)
    if (!current) forgetChoice()
    else if (!same(current, addressCur.value)) addressCur.value = current
    return true
  } catch {
    return false
  }
}

/** What was chosen for an order, as it reads now; the default one, where it's gone. */
export async function readChosen(chosen: () => Partial<Address> | undefined): Promise<Partial<Address>> {
  const isRead = await getAddress()
  const former = chosen()
  if (isRead) return addressList.value.find(({ id }) => id === former?.id) ?? usualAddress()
  return former ?? Promise.reject({ msg: '' })
}

/** What the address book gives to the page below it; without an id: the one in use has been deleted. */
export const chosenAddress = pageValue<Partial<Address> | undefined>('address', undefined)
