import { fetchAddressList, type Address } from '@/api/address'
import { pageValue } from '@/platform/pages'
import { chosenHere, saved } from '@/session/saved'
import { userInfo } from '@/session/user'

/** The user's delivery addresses, the default first: one book for all windows. */
export const addressList = saved<Address[]>('addressList', [])
/** The one that orders go to. */
export const addressCur = chosenHere<Partial<Address>>('addressCur', {})

export const GET_ADDRESS_LIST = (list: Address[]) => {
  addressList.value = list
}
export const GET_ADDRESS_CUR = (address: Partial<Address>) => {
  addressCur.value = address
}

/** The default one, else the first: where everything goes for which nothing else is chosen. */
export const forgetChoice = () => {
  addressCur.value = addressList.value[0] ?? {}
}

/**
 * Reads the list anew; false when the server could not be asked. `isChosen`: the current one was chosen for an order or a
 * booking, and stays while it's there.
 */
export async function getAddress({ isChosen = false } = {}): Promise<boolean> {
  const { id } = userInfo.value
  if (!id) return false
  try {
    const { data } = await fetchAddressList({ id, page: 1, limit: 300 })
    const list: Address[] = []
    for (const address of data.records) {
      if (address.isDefault === 1) list.unshift(address)
      else list.push(address)
    }
    addressList.value = list
    // Taken now: somebody may have chosen while the list was on its way.
    const chosen = isChosen && list.find(({ id: one }) => one === addressCur.value.id)
    if (chosen) addressCur.value = chosen
    else forgetChoice()
    return true
  } catch {
    return false
  }
}

/** What the address book gives to the page below it; without an id: the one in use has been deleted. */
export const chosenAddress = pageValue<Partial<Address> | undefined>('address', undefined)
