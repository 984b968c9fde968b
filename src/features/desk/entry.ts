// A prepared write-off, from who is served to what is sent.
import type { StoreCustomer } from '@/api/customers'
import { SERVICE } from '@/api/services'
import type { PreparedCard, PreSubmission, WriteOffEntry } from '@/api/writeOff'
import type { Id } from '@/common/endpoint'
import { add, mul } from '@/common/money'
import type { ServiceAppointment } from '@/features/booking/draft'
import { pageValue } from '@/platform/pages'

/** What the choosing page hands to the confirmation. */
export interface Bridge {
  cardInfo?: StoreCustomer
  cardInfoList: PreparedCard[]
  data: PreSubmission
  /** How often each service was booked and left, by its id, when it was chosen. */
  seen: Record<Id, string>
}

interface Served {
  personsId: Id
  realName: string
  remark: string
  applyPhone: string
  countryCode: Id
}
export type ServedCard = PreparedCard & { person: Served }

export function firstPerson({ appointPersonList, latestPersonsId, phone, countryCode }: PreparedCard): Served {
  const latest = appointPersonList?.find(({ id }) => String(id) === String(latestPersonsId))
  const contact = latest ?? (appointPersonList?.length ? undefined : { phone, countryCode })
  return {
    personsId: latest?.id ?? 0,
    realName: latest?.realName ?? '',
    remark: '',
    applyPhone: contact?.phone ?? '',
    countryCode: contact ? contact.countryCode || 86 : '',
  }
}

/** By card. The choosing page keeps them as long as the visit lasts. */
export const servedOf = pageValue<Record<Id, Served>>('served', {})

/** Only what the person, phone or remark page has saved changes. A person brings their own phone, or none. */
export const withDraft = (served: Served, { person, phone, countryCode, remarks }: ServiceAppointment): Served => ({
  ...served,
  ...(person && { personsId: person.id, realName: person.name }),
  ...((person || phone) && { applyPhone: phone ?? '', countryCode: countryCode || 86 }),
  ...(remarks && { remark: remarks }),
})

/** A service for one person binds whoever is named first. */
export const bindsOnePerson = (card: PreparedCard) =>
  card.submitWriteOffReturnSonDtos.some(({ useLimit }) => useLimit === 1)

export const limitsText = ({ useLimit, shopLimit }: Pick<PreparedCard, 'useLimit' | 'shopLimit'>) =>
  [useLimit && `限${useLimit}人使用`, shopLimit && (shopLimit === 1 ? '仅限开卡门店使用' : '仅限服务门店所在城市使用')]
    .filter(Boolean)
    .join(' | ')

const TYPE_NAMES = {
  [SERVICE.oxygen]: '“微压氧服务”',
  [SERVICE.beauty]: '“美业服务”',
  [SERVICE.graphene]: '“石墨烯服务”',
}
export function notOpenText(types: Id[]) {
  const closed = types.map(Number)
  const names = Object.entries(TYPE_NAMES).flatMap(([type, name]) => (closed.includes(Number(type)) ? [name] : []))
  return `今天并未开放${names.join(', ')}的预约，是否确认继续核销此类型的服务？`
}

export const entryOf = (
  { storeId, userId }: PreSubmission,
  writerType: string,
  cards: ServedCard[],
): WriteOffEntry => ({
  storeId,
  userId,
  writerType,
  payMoney: cards
    .flatMap((card) => card.submitWriteOffReturnSonDtos)
    .reduce((sum, { price, serviceNum }) => add(sum, mul(price, serviceNum)), 0),
  cardInfos: cards.map(({ person, name, userCardId, submitWriteOffReturnSonDtos }) => ({
    personsId: person.personsId || 0,
    userName: person.realName || name,
    userCardId,
    remark: person.remark,
    applyPhone: person.applyPhone,
    countryCode: person.countryCode || 86,
    submitInfoList: submitWriteOffReturnSonDtos.map(
      ({ id, userCardId, serviceNum, price, serviceType, haldenServiceSkuDTOS }) => ({
        id,
        userCardId,
        submitNum: serviceNum,
        serviceMoney: price,
        serviceType,
        haldenServiceSkuDTOS,
        extraServiceDTOS: [{}],
      }),
    ),
  })),
})
