/*
 * Lists, adds and shares the people that appointments are booked for, on the user's own account or
 * a customer's. orderedFor settles whose account is meant, knownAs finds a person by identity
 * number, and binderOf checks the card that the person is to be put on. Those checks come before
 * anything is stored, so a refused card leaves no person added. The page asks
 * addBackLoseTalentCheckApi first: a new person is then added, while a known one is shared after
 * the phone number has been confirmed.
 */
import { BOOKING_CODE, getHaldenAppointPersonList, reinfusionPersonsVaveAndValidPhone } from '@/api/booking'
import * as api from '@/api/registrants'
import { getAppointPersonPage, getCardBindPersonList } from '@/api/serviceCards'
import { dealPhone, splitPhone } from '@/common/phone'
import { account, useUpCode } from '../account/codes'
import { checkGuess } from '../account/guesses'
import { answer, refuse } from '../answer'
import { orderedFor } from '../booking/rights'
import { cardById, userCards, type UserCard } from '../cards/userCards'
import { paged } from '../paged'
import { cardWithRoom } from '../treatment/cards'
import { timeText } from '../units'
import type { World } from '../world'
import { dossierOf } from './dossiers'
import { personRecord, personRecords, registrantRecord } from './present'
import { addRegistrant, registrantBound, registrantOf, registrants, registrantsOf } from './registrants'

/** Whoever books for a customer does so with any of their cards, also with another store's. */
function cardToBook(world: World, id: string | number, customerId?: string | number | null) {
  // Both the card and its owner must match. Without a customer the text compared is no real id, so
  // the lookup falls through to cardById.
  const card = userCards(world).find((one) => one.id === Number(id) && one.ownerId === String(customerId))
  return card && orderedFor(world, customerId) ? card : cardById(world, id)
}
/** A person may be shared between accounts; on a card they are booked for through its owner. */
const personsOn = (world: World, { personIds, ownerId }: UserCard) =>
  personRecords(world, personIds).map((person) => ({ ...person, userId: ownerId }))
answer(getCardBindPersonList, ({ userCardId }, world) => personsOn(world, cardById(world, userCardId)))
answer(getHaldenAppointPersonList, ({ userCardId, applyUserId }, world) =>
  personsOn(world, cardToBook(world, userCardId, applyUserId)),
)

answer(getAppointPersonPage, ({ page, limit, proxyUserId }, world) =>
  paged(
    registrantsOf(world, orderedFor(world, proxyUserId)).map((one) => personRecord(world, one)),
    page,
    limit,
  ),
)

/** Checks the card that a person is added for, before anybody is; what it answers binds the person. */
function binderOf(world: World, { userCardId, proxyUserId }: api.Identity, personId?: number) {
  // No card means nothing to bind. An id among the ordinary cards goes through cardToBook; any
  // other is taken for a treatment card and must have room for this person, whose id is undefined
  // while new.
  const card = !userCardId
    ? undefined
    : userCards(world).some(({ id }) => id === Number(userCardId))
      ? cardToBook(world, userCardId, proxyUserId)
      : cardWithRoom(world, userCardId, [personId])
  if (card && card.ownerId !== orderedFor(world, proxyUserId).id) refuse('只能绑定卡主的挂号人')
  return (id: number) => {
    // Binding twice leaves the list as it is, and the id is handed back so that callers can answer
    // with it.
    if (card && !card.personIds.includes(id)) card.personIds.push(id)
    return id
  }
}
function knownAs(world: World, { realName, idCard }: api.Identity) {
  if (!idCard) refuse('请输入证件号')
  // Looks through everybody's registrants, not just this account's, as one person may belong to
  // several. Undefined means the person is new.
  const known = registrants(world).find((one) => one.idCard === idCard)
  if (known && known.realName !== realName) refuse('姓名与证件号不一致，请核对后重试')
  return known
}

answer(api.addBackLoseTalentCheckApi, (sent, world) => {
  const user = orderedFor(world, sent.proxyUserId)
  const known = knownAs(world, sent)
  if (known?.userIds.includes(user.id)) refuse('该挂号人已添加，请勿重复添加')
  // Called for its refusals alone; the function it returns is dropped, so checking binds nobody.
  binderOf(world, sent)
  // Null tells the page that the person is new and can be added without confirming a phone.
  if (!known) return null
  const { countryCode, phone } = splitPhone(known.phone)
  return {
    personsId: known.id,
    personsPhone: dealPhone(phone, 2, 2)!,
    // A mainland number has none.
    countryCode: countryCode === '86' ? '' : countryCode,
    bindUsers: known.userIds.map((id) => {
      const { avatar, nickName } = world.userById(id)!
      return { id, avatar, nickName, bindTime: timeText(dossierOf(world, known).boundAt[id]!) }
    }),
  }
})
answer(api.addBackLoseTalentApi, (sent, world) => {
  const user = orderedFor(world, sent.proxyUserId)
  const bind = binderOf(world, sent, knownAs(world, sent)?.id)
  // The phone joined with its country code comes after the spread and replaces the one sent.
  return bind(addRegistrant(world, user, { ...sent, phone: account(sent.phone, sent.countryCode) }).id)
})

answer(api.backLoseTalentCheckPhoneApi, (sent, world) => {
  const { id: userId } = orderedFor(world, sent.proxyUserId)
  const registrant = knownAs(world, sent) ?? refuse('挂号人不存在')
  // The guesses are kept under the registrant and not the account that tries. This stands before
  // the card check and the changes below, which a wrong number must not reach.
  checkGuess(world, `registrant ${registrant.id}`, account(sent.phone, sent.countryCode), registrant.phone)
  const bind = binderOf(world, sent, registrant.id)
  // An account already linked isn't added or announced again, but the card is still bound, so this
  // also puts a known person on a further card.
  if (!registrant.userIds.includes(userId)) {
    registrant.userIds.push(userId)
    registrantBound(world, { registrant, userId })
  }
  return bind(registrant.id)
})

// Always the login's own, whatever `userId` says.
const ownPage = ({ page, limit }: Record<'page' | 'limit', string | number>, world: World) =>
  paged(
    registrantsOf(world, world.user).map((one) => registrantRecord(world, one)),
    page,
    limit,
  )
answer(api.backLoseTalentListApi, ownPage)
answer(api.orderUserListApi, ownPage)
answer(api.orderUserDetailApi, ({ personId }, world) =>
  registrantRecord(world, registrantOf(world, world.user, personId)),
)

answer(reinfusionPersonsVaveAndValidPhone, ({ realName, phone, countryCode, code, proxyUserId }, world) => {
  const user = orderedFor(world, proxyUserId)
  // The code is used up before the person is added, so that a wrong one adds nobody.
  useUpCode(world, { mobile: phone, countryCode, code, type: BOOKING_CODE })
  addRegistrant(world, user, { realName, phone: account(phone, countryCode) })
})
