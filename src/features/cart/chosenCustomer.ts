// Whoever orders for a customer: the brand and the customer. What lies in the customer's cart is `cartOf(owner)`.
import { computed } from 'vue'
import { getCustomerBrandInfo, type StoreCustomer } from '@/api/customers'
import { getDefaultBuyUserId } from '@/api/stores'
import type { Id } from '@/common/endpoint'
import { lastTap } from '@/common/latest'
import { bear } from '@/common/request'
import { chosenHere } from '@/session/saved'

/** `userType` is the grade as a cart's check names it. */
export type ChosenCustomer = Partial<StoreCustomer & { userType: number }>

export const brandsId = chosenHere<Id>('brandsId', '')
export const customer = chosenHere<ChosenCustomer>('customer', {})
/** The buyer of a store's orders when no customer was chosen. */
export const defaultCustomerId = chosenHere<Id>('defaultCustomerId', '')

export const subUserId = computed(() => customer.value.id ?? '')
/** Whose prices and cart count in a store. Empty while the default buyer isn't known: nothing may be sent then. */
export const storeBuyerId = computed(() => subUserId.value || defaultCustomerId.value)
/** The customer as a card shows them, when one is chosen. */
export const chosenCustomer = computed((): StoreCustomer | undefined =>
  subUserId.value ? { nickName: '', phone: '', ...customer.value, id: subUserId.value } : undefined,
)

/** Chooses a customer; an empty record chooses nobody. Lists name the grade in two ways: both are kept. */
export function CUSTOMER(person: ChosenCustomer) {
  // What was tapped for the one before comes to nothing.
  if ((person.id ?? '') !== subUserId.value) lastTap()
  const grade = Number(person.grade ?? person.userGrade ?? 3)
  customer.value = person.id ? { ...person, grade, userGrade: grade, userType: grade } : {}
}

/** Rejects when it can't be had and nobody else is chosen, so that the page offers a retry. */
export async function loadDefaultBuyer() {
  try {
    defaultCustomerId.value = (await getDefaultBuyUserId()).data ?? ''
  } catch (failure) {
    defaultCustomerId.value = ''
    if (!subUserId.value) throw failure
    bear(failure)
  }
}

let entering: Promise<void> | undefined
/** Makes it the brand of the order, and reads what the customer is there. A late answer changes nothing. */
export const enterBrand = (brandId: Id) => (entering = readGrade(brandId))
/** Until then the customer still has the grade of the brand before. */
export const brandEntered = () => entering?.catch(bear)

async function readGrade(brandId: Id) {
  brandsId.value = brandId
  const id = subUserId.value
  if (!id) return
  const { data } = await getCustomerBrandInfo({ brandId, userId: id })
  if (data.grade && subUserId.value === id && brandsId.value === brandId) CUSTOMER({ ...customer.value, ...data, id })
}
