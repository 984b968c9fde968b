// Who may act for whom. What a request says of a customer proves nothing: the login decides.
import { maskPhone } from '@/common/phone'
import type { User } from '../account/users'
import { allAddresses } from '../address/addresses'
import { leads } from '../brands/standings'
import { Glimpse } from '../contract'
import { refuse } from '../refusal'
import { isCustomerOf } from '../storeCustomers/customers'
import { buyerFor, isAgentOf, mayOrderAt } from '../valet/rights'
import type { World } from '../world'
import { isAtCounter } from './codes'
import { workplaceOf } from './places'

export const mayServe = (world: World, customer: User) =>
  customer.id === world.user.id ||
  leads(world, world.user, customer) ||
  isAgentOf(world, customer) ||
  isAtCounter(world, workplaceOf(world, world.user), customer.id) ||
  isCustomerOf(world, workplaceOf(world, world.user), customer.id)

/** An id, or a link, tells a stranger's phone only to those who may order for them. */
export const phoneFor = (world: World, user: User, search?: string) =>
  search === user.phone || (world.visitor && (mayServe(world, user) || mayOrderAt(world)))
    ? user.phone
    : maskPhone(user.phone)

/** The customer that a call names, for the customer's agent and for the staff of the customer's store; the user where it names none. */
export function servedBy(world: World, customerId?: string | number | null): User {
  if (!Number(customerId)) return world.user
  const customer = world.userById(customerId!)
  return customer && mayServe(world, customer) ? customer : refuse('该用户不是您的客户')
}

/** Whoever has the link of an order learns what there is to pay, and nothing of its buyer. */
export const toPay = <T extends object>(record: T, names: readonly (keyof T)[]) =>
  new Glimpse(Object.fromEntries(names.map((name) => [name, record[name]]))) as T

/** A record is shown to its owner, the owner's agent, whoever made it, and the staff of its store. */
export const maySee = (world: World, ownerId: string, makerId: string, storeId: number) =>
  [ownerId, makerId].includes(world.user.id) ||
  leads(world, world.user, world.userById(ownerId)) ||
  workplaceOf(world, world.user) === storeId

export const worksAt = (world: World, storeId: number) => workplaceOf(world, world.user) === storeId

/** For whom a visit is booked or a card bought: staff who may order do that for a stranger too. */
export function orderedFor(world: World, customerId?: string | number | null): User {
  const customer = world.userById(customerId ?? '')
  return customer && !mayServe(world, customer) && mayOrderAt(world)
    ? buyerFor(world, customer.id)
    : servedBy(world, customerId)
}

/** Where the customer can be visited; of a stranger's places only those that the user has written down. */
export const addressesFor = (world: World, customer: User) =>
  allAddresses(world).filter(
    ({ userId, keptBy }) => userId === customer.id && (mayServe(world, customer) || keptBy === world.user.id),
  )
