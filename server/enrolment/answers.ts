/*
 * Answers the requests by which people become customers of a store and claim its trial visits.
 * Staff look a person up by id or phone and then enrol them, or register a new phone with a code;
 * newcomers can do the latter for themselves. Each of these ways, and the claiming of a trial,
 * ends in `enrol`, which joins the person to the brand and then makes them the store's customer.
 * Trials are first listed with what is still to be had, and checked again when one is claimed,
 * before the card is given.
 */
import * as api from '@/api/enrolment'
import { CAME_BY } from '@/api/storeCustomers'
import type { Id } from '@/common/endpoint'
import { maskPhone, plainMobile, splitPhone } from '@/common/phone'
import { brandsIdCloud } from '@/common/project'
import { checkCode, keepForLogin, sentCodes, useUpCode } from '../account/codes'
import { newUser, type User } from '../account/users'
import { answer, refuse } from '../answer'
import { appointments } from '../booking/appointments'
import { appointmentRecord } from '../booking/present'
import { servedBy } from '../booking/rights'
import { serviceById } from '../booking/services'
import { joinBrand } from '../brands/standings'
import { paged } from '../paged'
import { gradeIn } from '../storeCustomers/answers'
import {
  customerRecord,
  isCustomerOf,
  makeCustomer,
  ownCustomer,
  ownStore,
  storeCustomers,
} from '../storeCustomers/customers'
import { accountIdOf, staffStoreOf, storeById } from '../stores/stores'
import { timeText, yuan } from '../units'
import type { World } from '../world'
import { giveTrial, trialsAt, visitOf } from './trials'

answer(api.getStoreInfo, ({ storeId }) => {
  const { id, name, storePic, city, area, address, introduce: remark } = storeById(storeId)
  return { id, name, storePic, address: city + area + address, remark }
})
// `appUserId` is the store's own account, the one `enrol` falls back on as referrer.
answer(api.storePromotion, (_, world) => {
  const { id, name, storePic } = ownStore(world)
  return { storeInfo: { id, name, storePic, appUserId: accountIdOf(world, id) } }
})

/**
 * The keyword is tried as a user id first, then as a phone. Nobody found gives null, not a
 * refusal, so the caller can tell it from a failed request.
 */
function found(world: World, keyWord: string, storeId: Id): api.Enrollee | null {
  const store = ownStore(world, storeId)
  const text = plainMobile(String(keyWord))
  const user = world.userById(text) ?? world.userByPhone(text)
  if (!user) return null
  const mine = customerRecord(world, store.id, user.id)
  const all = storeCustomers(world).filter(({ userId }) => userId === user.id)
  // The full phone goes to a store that already has this customer, or to whoever typed that very
  // number. A search by id for a stranger gets it masked.
  return {
    ...gradeIn(user),
    id: user.id,
    avatar: user.avatar,
    nickName: user.nickName,
    phone: mine || text === user.phone ? user.phone : maskPhone(user.phone),
    myCustomer: !!mine,
    myCustomerTime: mine ? timeText(mine.joinedAt) : null,
    haldenStoreCustomerVOList: all.map(({ storeId }) => ({ storeId })),
  }
}
answer(api.storeEnrollSearch, ({ keyWord, storeId }, world) => found(world, keyWord, storeId))
answer(api.findStoreUser, ({ keyWord, storeId }, world) => found(world, keyWord, storeId))

/** Whoever has no referrer gets the store for one. */
function enrol(world: World, storeId: number, user: User) {
  // Both refusals stand before the two writes, so nobody is left joined to the brand without being
  // a customer.
  if (user.locked) refuse('该用户已锁定，无法登记')
  if (staffStoreOf(world, user)?.id === storeId) refuse('本店工作人员无需登记')
  joinBrand(world, user, brandsIdCloud, user.refereeId || accountIdOf(world, storeId))
  makeCustomer(world, storeId, user.id, CAME_BY.enrolment)
}

// The store is settled first, so a caller with no right to it is refused before the user id is
// looked at.
answer(api.storeEnrollSubmit, ({ userId, storeId }, world) =>
  enrol(world, ownStore(world, storeId).id, world.userById(userId) ?? refuse('用户不存在')),
)

answer(api.newCustomerSubmit, ({ smsType, phone: sent, validCode, storeId }, world) => {
  const bySelf = smsType === 'LOGIN'
  // A newcomer may name any store; staff are held to their own.
  const store = bySelf ? storeById(storeId) : ownStore(world, storeId)
  const phone = plainMobile(sent)
  const { countryCode, phone: mobile } = splitPhone(phone)
  const proof = { mobile, countryCode, code: validCode, type: bySelf ? smsType : 'HALDEN_STORE_NEW_CUSTOMER' }
  // Staff use up a code of the newcomer type. Somebody signing up alone has a login code, which is
  // kept so that the login that follows can still use it.
  if (!bySelf) useUpCode(world, proof)
  else if (sentCodes(world).has(`LOGIN ${phone}`)) keepForLogin(world, proof)
  // A second try, after the first one's answer was lost.
  else checkCode(world, { ...proof, type: 'login' })

  // Looked up after the code has been checked, so a wrong code creates no account. A phone that
  // already has one keeps it.
  let user = world.userByPhone(phone)
  if (!user) {
    user = newUser(world.next('enrolled', 140900001), phone, accountIdOf(world, store.id))
    world.users.push(user)
  }
  // Has to be read before `enrol`, which makes the person a customer and would turn every answer
  // into "already a customer".
  const known = isCustomerOf(world, store.id, user.id)
  enrol(world, store.id, user)
  // A success whose `msg` is read.
  refuse(known ? '您已是本店顾客' : '登记成功', 0)
})

answer(api.newCustomerSearch, ({ storeId, userId }, world) => {
  const store = storeById(storeId)
  // The staff ask before they enrol, and learn of a stranger only what is still to be had.
  const stranger = !!userId && staffStoreOf(world, world.user) === store && !isCustomerOf(world, store.id, userId)
  // Three cases: a stranger's id is taken as sent, another id must pass servedBy, and with no id
  // `whose` is undefined. No card belongs to undefined, so then every trial shows as open.
  const whose = stranger ? String(userId) : userId ? servedBy(world, userId).id : undefined
  const offered = trialsAt(store.id)
  // The separate code lets the caller tell "no trials here" from other refusals.
  if (!offered.length) refuse('本店暂无新客体验', api.NO_EXPERIENCES)
  return {
    customerExperienceList: offered.map((trial) => {
      const { type, name, picture, skus } = serviceById(trial.serviceId)
      // The ordinary price range to set beside the trial price. A service needs at least one sku:
      // with none, Math.min gives Infinity.
      const prices = skus.map(({ price }) => price)
      const visit = visitOf(world, whose, trial)
      // For a stranger the flag below still says the trial is used up, but the time, store and
      // appointment of that visit stay null.
      const shown = stranger ? undefined : visit
      return {
        cardId: trial.id,
        serviceType: type,
        serviceName: name,
        servicePic: picture,
        experiencePrice: yuan(trial.price),
        minPrice: yuan(Math.min(...prices)),
        maxPrice: yuan(Math.max(...prices)),
        canExperienceFlag: Number(!visit),
        experienceTime: shown ? timeText(shown.from).slice(0, 16) : null,
        experienceStoreName: shown ? storeById(shown.placeId).name : null,
        experienceStoreAppointId: shown?.id ?? null,
      }
    }),
  }
})

answer(api.newCustomerSure, ({ cardId, type, belongUserId = '', storeId }, world) => {
  const store = storeById(storeId)
  // A `type` other than 0 means staff acting for a customer, who must belong to this store;
  // otherwise users claim for themselves.
  const user = Number(type) ? ownCustomer(world, belongUserId, store.id) : world.user
  const trial = trialsAt(store.id).find(({ id }) => id === Number(cardId)) ?? refuse('本店暂无此体验项目')
  // Checked before `enrol`, so a refused claim makes nobody a customer. It also has to come before
  // giveTrial, which does not look at visits.
  if (visitOf(world, user.id, trial)) refuse('该项目已体验过，每人限体验一次')
  enrol(world, store.id, user)
  const card = giveTrial(world, user.id, trial, store.id)
  // A trial card has exactly one service, so the first is the one to book.
  return { userCardId: card.id, id: card.services[0]!.id }
})

// Trial visits are recognised by origin 1. They are counted at the store where the visit takes
// place, which may differ from the one that gave the card.
answer(api.experienceDetailList, ({ storeId, page, limit }, world) => {
  const { id } = ownStore(world, storeId)
  const visits = appointments(world).filter(
    ({ origin, placeId, deleted }) => origin === 1 && placeId === id && !deleted,
  )
  return paged(
    visits.map((one) => {
      const { nickName, avatar } = world.userById(one.userId)!
      return { ...appointmentRecord(one), applyUserName: nickName, applyUserAvatar: avatar }
    }),
    page,
    limit,
  )
})
