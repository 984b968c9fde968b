import { BOOKING_CODE, getHaldenAppointPersonList, reinfusionPersonsVaveAndValidPhone } from '@/api/booking'
import { addBackLoseTalentApi } from '@/api/registrants'
import { getAppointPersonPage, getCardBindPersonList } from '@/api/serviceCards'
import { account, useUpCode } from '../account/codes'
import { answer, refuse } from '../answer'
import { orderedFor } from '../booking/rights'
import { cardById } from '../cards/userCards'
import { paged } from '../paged'
import { personRecord, personRecords } from './present'
import { addRegistrant, registrantsOf } from './registrants'

for (const call of [getHaldenAppointPersonList, getCardBindPersonList])
  answer(call, ({ userCardId }, world) => {
    const { personIds, ownerId } = cardById(world, userCardId)
    // A person may be shared between accounts; on a card they are booked for through its owner.
    return personRecords(world, personIds).map((person) => ({ ...person, userId: ownerId }))
  })

answer(getAppointPersonPage, ({ page, limit, proxyUserId }, world) =>
  paged(
    registrantsOf(world, orderedFor(world, proxyUserId)).map((one) => personRecord(world, one)),
    page,
    limit,
  ),
)

answer(addBackLoseTalentApi, ({ realName, idCard, phone, countryCode, userCardId, proxyUserId }, world) => {
  if (!idCard) refuse('请输入证件号')
  const card = userCardId ? cardById(world, userCardId) : undefined
  const { id } = addRegistrant(world, orderedFor(world, proxyUserId), {
    realName,
    idCard,
    phone: account(phone, countryCode),
  })
  card?.personIds.push(id)
  return id
})

answer(reinfusionPersonsVaveAndValidPhone, ({ realName, phone, countryCode, code, proxyUserId }, world) => {
  const user = orderedFor(world, proxyUserId)
  useUpCode(world, { mobile: phone, countryCode, code, type: BOOKING_CODE })
  return addRegistrant(world, user, { realName, phone: account(phone, countryCode) }).id
})
